/*
 * Keeps a single overlay on the running scene while the count of waits is above zero. The first
 * addLoadingMask puts it up and starts a timer that carries it to whatever scene runs next; the
 * removal that brings the count to zero stops the timer and takes it down. LoadingMask ties both
 * calls to its lifetime.
 */
#include "app/ui/LoadingLayer.h"

#include <algorithm>

#include "app/util/Display.h"
#include "app/util/Touches.h"
#include "core/Format.h"
#include "scene/Director.h"

namespace {

constexpr int pictures = 4;

int loadingCount = 0, session = 0;
Weak<LoadingLayer> overlay;
// Moves the overlay along when the scene changes under a wait.
GlobalTimer follower;

void coverRunningScene(bool hideAni) {
    Scene* scene = director.runningScene();
    // Called on every frame of a wait, so it does nothing while the overlay already sits in the
    // right scene.
    if (!scene || (overlay && overlay->parent() == scene)) return;
    std::shared_ptr<Node> layer;
    // `overlay` does not own the node, so `layer` has to keep it alive between the old scene and
    // the new one.
    if (overlay)
        layer = overlay->detach();
    else
        overlay = static_cast<LoadingLayer*>((layer = std::make_shared<LoadingLayer>(hideAni)).get());
    scene->addChild(std::move(layer), LoadingLayer::LOADINGLAYER_TAG, LoadingLayer::LOADINGLAYER_TAG);
}

void uncover() {
    follower.stop();
    if (overlay) overlay->remove();
}

}  // namespace

LoadingLayer::LoadingLayer(bool hideAni) {
    setContentSize(director.designSize());
    registerTouchLayerEvent(this, true);
    after(0.5, [this, hideAni] { spin(!hideAni); });
}

void LoadingLayer::spin(bool visible) {
    const auto picture = [](int number) { return formatText("loading/loading%02d.png", number); };
    Sprite* spinner = add<Sprite>(picture(1));
    spinner->setPosition(director.center());
    spinner->setScale(retina);
    spinner->setVisible(visible);
    spinner->every(0.1, [spinner, picture, shown = 0]() mutable {
        spinner->setImage(picture(shown + 1));
        shown = (shown + 1) % pictures;
    });
}

void addLoadingMask(bool hideAni) {
    // Only the wait that raises the overlay decides about the spinner; `hideAni` of those that
    // join it has no effect.
    if (++loadingCount > 1) return;
    coverRunningScene(hideAni);
    follower = director.everyFrame([hideAni](double) { coverRunningScene(hideAni); });
}

void removeLoadingMask() {
    loadingCount = std::max(0, loadingCount - 1);
    if (loadingCount == 0) uncover();
}

void clearLoadingMask() {
    loadingCount = 0;
    ++session;
    uncover();
}

LoadingMask::LoadingMask(bool hideAni) : session_(session) { addLoadingMask(hideAni); }

LoadingMask::~LoadingMask() {
    // A mask from before clearLoadingMask has an older number and must not lower the count, which
    // now belongs to the waits of the new session.
    if (session_ == session) removeLoadingMask();
}
