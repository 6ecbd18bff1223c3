#pragma once
// Everything that lasts, as JSON records by kind and key in one SQLite file: players, accounts, names ...
//
//     Value guild = documents.open("guild", guildId);
//     guild.set("notice", text);
//
// `open` gives the live record. What a request changed in the records that it opened is written by `commit`,
// all of it or nothing, and taken back by `rollBack`. A record that was never written starts as an empty table,
// and one that is empty again is forgotten.
//
// A commit outlives the process from the moment it returns, however the process ends.

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/Value.h"

struct sqlite3;
struct sqlite3_stmt;

class Documents {
public:
    // A damaged file is put aside under another name and a new one begun. Throws std::runtime_error when
    // there is no way to store anything, also because another process holds the file.
    explicit Documents(const std::string& path);
    ~Documents();
    Documents(const Documents&) = delete;

    Value open(std::string_view kind, std::string_view key);
    // Whether anything in the opened records is new.
    bool changed() const;
    void commit();
    void rollBack();

private:
    struct Record {
        Value value;
        // As it stands in the file.
        std::string saved;
        std::string kind, key;
    };
    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    using Database = std::unique_ptr<sqlite3, Closer>;
    using Statement = std::unique_ptr<sqlite3_stmt, Closer>;

    static Database openFile(const std::string& path);
    Statement prepare(const char* sql);
    void run(sqlite3_stmt* statement, const std::vector<std::string_view>& texts = {});
    [[noreturn]] void fail() const;
    std::string read(std::string_view kind, std::string_view key);

    Database database_;
    Statement begin_, end_, undo_, select_, write_, forget_;
    std::unordered_map<std::string, Record> records_;
    std::vector<Record*> opened_;
};
