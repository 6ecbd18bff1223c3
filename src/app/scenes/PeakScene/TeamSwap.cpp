/*
 * Runs the swap mode as a small set of states. toggle() begins it or gives up; while it is on, the
 * first tap is kept in first_ and the second sends the new order through swap_. From then on
 * isAsking_ blocks further taps on the arrows until end() clears it.
 */
#include "app/scenes/PeakScene/TeamSwap.h"

#include "scene/Sprite.h"

namespace {

constexpr double slideSeconds = 0.3, pulseSeconds = 1;
constexpr float way = 90, sway = 10;

}  // namespace

TeamSwap::TeamSwap(Panel& screen, std::function<void(const Value& order)> swap)
    : screen_(screen), swap_(std::move(swap)) {
    // The layout's own positions are kept here, and all later moves are reckoned from them, so
    // repeated or interrupted slides do not add up to a drift.
    for (std::size_t team = 0; team < teams_.size(); ++team) {
        teams_[team] = at("team", team).position();
        arrows_[team] = at("arrow", team).position();
        screen_.onTap("arrow" + std::to_string(team + 1), [this, team] { choose(team); });
    }
}

Node& TeamSwap::at(const char* name, std::size_t team) const {
    return *screen_.owner.node(name + std::to_string(team + 1));
}

void TeamSwap::toggle() {
    if (isMoving_) return;
    isOn_ ? end() : begin();
}

void TeamSwap::begin() {
    isOn_ = true;
    slide(true);
    for (std::size_t team = 0; team < teams_.size(); ++team) offer(team);
}

void TeamSwap::end() {
    // Whoever grants the swap may call this after the player has already given up; then nothing
    // slides a second time.
    if (!isOn_) return;
    isOn_ = isAsking_ = false;
    first_.reset();
    slide(false);
    for (std::size_t team = 0; team < teams_.size(); ++team) hideArrow(team);
}

void TeamSwap::slide(bool aside) {
    for (const char* name : {"changeIcon", "changeLabel"}) screen_.setShown(name, !aside);
    screen_.setShown("cancelLabel", aside);
    // toggle() and choose() ignore taps until the timer, as long as the slide itself, clears this
    // again.
    isMoving_ = true;
    screen_.after(slideSeconds, [this] { isMoving_ = false; });
    for (std::size_t team = 0; team < teams_.size(); ++team) {
        at("team", team).run(moveTo(slideSeconds, teams_[team] - Vec2{aside ? way : 0, 0}));
        at("point", team).run(fadeTo(slideSeconds, aside ? 0 : 255));
    }
}

// --- the arrows

void TeamSwap::offer(std::size_t team) {
    Node &arrow = at("arrow", team), &light = at("light", team);
    screen_.setImage(arrow.name(), "peak_changeArrow.png");
    screen_.setImage(light.name(), "peak_changeArrow_light.png");
    for (Node* node : {&arrow, &light}) {
        node->stopActions();
        node->setVisible(true);
        node->setOpacity(0);
        node->setPosition(arrows_[team]);
    }
    arrow.run(fadeIn(slideSeconds));
    light.run(repeatForever(sequence(fadeTo(pulseSeconds, 255), fadeTo(pulseSeconds, 0))));
}

void TeamSwap::offerPartner(std::size_t team) {
    Node &arrow = at("arrow", team), &light = at("light", team);
    screen_.setImage(arrow.name(), "peak_leftArrow.png");
    screen_.setImage(light.name(), "peak_leftArrow_light.png");
    for (Node* node : {&arrow, &light}) {
        node->stopActions();
        // The swaying is relative, 10 to the left and 10 back, so it has to start from the kept
        // place.
        node->setPosition(arrows_[team]);
        node->setOpacity(255);
        node->run(repeatForever(sequence(moveBy(pulseSeconds, {-sway, 0}), moveBy(pulseSeconds, {sway, 0}))));
    }
    light.run(repeatForever(sequence(fadeTo(pulseSeconds, 255), fadeTo(pulseSeconds, 0))));
}

void TeamSwap::hideArrow(std::size_t team) {
    for (const char* name : {"arrow", "light"}) {
        Node& node = at(name, team);
        node.stopActions();
        node.run(sequence(fadeOut(slideSeconds), hide()));
    }
}

void TeamSwap::choose(std::size_t team) {
    // An empty first_ equals no team, so this refuses just a second tap on the arrow already
    // chosen.
    if (!isOn_ || isMoving_ || isAsking_ || first_ == team) return;
    hideArrow(team);
    if (!first_) {
        first_ = team;
        for (std::size_t other = 0; other < teams_.size(); ++other)
            if (other != team) offerPartner(other);
        return;
    }
    isAsking_ = true;
    std::array<int, 3> order{0, 1, 2};
    // With team 0 chosen first and then team 2, [0, 1, 2] becomes [2, 1, 0].
    std::swap(order[*first_], order[team]);
    swap_(Value::list({order[0], order[1], order[2]}));
}
