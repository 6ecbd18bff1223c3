/*
 * Keeps JSON records in a database table and in memory, and works out by itself what a request
 * changed. open and look hand out the Value held in memory and note its record in opened_ or
 * looked_; commit turns those Values into text again, compares it with the saved text and stores
 * the differences in one transaction. Both lists hold pointers into records_, so records are
 * erased only in close, with which commit and rollBack end. A Value kept beyond that may no longer
 * be the one in memory.
 */
#include "server/Documents.h"

#include <algorithm>
#include <stdexcept>

#include "core/Json.h"
#include "core/Log.h"

namespace {

constexpr const char* emptyRecord = "{}";
// Above this many, the records in memory are dropped and read again when needed.
constexpr std::size_t mostInMemory = 20000;
// Asked for only when a client repeats a request, and many.
constexpr std::string_view seldomRead = "answer";

std::string placeOf(std::string_view kind, std::string_view key) {
    std::string place(kind);
    return (place += '/') += key;
}

}  // namespace

Documents::Documents(const std::string& path)
    : database_(path),
      select_(database_.prepare("SELECT body FROM documents WHERE kind=?1 AND key=?2")),
      before_(database_.prepare("SELECT key FROM documents WHERE kind=?1 AND key<?2")),
      write_(database_.prepare("INSERT OR REPLACE INTO documents VALUES(?1, ?2, ?3)")),
      forget_(database_.prepare("DELETE FROM documents WHERE kind=?1 AND key=?2")) {}

// Memory comes first, because a record there may hold changes that the database has not seen.
// Pointers to elements of an unordered_map survive later insertions, which lets opened_ and
// looked_ keep them.
Documents::Record* Documents::find(const std::string& place, std::string_view kind, std::string_view key) {
    const auto found = records_.find(place);
    if (found != records_.end()) return &found->second;
    Database::Rows rows(select_, kind, key);
    if (!rows.next()) return nullptr;
    const Value value = parseJson(rows.text(0));
    if (!value.isTable()) {
        // insert tells whether the place is new, so a damaged record is logged once until open
        // takes it off the list.
        if (damaged_.insert(place).second) trace("damaged record", place);
        return nullptr;
    }
    // Not the text itself: a damaged one may still be read, and would look changed from then on.
    return &records_.emplace(place, Record{value, toJson(value), std::string(kind), std::string(key)}).first->second;
}

void Documents::keepDamaged(const std::string& place, std::string_view kind, std::string_view key) {
    std::string body;
    if (Database::Rows rows(select_, kind, key); rows.next()) body = rows.text(0);
    database_.write(write_, "damaged", place, body);
}

Value Documents::open(std::string_view kind, std::string_view key) {
    const std::string place = placeOf(kind, key);
    Record* record = find(place, kind, key);
    if (!record) {
        if (damaged_.erase(place)) keepDamaged(place, kind, key);
        // Saved as "{}", so a record that is opened and left empty is no change and commit writes
        // nothing for it.
        Record made{Value::table(), emptyRecord, std::string(kind), std::string(key)};
        record = &records_.emplace(place, std::move(made)).first->second;
    }
    if (!record->isOpen) opened_.push_back(record);
    record->isOpen = true;
    return record->value;
}

Value Documents::look(std::string_view kind, std::string_view key) {
    Record* record = find(placeOf(kind, key), kind, key);
    // A record that was emptied, or opened and not yet filled, is in memory but counts as none.
    if (!record || record->value.empty()) return {};
    if (!record->isLookedAt) looked_.push_back(record);
    record->isLookedAt = true;
    return record->value;
}

// Asks the database alone, so a record that was opened but not yet committed does not count.
bool Documents::holds(std::string_view kind, std::string_view key) const {
    return Database::Rows(select_, kind, key).next();
}

std::vector<std::string> Documents::keysBefore(std::string_view kind, std::string_view key) const {
    std::vector<std::string> keys;
    for (Database::Rows rows(before_, kind, key); rows.next();) keys.emplace_back(rows.text(0));
    return keys;
}

bool Documents::changed() const {
    // Writes that go straight to the database, such as the one in keepDamaged, show in no record.
    return database_.isWriting() || std::any_of(opened_.begin(), opened_.end(), [](const Record* record) {
               return toJson(record->value) != record->saved;
           });
}

// Throws before it writes any record when one was changed after only a look. The caller must
// answer an exception with rollBack, because the lists and the changed Values are then still
// there.
void Documents::commit() {
    for (const Record* record : looked_) {
        if (!record->isOpen && toJson(record->value) != record->saved)
            throw std::runtime_error("changed without being opened: " + placeOf(record->kind, record->key));
    }
    // The new texts wait here until the database has committed. Were saved replaced earlier, a
    // failing write would leave rollBack nothing to go back to.
    std::vector<std::pair<Record*, std::string>> changes;
    for (Record* record : opened_) {
        std::string body = toJson(record->value);
        if (body != record->saved) changes.emplace_back(record, std::move(body));
    }
    for (const auto& [record, body] : changes) {
        if (body == emptyRecord) {
            database_.write(forget_, record->kind, record->key);
        } else {
            database_.write(write_, record->kind, record->key, body);
        }
    }
    database_.commit();
    for (auto& [record, body] : changes) record->saved = std::move(body);
    close();
}

void Documents::rollBack() {
    database_.rollBack();
    // Looked-at records are restored too, since a change to one of them may be what made commit
    // throw.
    for (const auto* records : {&opened_, &looked_})
        for (Record* record : *records) record->value = parseJson(record->saved);
    close();
}

void Documents::close() {
    // These flags go first: a record can be in both lists, and the loop below may erase it.
    for (Record* record : looked_) record->isLookedAt = false;
    for (Record* record : opened_) {
        record->isOpen = false;
        // Whoever asks for names and sessions that nobody has shall not fill the memory.
        if (record->saved == emptyRecord || record->kind == seldomRead)
            records_.erase(placeOf(record->kind, record->key));
    }
    opened_.clear();
    looked_.clear();
    if (records_.size() > mostInMemory) records_.clear();
}
