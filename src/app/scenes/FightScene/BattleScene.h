#pragma once
// The screen of a fight. It drives the simulation in fixed steps, so that a fight is the same on every
// machine, and keeps figures, effects and cards in step with it. Every wave has a scene of its own; the cards
// of the heroes go along.
//
//     BattleControls    buttons, clock, counters and boss bars around the field
//     views             figures, cards, bars, missiles, chests, floating texts

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "app/battle/Engine.h"
#include "app/scenes/FightScene/BattleControls.h"
#include "scene/Director.h"
#include "scene/Widgets.h"

namespace ed {

class Actor;
class ChainView;
class EffectView;
class HeroPanel;
class Loot;
class MissileView;

// How many steps of the fight a frame makes. Speed comes from more steps, never from longer ones.
class Pace {
public:
    int nextFrame(double speed);

private:
    int frame_ = 1;
    int period_ = 5;  // every so many frames one more step; 0 = never
};

class BattleScene : public Scene, public SceneView {
public:
    explicit BattleScene(Engine& engine);
    ~BattleScene() override;

    // Where the engine's fight is shown now.
    static BattleScene* of(const Engine& engine) { return dynamic_cast<BattleScene*>(engine.scene); }

    void onExit() override;
    // One step of the fight and of all that is seen of it.
    void update(double dt);
    // The controls go, the stage comes nearer, and whoever is left of one side lines up on it.
    void curtainCall(Camp camp);
    // Takes a light of the result's title behind the figures; it stays where it is on the screen.
    void shineBehindFigures(Node& light);
    // Back to where the fight was started from.
    void leave();

    // The fight stands still while anybody holds a lock, and each owner clears only its own.
    void pauseBattle(std::string_view lock) { locks_.emplace(lock); }
    bool isPaused() const { return !locks_.empty(); }
    void resumeBattle(std::string_view lock) { locks_.erase(std::string(lock)); }
    void nextBtnTapHandler();

    void onSceneFreezeBegin() override;
    void onSceneFreezeEnd() override;
    void addMissile(std::shared_ptr<Missile> missile) override;
    void addChainHop(const Chain& chain) override;
    void playEffectOnScene(std::string_view name, Point ground, Point scale, double height, int layer) override;
    void popup(std::string_view text, std::string_view colour, const Unit& unit, bool isCritical,
               std::string_view style) override;
    void skillPopupText(const Skill& skill) override;
    void playBattleEffect(std::string_view sound) override;
    void playEffect(std::string_view sound) override;
    void showMonsterLoots(const Unit& unit) override;
    void autoCollectLoots(double delay) override;
    void showNextButton() override;
    void updatePoolBossHp() override { controls_.updatePoolBossHp(); }

    Engine& engine;
    Button* next_btn;

private:
    void showBackground();
    void placeCards();
    void addNewActors();
    void loadEffectsAhead();
    void stepFight(double dt);
    void stepWaveChange(double dt);
    void nextBattle();
    void forgetActors();
    void lightScenery(Color light);
    void clearStage();
    void tremble();
    void setEffectSpeed(float speed);
    void dropGold(const Unit& unit);
    void takeLoot(Loot* loot, bool byHand);

    Panel& layout_;
    Node* const field_;  // where figures stand and missiles fly
    Node* const overlay_;
    Node* const lootLayer_;
    BattleControls controls_;
    Pace pace_;
    std::set<std::string> locks_;
    int tick_ = -1;

    std::vector<Actor*> actors_;
    std::vector<MissileView*> missiles_;
    std::vector<ChainView*> chains_;
    std::vector<EffectView*> effects_;
    std::vector<HeroPanel*> cards_;
    std::vector<Loot*> loots_;
    int uncountedLoots_ = 0;

    double untilAutoNext_ = 0.5;
    std::optional<double> untilNextWave_;
};

}  // namespace ed
