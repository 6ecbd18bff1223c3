/*
 * Flags, numbers and short texts lie in the value's own bytes; long texts, lists and tables lie in
 * counted nodes that copies of the handle share. Copying adds a reference, destruction drops one,
 * and the last one frees the node. Writes to a list or table change the shared node, so other
 * handles to it see them. Tables keep their entries in a vector, searched in line while small and
 * through a hash index built on demand when larger.
 */
#include "core/Value.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <new>
#include <optional>

#include "core/Format.h"

// Header of a long text; its characters follow directly in the same allocation, with no closing
// zero.
struct Value::TextNode {
    std::uint32_t references;
    std::uint32_t length;

    char* characters() noexcept { return reinterpret_cast<char*>(this + 1); }
};

namespace {

constexpr std::size_t linearSearchLimit = 12;

std::uint32_t hashOf(std::string_view key) noexcept {
    std::uint32_t hash = 2166136261u;
    for (unsigned char c : key) hash = (hash ^ c) * 16777619u;
    // Folds the high bits into the low ones, because the slot is taken from the low bits alone.
    return hash ^ (hash >> 15);
}

std::optional<double> readNumber(std::string_view text) noexcept {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
    // from_chars accepts a minus sign but no plus.
    if (!text.empty() && text.front() == '+') text.remove_prefix(1);
    double number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must have been read: "12px" gives nothing, and neither does an empty text or
    // "inf".
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return std::nullopt;
    return number;
}

std::optional<std::int64_t> readIndex(std::string_view text) noexcept {
    std::int64_t index = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), index);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return index;
}

}  // namespace

Value::Value(bool flag) noexcept : kind_(Kind::Flag) { bytes_[0] = flag; }

Value::Value(Numeric number) noexcept : kind_(Kind::Number) { store(number.number); }

Value::Value(Kind kind, void* node) noexcept : kind_(kind) { store(node); }

Value::Value(std::string_view text) {
    // Up to 14 bytes fit into the value, and the byte behind them holds the length, so a text may
    // contain zero bytes.
    if (text.size() <= shortCapacity) {
        // An empty view may carry a null pointer, which memcpy must not get even for 0 bytes.
        if (!text.empty()) std::memcpy(bytes_, text.data(), text.size());
        bytes_[shortCapacity] = static_cast<char>(text.size());
        kind_ = Kind::ShortText;
        return;
    }
    auto* node = static_cast<TextNode*>(::operator new(sizeof(TextNode) + text.size()));
    node->references = 1;
    node->length = static_cast<std::uint32_t>(text.size());
    std::memcpy(node->characters(), text.data(), text.size());
    store(node);
    kind_ = Kind::LongText;
}

Value::Value(const Value& other) noexcept : kind_(other.kind_) {
    // The bytes are copied whatever they mean; if they hold a pointer, retain() then counts the
    // new handle.
    std::memcpy(bytes_, other.bytes_, sizeof bytes_);
    retain();
}

Value::Value(Value&& other) noexcept : kind_(other.kind_) {
    std::memcpy(bytes_, other.bytes_, sizeof bytes_);
    // The reference passes over without being counted, so the source must forget it or its
    // destructor would drop it a second time.
    other.kind_ = Kind::Absent;
}

Value& Value::operator=(const Value& other) noexcept {
    Value taken(other);
    return *this = std::move(taken);
}

Value& Value::operator=(Value&& other) noexcept {
    // Without this test a value moved onto itself would end up absent.
    if (this == &other) return *this;
    // The old record goes last: freeing it may free `other` too.
    Value old(std::move(*this));
    std::memcpy(bytes_, other.bytes_, sizeof bytes_);
    kind_ = other.kind_;
    other.kind_ = Kind::Absent;
    return *this;
}

void Value::retain() const noexcept {
    switch (kind_) {
        case Kind::LongText: ++load<TextNode*>()->references; break;
        case Kind::List: ++listNode()->references; break;
        case Kind::Table: ++tableNode()->references; break;
        default: break;
    }
}

// Leaves the kind and the pointer as they are, so the value must not be used or released again
// afterwards. Deleting a list or table releases what it holds in turn. Records must therefore not
// contain themselves, or their count would not reach 0.
void Value::release() noexcept {
    switch (kind_) {
        case Kind::LongText:
            if (--load<TextNode*>()->references == 0) ::operator delete(load<TextNode*>());
            break;
        case Kind::List:
            if (--listNode()->references == 0) delete listNode();
            break;
        case Kind::Table:
            if (--tableNode()->references == 0) delete tableNode();
            break;
        default: break;
    }
}

Value Value::table() { return Value(Kind::Table, new TableNode); }

// Goes through set(), so a repeated key keeps its first place with its last value, and an entry
// with an absent value is left out.
Value Value::table(std::initializer_list<std::pair<std::string_view, Value>> entries) {
    Value made = table();
    made.tableNode()->entries.reserve(entries.size());
    for (const auto& [key, value] : entries) made.set(key, value);
    return made;
}

Value Value::list() { return Value(Kind::List, new ListNode); }

Value Value::list(std::initializer_list<Value> items) { return list(std::vector<Value>(items)); }

Value Value::list(std::vector<Value> items) {
    Value made = list();
    made.listNode()->items = std::move(items);
    return made;
}

bool Value::present() const noexcept {
    return kind_ != Kind::Absent && kind_ != Kind::Null && !(kind_ == Kind::Flag && !bytes_[0]);
}

double Value::number(double fallback) const noexcept {
    if (isNumber()) return load<double>();
    if (isText()) return readNumber(view()).value_or(fallback);
    return fallback;
}

std::int64_t Value::integer(std::int64_t fallback) const noexcept {
    constexpr double limit = 9007199254740992;
    const double value = number(static_cast<double>(fallback));
    // NaN has to be caught before the clamp, which cannot bring it into range. The clamp in turn
    // must precede the cast, since casting a double that does not fit is undefined. The fallback
    // is clamped too.
    if (std::isnan(value)) return fallback;
    return static_cast<std::int64_t>(std::clamp(value, -limit, limit));
}

int Value::whole(int fallback) const noexcept {
    constexpr std::int64_t limit = 1000000;
    return static_cast<int>(std::clamp(integer(fallback), -limit, limit));
}

bool Value::flag(bool fallback) const noexcept {
    if (isFlag()) return bytes_[0];
    if (isNumber()) return load<double>() != 0;
    // Any other text is false even if the fallback is true; the fallback serves only absent, null,
    // lists and tables.
    if (isText()) return view() == "true" || view() == "1";
    return fallback;
}

std::string Value::text(std::string_view fallback) const {
    if (isText()) return std::string(view());
    if (isNumber()) return formatNumber(load<double>());
    return std::string(fallback);
}

// A short text is viewed inside this very object, a long one in its node. The view must not be
// used after the value is changed, moved or destroyed.
std::string_view Value::view() const& noexcept {
    if (kind_ == Kind::ShortText) return {bytes_, static_cast<std::size_t>(bytes_[shortCapacity])};
    if (kind_ != Kind::LongText) return {};
    auto* node = load<TextNode*>();
    return {node->characters(), node->length};
}

// The entry returned stays valid only until entries are added or removed.
Value::Entry* Value::TableNode::find(std::string_view key) noexcept {
    if (entries.size() <= linearSearchLimit) {
        for (Entry& entry : entries)
            if (entry.key.view() == key) return &entry;
        return nullptr;
    }
    if (index.empty()) buildIndex();
    const std::uint32_t mask = static_cast<std::uint32_t>(index.size()) - 1;
    // Slots hold position + 1, so 0 marks a free one and ends the search. At least half the slots
    // are free, so the loop always ends.
    for (std::uint32_t slot = hashOf(key) & mask; index[slot]; slot = (slot + 1) & mask) {
        Entry& entry = entries[index[slot] - 1];
        if (entry.key.view() == key) return &entry;
    }
    return nullptr;
}

// The capacity is a power of two, so that a mask can replace the division, and at least twice the
// number of entries: 13 entries get 32 slots, 20 get 64.
void Value::TableNode::buildIndex() {
    std::size_t capacity = 32;
    while (capacity < entries.size() * 2) capacity *= 2;
    index.assign(capacity, 0);
    const std::uint32_t mask = static_cast<std::uint32_t>(capacity) - 1;
    for (std::uint32_t position = 0; position < entries.size(); ++position) {
        std::uint32_t slot = hashOf(entries[position].key.view()) & mask;
        while (index[slot]) slot = (slot + 1) & mask;
        index[slot] = position + 1;
    }
}

Value Value::operator[](std::string_view key) const noexcept {
    if (!isTable()) return {};
    const Entry* entry = tableNode()->find(key);
    return entry ? entry->value : Value();
}

Value Value::at(std::size_t index) const noexcept {
    if (!isList() || index >= listNode()->items.size()) return {};
    return listNode()->items[index];
}

std::size_t Value::size() const noexcept {
    if (isList()) return listNode()->items.size();
    if (isTable()) return tableNode()->entries.size();
    return 0;
}

// A key that exists keeps its place in the order and only changes its value.
void Value::set(std::string_view key, Value value) {
    if (value.isAbsent()) return erase(key);
    if (isAbsent()) *this = table();
    if (!isTable()) return;
    TableNode* node = tableNode();
    if (Entry* entry = node->find(key)) {
        entry->value = std::move(value);
        return;
    }
    node->entries.push_back({Value(key), std::move(value)});
    if (node->index.empty()) return;
    // With 32 slots the 16th entry still fits; the 17th drops the index, and the next look-up
    // builds one of 64.
    if (node->entries.size() * 2 > node->index.size()) return node->index.clear();
    const std::uint32_t mask = static_cast<std::uint32_t>(node->index.size()) - 1;
    std::uint32_t slot = hashOf(key) & mask;
    while (node->index[slot]) slot = (slot + 1) & mask;
    node->index[slot] = static_cast<std::uint32_t>(node->entries.size());
}

void Value::erase(std::string_view key) {
    if (!isTable()) return;
    TableNode* node = tableNode();
    Entry* entry = node->find(key);
    if (!entry) return;
    // Taken out first, so that its record is freed only after the table is in order again.
    Entry removed = std::move(*entry);
    node->entries.erase(node->entries.begin() + (entry - node->entries.data()));
    // The entries behind the gap have moved up by one, so the stored positions no longer hold.
    node->index.clear();
}

// Unlike in a table, an absent item is stored and takes up a place.
void Value::append(Value item) {
    if (isAbsent()) *this = list();
    if (isList()) listNode()->items.push_back(std::move(item));
}

// Replaces an existing item only; an index at or past the end does not lengthen the list.
void Value::setAt(std::size_t index, Value item) {
    if (isList() && index < listNode()->items.size()) listNode()->items[index] = std::move(item);
}

void Value::removeAt(std::size_t index) {
    if (!isList() || index >= listNode()->items.size()) return;
    Value removed = std::move(listNode()->items[index]);
    listNode()->items.erase(listNode()->items.begin() + static_cast<std::ptrdiff_t>(index));
}

// The kind stays, so a cleared record is an empty list or table for each handle that shares it.
// The old contents are freed last, when the record is already empty.
void Value::clear() {
    if (isList()) {
        std::vector<Value> removed = std::move(listNode()->items);
        listNode()->items.clear();
    } else if (isTable()) {
        std::vector<Entry> removed = std::move(tableNode()->entries);
        tableNode()->entries.clear();
        tableNode()->index.clear();
    }
}

std::vector<std::pair<std::string, Value>> Value::entries() const {
    std::vector<std::pair<std::string, Value>> found;
    found.reserve(size());
    eachEntry([&](std::string_view key, const Value& value) { found.emplace_back(key, value); });
    return found;
}

std::vector<Value> Value::rows() const {
    if (isList()) return listNode()->items;
    std::vector<std::pair<std::int64_t, Value>> keyed;
    eachEntry([&](std::string_view key, const Value& value) {
        if (auto index = readIndex(key)) keyed.emplace_back(*index, value);
    });
    // Compares numbers, not texts, so "2" comes before "10". Keys that read as the same number,
    // such as "1" and "01", keep their order of arrival. Gaps between keys close up in the result.
    std::stable_sort(keyed.begin(), keyed.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    std::vector<Value> found;
    found.reserve(keyed.size());
    for (auto& [index, value] : keyed) found.push_back(std::move(value));
    return found;
}

// Lists and tables are made anew at each level, so a record that occurs twice becomes two. Long
// texts stay shared, as the methods here do not alter one once it is made. The index is not
// copied; a look-up builds it when needed.
Value Value::copy() const {
    if (isList()) {
        Value made = list();
        made.listNode()->items.reserve(size());
        for (const Value& item : listNode()->items) made.listNode()->items.push_back(item.copy());
        return made;
    }
    if (isTable()) {
        Value made = table();
        made.tableNode()->entries.reserve(size());
        for (const Entry& entry : tableNode()->entries)
            made.tableNode()->entries.push_back({entry.key, entry.value.copy()});
        return made;
    }
    return *this;
}

// Compares the node pointers: two empty lists made separately differ, and values other than lists
// and tables give false.
bool Value::sameRecord(const Value& other) const noexcept {
    return kind_ == other.kind_ && (isList() || isTable()) && load<void*>() == other.load<void*>();
}

bool Value::operator==(const Value& other) const noexcept {
    // Texts compare by their characters, but a number and a text are unequal here, unlike in
    // sameId().
    if (isText() && other.isText()) return view() == other.view();
    if (kind_ != other.kind_) return false;
    switch (kind_) {
        case Kind::Flag: return bytes_[0] == other.bytes_[0];
        case Kind::Number: return load<double>() == other.load<double>();
        case Kind::List: return listNode()->items == other.listNode()->items;
        case Kind::Table: {
            // With equal sizes and no repeated keys, finding each entry in the other table is
            // enough. The order of keys does not matter, while the order of list items does.
            if (size() != other.size()) return false;
            for (const Entry& entry : tableNode()->entries) {
                const Entry* match = other.tableNode()->find(entry.key.view());
                if (!match || !(match->value == entry.value)) return false;
            }
            return true;
        }
        default: return true;
    }
}

bool Value::sameId(const Value& other) const {
    if (isText() && other.isText()) return view() == other.view();
    // Absent, null and false match nothing here, not even each other.
    return present() && other.present() && text() == other.text();
}
