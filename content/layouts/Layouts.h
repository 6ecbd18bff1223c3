#pragma once
// Turns the layouts that people write (README.md) into what the game reads: nested layouts, styles,
// colour names and repetitions are written out, and every name in them is checked.

#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"

class Layouts {
public:
    // What the rest of the content has.
    struct Known {
        std::function<bool(std::string_view file)> hasPicture;
        std::function<bool(std::string_view key)> hasText;
    };

    // Sources by name without ending; `styles` has "colors" and "texts".
    Layouts(std::map<std::string, Value, std::less<>> sources, Value styles, Known known);

    Value compile(const std::string& name);
    // Each with the first layout in which it showed.
    const std::vector<std::string>& problems() const { return problems_; }

private:
    // First everything is written out ...
    Value writeOut(const Value& source);
    Value nested(const Value& source);
    Value repeated(const Value& children);
    void change(const Value& tree, std::string_view name, const Value& changes);
    // ... then every node gets its styles, colours and places, and is checked.
    void finish(Value node);
    void finishText(Value& text, std::string_view standardStyle);
    void finishColors(Value& node);
    Value placeOf(const Value& written);
    Value sizeOf(const Value& written);
    void checkNode(const Value& node);
    void checkText(const Value& text);
    void report(const std::string& problem);

    std::map<std::string, Value, std::less<>> sources_;
    Value styles_;
    Known known_;
    std::vector<std::string> open_;
    std::set<std::string, std::less<>> names_, told_;
    std::vector<std::string> problems_;
};
