/*
 * Takes the board's panel out of the scene while closed and slides it between two marked
 * positions.
 */
#include "app/scenes/HeroScene/HeroBoard.h"

#include "app/util/Display.h"

HeroBoard::HeroBoard(std::string_view layout, std::string_view panel, ShownHero hero, bool isOwn)
    : Panel(layout, retina), hero(std::move(hero)), isOwn(isOwn) {
    Node* shown = owner.node(panel);
    parentOfPanel_ = shown->parent();
    shown->setPosition(owner.node("moveOffPos")->position());
    panel_ = shown->detach();
}

void HeroBoard::moveOn(bool isAni) {
    isOpen_ = true;
    // A slide out may still be running; unless stopped, its last step would detach the panel that
    // is being opened. In that case the panel still has its parent and is not added twice.
    panel_->stopActions();
    if (!panel_->parent()) parentOfPanel_->addChild(panel_);
    const Vec2 place = owner.node("moveOnPos")->position();
    if (isAni)
        panel_->run(moveTo(0.15, place));
    else
        panel_->setPosition(place);
}

void HeroBoard::moveOff() {
    isOpen_ = false;
    panel_->stopActions();
    panel_->run(sequence(moveTo(0.15, owner.node("moveOffPos")->position()), call([this] { panel_->detach(); })));
}
