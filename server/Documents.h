#pragma once
// Everything that lasts, as JSON records by kind and key: players, accounts, names ...
//
//     Value guild = documents.open("guild", guildId);
//     guild.set("notice", text);
//
// `open` gives the live record. What a request changed in the records that it opened is written by `commit`,
// all of it or nothing, and taken back by `rollBack`. A record that was never written starts as an empty table,
// and one that is empty again is forgotten. `look` is for records that the request leaves as they are.
//
// A damaged record is the trouble of whoever it belongs to, and nobody else's: it counts as one that was never written.
// What is written in its place leaves the damaged text under the kind "damaged". So only storing can fail.
//
// A commit outlives the process from the moment it returns, however the process ends.

#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "core/Value.h"
#include "server/Database.h"

class Documents {
public:
    explicit Documents(const std::string& path);

    Value open(std::string_view kind, std::string_view key);
    // Absent when there is none. Who changes it without opening it cannot commit.
    Value look(std::string_view kind, std::string_view key);
    // Whether there is one, be it damaged.
    bool holds(std::string_view kind, std::string_view key) const;
    // The stored ones whose keys stand before this one: keys that begin with a time tell what is old.
    std::vector<std::string> keysBefore(std::string_view kind, std::string_view key) const;
    // Whether anything was changed since the last commit.
    bool changed() const;
    void commit();
    void rollBack();

    // For other tables in the same transaction.
    Database& database() { return database_; }

private:
    struct Record {
        Value value;
        // As it was read or stored last.
        std::string saved;
        std::string kind, key;
        bool isOpen = false, isLookedAt = false;
    };
    // Nothing for a record that was never written or cannot be read.
    Record* find(const std::string& place, std::string_view kind, std::string_view key);
    void keepDamaged(const std::string& place, std::string_view kind, std::string_view key);
    void close();

    Database database_;
    Database::Statement select_, before_, write_, forget_;
    std::unordered_map<std::string, Record> records_;
    // What the present request has asked for.
    std::vector<Record*> opened_, looked_;
    std::unordered_set<std::string> damaged_;
};
