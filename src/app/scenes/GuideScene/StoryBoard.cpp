/*
 * Plays one page of a picture story, from sliding in to the call of done_. Taps and a timer both
 * lead to onStep, which plays the next numbered timeline until none is left; then come an optional
 * veil, an optional caption and finish. isDeaf_ guards the stretches in which a step would come
 * too early or too late. moveOff is separate and left to the owner.
 */
#include "app/scenes/GuideScene/StoryBoard.h"

#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/RandomManager.h"
#include "app/util/TextStyles.h"
#include "app/util/Touches.h"
#include "scene/Director.h"

namespace {

constexpr double slideSeconds = 0.25, captionSeconds = 3, captionFade = 1.5;
constexpr int veilLayer = 99, frameCount = 5, strongestShake = 10;

}  // namespace

StoryBoard::StoryBoard(const StoryPage& page, std::function<void()> done)
    : Panel(std::string("StoryBoard") + page.name, retina), page_(page), done_(std::move(done)) {
    playFrames("frames", 1.0 / 12);
    playFrames("fastFrames", 1.0 / 24);
}

void StoryBoard::playFrames(const char* node, double interval) {
    auto* sprite = owner.get<Sprite>(node);
    if (!sprite) return;
    // Cuts at the last 1 of the first picture's name, so "fire1.png" gives "fire%d.png". A page
    // without this node simply has no such animation.
    const std::string first = sprite->image(), pattern = first.substr(0, first.rfind('1')) + "%d.png";
    playPictures(*sprite, pattern, frameCount, interval);
}

// --- coming and going

void StoryBoard::moveOn() {
    if (!page_.slidesIn) return onMoveOn();
    setPosition(contentSize().width, 0);
    run(sequence(moveTo(slideSeconds, {}), call([this] { onMoveOn(); })));
}

void StoryBoard::moveOff() {
    // Set first, so that neither a tap nor a timer still running can start a step while the page
    // slides away.
    isDeaf_ = true;
    if (!page_.slidesOut) return remove();
    run(sequence(moveTo(slideSeconds, {-contentSize().width, 0}), removeSelf()));
}

void StoryBoard::onMoveOn() {
    registerTouchLayerEvent(this, true, {.ended = [this](Vec2) {
                                // The sound is left out while deaf, but onStep is still called,
                                // because it notes the early tap.
                                if (!isDeaf_) playEffect(usualClickSound);
                                onStep();
                            }});
    // A shaking page starts no timer here and waits for its first tap.
    if (page_.shakes) return shake();
    if (page_.reveal.seconds == 0) return waitForStep();
    isDeaf_ = true;
    addVeil(page_.reveal, 255)
        ->run(sequence(fadeOut(page_.reveal.seconds), call([this] {
                           isDeaf_ = false;
                           // With no time set for a step, an early tap keeps the timer from
                           // starting, and the page waits for another tap.
                           if (page_.secondsAStep > 0 || !wasTappedTooSoon_) waitForStep();
                       }),
                       removeSelf()));
}

void StoryBoard::shake() {
    Node* picture = owner.node("shaking");
    // `home` is kept from the start and every second move returns to it, so the picture cannot
    // drift.
    picture->every(0.02, [picture, home = picture->position(), isAway = false]() mutable {
        const auto way = static_cast<float>(randomBetween(-strongestShake, strongestShake)) * retina;
        isAway = !isAway;
        picture->setPosition(isAway ? home + Vec2{way, -way} : home);
    });
}

// --- steps

void StoryBoard::waitForStep() {
    // Stops the old timer, so a tap gives the next step its full time.
    nextStep_.stop();
    nextStep_ = after(page_.secondsAStep, [this] { onStep(); });
}

void StoryBoard::onStep() {
    if (isDeaf_) {
        wasTappedTooSoon_ = true;
        return;
    }
    // With a caption on screen the steps are over, and a tap or the timer ends the page.
    if (caption_) return finish();
    const std::string number = std::to_string(++step_);
    if (!timelines->has("step" + number)) return end();
    timelines->play("step" + number);
    timelines->play("from" + number);
    waitForStep();
}

void StoryBoard::end() {
    nextStep_.stop();
    isDeaf_ = true;
    if (page_.ending.seconds == 0) return finish();
    lastVeil_ = addVeil(page_.ending, 0);
    // The veil is not removed afterwards: it keeps the page covered and carries the caption.
    lastVeil_->run(sequence(fadeIn(page_.ending.seconds), delay(page_.ending.hold),
                            call([this] { page_.caption ? showCaption() : finish(); })));
}

void StoryBoard::showCaption() {
    TextStyle style = bodyText(34);
    style.box = {0.8f * contentSize().width, 0};
    caption_ = lastVeil_->add<Label>(LocalizedString(page_.caption), style);
    caption_->setPosition(director.center());
    caption_->setScale(retina);
    // Listens again, so the caption can be tapped away before its 3 seconds are over.
    isDeaf_ = false;
    nextStep_ = after(captionSeconds, [this] { onStep(); });
}

void StoryBoard::finish() {
    nextStep_.stop();
    isDeaf_ = true;
    // done_ is emptied before it is called, so it runs from a temporary copy that lives on even if
    // the callback lets go of the page.
    if (!caption_) return std::exchange(done_, {})();
    caption_->run(sequence(fadeOut(captionFade), call([this] { std::exchange(done_, {})(); })));
}

Node* StoryBoard::addVeil(const StoryPage::Veil& veil, int opacity) {
    Node* node = addChild(std::make_shared<ColorNode>(veil.color, contentSize()), veilLayer);
    node->setOpacity(opacity);
    return node;
}
