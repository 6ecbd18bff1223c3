/*
 * Draws the hero in the middle of a board and plays its effects there. Each draw asks hero_ for
 * the record again, so the effects for a new star or rank expect the stored hero to have changed
 * already. Nodes are reached by name on the board, with slots counted from 0 in code and from 1 in
 * the node names.
 */
#include "app/scenes/HeroScene/HeroFigure.h"

#include <string>

#include "app/data/HeroData.h"
#include "app/scenes/HeroScene/Gains.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/util/Display.h"
#include "app/util/RandomManager.h"

namespace {

std::string numbered(const char* name, int number) { return name + std::to_string(number); }

}  // namespace

// Keeps a reference to the board and hands `this` to touch handlers, so the object must stay at
// its address and the board must outlive it.
HeroFigure::HeroFigure(Panel& board, ShownHero hero, std::function<void(int slot)> touchEquip)
    : board_(board), hero_(std::move(hero)), touchEquip_(std::move(touchEquip)) {
    registerCellTouchedEvent(board_.owner.node("heroAni"), [this](Vec2) {
        static constexpr const char* movements[] = {"atk", "ult", "Move"};
        if (figure_) playThen(*figure_.get(), movements[randomBetween(0, 2)], "Idle");
    });
}

void HeroFigure::show(bool isAni) {
    // The text sets progress within the level against its full length: 30 gained and 70 missing
    // read 30/100.
    const auto [level, exp, missing] = getHeroLevelByExp(hero_()["expAll"].number());
    board_.setImage("heroType", heroTypeImage(heroId()));
    board_.setText("level", level);
    board_.setText("exp", formatNumber(exp) + "/" + formatNumber(exp + missing));
    figure_ = showFigure(board_, "heroBody", heroId(), "Idle");
    showName();
    showStars();
    showHeroFP();
    showEquips(isAni);
}

void HeroFigure::showName() {
    const int rank = rankOf(hero_());
    board_.setImage("heroFrame", formatText("herodetail_name_frame_%d.png", rank));
    board_.put("heroname", createHeroName(heroId(), rank, 24, true));
}

void HeroFigure::showStars() {
    for (int star = 1; star <= HeroData::getMaxStarLevel(); ++star) {
        const bool reached = star <= starOf(hero_());
        board_.setImage(numbered("star", star), reached ? "herodetail_star_yellow.png" : "herodetail_star_grey.png");
    }
}

void HeroFigure::showHeroFP() { board_.setText("fPoint", getHeroFP(hero_())); }

void HeroFigure::showEquips(bool isAni) {
    for (int slot = 0; slot < slots; ++slot) showEquip(slot, isAni);
}

void HeroFigure::showEquip(int slot, bool isAni) {
    const std::string place = numbered("equip", slot + 1);
    const Icon icon = touchEquip_ ? createEquipDetailIcon(hero_(), slot) : createGuildEquipIcon(hero_(), slot);
    icon->setName(place);
    equips_[static_cast<std::size_t>(slot)] = board_.put(place, icon);
    if (touchEquip_) registerCellTouchedWithScaleEvent(icon.get(), [this, slot](Vec2) { touchEquip_(slot); });
    if (!isAni) return;
    icon->setOpacity(120);
    icon->run(fadeTo(0.3, 255));
}

// --- celebrations

void HeroFigure::cheer() {
    if (figure_) playThen(*figure_.get(), "Cheer", "Idle");
}

// The light becomes a sibling of the body, one z step above or below it.
void HeroFigure::shine(const char* effect, bool isInFront) {
    const Node* body = board_.owner.node("heroBody");
    shineOnce(*body->parent(), effect, body->position())->setZOrder(body->zOrder() + (isInFront ? 1 : -1));
}

void HeroFigure::shineOnEquip(int slot) {
    const Node* place = board_.owner.node(numbered("equip", slot + 1));
    shineOnce(*place->parent(), "eff_UI_equipping", place->position());
}

void HeroFigure::showNewStar() {
    showStars();
    Node* star = board_.owner.node(numbered("star", starOf(hero_())));
    if (!star) return;
    const Vec2 place = star->position();
    const float scale = star->scaleX();
    // Starts 10 units lower at one and a half times its size and settles in half a second: a star
    // of scale 0.8 begins at 1.2.
    star->setPosition(place - Vec2{0, 10 * retina});
    star->setScale(1.5f * scale);
    star->run(together(scaleTo(0.5, scale), moveTo(0.5, place)));
}

// The old piece is released from the board first, so that showEquip can fill the place while it
// shrinks away. Its touch is switched off for that second, and it removes itself at the end.
void HeroFigure::takeEquip(int slot) {
    if (Node* piece = board_.release(numbered("equip", slot + 1))) {
        const Vec2 target = board_.owner.node("upTextPos")->position();
        unableTouchEvent(piece);
        piece->setZOrder(1);
        piece->run(sequence(together(moveTo(1, target), fadeOut(1), scaleTo(1, 0)), removeSelf()));
    }
    showEquip(slot, true);
}

// The :: is needed because the member hides the free function of the same name.
void HeroFigure::showGains(const Value& attributes) { ::showGains(board_.owner.node("upTextPos"), attributes); }
