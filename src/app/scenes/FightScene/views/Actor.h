#pragma once

#include <map>
#include <string>
#include <vector>

#include "app/battle/Views.h"
#include "app/scenes/FightScene/views/EffectView.h"

namespace ed {

class HpBar;
class Unit;
struct Scale;

// The figure of a unit. It takes place, facing and speed from the unit after every step of the fight and
// moves on by itself in between. Once a wave is over or the unit has died it no longer follows the unit.
class Actor : public Node, public UnitView {
public:
    // The backdrop is what lies behind everybody.
    Actor(Unit& unit, Node& backdrop);

    void update(double dt);
    // Walks off the field, to the next wave.
    void gotoNextBattle();
    // Walks to its place in the row, and cheers.
    void takeABow(Point place, double seconds);
    Point ground() const { return ground_; }
    Vec2 overHead() const;
    // Where nothing is to be written.
    Rect face() const;
    // A figure says one thing at a time: how many steps the next floating text has to wait.
    int queuePopup(int tick);

    void onStartNewAction() override;
    void setActionElapsed(double seconds) override { puppet_->setElapsed(seconds); }
    void usePuppet() override;
    void setImageSuffix(std::string_view suffix) override;
    void onUnitDeath() override;
    void hideCorpse() override { setVisible(false); }
    void waitAfterBattle() override;
    void cheer() override;
    void launch(double time) override;
    void moveToUnit() override;
    int addEffect(std::string_view name, int layer, bool loop, Point offset) override;
    void removeEffectWithID(int id) override;
    int pushShader(std::string_view name) override;
    void removeShader(int id) override;

    Unit& unit;

private:
    void follow();
    void scalePuppet(Scale scale);
    void fly(double dt);
    void reachFloor();
    void place();
    void stepEffects(double dt);
    // While it winds up its ultimate, a sun of paper stands behind everybody.
    void stepSun(double dt);
    void play(std::string_view movement, bool loops);
    // When the present movement is through.
    void goOnWith(std::string_view movement);
    Scale looking(double side) const;
    // No longer moved by the unit.
    void letGo(Scale scale);
    void showTopShader();
    Node* becomePicture();

    Node& backdrop_;
    Armature* puppet_ = nullptr;
    HpBar* hpBar_;
    int tick_ = -1;
    Point ground_, velocity_;
    bool isOnItsOwn_ = false, isAtItsEnd_ = false, isFalling_ = false;
    std::string next_, skin_;
    std::vector<std::string> shaders_;  // only the last one shows; removed ones are empty
    std::map<int, EffectView*> effects_;
    Weak<EffectView> sun_;
    Weak<Node> remains_;
    int nextEffect_ = 1;
    int popupTick_ = -1;
};

}  // namespace ed
