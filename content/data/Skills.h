#pragma once
// Turns the skills of fighters/*.txt into rows of the skill and buff tables.

#include <map>
#include <string>
#include <vector>

#include "content/data/Sections.h"
#include "content/data/Words.h"
#include "core/Value.h"

class Skills {
public:
    Skills(const std::string& folder, const Words& say);

    struct Owner {
        std::string nickname;
        bool isPlayers = true;  // their skills have pictures
        int unlock = 1;         // rank that opens the skill
        int buffId = 0;         // number of the buff that the skill brings along, if it has one
    };
    // The row's id is the caller's; what the skill is made of goes into skills, buffs and attributes.
    void add(const std::string& id, const Section& skill, const Owner& owner);
    // What a skill's words come to, before it becomes a row.
    Value expand(const Section& skill) const;

    Value skills = Value::table(), buffs = Value::table(), attributes = Value::table();

private:
    struct Growth;
    void addGrowth(Value& row, const std::vector<Growth>& growths) const;
    void expandInto(Value& fields, const Section& section) const;
    void addTheme(Value& row, const std::string& id, const std::string& theme);

    const Words& say_;
    Sections kinds_;
    std::map<std::string, Value> themes_;
};

// "150+45": 150, and 45 more for each level.
struct Amount {
    double base = 0, growth = 0;
};
bool readAmount(std::string_view text, Amount& amount);
// A number where the text is one, a list where it holds commas.
Value plainValue(std::string_view text);
// "buff.attr.ap" sets a field of a table in a table.
void setPath(Value& record, std::string_view path, Value value);
