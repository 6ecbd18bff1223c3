/*
 * Draws the hero's card and turns it between its place on the board and the full screen. The
 * constructor keeps the card's position and scale as the way home, and fullScreen_ tells which way
 * the next tap goes. While the card is large the board is raised and takes the touches;
 * freeTheScreen undoes both.
 */
#include "app/scenes/HeroScene/HeroCardLayer.h"

#include <algorithm>

#include "app/data/HeroData.h"
#include "app/ui/Icons.h"
#include "app/util/Touches.h"
#include "scene/Director.h"

namespace {

constexpr double turnTime = 0.2;
constexpr int aboveThePanel = 2;

// Ranks 2 and 3 are green, 4 to 6 blue, 7 to 11 purple, and from 12 on orange.
const char* frameOfRank(int rank) {
    if (rank >= 12) return "card_bg_orange.png";
    if (rank >= 7) return "card_bg_purple.png";
    if (rank >= 4) return "card_bg_blue.png";
    return rank >= 2 ? "card_bg_green.png" : "card_bg_white.png";
}

const char* typeImage(std::string_view heroId) {
    switch (getHeroTypeById(heroId)) {
        case 0: return "card_att_str_big.png";
        case 1: return "card_att_int_big.png";
        default: return "card_att_agi_big.png";
    }
}

}  // namespace

HeroCardLayer::HeroCardLayer(ShownHero hero, bool isOwn)
    : HeroBoard("HeroCardLayer", "cardLayer", std::move(hero), isOwn) {
    Node* card = owner.node("heroCard");
    home_ = card->position();
    homeScale_ = card->scaleX();
    registerCellTouchedEvent(card, [this](Vec2) { turnCard(); });
}

void HeroCardLayer::refresh() {
    const Value shown = hero();
    const std::string heroId = shown["heroId"].text();
    setImage("cardBg", frameOfRank(rankOf(shown)));
    setImage("art", "card/card_bg_big_" + heroId + ".png");
    setImage("heroType", typeImage(heroId));
    setText("heroName", getHeroNameById(heroId));
    put("stars", createStars(starOf(shown)));
    int number = 0;
    for (const Value& skill : getSkillsByHeroId(heroId).rows()) {
        Node* place = owner.node("skillIcon" + std::to_string(++number));
        // Skills beyond the places in the layout are left out.
        if (!place) break;
        place->removeAllChildren();
        place->addChild(createSkillIcon(getSkillConfById(skill.text())));
    }
}

// Another finger may close the board while its card fills the screen, or is on its way back.
void HeroCardLayer::moveOff() {
    // Comes first because it marks the board as closed, after which turnCard ignores taps.
    HeroBoard::moveOff();
    fullScreen_ = false;
    // Stopping the turn also drops the call at its end, so the screen is freed by hand below.
    turning_.stop();
    Node* card = owner.node("heroCard");
    card->setRotation(0);
    card->setScale(homeScale_);
    card->setPosition(home_);
    freeTheScreen();
}

void HeroCardLayer::freeTheScreen() {
    setZOrder(0);
    unableTouchEvent(this);
}

void HeroCardLayer::turnCard() {
    // The turns are relative, by 90 degrees, so a second one must not start before the first is
    // done, or the card would end up askew.
    if (turning_.isRunning() || !isOpen()) return;
    fullScreen_ = !fullScreen_;
    Node* card = owner.node("heroCard");
    if (!fullScreen_) {
        const Action back = together(rotateBy(turnTime, 90), scaleTo(turnTime, homeScale_), moveTo(turnTime, home_));
        turning_ = card->run(sequence(back, call([this] { freeTheScreen(); })));
        return;
    }
    // Only the card answers until it is back.
    setZOrder(aboveThePanel);
    registerTouchLayerEvent(this, true);
    const Size screen = director.designSize(), size = card->contentSize();
    // The card lies on its side, so its height is measured against the screen's width. A card of
    // 400 by 500 on a screen of 960 by 640 gives min(1.92, 1.6) * 0.95 = 1.52.
    const float scale = 0.95f * std::min(screen.width / size.height, screen.height / size.width);
    const Vec2 middle = card->parent()->toOwn(owner.node("fullScreenPos")->toWorld({}));
    turning_ = card->run(together(rotateBy(turnTime, -90), scaleTo(turnTime, scale), moveTo(turnTime, middle)));
}
