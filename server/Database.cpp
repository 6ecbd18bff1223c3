#include "server/Database.h"

#include <sqlite3.h>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <ctime>
#include <filesystem>
#include <vector>

#include "core/Json.h"
#include "core/Log.h"

namespace {

constexpr const char* tables =
    "CREATE TABLE documents(kind TEXT, key TEXT, body TEXT NOT NULL, PRIMARY KEY(kind, key))"
    " WITHOUT ROWID;"
    "CREATE TABLE ranking(list TEXT, id INTEGER, score INTEGER NOT NULL, tie INTEGER NOT NULL,"
    " yesterday INTEGER NOT NULL DEFAULT 0, PRIMARY KEY(list, id)) WITHOUT ROWID;"
    "CREATE INDEX places ON ranking(list, score DESC, tie DESC, id);";

// Fails when their own descriptions are damaged, or the file calls itself read-only. They are read once more, since
// SQLite overlooks an unknown encoding the first time alone.
constexpr const char* look =
    "PRAGMA writable_schema=RESET;"
    "DELETE FROM documents WHERE 0;"
    "SELECT kind, key, body FROM documents LIMIT 0;"
    "SELECT list, id, score, tie, yesterday FROM ranking INDEXED BY places LIMIT 0;";

// Otherwise nothing can be read of a file whose end is missing.
constexpr const char* readMore = "PRAGMA writable_schema=ON";

// A record that cannot be read goes on from the copy's, and its text is kept. Some records are older than others then,
// which "mended" tells until `Game` has seen to it.
constexpr const char* findMended =
    "CREATE TEMP TABLE mended AS SELECT one.kind, one.key, one.body AS damaged, kept.body FROM documents AS one"
    " JOIN copy.documents AS kept USING(kind, key) WHERE NOT readable(one.body) AND readable(kept.body)";
constexpr const char* takeMended =
    "REPLACE INTO documents SELECT 'mended', 'records', '{\"older\":1}' FROM mended LIMIT 1;"
    "REPLACE INTO documents SELECT 'damaged', kind||'/'||key, damaged FROM mended;"
    "REPLACE INTO documents SELECT kind, key, body FROM mended;"
    "DROP TABLE mended;";

bool execute(sqlite3* connection, const char* sql) {
    return sqlite3_exec(connection, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
}

// With "%Q" for the path of another file.
bool execute(sqlite3* connection, const char* sql, const std::string& path) {
    const std::unique_ptr<char, decltype(&sqlite3_free)> text(sqlite3_mprintf(sql, path.c_str()), sqlite3_free);
    return execute(connection, text.get());
}

// As `Documents` reads them; json_valid of SQLite lets broken letters pass.
void readable(sqlite3_context* context, int, sqlite3_value** values) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_value_text(values[0]));
    const auto size = static_cast<std::size_t>(sqlite3_value_bytes(values[0]));
    sqlite3_result_int(context, text && parseJson({text, size}).isTable());
}

bool isWhole(sqlite3* connection) {
    sqlite3_stmt* check = nullptr;
    sqlite3_prepare_v2(connection, "PRAGMA integrity_check(1)", -1, &check, nullptr);
    const bool isGood = check && sqlite3_step(check) == SQLITE_ROW &&
                        reinterpret_cast<const char*>(sqlite3_column_text(check, 0)) == std::string_view("ok");
    sqlite3_finalize(check);
    return isGood && execute(connection, look);
}

[[noreturn]] void fail(sqlite3* connection) {
    throw std::runtime_error(std::string("database: ") + sqlite3_errmsg(connection));
}

// What is there already stays.
void copyRows(sqlite3* from, const std::string& selection, sqlite3* to, const char* insertion) {
    sqlite3_stmt *read = nullptr, *write = nullptr;
    sqlite3_prepare_v2(from, selection.c_str(), -1, &read, nullptr);
    sqlite3_prepare_v2(to, insertion, -1, &write, nullptr);
    bool isStored = true;
    while (isStored && read && sqlite3_step(read) == SQLITE_ROW) {
        for (int column = 0; column < sqlite3_column_count(read); ++column)
            sqlite3_bind_value(write, column + 1, sqlite3_column_value(read, column));
        sqlite3_step(write);
        isStored = sqlite3_reset(write) == SQLITE_OK;
    }
    sqlite3_finalize(read);
    sqlite3_finalize(write);
    if (!isStored) fail(to);
}

constexpr const char* insertDocument = "INSERT OR IGNORE INTO documents VALUES(?1, ?2, ?3)";

// Between missing pages stand records that are whole. So each is read by itself: in a copy of the file the page with
// which `documents` begins becomes a leaf that holds no other. What was deleted is gone: Debian's SQLite wipes it.
void copyDocumentsOneByOne(sqlite3* from, sqlite3* to) {
    // Page 1 tells their size, and every page its kind, the number of its records and where they stand.
    constexpr int pageSize = 4096, inner = 2, leaf = 10;
    sqlite3_int64 size = 0;
    const std::unique_ptr<unsigned char, decltype(&sqlite3_free)> file(sqlite3_serialize(from, "main", &size, 0),
                                                                       sqlite3_free);
    const auto numberAt = [](const unsigned char* place) { return place[0] << 8 | place[1]; };
    if (!file || numberAt(file.get() + 16) != pageSize) return;
    std::vector<unsigned char> copy(file.get(), file.get() + size);
    // What stood in the log is in it already.
    copy[18] = copy[19] = 1;
    for (const unsigned char* page = file.get() + pageSize; page < file.get() + size; page += pageSize) {
        if (page[0] != inner && page[0] != leaf) continue;
        const int count = std::min(numberAt(page + 3), pageSize / 4);
        for (int i = 0; i < count; ++i) {
            // In inner pages the number of another page stands before each record.
            const int record = page[0] == leaf ? numberAt(page + 8 + 2 * i) : numberAt(page + 12 + 2 * i) + 4;
            const int head[] = {leaf, 0, 0, 0, 1, 0, 0, 0, record >> 8, record & 255};
            std::copy(page, page + pageSize, copy.begin() + pageSize);
            std::copy(std::begin(head), std::end(head), copy.begin() + pageSize);
            sqlite3* single = nullptr;
            sqlite3_open(":memory:", &single);
            const std::unique_ptr<sqlite3, Database::Closer> closedAtTheEnd(single);
            sqlite3_deserialize(single, "main", copy.data(), size, size, SQLITE_DESERIALIZE_READONLY);
            execute(single, readMore);
            sqlite3_create_function(single, "readable", 1, SQLITE_UTF8, nullptr, readable, nullptr, nullptr);
            // Rows of other tables are not, and half a record would keep out the whole one of the copy.
            copyRows(single, "SELECT kind, key, body FROM documents WHERE readable(body)", to, insertDocument);
        }
    }
}

// A damaged page ends the reading, so each table is read from both ends.
void takeOver(const std::string& path, sqlite3* to) {
    if (!std::filesystem::exists(path)) return;
    sqlite3* from = nullptr;
    const bool isOpen = sqlite3_open(path.c_str(), &from) == SQLITE_OK;
    const std::unique_ptr<sqlite3, Database::Closer> closedAtTheEnd(from);
    if (!isOpen) fail(from);
    execute(from, readMore);
    for (const char* order : {" ORDER BY 1, 2", " ORDER BY 1 DESC, 2 DESC"}) {
        copyRows(from, std::string("SELECT kind, key, body FROM documents") + order, to, insertDocument);
        copyRows(from, std::string("SELECT list, id, score, tie, yesterday FROM ranking") + order, to,
                 "INSERT OR IGNORE INTO ranking VALUES(?1, ?2, ?3, ?4, ?5)");
    }
    copyDocumentsOneByOne(from, to);
}

// Before the file gets its name: a machine that stops would leave the name without what belongs to it.
bool isOnDisk(const std::string& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    const bool isStored = ::fsync(file) == 0;
    ::close(file);
    return isStored;
}

// Whatever happens, a file of this name is whole.
bool writeWhole(sqlite3* connection, const std::string& path) {
    const std::string fresh = path + "-new";
    std::error_code fault;
    std::filesystem::remove(fresh, fault);
    const bool isWritten = execute(connection, "VACUUM INTO %Q", fresh) && isOnDisk(fresh);
    if (isWritten) std::filesystem::rename(fresh, path, fault);
    if (isWritten && !fault) return true;
    std::filesystem::remove(fresh, fault);
    return false;
}

// Writes what can be read of a damaged file, and what the copy has of the rest.
void rescue(const std::string& damaged, const std::string& copy, const std::string& rescued) {
    sqlite3* to = nullptr;
    sqlite3_open(":memory:", &to);
    const std::unique_ptr<sqlite3, Database::Closer> closedAtTheEnd(to);
    if (!execute(to, tables)) fail(to);
    takeOver(damaged, to);
    takeOver(copy, to);
    execute(to, "REPLACE INTO documents SELECT 'mended', 'records', '{\"older\":1}' FROM documents LIMIT 1");
    if (!writeWhole(to, rescued)) fail(to);
}

void mendRecords(sqlite3* connection, const std::string& copy) {
    if (!std::filesystem::exists(copy) || !execute(connection, "ATTACH %Q AS copy", copy)) return;
    sqlite3_create_function(connection, "readable", 1, SQLITE_UTF8, nullptr, readable, nullptr, nullptr);
    // A damaged copy mends nothing. But what it could mend must be stored before the next copy replaces it.
    if (execute(connection, findMended) && !execute(connection, takeMended)) fail(connection);
    execute(connection, "DETACH copy");
}

// So is a link to a disk that is away: its players come back with it.
bool isThere(const std::string& path) { return std::filesystem::exists(std::filesystem::symlink_status(path)); }

void putInPlace(const std::string& rescued, const std::string& path) {
    const std::string aside = path + ".damaged-" + std::to_string(std::time(nullptr));
    if (std::filesystem::exists(path)) trace("damaged database put aside", aside);
    for (const char* part : {"", "-wal", "-journal"})
        if (std::filesystem::exists(path + part)) std::filesystem::rename(path + part, aside + part);
    std::filesystem::remove(path + "-shm");
    std::filesystem::rename(rescued, path);
}

}  // namespace

void Database::Closer::operator()(sqlite3* connection) const { sqlite3_close(connection); }
void Database::Closer::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Database::FolderLock::FolderLock(const std::filesystem::path& file)
    : folder_(::open(std::filesystem::absolute(file).parent_path().c_str(), O_RDONLY | O_CLOEXEC)) {
    if (::flock(folder_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    ::close(folder_);
    throw DatabaseInUse("in use: " + file.string());
}
Database::FolderLock::~FolderLock() { ::close(folder_); }

Database::Connection Database::open(const std::string& path) {
    sqlite3* handle = nullptr;
    sqlite3_open(path.c_str(), &handle);
    Connection connection(handle);
    // Writing to the system is enough to survive the end of this process, and the log keeps the file whole
    // when the machine stops. Exclusive, since records are kept in memory.
    const bool isReady = execute(handle, "PRAGMA locking_mode=EXCLUSIVE") &&
                         execute(handle, "PRAGMA journal_mode=WAL") && execute(handle, "PRAGMA synchronous=NORMAL");
    if (isReady) return isWhole(handle) ? std::move(connection) : Connection();
    const int code = sqlite3_errcode(handle);
    // An error without a name: the file claims a format that there is not.
    if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT || code == SQLITE_ERROR) return {};
    const std::string fault = "cannot open " + path + ": " + sqlite3_errmsg(handle);
    if (code == SQLITE_BUSY) throw DatabaseInUse(fault);
    throw std::runtime_error(fault);
}

Database::Database(const std::string& path) : copy_(path + ".copy"), lock_(path) {
    const std::string rescued = path + ".rescued";
    // For a start that ended when the damaged file was aside already.
    if (!isThere(path) && std::filesystem::exists(rescued)) putInPlace(rescued, path);
    if (isThere(path)) connection_ = open(path);
    if (!connection_) {
        rescue(path, copy_, rescued);
        putInPlace(rescued, path);
        connection_ = open(path);
        if (!connection_) throw std::runtime_error("cannot begin a new " + path);
    }
    mendRecords(connection_.get(), copy_);
    begin_ = prepare("BEGIN");
    commit_ = prepare("COMMIT");
    rollBack_ = prepare("ROLLBACK");
}

Database::~Database() {
    if (connection_ && !isWriting()) keepCopy();
}

void Database::keepCopy() {
    if (!writeWhole(connection_.get(), copy_)) trace("no copy of the database", sqlite3_errmsg(connection_.get()));
}

Database::Statement Database::prepare(const char* sql) const {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(connection_.get(), sql, -1, &statement, nullptr) != SQLITE_OK) fail(connection_.get());
    return Statement(statement);
}

bool Database::isWriting() const { return !sqlite3_get_autocommit(connection_.get()); }

void Database::begin() {
    if (!isWriting()) Rows(begin_).next();
}

void Database::commit() {
    if (isWriting()) Rows(commit_).next();
}

void Database::rollBack() {
    // SQLite has ended the transaction itself after some faults.
    if (isWriting()) Rows(rollBack_).next();
}

// --- rows

Database::Rows::~Rows() { sqlite3_reset(statement_); }

void Database::Rows::bind(int place, std::string_view text) {
    sqlite3_bind_text(statement_, place, text.data(), static_cast<int>(text.size()), SQLITE_STATIC);
}

void Database::Rows::bind(int place, std::int64_t number) { sqlite3_bind_int64(statement_, place, number); }

bool Database::Rows::next() {
    const int outcome = sqlite3_step(statement_);
    if (outcome != SQLITE_ROW && outcome != SQLITE_DONE) fail(sqlite3_db_handle(statement_));
    return outcome == SQLITE_ROW;
}

std::string_view Database::Rows::text(int column) const {
    const auto* characters = reinterpret_cast<const char*>(sqlite3_column_text(statement_, column));
    return {characters, static_cast<std::size_t>(sqlite3_column_bytes(statement_, column))};
}

std::int64_t Database::Rows::integer(int column) const { return sqlite3_column_int64(statement_, column); }
