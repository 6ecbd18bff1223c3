/*
 * Turns JSON into trees of Value and back. parseJson has simdjson check the whole text first, then
 * JsonReader copies the result into Values, calling itself for lists and tables. Both writers run
 * the same recursive write, and only the depth they pass tells the compact form from the pretty
 * one.
 */
#include "core/Json.h"

#include <simdjson.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "core/Format.h"

// Builds the tree straight into the nodes of Value, which is why it is a friend.
class JsonReader {
public:
    Value read(simdjson::dom::element element) {
        using simdjson::dom::element_type;
        // Each value_unsafe skips the check for errors, which is allowed only because the type was
        // asked here first.
        switch (element.type()) {
            case element_type::ARRAY: return readList(element.get_array().value_unsafe());
            case element_type::OBJECT: return readTable(element.get_object().value_unsafe());
            case element_type::STRING: return Value(element.get_string().value_unsafe());
            case element_type::INT64: return Value(element.get_int64().value_unsafe());
            case element_type::UINT64: return Value(element.get_uint64().value_unsafe());
            case element_type::DOUBLE: return Value(element.get_double().value_unsafe());
            case element_type::BOOL: return Value(element.get_bool().value_unsafe());
            case element_type::NULL_VALUE: return Value(nullptr);
        }
        return {};
    }

private:
    Value readList(simdjson::dom::array array) {
        Value made = Value::list();
        auto& items = made.listNode()->items;
        items.reserve(array.size());
        for (auto element : array) items.push_back(read(element));
        return made;
    }

    Value readTable(simdjson::dom::object object) {
        Value made = Value::table();
        auto& entries = made.tableNode()->entries;
        entries.reserve(object.size());
        // Entries are added as they come, with no search for an equal key; that keeps their order
        // and the cost low.
        for (auto field : object) entries.push_back({sharedKey(field.key), read(field.value)});
        return made;
    }

    // The rows of a table repeat the same long keys; they share one text.
    Value sharedKey(std::string_view key) {
        // Short keys gain nothing from sharing. What passes here is not empty, so back() below is
        // valid.
        if (key.size() <= Value::shortCapacity) return Value(key);
        // The slot comes from length, last and middle character. A key of 12 characters with "t"
        // (116) last and "_" (95) in the middle gives 372 + 812 + 95 = 1279, which is slot 255 of
        // 256.
        Value& recent = recentKeys_[(key.size() * 31 + static_cast<unsigned char>(key.back()) * 7 +
                                     static_cast<unsigned char>(key[key.size() / 2])) %
                                    recentKeys_.size()];
        // The whole key is compared, so two keys that meet in one slot only push each other out
        // and are never confused.
        if (recent.view() != key) recent = Value(key);
        return recent;
    }

    std::array<Value, 256> recentKeys_;
};

Value parseJson(std::string_view text) {
    simdjson::dom::parser parser;
    simdjson::dom::element root;
    if (parser.parse(text.data(), text.size()).get(root)) return {};
    // The elements point into memory of the parser, which ends with this function, so everything
    // must be copied into Values before returning.
    return JsonReader().read(root);
}

namespace {

void writeText(std::string& out, std::string_view text) {
    static constexpr char digits[] = "0123456789abcdef";
    // As a signed char the bytes of UTF-8 characters would be negative and would pass for control
    // characters.
    const auto isPlain = [](char c) { return static_cast<unsigned char>(c) >= 0x20 && c != '"' && c != '\\'; };
    out += '"';
    for (auto at = text.begin(); at != text.end();) {
        // Plain stretches are copied in one piece; only the character that ends one is looked at
        // singly.
        const auto special = std::find_if_not(at, text.end(), isPlain);
        out.append(at, special);
        if (special == text.end()) break;
        at = special + 1;
        switch (const char c = *special) {
            case '"': out += "\\\""; break;
            case '\\': out += "\\\\"; break;
            case '\n': out += "\\n"; break;
            case '\r': out += "\\r"; break;
            case '\t': out += "\\t"; break;
            default:
                out += "\\u00";
                out += digits[(c >> 4) & 15];
                out += digits[c & 15];
        }
    }
    out += '"';
}

// Passed on unchanged as the depth of all inner levels, so one value at the top switches off every
// line break.
constexpr int compact = -1;

void newLine(std::string& out, int depth) {
    if (depth == compact) return;
    out += '\n';
    out.append(static_cast<std::size_t>(depth) * 2, ' ');
}

void write(std::string& out, const Value& value, int depth) {
    const int inner = depth == compact ? compact : depth + 1;
    bool first = true;
    // Runs before each entry. `first` afterwards also tells whether there was one, so an empty
    // table or list stays {} or [] without a line break.
    const auto separate = [&] {
        if (!first) out += ',';
        first = false;
        newLine(out, inner);
    };
    if (value.isTable()) {
        out += '{';
        value.eachEntry([&](std::string_view key, const Value& entry) {
            separate();
            writeText(out, key);
            out += depth == compact ? ":" : ": ";
            write(out, entry, inner);
        });
        if (!first) newLine(out, depth);
        out += '}';
    } else if (value.isList()) {
        out += '[';
        value.eachItem([&](const Value& item) {
            separate();
            write(out, item, inner);
        });
        if (!first) newLine(out, depth);
        out += ']';
    } else if (value.isText()) {
        writeText(out, value.view());
    } else if (value.isNumber()) {
        // JSON has no way to write NaN or infinity.
        out += std::isfinite(value.number()) ? formatNumber(value.number()) : "null";
    } else if (value.isFlag()) {
        out += value.flag() ? "true" : "false";
    } else {
        out += "null";
    }
}

}  // namespace

std::string toJson(const Value& value) {
    std::string out;
    write(out, value, compact);
    return out;
}

std::string toPrettyJson(const Value& value) {
    std::string out;
    write(out, value, 0);
    out += '\n';
    return out;
}
