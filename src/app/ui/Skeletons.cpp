/*
 * Loads skeleton data and builds animated figures from it, then places them in panels or over
 * nodes. The helpers for effects go through one function that loads the data before it makes the
 * view. Some views remove themselves after one movement, others loop on.
 */
#include "app/ui/Skeletons.h"

#include <algorithm>
#include <string>

#include "app/data/HeroData.h"
#include "app/util/Display.h"
#include "core/Format.h"

std::shared_ptr<Armature> createSkeletonView(std::string_view heroId) {
    const Value fighter = getHeroConfById(heroId);
    if (!fighter) return nullptr;
    std::shared_ptr<Armature> figure = createUpdateSkeleton(fighter["nickname"].text(), "bones/hero");
    figure->setSkin(fighter["skin"].text());
    return figure;
}

// A figure 300 high gets 0.5; one of 150 or less keeps its size.
float scaleToStand(std::string_view heroId) {
    constexpr double tallest = 150;
    return static_cast<float>(std::min(1.0, tallest / heroData->getHeroHpBarHeight(heroId)));
}

Armature* showFigure(Panel& panel, std::string_view place, std::string_view heroId, std::string_view movement) {
    const std::shared_ptr<Armature> figure = createSkeletonView(heroId);
    if (!figure) {
        panel.clear(place);
        return nullptr;
    }
    figure->play(movement);
    panel.put(place, figure);
    // Multiplied, so that a scale the figure already has still counts.
    figure->setScale(figure->scaleX() * scaleToStand(heroId));
    return figure.get();
}

std::string_view loadSkeleton(std::string_view name, std::string_view folder) {
    skeletons::load(skeletons::pathOf(name, folder));
    return name;
}

void loadSkeletonAhead(std::string_view name, std::string_view folder) {
    skeletons::loadAsync(skeletons::pathOf(name, folder), [](bool) {});
}

std::shared_ptr<Armature> createUpdateSkeleton(std::string_view name, std::string_view folder) {
    return std::make_shared<Armature>(loadSkeleton(name, folder));
}

// The listener is set before the movement starts. The first event other than Start ends it: `done`
// runs while the view is still in its parent, then the view goes.
Armature* playOnce(Node& parent, std::string_view name, std::string_view movement, Vec2 place,
                   std::function<void()> done) {
    Armature* view = parent.addChild(createUpdateSkeleton(name));
    view->setPosition(place);
    view->onMovement([view, done = std::move(done)](MovementEvent event, const std::string&) {
        if (event == MovementEvent::Start) return;
        if (done) done();
        view->remove();
    });
    view->play(movement, Loop::Once);
    return view;
}

// The scale divides by the length that one unit of the parent has in the world. In a parent drawn
// at twice its size the light gets half of `retina`, which the parent doubles again.
Armature* shineOnce(Node& parent, std::string_view name, Vec2 place) {
    Armature* light = playOnce(parent, name, "Start", place);
    light->setSpeed(24.0f / 60);
    // As large as elsewhere, also on panels that are scaled as a whole.
    light->setScale(retina / (parent.toWorld({1, 0}).x - parent.toWorld({0, 0}).x));
    return light;
}

Armature* playOver(Node* node, std::string_view name, float scaleX, float scaleY) {
    Armature* view = node->addChild(createUpdateSkeleton(name));
    view->setPosition(node->contentSize().width / 2, node->contentSize().height / 2);
    view->setScale(scaleX, scaleY);
    view->play("Loop");
    return view;
}

void replaceWithSkeleton(Node* placeholder, std::string_view name) {
    if (!placeholder || !placeholder->isVisible()) return;
    // Hiding the placeholder also marks it as replaced: the check above then turns a second call
    // away. The view takes over its position, scale and drawing order.
    placeholder->setVisible(false);
    const std::shared_ptr<Armature> view = createUpdateSkeleton(name);
    view->setPosition(placeholder->position());
    view->setScale(placeholder->scaleX(), placeholder->scaleY());
    placeholder->parent()->addChild(view, placeholder->zOrder());
    playThen(*view, "Start", "Loop");
}

// With a count of 3, "radio%d.png" gives the pictures 1, 2, 3 and then 1 again. Without pictures
// no timer starts, since the step to the next one divides by their number.
void playPictures(Sprite& sprite, std::string_view name, int count, double interval) {
    std::vector<std::string> pictures;
    for (int i = 1; i <= count; ++i) pictures.push_back(formatText(name, i));
    if (pictures.empty()) return;
    sprite.every(interval, [&sprite, pictures = std::move(pictures), shown = std::size_t{0}]() mutable {
        sprite.setImage(pictures[shown]);
        shown = (shown + 1) % pictures.size();
    });
}
