#include "server/Documents.h"

#include <sqlite3.h>

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <stdexcept>

#include "core/Json.h"
#include "core/Log.h"

namespace {

constexpr const char* emptyRecord = "{}";
// Above this many, the records in memory are dropped and read again when needed.
constexpr std::size_t mostInMemory = 20000;

bool execute(sqlite3* database, const char* sql) {
    return sqlite3_exec(database, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
}

void putAside(const std::string& path) {
    const std::string aside = path + ".damaged-" + std::to_string(std::time(nullptr));
    std::error_code fault;
    std::filesystem::rename(path, aside, fault);
    for (const char* companion : {"-wal", "-shm"}) std::filesystem::remove(path + companion, fault);
    trace("damaged database put aside", aside);
}

}  // namespace

void Documents::Closer::operator()(sqlite3* database) const { sqlite3_close(database); }
void Documents::Closer::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Documents::Database Documents::openFile(const std::string& path) {
    sqlite3* handle = nullptr;
    sqlite3_open(path.c_str(), &handle);
    Database database(handle);
    // Writing to the system is enough to survive the end of this process, and the log keeps the file whole
    // when the machine stops. Exclusive, since records are kept in memory.
    const bool isReady = execute(handle, "PRAGMA locking_mode=EXCLUSIVE") &&
                         execute(handle, "PRAGMA journal_mode=WAL") && execute(handle, "PRAGMA synchronous=NORMAL") &&
                         execute(handle,
                                 "CREATE TABLE IF NOT EXISTS documents(kind TEXT, key TEXT, body TEXT NOT NULL,"
                                 " PRIMARY KEY(kind, key)) WITHOUT ROWID");
    if (isReady) return database;
    const int code = sqlite3_errcode(handle);
    if (code == SQLITE_NOTADB || code == SQLITE_CORRUPT) return {};
    throw std::runtime_error("cannot open " + path + ": " + sqlite3_errmsg(handle));
}

Documents::Documents(const std::string& path) : database_(openFile(path)) {
    if (!database_) {
        putAside(path);
        database_ = openFile(path);
        if (!database_) throw std::runtime_error("cannot begin a new " + path);
    }
    begin_ = prepare("BEGIN");
    end_ = prepare("COMMIT");
    undo_ = prepare("ROLLBACK");
    select_ = prepare("SELECT body FROM documents WHERE kind=?1 AND key=?2");
    write_ = prepare("INSERT OR REPLACE INTO documents VALUES(?1, ?2, ?3)");
    forget_ = prepare("DELETE FROM documents WHERE kind=?1 AND key=?2");
}

Documents::~Documents() = default;

Documents::Statement Documents::prepare(const char* sql) {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(database_.get(), sql, -1, &statement, nullptr) != SQLITE_OK) fail();
    return Statement(statement);
}

void Documents::fail() const { throw std::runtime_error(std::string("database: ") + sqlite3_errmsg(database_.get())); }

void Documents::run(sqlite3_stmt* statement, const std::vector<std::string_view>& texts) {
    for (std::size_t i = 0; i < texts.size(); ++i) {
        sqlite3_bind_text(statement, static_cast<int>(i) + 1, texts[i].data(), static_cast<int>(texts[i].size()),
                          SQLITE_STATIC);
    }
    const int outcome = sqlite3_step(statement);
    sqlite3_reset(statement);
    if (outcome != SQLITE_DONE) fail();
}

std::string Documents::read(std::string_view kind, std::string_view key) {
    sqlite3_stmt* statement = select_.get();
    sqlite3_bind_text(statement, 1, kind.data(), static_cast<int>(kind.size()), SQLITE_STATIC);
    sqlite3_bind_text(statement, 2, key.data(), static_cast<int>(key.size()), SQLITE_STATIC);
    const int outcome = sqlite3_step(statement);
    std::string body = emptyRecord;
    if (outcome == SQLITE_ROW) {
        body.assign(reinterpret_cast<const char*>(sqlite3_column_text(statement, 0)),
                    static_cast<std::size_t>(sqlite3_column_bytes(statement, 0)));
    }
    sqlite3_reset(statement);
    if (outcome != SQLITE_ROW && outcome != SQLITE_DONE) fail();
    return body;
}

Value Documents::open(std::string_view kind, std::string_view key) {
    std::string place(kind);
    (place += '/') += key;
    auto found = records_.find(place);
    if (found == records_.end()) {
        std::string body = read(kind, key);
        const Value value = parseJson(body);
        // Beginning anew in its place would destroy what can still be saved.
        if (!value.isTable()) throw std::runtime_error("unreadable record " + place);
        found = records_.emplace(place, Record{value, std::move(body), std::string(kind), std::string(key)}).first;
    }
    Record* record = &found->second;
    if (std::find(opened_.begin(), opened_.end(), record) == opened_.end()) opened_.push_back(record);
    return record->value;
}

bool Documents::changed() const {
    return std::any_of(opened_.begin(), opened_.end(),
                       [](const Record* record) { return toJson(record->value) != record->saved; });
}

void Documents::commit() {
    std::vector<std::pair<Record*, std::string>> changes;
    for (Record* record : opened_) {
        std::string body = toJson(record->value);
        if (body != record->saved) changes.emplace_back(record, std::move(body));
    }
    if (!changes.empty()) {
        run(begin_.get());
        try {
            for (const auto& [record, body] : changes) {
                if (body == emptyRecord) {
                    run(forget_.get(), {record->kind, record->key});
                } else {
                    run(write_.get(), {record->kind, record->key, body});
                }
            }
            run(end_.get());
        } catch (...) {
            // SQLite has ended the transaction itself after some faults.
            if (!sqlite3_get_autocommit(database_.get())) run(undo_.get());
            throw;
        }
        for (auto& [record, body] : changes) record->saved = std::move(body);
    }
    opened_.clear();
    if (records_.size() > mostInMemory) records_.clear();
}

void Documents::rollBack() {
    for (Record* record : opened_) record->value = parseJson(record->saved);
    opened_.clear();
}
