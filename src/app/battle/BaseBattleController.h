#pragma once

namespace ed {

class Engine;
class Skill;
class Unit;

// Scripted logic that goes with one fight: talks, tutorial pointers, staged endings. The engine calls the
// hooks, and every one may be left empty.
class BaseBattleController {
public:
    explicit BaseBattleController(Engine& engine) : engine(engine) {}
    virtual ~BaseBattleController() = default;

    // On every call of the engine's update, whether a step follows or not.
    void update(double dt);
    void resetClock() { tick = 0; }

    // Once a wave, `enterStageTime` after its set-up.
    virtual void onEnterStage() {}
    virtual void onTick() {}
    // The hero card shows that an ultimate is ready, and that it no longer is.
    virtual void onSkillReady(Unit&) {}
    virtual void onSkillDisabled(Unit&) {}
    // Every skill of every unit, basic attacks included.
    virtual void onSkillCast(Unit&, Skill&) {}
    virtual void onSkillFinish(Unit&, Skill&) {}
    virtual void onShowNextButton() {}
    virtual void onUnitDie(Unit&, Unit* /*killer*/) {}
    virtual void onWaveComplete() {}
    virtual void onBattleEnd() {}
    virtual void onResetHeros() { resetClock(); }
    virtual void exitStage(int /*result*/, bool /*exitFlag*/) {}

    Engine& engine;
    double tick = 0;  // of the current wave
    double enterStageTime = 3.5;
};

}  // namespace ed
