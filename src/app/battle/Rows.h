#pragma once
// The rows of the game data that a fight reads: skills and buffs. Filled from Values once, when a unit is
// built; from then on they are plain memory that scripts may copy and change.
//
// Texts in rows are kept for good (keepText), so that they may be copied, compared and assigned freely.

#include <limits>
#include <memory>
#include <string_view>

#include "app/battle/Attributes.h"
#include "app/battle/FixedVector.h"

namespace ed {

// A lasting copy of a name. Names are few: they come from the game data.
std::string_view keepText(std::string_view text);

enum class DamageType : std::uint8_t { None, ap, sp, holy, heal, mega, Unknown };
enum class CastType : std::uint8_t { Other, dft, act, aura, psv };
enum class TargetType : std::uint8_t {
    Unknown,
    target,
    self,
    random,
    weakest,
    strongest,
    nearest,
    farthest,
    maxmp,
    minmp,
    maxint
};
enum class TrackType : std::uint8_t { None, projectile, chain, Unknown };
enum class AoeOrigin : std::uint8_t { None, self, target };
enum class AoeShape : std::uint8_t { None, rectangle, circle, halfcircle, quartercircle };
enum class ShieldType : std::uint8_t { None, ap, sp, all };

enum class ControlEffect : std::uint8_t {
    frozen,
    stun,
    immoblilize,
    silence,
    disarm,
    disableAI,
    imprisonment,
    untargetable,
    invulnerable,
    uncontrollable,
    uncontrollableweak,
    enchanted,
};

class ControlEffects {
public:
    constexpr ControlEffects() = default;
    constexpr ControlEffects(std::initializer_list<ControlEffect> effects) {
        for (ControlEffect effect : effects) set(effect);
    }
    constexpr bool has(ControlEffect effect) const { return bits_ >> static_cast<int>(effect) & 1; }
    constexpr bool hasAny(ControlEffects others) const { return bits_ & others.bits_; }
    constexpr void set(ControlEffect effect) { bits_ |= 1 << static_cast<int>(effect); }
    constexpr void add(ControlEffects others) { bits_ |= others.bits_; }
    constexpr void remove(ControlEffects others) { bits_ &= ~others.bits_; }
    constexpr bool operator==(const ControlEffects&) const = default;

private:
    std::uint16_t bits_ = 0;
};

struct BuffRow {
    struct Bonus {
        Attribute attribute = nullptr;
        double amount = 0;
        // Grows by this attribute of the caster times the factor.
        Attribute scaledBy = nullptr;
        double factor = 0;
    };

    std::string_view name;
    double time = std::numeric_limits<double>::infinity();
    FixedVector<Bonus, attrib_count> attr;
    FixedVector<ControlEffect, 12> ControlEffects;
    double ShieldValue = 0;
    ed::ShieldType ShieldType = ed::ShieldType::None;
    double LevelCheckDice = 0;
    std::string_view effect, Shader, Puppet, PopupText;
    int effectZorder = 0;

    // The fixed part of the bonus to an attribute; the setter replaces the whole bonus.
    double bonus(Attribute attribute) const;
    void setBonus(Attribute attribute, double amount);
};

using BuffInfo = std::shared_ptr<const BuffRow>;

BuffRow readBuffRow(const Value& row);
// Whether fights read a field of this name.
bool isBuffField(std::string_view name);

// The unit's own copy of a skill's row, with the growth of its level applied.
struct SkillRow {
    std::string_view skillName, name;
    struct {
        CastType type = CastType::Other;
        double mp = 0;
    } cast;
    struct {
        double hard = 0;  // shared cooldown that the cast puts on its caster
    } time;
    double pri = 0;
    double maxRange = 0, minRange = 0;  // maxRange 0: everywhere
    double firstcd = 0, cd = 0;
    FixedVector<std::string_view, 6> ani;
    TargetType targetType = TargetType::Unknown;
    int targetCamp = 0, affectedCamp = 0;
    bool outsideScreen = false;
    bool interruptable = true;

    DamageType dmgType = DamageType::None;
    double coe = 0, add = 0;
    Attribute cType = nullptr;
    double cri = 1;  // factor on the critical chance
    double vmp = 0;  // lifesteal in percent
    bool affectMp = false, noDodge = false;
    TrackType trackType = TrackType::None;
    double mp = 0;  // gained at each attack event
    double moveForward = 0;
    double knockUp = 0, knockBack = 0;
    BuffInfo buff_info;

    AoeOrigin aoeOrigin = AoeOrigin::None;
    AoeShape aoeShape = AoeShape::None;
    double shapeArg1 = 0, shapeArg2 = 0;
    double xShift = 0, yShift = 0;

    double tileXYSpeed = 0, tileZSpeed = 0, tileGravity = 0, tileDistance = 0, tileOTTHeight = 0;
    bool tilePiercing = false, aimTarget = false, tileReverse = false;
    double chainJumps = 0, chainGap = 0;

    Attribute passiveAttr = nullptr;
    double growth1Value = 0;
    double scriptArg1 = 0, scriptArg2 = 0, scriptArg3 = 0, scriptArg4 = 0, scriptArg5 = 0, scriptArg6 = 0;
    // One of them, for scripts with values of their own in place of those that the row does not name.
    double script(int number, double otherwise) const;
    std::uint8_t scriptArgs = 0;  // which the row names, by bits

    // Names of sounds and effects.
    std::string_view skillRelease, onitornot, launchEffect, pointEffect, impactEffect, chainEffect, tileArt;
    std::string_view mirrorDieEffect;
    int pointZOrder = 0, impactZorder = 0;
    double anixShift = 0, aniyShift = 0;
};

SkillRow readSkillRow(const Value& row);
bool isSkillField(std::string_view name);

}  // namespace ed
