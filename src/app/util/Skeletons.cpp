/*
 * Loads an interface animation by name and starts it in the scene. playOnce removes its view when
 * the movement is over, while replaceWithSkeleton leaves one looping.
 */
#include "app/util/Skeletons.h"

#include <string>

namespace {

std::shared_ptr<Armature> create(std::string_view name) {
    const std::string folder(name);
    skeletons::load("bones/Effects/UI/" + folder + "/" + folder + ".ExportJson");
    return std::make_shared<Armature>(name);
}

}  // namespace

Armature* playOnce(Node& parent, std::string_view name, std::string_view movement, Vec2 place,
                   std::function<void()> done) {
    Armature* view = parent.addChild(create(name));
    view->setPosition(place);
    view->onMovement([view, done = std::move(done)](MovementEvent event, const std::string&) {
        // Whatever event follows the start ends the animation. `done` runs first, while the view
        // is still in place.
        if (event == MovementEvent::Start) return;
        if (done) done();
        view->remove();
    });
    view->play(movement, Loop::Once);
    return view;
}

void replaceWithSkeleton(Node* placeholder, std::string_view name) {
    // A hidden placeholder counts as replaced already, which makes a second call harmless.
    if (!placeholder || !placeholder->isVisible()) return;
    placeholder->setVisible(false);
    const std::shared_ptr<Armature> view = create(name);
    view->setPosition(placeholder->position());
    view->setScale(placeholder->scaleX(), placeholder->scaleY());
    // Captures a plain pointer: a shared one, kept in the view's own handler, would keep the view
    // alive forever.
    view->onMovement([view = view.get()](MovementEvent event, const std::string& movement) {
        if (event != MovementEvent::Start && movement == "Start") view->play("Loop", Loop::Forever);
    });
    placeholder->parent()->addChild(view, placeholder->zOrder());
    view->play("Start", Loop::Once);
}
