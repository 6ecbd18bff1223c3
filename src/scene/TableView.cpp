#include "scene/TableView.h"

#include <algorithm>
#include <cmath>

#include "scene/Director.h"

namespace {

// A finger trembles: a touch scrolls only from this distance on.
constexpr float dragThreshold = 10;
// From here on it taps nothing in the list, and neither does one that stops a list as fast as this.
constexpr float tapRadius = 20, flying = 100;
// Behind its ends the list follows the finger with this part of its way.
constexpr float stretch = 0.4f;
// Parts of the speed and of the way back to the end that a second leaves over.
constexpr float glideLeftOver = 0.05f;
constexpr float returnLeftOver = 1e-6f;
constexpr float slowest = 15;

}  // namespace

TableView::TableView(Size size, Source source, Direction direction)
    : ClipNode(size), source_(std::move(source)), direction_(direction) {
    // Behind the list itself, which so hears of a touch before its rows do.
    content_ = addChild(std::make_shared<Node>(), -1);
    listen();
}

void TableView::reload() {
    stop();
    measure();
    moveTo(startOffset());
}

void TableView::reloadInPlace(int added) {
    stop();
    const float fromStart = offset_ - startOffset();
    measure();
    moveTo(held(startOffset() + fromStart + (fromStart > 0 ? edges_[added] : 0)));
}

void TableView::measure() {
    content_->removeAllChildren();
    rows_.clear();
    const int count = source_.count();
    edges_.assign(1, 0);
    for (int i = 0; i < count; ++i) edges_.push_back(edges_.back() + along(source_.sizeOf(i)));
    if (whenMeasured) whenMeasured();
}

float TableView::startOffset() const { return isVertical() ? along(contentSize()) - edges_.back() : 0; }

// Long lists end at the edges of the view, short ones stand at their first row.
float TableView::held(float offset) const {
    const float room = along(contentSize()) - edges_.back();
    if (room >= 0) return startOffset();
    return std::clamp(offset, room, 0.0f);
}

void TableView::setOffset(float offset, double seconds) {
    stop();
    if (seconds <= 0) return moveTo(offset);
    const float from = offset_;
    movement_ = run(progress(
        seconds, [this, from, offset](double part) { moveTo(from + (offset - from) * static_cast<float>(part)); }));
}

void TableView::moveTo(float offset) {
    offset_ = offset;
    content_->setPosition(isVertical() ? Vec2{0, offset} : Vec2{offset, 0});
    const Size view = contentSize();
    fadeTowards(isVertical() ? Rect{0, offset, view.width, edges_.back()}
                             : Rect{offset, 0, edges_.back(), view.height});
    buildRowsInView();
}

int TableView::rowAt(float distance) const {
    const auto edge = std::upper_bound(edges_.begin(), edges_.end(), distance);
    return static_cast<int>(edge - edges_.begin()) - 1;
}

void TableView::buildRowsInView() {
    const float view = along(contentSize());
    const float begin = isVertical() ? edges_.back() + offset_ - view : -offset_;
    const int last = static_cast<int>(edges_.size()) - 2;
    // A row that has just left stays for a while: a list often moves to and fro.
    std::erase_if(rows_, [&](const auto& row) {
        const bool near = edges_[row.first + 1] > begin - view / 2 && edges_[row.first] < begin + view * 1.5f;
        if (!near) row.second->remove();
        return !near;
    });
    for (int i = std::max(rowAt(begin), 0); i <= last && edges_[i] < begin + view; ++i) {
        if (!rows_.contains(i)) build(i);
    }
}

void TableView::build(int index) {
    Node* container = content_->add<Node>();
    rows_[index] = container;
    container->setContentSize(source_.sizeOf(index));
    container->setPosition(isVertical() ? Vec2{0, edges_.back() - edges_[index + 1]} : Vec2{edges_[index], 0});
    source_.fill(index, *container);
}

Node* TableView::row(int index) const {
    const auto found = rows_.find(index);
    return found == rows_.end() ? nullptr : found->second;
}

void TableView::setScrollable(bool scrollable) { listener()->enabled = scrollable; }

void TableView::listen() {
    TouchListener touches;
    touches.began = [this](Vec2 point) { return grab(toOwn(point)); };
    touches.moved = [this](Vec2 point) {
        if (director.finger() == finger_) drag(toOwn(point));
    };
    touches.ended = [this](Vec2) {
        if (director.finger() == finger_) glide();
    };
    touches.cancelled = touches.ended;
    setListener(std::move(touches));
    // Behind the rows' own buttons, whose taps are not the row's.
    if (source_.tapped)
        content_->setListener({.began = [](Vec2) { return true; }, .ended = [this](Vec2 point) { tap(toOwn(point)); }});
}

void TableView::stop() {
    movement_.stop();
    speed_ = draggedSinceFrame_ = 0;
}

// It follows the finger that came last.
bool TableView::grab(Vec2 point) {
    if (!ownBox().contains(point)) return false;
    dragging_ = listener()->swallows = pulled_ && std::abs(speed_) > flying;
    pulled_ = false;
    stop();
    finger_ = director.finger();
    touchStart_ = point;
    offsetAtTouch_ = offset_;
    movement_ = everyFrame([this](double seconds) {
        if (seconds <= 0) return;
        const float current = draggedSinceFrame_ / static_cast<float>(seconds);
        speed_ += (current - speed_) * 0.4f;
        draggedSinceFrame_ = 0;
    });
    return true;
}

void TableView::drag(Vec2 point) {
    const float way = along(point - touchStart_);
    const bool hasMore = lengthOfRows() > along(contentSize());
    pulled_ = pulled_ || std::abs(way) >= tapRadius;
    if (hasMore && pulled_) listener()->swallows = true;
    dragging_ = dragging_ || std::abs(way) >= dragThreshold;
    if (!dragging_) return;
    const float asked = offsetAtTouch_ + way, nearest = held(asked), before = offset_;
    moveTo(nearest + (asked - nearest) * stretch);
    draggedSinceFrame_ += offset_ - before;
}

void TableView::glide() {
    movement_.stop();
    // A thumb that slips while it taps throws nothing, or the list would take its next tap.
    if (!pulled_) speed_ = 0;
    movement_ = everyFrame([this](double elapsed) {
        const auto seconds = static_cast<float>(elapsed);
        const float end = held(offset_);
        if (offset_ != end) {
            speed_ = 0;
            const float left = (offset_ - end) * std::pow(returnLeftOver, seconds);
            moveTo(std::abs(left) < 0.5f ? end : end + left);
        } else {
            speed_ *= std::pow(glideLeftOver, seconds);
            moveTo(offset_ + speed_ * seconds);
        }
        if (std::abs(speed_) < slowest && offset_ == held(offset_)) movement_.stop();
    });
}

void TableView::tap(Vec2 point) {
    if (dragging_ || !listener()->enabled || !ownBox().contains(point)) return;
    const float distance = isVertical() ? edges_.back() + offset_ - point.y : point.x - offset_;
    const int index = rowAt(distance);
    if (index >= 0 && index + 1 < static_cast<int>(edges_.size())) source_.tapped(index);
}
