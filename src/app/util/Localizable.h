#pragma once
// The texts of the running language. A key that the language lacks shows as itself.

#include <string>
#include <string_view>
#include <unordered_map>

#include "core/Format.h"
#include "core/Module.h"

class Localizable {
public:
    // Reads the table of the edition's language.
    Localizable();

    const std::string* find(std::string_view key) const;

private:
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };
    std::unordered_map<std::string, std::string, Hash, std::equal_to<>> texts_;
};

extern Module<Localizable> localizable;

std::string LocalizedString(std::string_view key);

// Fills the placeholders only when the first argument is present.
template <class... Arguments>
std::string LocalizedString(std::string_view key, const Arguments&... arguments) {
    const std::string* text = localizable.isLoaded() ? localizable->find(key) : nullptr;
    if (!text) return std::string(key);
    const Value values[] = {Value(arguments)...};
    return values[0] ? formatText(*text, std::span<const Value>(values)) : *text;
}
