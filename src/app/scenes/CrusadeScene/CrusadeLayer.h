#pragma once
// The crusade's way: fifteen stages with a chest beside each, and fog over what lies further ahead. It asks for the way
// whenever it comes on the stage, so that it is true again after each fight.

#include <array>

#include "app/data/CrusadeData.h"
#include "app/ui/Window.h"
#include "scene/Armature.h"
#include "scene/Sprite.h"

class CrusadeLayer : public Window {
public:
    explicit CrusadeLayer(bool showGuide = false);

    void onEnter() override;

private:
    void refresh();
    void showFog(bool isFirst);
    void setFog(int level);
    void showStages();
    void showPointer();

    void followFinger();
    void scrollTo(float x);
    void scrollToCurrent();

    void tapStage(int stage);
    void tapBox(int stage);
    void openBox();
    static void showAward(const Value& award);
    void ruleItemHandler();
    void againStartItemHandler();

    Node* map_;
    std::array<Armature*, CrusadeData::stages> boxes_{};
    Sprite* pointer_ = nullptr;
    // As last shown; no stage until the server has told the way.
    int current_ = 0, inView_ = 0, status_ = CrusadeData::Unbeaten, fogLevel_ = 0;
    double boxTapped_ = -10;
    float touchX_ = 0, lastX_ = 0;
    Weak<Node> opened_;
};
