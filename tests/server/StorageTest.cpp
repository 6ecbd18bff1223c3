// What was answered stays, however the server ends.

#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <deque>
#include <thread>

#include "app/network/ReplyCodes.h"
#include "server/Documents.h"
#include "tests/LogLines.h"
#include "tests/server/ServerTest.h"

namespace {

// A server in a process of its own, which can be killed.
class ServerProcess {
public:
    // The child runs the server and sends its address through the pipe. The parent's `read` blocks
    // until it arrives, so a finished constructor means that the server has been told to start.
    explicit ServerProcess(const std::string& folder) {
        // The pipe has to exist before `fork`, so that both processes hold its ends.
        int pipe[2];
        EXPECT_EQ(::pipe(pipe), 0);
        process_ = fork();
        if (process_ == 0) {
            LocalServer server;
            ServerOptions options;
            options.data = folder;
            server.start(options);
            std::string address = server.address();
            // The address is padded to a fixed 64 bytes, so the parent knows how much to read; it
            // cuts the text at the first space.
            address.resize(64, ' ');
            // `_exit` skips the exit handlers the child has inherited from the test program.
            if (write(pipe[1], address.data(), address.size()) < 0) _exit(1);
            // The child must not return into the test, or the rest of it would run twice. It
            // sleeps here until it is killed.
            for (;;) pause();
        }
        char text[64] = {};
        EXPECT_EQ(read(pipe[0], text, sizeof text), 64);
        address = std::string(text, sizeof text);
        address.resize(address.find(' '));
        close(pipe[0]);
        close(pipe[1]);
    }
    ~ServerProcess() { kill(); }
    void kill() {
        // The guard matters: `::kill` with 0 would signal the test's own process group, and with
        // -1, the result of a failed `fork`, every process it may signal.
        if (process_ <= 0) return;
        ::kill(process_, SIGKILL);
        // Waiting ensures that the process is gone, and its file locks with it, before a test
        // opens the same folder.
        waitpid(process_, nullptr, 0);
        // The destructor calls `kill` again after a test has done so; with 0 it does nothing.
        process_ = 0;
    }

    std::string address;

private:
    pid_t process_ = 0;
};

// Unlike ServerTest, this fixture starts no server, because the tests put files into the folder or
// damage them first.
class StorageTest : public testing::Test {
protected:
    StorageTest() {
        files.clearSearchPaths();
        files.appendSearchPath(RESOURCES "/");
    }
    ServerOptions options() const {
        ServerOptions options;
        options.data = folder.path;
        return options;
    }
    TemporaryFolder folder;
};

// Sells one cake after the other until no answer comes.
struct Seller {
    // This has to match the number of cakes the code in the constructor brings, since the tests
    // work out what is left from it.
    static constexpr int cakes = 13;

    Seller(const std::string& address, int number) : caller(address) {
        caller.registerAs("seller" + std::to_string(number));
        caller.info(request::CDKEY_USE_CDKEY, Value::list({"lamplight"}));
    }
    void sellAll(std::atomic<int>& answered) {
        // `sold` grows once an answer has come. When the loop breaks, it is therefore the number
        // of the request whose fate is unknown.
        for (; sold < cakes; ++sold, ++answered) {
            if (!sellOne(caller)) break;
        }
    }
    // The request carries `sold` as its number. A repeat through another Caller uses the same
    // number, and by that the server can tell that it is no second sale.
    Value sellOne(Caller& with) const {
        return with.ask(request::SALE_ITEM, Value::list({Value::table({{"stuff_010", 1}})}), std::to_string(sold));
    }

    Caller caller;
    int sold = 0;
};

TEST_F(StorageTest, answeredRequestsOutliveAKill) {
    ServerProcess process(folder.path);
    // A deque builds its elements in place and does not move them as it grows, so the references
    // held by the threads stay valid.
    std::deque<Seller> sellers;
    for (int i = 0; i < 8; ++i) sellers.emplace_back(process.address, i);
    std::atomic<int> answered = 0, selling = 0;
    std::vector<std::thread> threads;
    for (Seller& seller : sellers) {
        // Counted before the thread starts; otherwise the wait below could find nobody selling and
        // end at once.
        ++selling;
        threads.emplace_back([&] {
            seller.sellAll(answered);
            --selling;
        });
    }
    // On a busy machine an answer may be missing before the server is killed.
    while (answered < 40 && selling > 0) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // Forty answers of 8 * 13 = 104 possible ones have come by then, unless sellers gave up early,
    // so the kill falls among running sales.
    process.kill();
    // Without the server the sellers get no answer and stop. `sold` may be read once their threads
    // have been joined.
    for (std::thread& thread : threads) thread.join();

    LocalServer server;
    ASSERT_TRUE(server.start(options()));
    for (Seller& seller : sellers) {
        Caller caller(server.address());
        // The old session id is used without a new login, so sessions have to outlive the kill as
        // well.
        caller.sid = seller.caller.sid;
        // The request without an answer may have counted or not. Repeated, it has counted once.
        if (seller.sold < Seller::cakes) {
            EXPECT_EQ(seller.sellOne(caller)["code"].integer(), 200);
            ++seller.sold;
        }
        const Value player = caller.info(request::PLAYER_FLUSHDATA);
        // With 5 sold there must be 8 cakes and 25000 + 400 gold. A repeat that counted twice
        // would leave one cake too few and 80 gold too much.
        EXPECT_EQ(player["items"]["stuff_010"].integer(), Seller::cakes - seller.sold);
        EXPECT_EQ(player["player"]["gold"].integer(), 25000 + 80 * seller.sold);
    }
}

TEST_F(StorageTest, aDamagedFileIsPutAside) {
    ASSERT_TRUE(writeFile(folder.path + "players.db", std::string(5000, 'x')));
    LogLines log;
    LocalServer server;
    ASSERT_TRUE(server.start(options()));
    EXPECT_EQ(log.count("damaged database put aside"), 1);
    Caller(server.address()).registerAs("ada");
    int damaged = 0;
    for (const std::string& name : listDirectory(folder.path)) damaged += name.starts_with("players.db.damaged-");
    EXPECT_EQ(damaged, 1);
}

TEST_F(StorageTest, aDamagedPlayerIsNotReplacedByANewOne) {
    {
        Documents documents(folder.path + "players.db");
        documents.open("account", "ada").set("player", "10001");
        documents.commit();
    }
    sqlite3* database = nullptr;
    sqlite3_open((folder.path + "players.db").c_str(), &database);
    // The JSON text breaks off after the colon. It is written with SQLite directly, as Documents
    // stores whole values.
    sqlite3_exec(database, "INSERT INTO documents VALUES('player', '10001', '{\"profile\":')", nullptr, nullptr,
                 nullptr);
    sqlite3_close(database);
    LocalServer server;
    ASSERT_TRUE(server.start(options()));
    Caller caller(server.address());
    // The account exists and its player cannot be read. Neither logging in nor registering may
    // treat that as a player who is missing, or a new one would take the damaged one's place.
    EXPECT_EQ(caller.logInAs("ada")["code"].integer(), cannotStore);
    EXPECT_EQ(caller.code(request::USER_REGISTER, Value::list({Caller::credentials("ada")})), cannotStore);
}

TEST_F(StorageTest, whoIsLostWithADamagedFileBeginsAnew) {
    {
        Documents documents(folder.path + "players.db");
        // Account and name lead to player 10001, for whom no record is written.
        for (const char* kind : {"account", "name"}) documents.open(kind, "ada").set("player", "10001");
        documents.commit();
    }
    ASSERT_TRUE(removeTree(folder.path + "players.db"));
    LocalServer server;
    ASSERT_TRUE(server.start(options()));
    Caller bob(server.address()), ada(server.address());
    // Bob registers first, so a leftover account of Ada's could lead to the number he has been
    // given.
    bob.registerAs("bob");
    EXPECT_EQ(ada.logInAs("ada")["code"].integer(), noRole) << "let in as somebody else";
    ada.registerAs("ada");
    EXPECT_EQ(ada.logInAs("ada")["code"].integer(), 200);
    EXPECT_EQ(ada.code(request::PLAYER_CHANGE_NAME, Value::list({"Ada"})), 200) << "taken by nobody else";
}

// A letter in a record is its owner's trouble, as long as the copy does not have it. A damaged page is nobody's.
TEST_F(StorageTest, whatIsDamagedTroublesNobodyElse) {
    constexpr int players = 30;
    std::int64_t now = 1'800'014'400;
    ServerOptions moved = options();
    // The clock reads `now` by reference, so setting the variable moves the time for a running
    // server.
    moved.clock = [&] { return now; };
    const std::string path = folder.path + "players.db";
    const auto account = [](int number) { return "player" + std::to_string(number); };
    {
        LocalServer server;
        ASSERT_TRUE(server.start(moved));
        for (int i = 0; i < players; ++i) Caller(server.address()).registerAs(account(i));
        server.stop();
        Documents documents(path);
        for (int i = 0; i < players; ++i)
            documents.open("player", std::to_string(10001 + i))["profile"].set("expAll", 60000);
        documents.commit();
    }
    // Both files are read after Documents has closed them, so they can serve as the undamaged
    // state for every trial below.
    const std::string whole = files.read(path).value(), copy = files.read(path + ".copy").value();
    const std::int64_t then = now;
    // Each call writes both files anew, sets the clock back and starts a fresh server, so one kind
    // of damage does not carry over to the next.
    const auto troubledBy = [&](const std::string& file, const std::string& itsCopy) {
        EXPECT_TRUE(writeFile(path, file) && writeFile(path + ".copy", itsCopy));
        now = then;
        LocalServer server;
        EXPECT_TRUE(server.start(moved));
        int troubled = 0;
        // Everybody comes twice, a day apart, and what is counted is the second visit. The result
        // is thus a number of players, and damage that shows up after the first day's work is
        // noticed too.
        for (int visit = 0; visit < 2; ++visit, now += 86400) {
            for (int i = 0; i < players; ++i) {
                Caller caller(server.address());
                const Value told = caller.logInAs(account(i));
                const bool isWell = told["code"].integer() == 200 && caller.code(request::ARENA_GET_ARENA) == 200 &&
                                    caller.code(request::ARENA_GET_ENEMY) == 200 &&
                                    (visit == 0 || told["info"]["mails"].size() == 2);
                troubled += visit == 1 && !isWell;
            }
        }
        return troubled;
    };
    // Exactly one byte of the whole file is replaced. Without a copy, an empty file stands in its
    // place.
    const auto troubled = [&](std::size_t place, char byte, bool hasCopy = true) {
        std::string file = whole;
        file[place] = byte;
        return troubledBy(file, hasCopy ? copy : "");
    };
    const std::size_t letter = whole.find("\"profile\":{");
    EXPECT_EQ(troubled(letter, '?', false), 1) << "a record";
    EXPECT_EQ(troubled(letter, '?'), 0) << "the copy has it";
    // The byte 0xFF does not occur in UTF-8, so the record is unreadable as text, not just as
    // JSON.
    EXPECT_EQ(troubled(letter + 1, '\xff'), 0) << "no UTF-8";
    EXPECT_EQ(troubled(47, '?'), 0) << "the file's own header";
    EXPECT_EQ(troubledBy("", copy), 0) << "an emptied file";
    for (std::size_t page = 4096; page < whole.size(); page += 4096) {
        // In SQLite's file format the first byte of a tree page tells its kind, and pages of other
        // kinds are passed over.
        const bool isPageOfRecords = whole[page] == 2 || whole[page] == 10;
        if (isPageOfRecords) {
            // The number of cells on a page stands in its bytes 3 and 4. With 127 in the upper one
            // the page claims at least 127 * 256 = 32512 cells, far more than 4096 bytes can hold.
            EXPECT_EQ(troubled(page + 3, 127), 0) << "the page at " << page;
        }
    }
}

TEST_F(StorageTest, aFileOfUnknownEncodingOpensEveryTime) {
    const std::string path = folder.path + "players.db";
    {
        Documents documents(path);
        documents.open("player", "1").set("gold", 5);
        documents.commit();
    }
    std::string file = files.read(path).value();
    file[59] = 4;
    ASSERT_TRUE(writeFile(path, file));
    // Three separate openings, because the first may rewrite the file and the later ones have to
    // cope with what it left.
    for (int start = 0; start < 3; ++start) EXPECT_EQ(Documents(path).open("player", "1")["gold"].integer(), 5);
}

// Whoever looked at it could store nothing, and after a rescue no server started.
TEST_F(StorageTest, aWrongLetterThatStillReadsIsNoChange) {
    const std::string path = folder.path + "players.db";
    {
        Documents documents(path);
        documents.open("name", "ada").set("player", 10);
        documents.commit();
    }
    std::string file = files.read(path).value();
    // The stored 10 becomes a 1 and a space: still valid JSON, but another number, and not the
    // text that would be written for it.
    file[file.find("10}") + 1] = ' ';
    ASSERT_TRUE(writeFile(path, file));
    Documents documents(path);
    EXPECT_EQ(documents.look("name", "ada")["player"].integer(), 1);
    // `commit` throws when a record that was merely looked at has been changed. The odd spacing
    // must not be mistaken for such a change.
    EXPECT_NO_THROW(documents.commit());
}

TEST_F(StorageTest, ofAFileWithoutItsEndTheRestIsRead) {
    constexpr int players = 300;
    const std::string path = folder.path + "players.db";
    // Every third is too long for one page.
    const auto textOf = [](int i) { return "player " + std::to_string(i) + std::string(i % 3 == 0 ? 5000 : 500, '.'); };
    {
        // Those who grow at different times stand all over the file, and so does what is missing.
        Documents documents(path);
        for (int i = 0; i < players; ++i) {
            // 7 and 300 have no common factor, so every id comes up once, in the order 0, 7, 14
            // and so on, with 1 following 294.
            const int id = i * 7 % players;
            documents.open("player", std::to_string(id)).set("text", textOf(id));
            documents.commit();
        }
    }
    std::string file = files.read(path).value();
    file.resize(file.size() * 2 / 3);
    // The copy goes too, so whatever is read must come from the shortened file.
    ASSERT_TRUE(removeTree(path + ".copy") && writeFile(path, file));
    Documents documents(path);
    // Those whose text still stands in the file in one piece must be found. Long texts are broken
    // up by page boundaries; they are there to make the file harder to read.
    for (int i = 0; i < players; ++i)
        if (file.find(textOf(i)) != std::string::npos)
            EXPECT_EQ(documents.look("player", std::to_string(i))["text"].text(), textOf(i));
}

TEST_F(StorageTest, aDamagedFileIsStillThereWhenItsRescueFails) {
    constexpr int players = 300;
    const std::string path = folder.path + "players.db";
    // Opening the file is what starts a rescue, so this both completes an interrupted one and
    // counts the result.
    const auto countPlayers = [&] {
        Documents documents(path);
        int found = 0;
        for (int i = 0; i < players; ++i) found += documents.look("player", std::to_string(i)).present();
        return found;
    };
    {
        Documents documents(path);
        for (int i = 0; i < players; ++i)
            documents.open("player", std::to_string(i)).set("text", std::string(3000, 'x'));
        documents.commit();
    }
    std::string damaged = files.read(path).value();
    damaged[4096 * 5 + 3] = 127;
    // The rescue runs in a child, so that it can be killed or limited without harming the test.
    const auto rescueIn = [&](auto&& prepare) {
        const pid_t process = fork();
        if (process == 0) {
            prepare();
            // Failing is a permitted outcome here. What counts is what the next opening finds.
            try {
                const Documents documents(path);
            } catch (const std::exception&) {
            }
            _exit(0);
        }
        return process;
    };
    for (int round = 0; round < 20; ++round) {
        // Every other time it is gone altogether.
        ASSERT_TRUE(round % 2 ? removeTree(path) : writeFile(path, damaged));
        // Two processes attempt the rescue of the same file at the same time.
        const pid_t first = rescueIn([] {}), second = rescueIn([] {});
        // The delay grows from 0 to 19 milliseconds, so the kill hits a different moment in each
        // round, while the second process runs to its end.
        std::this_thread::sleep_for(std::chrono::milliseconds(round));
        kill(first, SIGKILL);
        for (const pid_t process : {first, second}) waitpid(process, nullptr, 0);
        const pid_t process = rescueIn([&] {
            // A write beyond the limit would otherwise end the process by this signal. Ignored, it
            // lets the write fail with an error, as on a full disk.
            signal(SIGXFSZ, SIG_IGN);
            // Round 0 allows no byte, round 10 half the size of the file and round 19 95 percent
            // of it, so writing fails at different places.
            const rlimit fullDisk{damaged.size() * round / 20, damaged.size()};
            setrlimit(RLIMIT_FSIZE, &fullDisk);
        });
        waitpid(process, nullptr, 0);
        EXPECT_EQ(countPlayers(), players) << round;
    }
}

TEST_F(StorageTest, aServerThatCannotStoreDoesNotStart) {
    ASSERT_TRUE(writeFile(folder.path + "file", "in the way"));
    LogLines log;
    LocalServer server;
    ServerOptions blocked;
    // The data folder is the path of an ordinary file, so nothing can be created in it.
    blocked.data = folder.path + "file";
    EXPECT_FALSE(server.start(blocked));
    EXPECT_EQ(server.obstacle(), LocalServer::Obstacle::CannotStore);
    // The link leads to a folder that does not exist. Starting with new players would hide the
    // real ones that are stored there.
    std::filesystem::create_symlink("away/players.db", folder.path + "players.db");
    EXPECT_FALSE(server.start(options())) << "on a disk that is away";
    std::filesystem::remove(folder.path + "players.db");
    // The same object starts after two failures, so a failed start must leave nothing behind that
    // blocks the next.
    ASSERT_TRUE(server.start(options()));
    LocalServer second;
    EXPECT_FALSE(second.start(options())) << "the same players twice";
    EXPECT_EQ(second.obstacle(), LocalServer::Obstacle::FolderInUse);
    // The file in the way, the dead link and the second server make three.
    EXPECT_EQ(log.count("server does not start"), 3);
}

TEST_F(StorageTest, changesOfOneRequestAreAllOrNothing) {
    Documents documents(folder.path + "players.db");
    documents.open("player", "1").set("gold", 5);
    documents.open("player", "2").set("gold", 7);
    EXPECT_TRUE(documents.changed());
    // This is the state that `rollBack` has to return to.
    documents.commit();
    documents.open("player", "1").set("gold", 0);
    documents.open("player", "2").set("gold", 12);
    documents.rollBack();
    EXPECT_EQ(documents.open("player", "1")["gold"].integer(), 5);
    EXPECT_EQ(documents.open("player", "2")["gold"].integer(), 7);
    // Opening a record and reading it does not count as a change, even though `open` would allow
    // one.
    EXPECT_FALSE(documents.changed());
    // A cleared record reads as empty after the commit.
    documents.open("player", "1").clear();
    documents.commit();
    EXPECT_TRUE(documents.open("player", "1").empty());
}

TEST_F(StorageTest, looksAtRecordsWithoutChangingThem) {
    Documents documents(folder.path + "players.db");
    documents.open("card", "1").set("name", "Ada");
    EXPECT_EQ(documents.look("card", "1")["name"].text(), "Ada") << "as the request has left it so far";
    documents.commit();
    EXPECT_TRUE(documents.look("card", "2").isAbsent());
    EXPECT_EQ(documents.look("card", "1")["name"].text(), "Ada");
    EXPECT_FALSE(documents.changed());
    // `look` gives access to the shared record, not a copy. Writing through it is a mistake that
    // `commit` answers with an exception, and `rollBack` brings the stored record back.
    documents.look("card", "1").set("name", "Bob");
    EXPECT_THROW(documents.commit(), std::runtime_error);
    documents.rollBack();
    EXPECT_EQ(documents.look("card", "1")["name"].text(), "Ada");
}

}  // namespace
