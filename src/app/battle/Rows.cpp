#include "app/battle/Rows.h"

#include <algorithm>
#include <mutex>
#include <set>
#include <span>
#include <string>

#include "app/battle/Recycler.h"
#include "core/Log.h"

namespace ed {

namespace {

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
    if (!text.present() || text.text().empty()) return absent;
    for (const Word<T>& word : words)
        if (word.text == text.view()) return word.meaning;
    trace("Unknown " + std::string(kind) + ": '" + text.text() + "'");
    return unknown;
}

Attribute readAttribute(const Value& name) { return name.isText() ? findAttribute(name.view()) : nullptr; }

std::string_view readName(const Value& text) { return keepText(text.view()); }

double SkillRow::*scriptArgument(int number) {
    constexpr double SkillRow::*arguments[] = {&SkillRow::scriptArg1, &SkillRow::scriptArg2, &SkillRow::scriptArg3,
                                               &SkillRow::scriptArg4, &SkillRow::scriptArg5, &SkillRow::scriptArg6};
    return arguments[number - 1];
}

bool isTrue(const Value& text) { return text.view() == "TRUE" || text.flag(); }

}  // namespace

std::string_view keepText(std::string_view text) {
    if (text.empty()) return {};
    static auto& mutex = *new std::mutex;
    static auto& texts = *new std::set<std::string, std::less<>>;
    std::lock_guard lock(mutex);
    const auto found = texts.find(text);
    return found != texts.end() ? *found : *texts.emplace(text).first;
}

double BuffRow::bonus(Attribute attribute) const {
    for (const Bonus& entry : attr)
        if (entry.attribute == attribute) return entry.amount;
    return 0;
}

void BuffRow::setBonus(Attribute attribute, double amount) {
    for (Bonus& entry : attr) {
        if (entry.attribute != attribute) continue;
        entry = {attribute, amount};
        return;
    }
    attr.push_back({attribute, amount});
}

double SkillRow::script(int number, double otherwise) const {
    return scriptArgs >> number & 1 ? this->*scriptArgument(number) : otherwise;
}

BuffRow readBuffRow(const Value& row) {
    BuffRow buff;
    buff.name = readName(row["name"]);
    if (row["time"].present()) buff.time = row["time"].number();
    const Value attr = row["attr"];
    for (const AttributeName& entry : attrib_names) {
        const std::string name(entry.name);
        const BuffRow::Bonus bonus{entry.attribute, attr[name].number(), readAttribute(attr[name + "_x"]),
                                   attr[name + "_a"].number()};
        if (bonus.amount != 0 || bonus.scaledBy) buff.attr.push_back(bonus);
    }
    for (const Value& effect : row["ControlEffects"].rows()) {
        const ControlEffect unknown{255};
        const ControlEffect known = readWord(controlEffects, effect, unknown, unknown, "Control Effect");
        if (known != unknown) buff.ControlEffects.push_back(known);
    }
    buff.ShieldValue = row["ShieldValue"].number();
    buff.ShieldType = readWord(shieldTypes, row["ShieldType"], ShieldType::None, ShieldType::None, "Shield Type");
    buff.LevelCheckDice = row["LevelCheckDice"].number();
    buff.effect = readName(row["effect"]);
    buff.effectZorder = row["effectZorder"].whole();
    buff.Shader = readName(row["Shader"]);
    buff.Puppet = readName(row["Puppet"]);
    buff.PopupText = readName(row["PopupText"]);
    return buff;
}

SkillRow readSkillRow(const Value& row) {
    SkillRow skill;
    skill.skillName = readName(row["skillName"]);
    skill.name = readName(row["name"]);
    // Any other cast type, such as "ran", is an ordinary skill.
    const Value castType = row["cast"]["type"];
    for (const auto& word : castTypes)
        if (word.text == castType.view()) skill.cast.type = word.meaning;
    skill.cast.mp = row["cast"]["mp"].number();
    skill.time.hard = row["time"]["hard"].number();
    skill.pri = row["pri"].number();
    skill.maxRange = row["maxRange"].number();
    skill.minRange = row["minRange"].number();
    skill.firstcd = row["1stcd"].number();
    skill.cd = row["cd"].number();
    if (row["ani"].isText()) skill.ani.push_back(readName(row["ani"]));
    for (const Value& name : row["ani"].rows()) skill.ani.push_back(readName(name));
    skill.targetType =
        readWord(targetTypes, row["targetType"], TargetType::Unknown, TargetType::Unknown, "target type");
    skill.targetCamp = row["targetCamp"].whole();
    skill.affectedCamp = row["affectedCamp"].whole();
    skill.outsideScreen = isTrue(row["Outside Screen"]);
    skill.interruptable = row["interruptable"].text() != "FALSE";

    skill.dmgType = readWord(damageTypes, row["dmgType"], DamageType::None, DamageType::Unknown, "Damage Type");
    skill.coe = row["coe"].number();
    skill.add = row["add"].number();
    skill.cType = readAttribute(row["cType"]);
    skill.cri = row["cri%"].number(1);
    skill.vmp = row["vmp%"].number();
    skill.affectMp = isTrue(row["affectMp"]);
    skill.noDodge = row["noDodge"].present();
    skill.trackType = readWord(trackTypes, row["trackType"], TrackType::None, TrackType::Unknown, "Track Type");
    const std::vector<Value> mp = row["mp"].rows();
    skill.mp = mp.empty() ? row["mp"].number() : mp.front().number();
    skill.moveForward = row["moveForward"].number();
    skill.knockUp = row["knockUp"].number();
    skill.knockBack = row["knockBack"].number();
    if (!row["buff_info"].empty()) skill.buff_info = make<BuffRow>(readBuffRow(row["buff_info"]));

    if (row["aoeOrigin"].present())
        skill.aoeOrigin = row["aoeOrigin"].text() == "self" ? AoeOrigin::self : AoeOrigin::target;
    skill.aoeShape = readWord(shapes, row["aoeShape"], AoeShape::None, AoeShape::None, "AOE Type");
    skill.shapeArg1 = row["shapeArg1"].number();
    skill.shapeArg2 = row["shapeArg2"].number();
    skill.xShift = row["xShift"].number();
    skill.yShift = row["yShift"].number();

    skill.tileXYSpeed = row["tileXYSpeed"].number();
    skill.tileZSpeed = row["tileZSpeed"].number();
    skill.tileGravity = row["tileGravity"].number();
    skill.tileDistance = row["tileDistance"].number();
    skill.tileOTTHeight = row["tileOTTHeight"].number();
    skill.tilePiercing = isTrue(row["tilePiercing"]);
    skill.aimTarget = isTrue(row["aimTarget"]);
    skill.tileReverse = isTrue(row["tileReverse"]);
    skill.chainJumps = row["chainJumps"].number();
    skill.chainGap = row["chainGap"].number();

    skill.passiveAttr = readAttribute(row["passiveAttr"]);
    skill.growth1Value = row["growth1Value"].number();
    for (int number = 1; number <= 6; ++number) {
        const Value argument = row["scriptArg" + std::to_string(number)];
        skill.*scriptArgument(number) = argument.number();
        if (argument.present()) skill.scriptArgs |= 1 << number;
    }

    skill.skillRelease = readName(row["skillRelease"]);
    skill.onitornot = readName(row["onitornot"]);
    skill.launchEffect = readName(row["launchEffect"]);
    skill.pointEffect = readName(row["pointEffect"]);
    skill.impactEffect = readName(row["impactEffect"]);
    skill.chainEffect = readName(row["chainEffect"]);
    skill.tileArt = readName(row["tileArt"]);
    skill.mirrorDieEffect = readName(row["mirrorDieEffect"]);
    skill.pointZOrder = row["pointZOrder"].whole();
    skill.impactZorder = row["impactZorder"].whole();
    skill.anixShift = row["anixShift"].number();
    skill.aniyShift = row["aniyShift"].number();
    return skill;
}

}  // namespace ed
