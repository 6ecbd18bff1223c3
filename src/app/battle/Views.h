#pragma once
// How a fight shows itself. The simulation calls these where there is something to see or hear, and runs
// the same, number for number, when nobody listens. Whatever else a view needs it reads from the model:
// positions, facing, speeds, buffs, whether a figure is darkened. Units, and the projectiles that a view
// holds, are valid until the next fight is entered.

#include <memory>
#include <string_view>

#include "app/battle/Battle.h"

namespace ed {

class Chain;
class Missile;
class Skill;
class Unit;

// The figure of a unit, which holds it in its field `actor`.
class UnitView {
public:
    virtual ~UnitView() = default;

    virtual void onStartNewAction() {}
    // Continue the current action from this time.
    virtual void setActionElapsed(double /*seconds*/) {}
    // The top of the unit's puppet stack has changed.
    virtual void usePuppet() {}
    virtual void setImageSuffix(std::string_view /*suffix*/) {}
    virtual void onUnitDeath() {}
    // Somebody else has got up from the corpse.
    virtual void hideCorpse() {}
    // The fight is over, or the wave: stand still, cheer.
    virtual void waitAfterBattle() {}
    virtual void cheer() {}
    // A vertical flight that lasts that long.
    virtual void launch(double /*time*/) {}
    // Jump to where the unit stands now.
    virtual void moveToUnit() {}

    // Ids of effects and shaders are above 0. An effect shows at its own size, however small the figure is drawn.
    virtual int addEffect(std::string_view /*name*/, int /*layer*/, bool /*loop*/, Point /*offset*/) { return 0; }
    virtual void removeEffectWithID(int /*id*/) {}
    virtual int pushShader(std::string_view /*name*/) { return 0; }
    virtual void removeShader(int /*id*/) {}

    // The figure's own height above the ground, and how fast it rises.
    double height = 0, zSpeed = 0;
};

// The card with which a player commands a hero; the unit holds it in its field `heroPanel`.
class CardView {
public:
    virtual ~CardView() = default;

    virtual void changePortrait(std::string_view /*configurationId*/) {}
    // Marks the end of the MP bar while a transformation eats it up.
    virtual void showMpMarker(bool /*isShown*/) {}
};

// Layers of effects on the field: under the units, among them, over the interface.
enum EffectLayer { UnderUnits = -1, AmongUnits = 0, OverInterface = 1 };

// The large picture of an ultimate: it comes once a cast, and has the stage to itself.
inline bool isUltimatePicture(std::string_view effect) { return effect.starts_with("eff_ult_"); }

// The battle screen.
class SceneView {
public:
    virtual ~SceneView() = default;

    virtual void onSceneFreezeBegin() {}
    virtual void onSceneFreezeEnd() {}
    virtual void addMissile(std::shared_ptr<Missile> /*missile*/) {}
    virtual void addChainHop(const Chain& /*chain*/) {}
    // An effect that plays once; a scale x of -1 mirrors it.
    virtual void playEffectOnScene(std::string_view /*name*/, Point /*ground*/, Point /*scale*/ = {1, 1},
                                   double /*height*/ = 0, int /*layer*/ = AmongUnits) {}
    // Floating text over a unit. In the style "text" the text is a word such as "dodge".
    virtual void popup(std::string_view /*text*/, std::string_view /*colour*/, const Unit& /*unit*/,
                       bool /*isCritical*/ = false, std::string_view /*style*/ = "damage") {}
    virtual void skillPopupText(const Skill& /*skill*/) {}
    // A sound of the fight ("sound/NAME.mp3"), and one by its file or its key in the sound table: so a blow is heard
    // when it is let go and when it lands, under one name.
    virtual void playBattleEffect(std::string_view /*sound*/) {}
    virtual void playEffect(std::string_view /*sound*/) {}

    virtual void showMonsterLoots(const Unit& /*unit*/) {}
    virtual void autoCollectLoots(double /*delay*/) {}
    virtual void showNextButton() {}
    virtual void updatePoolBossHp() {}
};

}  // namespace ed
