/*
 * Turns rows of the game data into BuffRow and SkillRow records, so that a fight reads plain
 * members and does not search for columns. Two tables, buffFields and skillFields, pair each
 * column's name with a member or with a small function for columns that need more than a copy.
 * readFields goes through such a table, fetches each column from the data and lets Reader store it
 * by the type of its place. Fixed words become enum values through readWord, and free text goes
 * through keepText, because the records hold only views of it.
 */
#include "app/battle/Rows.h"

#include <algorithm>
#include <mutex>
#include <set>
#include <string>
#include <variant>
#include <vector>

#include "app/battle/Recycler.h"
#include "core/Log.h"

namespace ed {

namespace {

// One spelling in the game data and the enum value it stands for.
template <class T>
struct Word {
    std::string_view text;
    T meaning;
};

constexpr Word<DamageType> damageTypes[] = {{"ap", DamageType::ap},
                                            {"sp", DamageType::sp},
                                            {"holy", DamageType::holy},
                                            {"heal", DamageType::heal},
                                            {"mega", DamageType::mega}};
// readCast searches this table itself and not through readWord, so a cast type that is not listed
// is not reported.
constexpr Word<CastType> castTypes[] = {
    {"dft", CastType::dft}, {"act", CastType::act}, {"aura", CastType::aura}, {"psv", CastType::psv}};
constexpr Word<TargetType> targetTypes[] = {{"target", TargetType::target},       {"self", TargetType::self},
                                            {"random", TargetType::random},       {"weakest", TargetType::weakest},
                                            {"strongest", TargetType::strongest}, {"nearest", TargetType::nearest},
                                            {"farthest", TargetType::farthest},   {"maxmp", TargetType::maxmp},
                                            {"minmp", TargetType::minmp},         {"maxint", TargetType::maxint}};
constexpr Word<TrackType> trackTypes[] = {{"projectile", TrackType::projectile}, {"chain", TrackType::chain}};
constexpr Word<AoeShape> shapes[] = {{"rectangle", AoeShape::rectangle},
                                     {"circle", AoeShape::circle},
                                     {"halfcircle", AoeShape::halfcircle},
                                     {"quartercircle", AoeShape::quartercircle}};
constexpr Word<ShieldType> shieldTypes[] = {{"ap", ShieldType::ap}, {"sp", ShieldType::sp}, {"all", ShieldType::all}};
// The spellings are compared exactly with the data. Changing one here, even an odd one, would make
// rows that use it lose the effect.
constexpr Word<ControlEffect> controlEffects[] = {{"frozen", ControlEffect::frozen},
                                                  {"stun", ControlEffect::stun},
                                                  {"immoblilize", ControlEffect::immoblilize},
                                                  {"silence", ControlEffect::silence},
                                                  {"disarm", ControlEffect::disarm},
                                                  {"disableAI", ControlEffect::disableAI},
                                                  {"imprisonment", ControlEffect::imprisonment},
                                                  {"untargetable", ControlEffect::untargetable},
                                                  {"invulnerable", ControlEffect::invulnerable},
                                                  {"uncontrollable", ControlEffect::uncontrollable},
                                                  {"uncontrollableweak", ControlEffect::uncontrollableweak},
                                                  {"enchanted", ControlEffect::enchanted}};

// A word that the game data got wrong is reported here, once, and not at every hit.
template <class T, std::size_t N>
T readWord(const Word<T> (&words)[N], const Value& text, T absent, T unknown, std::string_view kind) {
    // A missing or empty word is normal and gives absent without a report. Callers that must tell
    // "nothing given" from "given but not understood" pass two different values; the others pass
    // the same one twice.
    if (!text.present() || text.text().empty()) return absent;
    for (const Word<T>& word : words)
        if (word.text == text.view()) return word.meaning;
    trace("Unknown " + std::string(kind) + ": '" + text.text() + "'");
    return unknown;
}

// The result is null for an empty name as well as for an unknown one, but only the unknown one is
// reported. Whoever uses the attribute has to check it first.
Attribute readAttribute(const Value& name) {
    const Attribute attribute = name.isText() ? findAttribute(name.view()) : nullptr;
    if (!attribute && !name.text().empty()) trace("Unknown attribute: '" + name.text() + "'");
    return attribute;
}

// The view must not point into the Value, which may be gone long before the row is, so the text is
// kept for good first.
std::string_view readName(const Value& text) { return keepText(text.view()); }

// Maps 1 to 6 to the matching member. The number is used as an index without a check, so callers
// have to stay within that range.
double SkillRow::*scriptArgument(int number) {
    constexpr double SkillRow::*arguments[] = {&SkillRow::scriptArg1, &SkillRow::scriptArg2, &SkillRow::scriptArg3,
                                               &SkillRow::scriptArg4, &SkillRow::scriptArg5, &SkillRow::scriptArg6};
    return arguments[number - 1];
}

// The data may spell the word in capitals, which is accepted besides whatever Value itself takes
// for a set flag.
bool isTrue(const Value& text) { return text.view() == "TRUE" || text.flag(); }

// A field of the game data and its place in a row. What the data leaves out keeps its standard value.
template <class Row>
struct Field {
    std::string_view name;
    // The type of the member chooses how the column is read. A plain function takes the columns
    // that need more: nested values, words with a meaning, or several members at once. Functions
    // here cannot capture anything, since only a pointer to them is stored.
    std::variant<double Row::*, int Row::*, bool Row::*, std::string_view Row::*, Attribute Row::*,
                 void (*)(Row& row, const Value& value)>
        place;
};

// The visitor for Field::place, with one overload for each alternative of the variant. A new kind
// of member needs an entry in both, or std::visit will not compile.
template <class Row>
struct Reader {
    Row& row;
    const Value& value;

    void operator()(double Row::*place) { row.*place = value.number(row.*place); }
    void operator()(int Row::*place) { row.*place = value.whole(); }
    void operator()(bool Row::*place) { row.*place = isTrue(value); }
    void operator()(std::string_view Row::*place) { row.*place = readName(value); }
    void operator()(Attribute Row::*place) { row.*place = readAttribute(value); }
    void operator()(void (*read)(Row&, const Value&)) { read(row, value); }
};

template <class Row, std::size_t N>
Row readFields(const Field<Row> (&fields)[N], const Value& data) {
    // Starts from the standard values that the record's own members declare; the loop overwrites
    // only those whose column is there. Since the loop follows the table and not the data, a
    // column that the table does not name is passed over without a report.
    Row row;
    for (const Field<Row>& field : fields)
        if (const Value value = data[field.name]; !value.isAbsent()) std::visit(Reader<Row>{row, value}, field.place);
    return row;
}

template <class Row, std::size_t N>
bool isField(const Field<Row> (&fields)[N], std::string_view name) {
    // Compares only the names, by way of the projection, so the answer always agrees with what
    // readFields would read.
    return std::ranges::find(fields, name, &Field<Row>::name) != std::end(fields);
}

void readBonuses(BuffRow& buff, const Value& attr) {
    // Each attribute N may have three columns: N is the fixed amount, N_x names another attribute
    // that the bonus scales by, and N_a is a number kept along with it.
    for (const AttributeName& entry : attrib_names) {
        const std::string name(entry.name);
        const BuffRow::Bonus bonus{entry.attribute, attr[name].number(), readAttribute(attr[name + "_x"]),
                                   attr[name + "_a"].number()};
        // Either an amount or a valid N_x makes a bonus. N_a alone does not, nor does an N_x that
        // readAttribute could not find, so such attributes take no place in the list.
        if (bonus.amount != 0 || bonus.scaledBy) buff.attr.push_back(bonus);
    }
}

void readControlEffects(BuffRow& buff, const Value& effects) {
    for (const Value& effect : effects.rows()) {
        // A marker that none of the listed words has. It serves for both absent and unknown, so
        // empty entries and misspelled ones are dropped while the rest of the list still counts.
        const ControlEffect unknown{255};
        const ControlEffect known = readWord(controlEffects, effect, unknown, unknown, "Control Effect");
        if (known != unknown) buff.ControlEffects.push_back(known);
    }
}

// Also answers isBuffField, so a column added here is both read and recognized.
constexpr Field<BuffRow> buffFields[] = {
    {"name", &BuffRow::name},
    {"time", &BuffRow::time},
    {"attr", readBonuses},
    {"ControlEffects", readControlEffects},
    {"ShieldValue", &BuffRow::ShieldValue},
    {"ShieldType",
     [](BuffRow& buff, const Value& text) {
         // A wrong word is reported and then treated like a missing one: the buff has no shield
         // type.
         buff.ShieldType = readWord(shieldTypes, text, ShieldType::None, ShieldType::None, "Shield Type");
     }},
    {"LevelCheckDice", &BuffRow::LevelCheckDice},
    {"effect", &BuffRow::effect},
    {"effectZorder", &BuffRow::effectZorder},
    {"Shader", &BuffRow::Shader},
    {"Puppet", &BuffRow::Puppet},
    {"PopupText", &BuffRow::PopupText},
};

void readCast(SkillRow& skill, const Value& cast) {
    // Any other cast type, such as "ran", is an ordinary skill.
    const Value type = cast["type"];
    // If nothing matches, the type keeps the record's standard value.
    for (const auto& word : castTypes)
        if (word.text == type.view()) skill.cast.type = word.meaning;
    skill.cast.mp = cast["mp"].number();
}

// The number is a template parameter because the field table holds bare function pointers, which
// leave no room for an argument.
template <int number>
void readScriptArgument(SkillRow& skill, const Value& value) {
    skill.*scriptArgument(number) = value.number();
    // Remembers that the argument was given, so that script() can tell a given 0 from none at all.
    // Argument 3 sets bit 3, which adds 8; bit 0 stays unused.
    if (value.present()) skill.scriptArgs |= 1 << number;
}

// Here the data's names and the members' part ways at times: "1stcd" and "cri%" could not be names
// in C++. Also answers isSkillField.
constexpr Field<SkillRow> skillFields[] = {
    {"skillName", &SkillRow::skillName},
    {"name", &SkillRow::name},
    {"cast", readCast},
    {"time", [](SkillRow& skill, const Value& time) { skill.time.hard = time["hard"].number(); }},
    {"pri", &SkillRow::pri},
    {"maxRange", &SkillRow::maxRange},
    {"minRange", &SkillRow::minRange},
    {"1stcd", &SkillRow::firstcd},
    {"cd", &SkillRow::cd},
    {"ani",
     [](SkillRow& skill, const Value& movements) {
         // One movement may stand as plain text and several as a list; either way they end up in
         // ani, in the order of the data.
         if (movements.isText()) skill.ani.push_back(readName(movements));
         for (const Value& name : movements.rows()) skill.ani.push_back(readName(name));
     }},
    {"targetType",
     [](SkillRow& skill, const Value& text) {
         // Missing and misspelled give the same value here, though only the misspelled one is
         // reported.
         skill.targetType = readWord(targetTypes, text, TargetType::Unknown, TargetType::Unknown, "target type");
     }},
    {"targetCamp", &SkillRow::targetCamp},
    {"affectedCamp", &SkillRow::affectedCamp},
    {"Outside Screen", &SkillRow::outsideScreen},
    {"interruptable", [](SkillRow& skill, const Value& text) { skill.interruptable = text.text() != "FALSE"; }},
    // --- what a hit does
    {"dmgType",
     [](SkillRow& skill, const Value& text) {
         // None means that the row names no damage type, Unknown that it names one nobody knows.
         // The track type below keeps the same distinction.
         skill.dmgType = readWord(damageTypes, text, DamageType::None, DamageType::Unknown, "Damage Type");
     }},
    {"coe", &SkillRow::coe},
    {"add", &SkillRow::add},
    {"cType", &SkillRow::cType},
    {"cri%", &SkillRow::cri},
    {"vmp%", &SkillRow::vmp},
    {"affectMp", &SkillRow::affectMp},
    {"noDodge", [](SkillRow& skill, const Value& text) { skill.noDodge = text.present(); }},
    {"trackType",
     [](SkillRow& skill, const Value& text) {
         skill.trackType = readWord(trackTypes, text, TrackType::None, TrackType::Unknown, "Track Type");
     }},
    {"mp",
     [](SkillRow& skill, const Value& gains) {
         // The gain may be a single number or a list, of which only the first entry counts: a list
         // of 30 and 10 gives 30.
         const std::vector<Value> mp = gains.rows();
         skill.mp = mp.empty() ? gains.number() : mp.front().number();
     }},
    {"moveForward", &SkillRow::moveForward},
    {"knockUp", &SkillRow::knockUp},
    {"knockBack", &SkillRow::knockBack},
    {"buff_info",
     [](SkillRow& skill, const Value& buff) {
         // An empty value creates no BuffRow, so buff_info stays as the record declares it.
         if (!buff.empty()) skill.buff_info = make<BuffRow>(readBuffRow(buff));
     }},
    // --- where it lands
    {"aoeOrigin",
     [](SkillRow& skill, const Value& text) {
         // Only the exact text "self" centres the area on the caster's side of things; any other
         // text that is present means the target, and no word is reported as unknown.
         if (text.present()) skill.aoeOrigin = text.text() == "self" ? AoeOrigin::self : AoeOrigin::target;
     }},
    {"aoeShape",
     [](SkillRow& skill, const Value& text) {
         skill.aoeShape = readWord(shapes, text, AoeShape::None, AoeShape::None, "AOE Type");
     }},
    {"shapeArg1", &SkillRow::shapeArg1},
    {"shapeArg2", &SkillRow::shapeArg2},
    {"xShift", &SkillRow::xShift},
    {"yShift", &SkillRow::yShift},
    // --- missiles and chains
    {"tileXYSpeed", &SkillRow::tileXYSpeed},
    {"tileZSpeed", &SkillRow::tileZSpeed},
    {"tileGravity", &SkillRow::tileGravity},
    {"tileDistance", &SkillRow::tileDistance},
    {"tileOTTHeight", &SkillRow::tileOTTHeight},
    {"tilePiercing", &SkillRow::tilePiercing},
    {"aimTarget", &SkillRow::aimTarget},
    {"tileReverse", &SkillRow::tileReverse},
    {"chainJumps", &SkillRow::chainJumps},
    {"chainGap", &SkillRow::chainGap},
    // --- for passive skills and scripts
    {"passiveAttr", &SkillRow::passiveAttr},
    {"growth1Value", &SkillRow::growth1Value},
    {"scriptArg1", readScriptArgument<1>},
    {"scriptArg2", readScriptArgument<2>},
    {"scriptArg3", readScriptArgument<3>},
    {"scriptArg4", readScriptArgument<4>},
    {"scriptArg5", readScriptArgument<5>},
    {"scriptArg6", readScriptArgument<6>},
    // --- sounds and effects
    {"skillRelease", &SkillRow::skillRelease},
    {"onitornot", &SkillRow::onitornot},
    {"launchEffect", &SkillRow::launchEffect},
    {"pointEffect", &SkillRow::pointEffect},
    {"impactEffect", &SkillRow::impactEffect},
    {"chainEffect", &SkillRow::chainEffect},
    {"tileArt", &SkillRow::tileArt},
    {"mirrorDieEffect", &SkillRow::mirrorDieEffect},
    {"pointZOrder", &SkillRow::pointZOrder},
    {"impactZorder", &SkillRow::impactZorder},
    {"anixShift", &SkillRow::anixShift},
    {"aniyShift", &SkillRow::aniyShift},
};

}  // namespace

// Gives back a view of a stored copy that lasts until the program ends. Equal texts share one
// copy, so the store grows only with each new text and reading the same rows again adds nothing.
std::string_view keepText(std::string_view text) {
    if (text.empty()) return {};
    // Allocated and never deleted on purpose, so that views stay valid even while other static
    // objects are destroyed at exit. The lock lets several threads read rows at once.
    static auto& mutex = *new std::mutex;
    static auto& texts = *new std::set<std::string, std::less<>>;
    std::lock_guard lock(mutex);
    const auto found = texts.find(text);
    // Both branches refer to the string inside the set, whose nodes do not move when others are
    // added, so the view stays good.
    return found != texts.end() ? *found : *texts.emplace(text).first;
}

// Only the fixed amount of the first matching entry; a part that scales by another attribute is
// not included. An attribute without an entry gives 0.
double BuffRow::bonus(Attribute attribute) const {
    for (const Bonus& entry : attr)
        if (entry.attribute == attribute) return entry.amount;
    return 0;
}

void BuffRow::setBonus(Attribute attribute, double amount) {
    for (Bonus& entry : attr) {
        if (entry.attribute != attribute) continue;
        // Replaces the whole entry and not just the amount, so a former scaling goes back to its
        // standard value.
        entry = {attribute, amount};
        return;
    }
    attr.push_back({attribute, amount});
}

double SkillRow::script(int number, double otherwise) const {
    // Looks up the bit that readScriptArgument set. With arguments 1 and 3 given, scriptArgs is
    // 10: shifted by 1 it is odd, so argument 1 is returned, even if it is 0; shifted by 2 it is
    // even, so argument 2 gives otherwise.
    return scriptArgs >> number & 1 ? this->*scriptArgument(number) : otherwise;
}

BuffRow readBuffRow(const Value& row) { return readFields(buffFields, row); }
bool isBuffField(std::string_view name) { return isField(buffFields, name); }

SkillRow readSkillRow(const Value& row) { return readFields(skillFields, row); }
bool isSkillField(std::string_view name) { return isField(skillFields, name); }

}  // namespace ed
