/*
 * Plays whole updates through StagedContent on real files in a temporary folder. A test offers
 * entries of digest and size in server, builds a StagedContent from them, writes files into the
 * cache as a download would, hands each to take() and then calls install(). The result is read
 * back from the writable directory and its version.json. Interruptions are played by building a
 * new StagedContent over the files that the last one left, and a new game by rewriting
 * package/version.json before dropOutdated().
 */
#include "app/scenes/UpdateScene/StagedContent.h"

#include "core/Json.h"
#include "platform/Codec.h"
#include "platform/Files.h"
#include "tests/LogLines.h"
#include "tests/TemporaryFolder.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

// Digest and byte count, joined as the lists hold them: for "two" the entry is its md5 followed by
// "_3".
std::string entryOf(const std::string& content) { return md5(content) + "_" + std::to_string(content.size()); }

class StagedContentTest : public testing::Test {
protected:
    // The members are built before this body runs, so folder.path is already valid here. The
    // object files is shared by the whole process, which is why the search paths of an earlier
    // test are cleared first.
    StagedContentTest() {
        files.setDirectories(folder.path + "data/", folder.path + "data/cache/");
        files.clearSearchPaths();
        for (const char* root : {"data/", "package/"}) files.appendSearchPath(folder.path + root);
    }

    void offer(const std::string& path, const std::string& content) { server.set(path, entryOf(content)); }
    // What a download leaves behind.
    void stage(const std::string& path, const std::string& content) {
        writeFile(files.cacheDirectory() + path, content);
    }
    // Keeps the order of content.missing(), so the comparisons below check the order too.
    static std::vector<std::string> missing(const StagedContent& content) {
        std::vector<std::string> paths;
        for (const StagedContent::File& file : content.missing()) paths.push_back(file.path);
        return paths;
    }
    // A file that cannot be read gives "-", which tells it apart from an empty one.
    std::string installed(const std::string& path) {
        return files.read(files.writableDirectory() + path).value_or("-");
    }
    Value installedList() { return parseJson(installed("version.json")); }

    using Paths = std::vector<std::string>;
    TemporaryFolder folder;
    LogLines log;
    Value server = Value::table();
};

TEST_F(StagedContentTest, InstallsWhatIsNewAndKeepsTheRest) {
    writeFile(folder.path + "package/version.json", toJson(Value::table({{"src/old.txt", entryOf("old")},
                                                                         {"src/changed.txt", entryOf("one")},
                                                                         {"src/dropped.txt", entryOf("dropped")}})));
    offer("src/old.txt", "old");
    offer("src/changed.txt", "two");
    offer("bones/new/new.png", "new");
    offer("notes.txt", "not for the game");
    {
        StagedContent content(server);
        // The order is that of the offers. src/old.txt is left out because the package's list
        // already has the same entry for it.
        EXPECT_EQ(missing(content), (Paths{"src/changed.txt", "bones/new/new.png", "notes.txt"}));
        // 3 bytes for "two", 3 for "new" and 16 for "not for the game".
        EXPECT_EQ(content.missingSize(), 22);
        stage("src/changed.txt", "two");
        stage("bones/new/new.png", "new");
        stage("notes.txt", "not for the game");
        for (const std::string& path : missing(content)) EXPECT_TRUE(content.take(path));
        ASSERT_TRUE(content.isWaitingForInstall());
        ASSERT_TRUE(content.install());
    }
    EXPECT_EQ(installed("src/changed.txt"), "two");
    EXPECT_EQ(installed("bones/new/new.png"), "new");
    // This file was taken but is not put in place. It must not count as missing afterwards, or
    // each start would fetch it again.
    EXPECT_EQ(installed("notes.txt"), "-");
    // The server no longer offers this path, yet its entry stays in the installed list.
    EXPECT_TRUE(installedList().has("src/dropped.txt"));
    EXPECT_TRUE(missing(StagedContent(server)).empty());
    EXPECT_TRUE(std::filesystem::is_empty(folder.path + "data/cache"));
}

TEST_F(StagedContentTest, AnInterruptedUpdateGoesOnWithWhatIsStillWanted) {
    for (const char* path : {"src/a.txt", "src/b.txt", "src/c.txt"}) offer(path, path);
    {
        StagedContent content(server);
        for (const char* path : {"src/a.txt", "src/b.txt"}) {
            stage(path, path);
            EXPECT_TRUE(content.take(path));
        }
        // The process ends while this one is being written.
        stage("src/c.txt", "src/");
    }
    offer("src/b.txt", "newer on the server");
    StagedContent content(server);
    // The finished src/a.txt is not fetched again. src/b.txt was complete too, but for an entry
    // that the server has since replaced.
    EXPECT_EQ(missing(content), (Paths{"src/b.txt", "src/c.txt"}));

    // All had been there, and only the last step was missing.
    stage("src/b.txt", "newer on the server");
    stage("src/c.txt", "src/c.txt");
    // take() was not called for the last two files, so the constructor has to recognise by itself
    // what lies complete in the cache.
    StagedContent complete(server);
    ASSERT_TRUE(complete.isWaitingForInstall());
    ASSERT_TRUE(complete.install());
    EXPECT_EQ(installed("src/a.txt"), "src/a.txt");
    EXPECT_EQ(installed("src/b.txt"), "newer on the server");
}

TEST_F(StagedContentTest, AnUpdateEndsWithTheGameThatItWasFor) {
    // Stands for installing another game: the package's list changes while the writable directory
    // stays as it is.
    const auto bring = [&](const std::string& layout) {
        writeFile(folder.path + "package/version.json", toJson(Value::table({{"ccbi/a.ccbi", entryOf(layout)}})));
    };
    bring("first");
    offer("ccbi/a.ccbi", "second");
    {
        StagedContent content(server);
        stage("ccbi/a.ccbi", "second");
        EXPECT_TRUE(content.take("ccbi/a.ccbi"));
        ASSERT_TRUE(content.install());
    }
    // A file that no list names. It has to outlive the clean-up below.
    writeFile(files.writableDirectory() + "src/of the player.txt", "his");
    StagedContent::dropOutdated();
    // The package is still the one that the update was installed over, so nothing is dropped.
    EXPECT_EQ(installed("ccbi/a.ccbi"), "second");
    removeTree(folder.path + "package/version.json");
    StagedContent::dropOutdated();
    EXPECT_EQ(installed("ccbi/a.ccbi"), "second") << "nothing tells that the game is another one";

    bring("third");
    StagedContent::dropOutdated();
    EXPECT_EQ(installed("ccbi/a.ccbi"), "-");
    EXPECT_EQ(installed("src/of the player.txt"), "his");
    // With the update gone, the package's entry for "third" counts again. It differs from the
    // offered "second", so the file is wanted once more.
    EXPECT_EQ(missing(StagedContent(server)), Paths{"ccbi/a.ccbi"});
}

TEST_F(StagedContentTest, SoDoesAnInstallThatWasCutOff) {
    const std::string package = folder.path + "package/version.json";
    writeFile(package, "{}");
    for (const char* path : {"ccbi/a.ccbi", "src/b.txt"}) offer(path, path);
    StagedContent content(server);
    for (const char* path : {"ccbi/a.ccbi", "src/b.txt"}) {
        stage(path, path);
        ASSERT_TRUE(content.take(path));
    }
    // A file where a folder is needed.
    writeFile(files.writableDirectory() + "src", "in the way");
    // ccbi/a.ccbi reaches its place before src/b.txt fails, so the writable directory now holds
    // half an update.
    ASSERT_FALSE(content.install());
    StagedContent::dropOutdated();
    EXPECT_TRUE(StagedContent(server).isWaitingForInstall()) << "the same game goes on with it";
    EXPECT_EQ(installed("ccbi/a.ccbi"), "ccbi/a.ccbi");

    writeFile(package, toJson(Value::table({{"ccbi/a.ccbi", entryOf("newer")}})));
    // The half that was installed must go as well, or an old layout would hide the one in the new
    // package.
    StagedContent::dropOutdated();
    EXPECT_EQ(installed("ccbi/a.ccbi"), "-");
}

TEST_F(StagedContentTest, OnlyWhatTheListPromisesIsTaken) {
    offer("src/a.txt", "right");
    StagedContent content(server);
    // "wrong" has the same 5 bytes as "right", so only the digest gives it away. The second text
    // begins correctly but is too long, and the third is empty.
    for (const char* wrong : {"wrong", "right and more", ""}) {
        stage("src/a.txt", wrong);
        EXPECT_FALSE(content.take("src/a.txt")) << wrong;
        // A refused file is also removed from the cache, so it cannot be mistaken for a finished
        // download later.
        EXPECT_FALSE(files.exists(files.cacheDirectory() + "src/a.txt"));
    }
    EXPECT_FALSE(content.take("src/never/offered.txt"));
    EXPECT_EQ(missing(content), Paths{"src/a.txt"});
    // Digests are written in either case.
    std::string capitals = md5("right");
    for (char& c : capitals) c = static_cast<char>(std::toupper(static_cast<unsigned char>(c)));
    server.set("src/a.txt", capitals + "_5");
    StagedContent other(server);
    stage("src/a.txt", "right");
    EXPECT_TRUE(other.take("src/a.txt"));
}

TEST_F(StagedContentTest, AHostileListWritesNowhereElse) {
    // Some paths leave the folder, some would replace the installed list itself, and the others
    // are odd spellings or name no file.
    for (const char* path :
         {"../../outside.txt", "src/../../outside.txt", "/tmp/outside.txt", "src\\..\\outside.txt", "C:/outside.txt",
          "version.json", "version.json.new", "./version.json", "src/./a.txt", "src//a.txt", ".", "src/", ""})
        offer(path, "hostile");
    const std::string digest = md5("a");
    // The size is absent, negative, followed by a letter, too large for 64 bits or absurdly large,
    // or the digest is too short or missing. Every set() adds a key, so server.size() gives each
    // entry a path of its own.
    for (const std::string& entry :
         {std::string(), digest, digest + "_", digest + "_-1", digest + "_1x", digest + "_99999999999999999999",
          digest + "_9999999999999", std::string("abc_1"), "_" + digest})
        server.set("src/entry" + std::to_string(server.size()), entry);
    server.set("src/number", 12);
    // Two dots inside a name are harmless; only a whole path component of dots is refused.
    offer("src/fine..txt", "fine");
    // Bad entries are skipped one by one, and the good one beside them survives.
    EXPECT_EQ(missing(StagedContent(server)), Paths{"src/fine..txt"});

    EXPECT_FALSE(StagedContent::unpackList("no gzip"));
    EXPECT_FALSE(StagedContent::unpackList(gzip("[1, 2")));
    // Valid JSON is not enough: the list has to be a table.
    EXPECT_FALSE(StagedContent::unpackList(gzip("[1, 2]")));
    EXPECT_TRUE(StagedContent::unpackList(gzip("{}")));
    EXPECT_TRUE(StagedContent::unpackList("{}")) << "unpacked on its way";
}

TEST_F(StagedContentTest, AFailedInstallLosesNothing) {
    writeFile(files.writableDirectory() + "version.json", toJson(Value::table({{"src/a.txt", entryOf("old")}})));
    offer("src/a.txt", "new");
    offer("fonts/b.ttf", "font");
    StagedContent content(server);
    for (const auto& [path, text] : {std::pair{"src/a.txt", "new"}, {"fonts/b.ttf", "font"}}) {
        stage(path, text);
        ASSERT_TRUE(content.take(path));
    }
    // A file where a folder is needed refuses like a full disk.
    writeFile(files.writableDirectory() + "fonts", "in the way");
    EXPECT_FALSE(content.install());
    // The list must not promise what is not in place. With the new entry here, the next start
    // would take the update for finished.
    EXPECT_EQ(installedList()["src/a.txt"].text(), entryOf("old"));

    removeTree(files.writableDirectory() + "fonts");
    StagedContent atTheNextStart(server);
    ASSERT_TRUE(atTheNextStart.isWaitingForInstall());
    EXPECT_TRUE(atTheNextStart.install());
    EXPECT_EQ(installed("fonts/b.ttf"), "font");
    EXPECT_EQ(installedList()["src/a.txt"].text(), entryOf("new"));
}

}  // namespace
