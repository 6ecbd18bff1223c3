/*
 * Turns sections of text into the skill, buff and attribute rows that the game reads. The
 * constructor loads kinds, themes and ready-made buffs once; after that add builds one skill per
 * call. There expand lays the fields of the kinds under the skill's own, then numbers are scaled
 * by power and strikes and sorted into the skill's row or its buff, the theme fills gaps, and
 * growing amounts get their texts. The theme and growth steps read fields that the row already
 * holds, so they come after the loop that fills it.
 */
#include "content/data/Skills.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <stdexcept>

#include "app/battle/AnimTimings.h"
#include "app/battle/Views.h"
#include "content/common/Columns.h"
#include "core/Format.h"

namespace {

// Fields that a skill's power scales.
constexpr std::array scaled{"coe", "add", "buff.ShieldValue"};
// Of these each strike of the movement brings its part only.
bool isShared(std::string_view field) { return field == "coe" || field == "add" || field == "mp"; }

// Armour takes more from many small blows than from one: so each of n is worth more than an n-th.
constexpr double blowShare = 0.75;

// How often the figure strikes while it plays the skill's movements.
double countStrikes(std::string_view nickname, const Value& movements) {
    // One movement arrives as plain text, several as a list, so a single one is wrapped for the
    // same loop. The result is 1 or more because add divides by it.
    double strikes = 0;
    Value list = plainValue(movements.text());
    if (!list.isList()) list = Value::list({list});
    list.eachItem([&](const Value& movement) {
        strikes += ed::findTiming(ed::findSkeleton(nickname), movement.text()).events.size();
    });
    return std::max(1.0, strikes);
}

// level is a printf pattern for the amount itself, popup the short note on its growth. field is
// compared with the whole path, such as "buff.attr.ap", or in passiveTexts with the value of
// passiveAttr.
struct GrowthText {
    std::string_view field, level, popup;
};
// How growing fields are told to players. What a foe loses has a minus.
constexpr std::array growthTexts{
    GrowthText{"add", "Extra damage per hit: %d", "Damage +#"},
    // No dose of NEC's ultimate is smaller.
    GrowthText{"scriptArg3", "Extra damage per hit: %d", "Damage +#"},
    GrowthText{"buff.ShieldValue", "Shield: %d", "Shield +#"},
    GrowthText{"buff.time", "Lasts %.1f s", "Lasts +# s"},
    GrowthText{"buff.attr.hpt", "Health each second: %d", "Health each second +#"},
    GrowthText{"buff.attr.ap", "Attack: %d", "Attack +#"},
    GrowthText{"buff.attr.sp", "Magic: %d", "Magic +#"},
    GrowthText{"buff.attr.ad", "Armour: %d", "Armour +#"},
    GrowthText{"buff.attr.sd", "Resistance: %d", "Resistance +#"},
    GrowthText{"buff.attr.atkspd", "Attack speed: %d", "Attack speed +#"},
    GrowthText{"buff.attr.dod", "Dodge: %d", "Dodge +#"},
    GrowthText{"buff.attr.hit", "Accuracy: %d", "Accuracy +#"},
};
constexpr std::array passiveTexts{
    GrowthText{"hp", "Health +%d", "Health +#"},
    GrowthText{"str", "Strength +%d", "Strength +#"},
    GrowthText{"int", "Wit +%d", "Wit +#"},
    GrowthText{"agi", "Agility +%d", "Agility +#"},
    GrowthText{"ap", "Attack +%d", "Attack +#"},
    GrowthText{"sp", "Magic +%d", "Magic +#"},
    GrowthText{"ad", "Armour +%d", "Armour +#"},
    GrowthText{"dod", "Dodge +%d", "Dodge +#"},
    GrowthText{"atkspd", "Attack speed +%d", "Attack speed +#"},
    GrowthText{"movespd", "Speed +%d", "Speed +#"},
    GrowthText{"mpt", "Energy per second +%.1f", "Energy per second +#"},
};

// The field "add" means different things, so the tests run from the most special to the least: a
// raised attribute, energy, healing, health on rising. Only what is left falls through to the
// damage text in growthTexts. Null means that the field has no text, which addGrowth expects.
const GrowthText* growthText(const Value& row, std::string_view field) {
    static constexpr GrowthText healing{"add", "Extra healing: %d", "Healing +#"};
    static constexpr GrowthText energy{"add", "Energy: %d", "Energy +#"};
    static constexpr GrowthText drained{"add", "Energy: -%d", "Energy -#"};
    static constexpr GrowthText risen{"add", "Health: %d", "Health +#"};
    if (field == "add") {
        const std::string raised = row["passiveAttr"].text();
        for (const GrowthText& text : passiveTexts) {
            if (text.field == raised) return &text;
        }
        const bool isHealing = row["dmgType"].text() == "heal";
        if (row["affectMp"].flag() || row["affectMp"].text() == "TRUE") return isHealing ? &energy : &drained;
        if (isHealing) return &healing;
        // Neither blow nor cure: with so much health the fallen stands up.
        if (!row.has("coe")) return &risen;
    }
    for (const GrowthText& text : growthTexts) {
        if (text.field == field) return &text;
    }
    return nullptr;
}

// Some fields are lists even when they hold one item.
Value typedValue(std::string_view path, const std::string& text) {
    const Value value = plainValue(text);
    const bool listed = path == "mp" || path.ends_with("ControlEffects");
    return listed && !value.isList() ? Value::list({value}) : value;
}

double rounded(double number) { return std::round(number * 1000) / 1000; }

}  // namespace

// Reads the base, then whatever follows as growth. The plus in "150+45" is skipped because
// from_chars takes no leading plus, while the minus in "150-5" is read as part of the growth.
// "12abc" gives false, but base is written by then, so use amount only after true.
bool readAmount(std::string_view text, Amount& amount) {
    const char* end = text.data() + text.size();
    auto [rest, error] = std::from_chars(text.data(), end, amount.base);
    if (error != std::errc()) return false;
    if (rest == end) return true;
    if (*rest == '+') ++rest;
    const auto [last, growthError] = std::from_chars(rest, end, amount.growth);
    return growthError == std::errc() && last == end;
}

// A growing amount such as "150+45" stays text, since a single number would lose its growth; "5+0"
// becomes 5. List items go through the same function, so "1,x,3" mixes numbers and text. A comma
// at the end adds no empty item.
Value plainValue(std::string_view text) {
    Amount amount;
    if (readAmount(text, amount) && amount.growth == 0) return amount.base;
    if (text.find(',') == std::string_view::npos) return text;
    Value list = Value::list();
    while (!text.empty()) {
        const std::string_view item = text.substr(0, text.find(','));
        list.append(plainValue(item));
        text.remove_prefix(std::min(text.size(), item.size() + 1));
    }
    return list;
}

// Each call takes the name before the first dot and hands the rest on, making tables on the way. A
// plain value that stands where a table is needed gets replaced by one.
void setPath(Value& record, std::string_view path, Value value) {
    const auto dot = path.find('.');
    if (dot == std::string_view::npos) return record.set(path, std::move(value));
    const std::string_view name = path.substr(0, dot);
    Value inner = record[name];
    if (!inner.isTable()) {
        inner = Value::table();
        record.set(name, inner);
    }
    setPath(inner, path.substr(dot + 1), std::move(value));
}

// Buffs of buffs.txt stand under their names in the same table where add later puts the buffs of
// skills under numbers. A theme that occurs twice keeps its last row.
Skills::Skills(const std::string& folder, const Words& say) : say_(say), kinds_(readSections(folder + "/kinds.txt")) {
    for (const Value& theme : readColumns(folder + "/themes.txt")) themes_[theme["theme"].text()] = theme;
    for (const Section& buff : readSections(folder + "/buffs.txt")) {
        if (buff.name.empty()) continue;
        Value row = Value::table({{"name", buff.title}});
        buff.fields.eachEntry(
            [&](std::string_view path, const Value& text) { setPath(row, path, typedValue(path, text.text())); });
        buffs.set(buff.name, row);
    }
}

// Kinds come first and own fields last, so the more special value wins. Only power multiplies
// instead of replacing: a kind with 1.2 in a skill with 0.5 gives 0.6. Kinds may be built of other
// kinds; the recursion ends at those without words.
void Skills::expandInto(Value& fields, const Section& section) const {
    for (const std::string& word : section.words) {
        const Section* kind = kinds_.find(word);
        if (!kind) throw std::runtime_error("kinds.txt does not explain \"" + word + "\"");
        expandInto(fields, *kind);
    }
    section.fields.eachEntry([&](std::string_view name, const Value& text) {
        fields.set(name, name == "power" ? Value(fields["power"].number(1) * text.number()) : text);
    });
}

// The kind that bears the skill's own name, if there is one, lies under everything else and gives
// the defaults for its slot.
Value Skills::expand(const Section& skill) const {
    Value fields = Value::table();
    if (const Section* slot = kinds_.find(skill.name)) expandInto(fields, *slot);
    expandInto(fields, skill);
    return fields;
}

// A theme only suggests: fields that the skill has set are kept. The choices depend on cast,
// trackType, aoeOrigin and dmgType, so these must be in the row before.
void Skills::addTheme(Value& row, const std::string& id, const std::string& name) {
    const auto found = themes_.find(name);
    if (found == themes_.end()) throw std::runtime_error("themes.txt has no \"" + name + "\"");
    const auto suggest = [&](std::string_view field, const std::string& value) {
        if (!row.has(field)) row.set(field, value);
    };
    const bool isUltimate = row["cast"]["type"].text() == "act";
    suggest("impactEffect", "eff_impact_" + name);
    if (row["trackType"].text() == "projectile") suggest("tileArt", "eff_tile_" + name);
    if (row.has("aoeOrigin")) suggest("pointEffect", "eff_point_" + name);
    // One name for two sounds: sound/ has what is heard when it is done, sound_effects/ what is heard where it hurts.
    const bool isHealing = row["dmgType"].text() == "heal", isBlow = row.has("dmgType") && !isHealing;
    suggest("onitornot", isUltimate  ? row["skillName"].text()
                         : isHealing ? "hit_heal"
                         : isBlow    ? "hit_" + found->second["hit"].text()
                                     : "spell");
    if (isUltimate) suggest("skillRelease", "cast_ultimate");
    if (found->second.has("attribute")) {
        attributes.set(id, Value::table({{found->second["attribute"].text(), 1}}));
    }
}

// The growth of one field, and what players read of it.
struct Skills::Growth {
    std::string path;
    Amount amount;
};

// If the skill brings its own growth1Value, counting starts at 2 and leaves that alone. A field
// without a text still takes a place, but adds neither words nor numbers, so the pairs in
// "desp.lvnum" stay in step with the placeholders in "desp.lv".
void Skills::addGrowth(Value& row, const std::vector<Growth>& growths) const {
    std::string pattern;
    Value numbers = Value::list();
    int place = row.has("growth1Value") ? 2 : 1;
    for (const auto& [path, amount] : growths) {
        if (place > 4) throw std::runtime_error("more than four growing fields: " + path);
        const std::string prefix = "growth" + std::to_string(place++);
        row.set(prefix + "Field", path.substr(path.rfind('.') + 1));
        row.set(prefix + "Value", amount.growth);
        const GrowthText* text = growthText(row, path);
        if (!text) continue;
        // The sign follows the base, not the growth: for "-20-5" on armour the popup becomes
        // "Armour -#" and the multiplier -1.
        const double sign = amount.base < 0 ? -1 : 1;
        std::string popup = say_(text->popup);
        if (sign < 0) popup.replace(popup.find('+'), 1, "-");
        row.set(prefix + "Popup", popup);
        row.set(prefix + "Multiplier", sign);
        pattern += (pattern.empty() ? "" : "\\n") + say_(text->level);
        numbers.append(Value::list({amount.base, amount.growth}));
    }
    if (pattern.empty()) return;
    setPath(row, "desp.lv", pattern);
    setPath(row, "desp.lvnum", numbers);
}

void Skills::add(const std::string& id, const Section& skill, const Owner& owner) {
    const Value fields = expand(skill);
    const double power = fields["power"].number(1);
    const double hits = fields["hits"].number(countStrikes(owner.nickname, fields["ani"]));
    Value row = Value::table({{"skillName", owner.nickname + "_" + skill.name}, {"unlock", owner.unlock}});
    if (!skill.title.empty()) {
        row.set("name", say_(skill.title));
        if (owner.isPlayers) row.set("icon", id);
    }
    if (fields.has("desp")) setPath(row, "desp.skill", say_(fields["desp"].text()));

    const bool isBlow = fields["dmgType"].text() == "ap" || fields["dmgType"].text() == "sp";

    Value buff;
    std::vector<Growth> growths;
    fields.eachEntry([&](std::string_view path, const Value& value) {
        if (path == "desp" || path == "power" || path == "hits" || path == "theme") return;
        const std::string text = value.text();
        Growth growth{std::string(path), {}};
        const bool isNumber = readAmount(text, growth.amount);
        double factor = std::ranges::find(scaled, path) != scaled.end() ? power : 1;
        // With 4 strikes and a power of 1, a blow's "add" of 100 is divided by 4 to the power of
        // 0.75, about 2.83: each strike gets 35.355, all together about 141. Healing is divided by
        // 4 plainly and gives 25 each, and so is "mp", which power leaves alone.
        if (isShared(path)) factor /= path != "mp" && isBlow ? std::pow(hits, blowShare) : hits;
        if (isNumber && factor != 1) {
            growth.amount = {rounded(growth.amount.base * factor), rounded(growth.amount.growth * factor)};
        }
        if (isNumber && growth.amount.growth != 0) growths.push_back(growth);
        Value& record = path.starts_with("buff.") ? buff : row;
        const std::string_view name = path.starts_with("buff.") ? path.substr(5)
                                      : path == "OutsideScreen" ? "Outside Screen"  // no blanks in the sources
                                                                : path;
        setPath(record, name,
                isNumber && path != "mp" ? Value(growth.amount.base)
                                         : typedValue(name, isNumber ? formatNumber(growth.amount.base) : text));
    });
    if (fields.has("theme")) addTheme(row, id, fields["theme"].text());
    // Their pictures are larger than the fighters, and so stand behind everybody.
    if (ed::isUltimatePicture(row["pointEffect"].text()) && !row.has("pointZOrder")) row.set("pointZOrder", -1);
    addGrowth(row, growths);
    // buff stays absent unless a path began with "buff."; only then is the owner's buffId used.
    if (!buff.isAbsent()) {
        buff.set("name", row["name"]);
        buffs.set(std::to_string(owner.buffId), buff);
        row.set("buffId", owner.buffId);
    }
    skills.set(id, row);
}
