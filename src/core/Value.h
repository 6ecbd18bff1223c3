#pragma once
// One type for all open-ended data: server replies, the game configuration, layouts, settings.
//
// A Value is a handle of 16 bytes. Tables and lists are shared: a copy of the handle is the same
// record, and `copy()` makes a new one. Reading never fails: a key of anything that is not a table
// gives an absent Value, and so on down the chain. Tables keep the order in which keys arrived.
//
// The reference counts are plain integers: a record belongs to one thread at a time.

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

class Value {
public:
    struct Entry;
    struct TableNode;
    struct ListNode;

    Value() noexcept = default;
    Value(std::nullptr_t) noexcept : kind_(Kind::Null) {}
    Value(bool flag) noexcept;
    // Also plain enumerations, which would otherwise turn into flags.
    template <class N>
    requires(std::is_convertible_v<N, double> &&
             (std::is_arithmetic_v<N> || std::is_enum_v<N>)&&!std::is_same_v<N, bool>) Value(N number)
    noexcept : Value(Numeric{static_cast<double>(number)}) {}
    Value(std::string_view text);
    Value(const std::string& text) : Value(std::string_view(text)) {}
    Value(const char* text) : Value(std::string_view(text)) {}
    Value(const Value& other) noexcept;
    Value(Value&& other) noexcept;
    Value& operator=(const Value& other) noexcept;
    Value& operator=(Value&& other) noexcept;
    ~Value() { release(); }

    static Value table();
    static Value table(std::initializer_list<std::pair<std::string_view, Value>> entries);
    static Value list();
    static Value list(std::initializer_list<Value> items);
    static Value list(std::vector<Value> items);

    bool isAbsent() const noexcept { return kind_ == Kind::Absent; }
    bool isNull() const noexcept { return kind_ == Kind::Null; }
    bool isFlag() const noexcept { return kind_ == Kind::Flag; }
    bool isNumber() const noexcept { return kind_ == Kind::Number; }
    bool isText() const noexcept { return kind_ == Kind::ShortText || kind_ == Kind::LongText; }
    bool isList() const noexcept { return kind_ == Kind::List; }
    bool isTable() const noexcept { return kind_ == Kind::Table; }
    // Everything but absent, null and false counts as present; 0 and "" do.
    bool present() const noexcept;
    explicit operator bool() const noexcept { return present(); }

    // A number, or a text that reads as one; otherwise the fallback.
    double number(double fallback = 0) const noexcept;
    // The same with its fraction cut off, held within 2^53: sums and differences of amounts and times
    // from outside stay numbers.
    std::int64_t integer(std::int64_t fallback = 0) const noexcept;
    // For levels, ranks, counters and positions, held within a million: code adds them up and counts to them.
    int whole(int fallback = 0) const noexcept;
    // true and false, numbers other than 0, and the texts "true", "1".
    bool flag(bool fallback = false) const noexcept;
    // A text, or a number in its shortest form ("5", "12.5").
    std::string text(std::string_view fallback = {}) const;
    // The characters of a text without copying them; empty for anything else.
    std::string_view view() const& noexcept;
    std::string_view view() const&& = delete;

    Value operator[](std::string_view key) const noexcept;
    Value operator[](const char* key) const noexcept { return (*this)[std::string_view(key)]; }
    bool has(std::string_view key) const noexcept { return !(*this)[key].isAbsent(); }
    // Item of a list, counted from 0.
    Value at(std::size_t index) const noexcept;
    std::size_t size() const noexcept;
    bool empty() const noexcept { return size() == 0; }

    // Writing to an absent Value makes it a table (set) or a list (append). On any other kind that
    // does not fit, nothing happens. An absent value erases the key.
    void set(std::string_view key, Value value);
    void erase(std::string_view key);
    void append(Value item);
    void setAt(std::size_t index, Value item);
    void removeAt(std::size_t index);
    void clear();

    // The entries of a table in the order in which they arrived. The snapshot holds its records, so
    // the table may change meanwhile.
    std::vector<std::pair<std::string, Value>> entries() const;
    // The records of a server list: a list, or a table keyed by decimal texts from "0" or "1" on,
    // walked in numeric order. Keys that are no numbers are left out.
    std::vector<Value> rows() const;

    // Visits entries or items in place, without copying; the record must not change meanwhile.
    template <class Visit>
    void eachEntry(Visit&& visit) const;
    template <class Visit>
    void eachItem(Visit&& visit) const;

    Value copy() const;
    // The same record, not an equal one.
    bool sameRecord(const Value& other) const noexcept;
    // Equal in kind and content, all the way down.
    bool operator==(const Value& other) const noexcept;
    // Ids compare as decimal text: 7 and "7" are the same id.
    bool sameId(const Value& other) const;

private:
    friend class JsonReader;
    enum class Kind : std::uint8_t { Absent, Null, Flag, Number, ShortText, LongText, List, Table };
    struct Numeric {
        double number;
    };
    struct TextNode;
    static constexpr std::size_t shortCapacity = 14;

    explicit Value(Numeric number) noexcept;
    Value(Kind kind, void* node) noexcept;
    template <class T>
    T load() const noexcept;
    template <class T>
    void store(T payload) noexcept;
    TableNode* tableNode() const noexcept { return load<TableNode*>(); }
    ListNode* listNode() const noexcept { return load<ListNode*>(); }
    void retain() const noexcept;
    void release() noexcept;

    // Number and pointer lie in the first 8 bytes; a short text fills 14 and keeps its length behind.
    alignas(8) char bytes_[15] = {};
    Kind kind_ = Kind::Absent;
};

struct Value::Entry {
    Value key;
    Value value;
};

struct Value::ListNode {
    std::uint32_t references = 1;
    std::vector<Value> items;
};

struct Value::TableNode {
    std::uint32_t references = 1;
    std::vector<Entry> entries;
    // Open-addressed positions + 1, built on the first look-up of a large table.
    std::vector<std::uint32_t> index;

    Entry* find(std::string_view key) noexcept;
    void buildIndex();
};

template <class Visit>
void Value::eachEntry(Visit&& visit) const {
    if (!isTable()) return;
    for (const Entry& entry : tableNode()->entries) visit(entry.key.view(), entry.value);
}

template <class Visit>
void Value::eachItem(Visit&& visit) const {
    if (!isList()) return;
    for (const Value& item : listNode()->items) visit(item);
}

template <class T>
T Value::load() const noexcept {
    static_assert(sizeof(T) <= 8);
    T payload;
    __builtin_memcpy(&payload, bytes_, sizeof payload);
    return payload;
}

template <class T>
void Value::store(T payload) noexcept {
    static_assert(sizeof(T) <= 8);
    __builtin_memcpy(bytes_, &payload, sizeof payload);
}
