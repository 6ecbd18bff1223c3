/*
 * Turns finger events into calls on listeners. A beginning touch walks the scene once, collects
 * candidates in drawing order and asks them from the end; the claimers are kept under the finger's
 * number, and its later events go to that list without a new search. Each claimer is checked again
 * before its handler runs, because an earlier handler may have removed or disabled it.
 */
#include "scene/TouchDispatcher.h"

#include <algorithm>

#include "core/Guard.h"

namespace {

void callIfSet(const std::function<void(Vec2)>& handler, Vec2 point) {
    if (handler) guarded(handler, point);
}

}  // namespace

// What is hidden or clipped away is not there for a finger.
void TouchDispatcher::collect(Node& node, Vec2 point, std::vector<Candidate>& inDrawingOrder) {
    if (!node.isVisible() || (node.clips() && !node.ownBox().contains(node.toOwn(point)))) return;
    const auto& children = node.children();
    auto child = children.begin();
    // Relies on children() being sorted by z order: negative ones count as drawn before the node
    // itself, the rest after it.
    for (; child != children.end() && (*child)->zOrder() < 0; ++child) collect(**child, point, inDrawingOrder);
    if (node.listener_) inDrawingOrder.push_back({Weak<Node>(&node), node.listener_});
    for (; child != children.end(); ++child) collect(**child, point, inDrawingOrder);
}

void TouchDispatcher::began(Node& scene, int finger, Vec2 point) {
    // A finger that begins again without having ended first cancels its old touch.
    cancelled(finger);
    std::vector<Candidate> candidates;
    collect(scene, point, candidates);
    std::vector<Candidate> claimers;
    for (auto candidate = candidates.rbegin(); candidate != candidates.rend(); ++candidate) {
        const TouchListener& listener = *candidate->listener;
        if (!candidate->isListening() || !candidate->node->isRunning()) continue;
        if (listener.began && !guarded(listener.began, point)) continue;
        claimers.push_back(*candidate);
        if (listener.swallows) break;
    }
    // A stored list is never empty, which moved() needs for back().
    if (!claimers.empty()) touches_[finger] = {std::move(claimers), point};
}

void TouchDispatcher::moved(int finger, Vec2 point) {
    const auto touch = touches_.find(finger);
    if (touch == touches_.end()) return;
    touch->second.point = point;
    const auto claimers = touch->second.claimers;
    for (const Candidate& claimer : claimers) {
        if (claimer.isListening() && claimer.node->isRunning()) callIfSet(claimer.listener->moved, point);
    }
    // Who swallowed it when it began was the last to be asked.
    const auto swallows = [](const Candidate& claimer) { return claimer.isListening() && claimer.listener->swallows; };
    // A list that claimed first and a button that swallowed give {list, button}; once the list
    // swallows too, the count is 2 and the button goes.
    if (!swallows(claimers.back()) || std::ranges::count_if(claimers, swallows) < 2) return;
    touch->second.claimers.pop_back();
    callIfSet(claimers.back().listener->cancelled, point);
}

void TouchDispatcher::ended(int finger, Vec2 point) {
    // Taken out before any handler runs, so a handler that cancels the same finger finds nothing.
    const auto touch = touches_.extract(finger);
    if (!touch) return;
    for (const Candidate& claimer : touch.mapped().claimers) {
        if (!claimer.isListening()) continue;
        // An earlier listener may have covered the scene: a pressed look must still be undone.
        const bool isThere = claimer.node->isRunning() && claimer.node->isShown();
        callIfSet(isThere ? claimer.listener->ended : claimer.listener->cancelled, point);
    }
}

void TouchDispatcher::cancelled(int finger) {
    const auto touch = touches_.extract(finger);
    if (!touch) return;
    for (const Candidate& claimer : touch.mapped().claimers) {
        if (claimer.isListening()) callIfSet(claimer.listener->cancelled, touch.mapped().point);
    }
}

void TouchDispatcher::dropListeners(Node& root) {
    root.removeListener();
    for (const auto& child : root.children()) dropListeners(*child);
}
