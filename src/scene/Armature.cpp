/*
 * Plays the named movements of a skeleton and draws its pictures at the joints. Time comes in
 * through advance or step, which move elapsed_ on and raise events but only mark the pose as
 * stale; showPose works it out when draw, ownBox or the blend in play needs it. skin_ and, unless
 * the movement is missing, movement_ point into data_, which is held for that reason. A callback
 * may start another movement or remove the armature, so after an event the code goes on only when
 * raise or raiseFrameEvents returns true.
 */
#include "scene/Armature.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "core/Log.h"
#include "scene/Director.h"
#include "scene/Renderer.h"
#include "scene/SkeletonStore.h"

namespace {

// Stands in for a movement that the data lacks.
const SkeletonData::Movement nothing{"", 0.001f};

float mix(float from, float to, float part) { return from + (to - from) * part; }

Transform placeOf(const SkeletonData::Joint& joint, const SkeletonData::Pose& pose) {
    const float degrees = joint.turn + pose.turn;
    if (degrees == 0) return {pose.scaleX, 0, 0, pose.scaleY, joint.at.x + pose.x, joint.at.y + pose.y};
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle), sine = std::sin(angle);
    return {cosine * pose.scaleX, -sine * pose.scaleX, sine * pose.scaleY,
            cosine * pose.scaleY, joint.at.x + pose.x, joint.at.y + pose.y};
}

}  // namespace

Armature::Armature(std::string_view name) : data_(skeletons::find(name)) {
    setSelfAdvancing(true);
    if (!data_) return;
    // Needs at least one skin in the data. The vectors get their size once, so that one joint
    // index fits all of them.
    skin_ = &data_->skins.front();
    before_.resize(data_->joints.size());
    pose_.resize(data_->joints.size());
    places_.resize(data_->joints.size());
    opacities_.resize(data_->joints.size());
}

bool Armature::has(std::string_view movement) const { return data_ && data_->find(movement); }

void Armature::play(std::string_view movement, Loop loop) {
    // Settles the old pose while movement_ and elapsed_ still belong to it; before_ takes it below
    // as the start of the blend.
    showPose();
    name_ = movement;
    movement_ = data_ ? data_->find(movement) : nullptr;
    if (!movement_) {
        if (data_) reportFault("missing movement", movement);
        movement_ = &nothing;
    }
    // Shows a waiting raise or raiseFrameEvents that a callback called play, even for the same
    // movement.
    ++plays_;
    before_ = pose_;
    loops_ = loop == Loop::Forever || (loop == Loop::AsAuthored && movement_->loops);
    started_ = complete_ = false;
    sinceBeat_ = sincePlay_ = 0;
    // A movement in step starts where the stage clock puts it: at 10.5 s, one of 4 s starts at
    // 2.5.
    elapsed_ =
        movement_->inStep ? static_cast<float>(std::fmod(director.stageTime(), double{movement_->seconds})) : 0;
    isPosed_ = false;
}

void Armature::onMovement(std::function<void(MovementEvent, const std::string&)> call) {
    onMovement_ = std::move(call);
}

void Armature::onFrameEvent(std::function<void(const std::string&)> call) { onFrameEvent_ = std::move(call); }

void Armature::setSelfAdvancing(bool self) {
    advancing_.stop();
    if (self) advancing_ = everyFrame([this](double seconds) { advance(seconds); });
}

void Armature::advance(double seconds) {
    // An endless movement without listeners saves up its time and steps only on a beat: with 12
    // beats a second and 60 frames, five frames become one step of 1/12 s.
    const bool isDecoration = loops_ && !onMovement_ && !onFrameEvent_;
    sinceBeat_ += seconds;
    if (isDecoration && !director.strikes()) return;
    seconds = std::exchange(sinceBeat_, 0);
    // sinceBeat_ is already emptied, so time spent resting is dropped and the movement later goes
    // on from where it stood.
    if (!isDecoration || !director.isResting(*this)) step(seconds);
}

bool Armature::raise(MovementEvent event) {
    if (!onMovement_) return true;
    const Weak<Armature> self(this);
    const unsigned plays = plays_;
    // The call may replace itself.
    const auto call = onMovement_;
    call(event, std::string(name_));
    return self && plays == plays_;
}

// Takes events after `from` and up to `to`. The open start keeps one from coming twice: an event
// at 0.2 belongs to the step from 0.1 to 0.2, not to the one from 0.2 to 0.3.
bool Armature::raiseFrameEvents(float from, float to) {
    for (const SkeletonData::FrameEvent& event : movement_->events) {
        if (!onFrameEvent_ || event.time <= from || event.time > to) continue;
        const Weak<Armature> self(this);
        const unsigned plays = plays_;
        // The call may replace itself.
        const auto call = onFrameEvent_;
        call(event.name);
        if (!self || plays != plays_) return false;
    }
    return true;
}

void Armature::step(double seconds) {
    const float passed = static_cast<float>(seconds) * speed_;
    if (!movement_ || complete_ || !(passed > 0)) return;
    if (!started_) {
        started_ = true;
        if (!raise(MovementEvent::Start)) return;
    }
    const float length = movement_->seconds;
    float from = elapsed_;
    elapsed_ += passed;
    sincePlay_ += passed;
    // With a length of 2, a step of 0.3 from 1.9 raises the events up to 2, then LoopComplete,
    // then those up to 0.2.
    if (elapsed_ >= length) {
        if (!raiseFrameEvents(from, length)) return;
        if (!loops_) {
            elapsed_ = length;
            complete_ = true;
            // Has to be set before the event, because the armature may be gone after it.
            isPosed_ = false;
            raise(MovementEvent::Complete);
            return;
        }
        // Whoever stood still for long gets one event for all the rounds that were missed.
        from = 0;
        elapsed_ = std::fmod(elapsed_, length);
        if (!raise(MovementEvent::LoopComplete)) return;
    }
    if (raiseFrameEvents(from, elapsed_)) isPosed_ = false;
}

void Armature::setElapsed(double seconds) {
    if (!movement_) return;
    elapsed_ = std::clamp(static_cast<float>(seconds), 0.0f, movement_->seconds);
    complete_ = false;
    isPosed_ = false;
}

void Armature::setSkin(std::string_view suffix) {
    if (!data_) return;
    skin_ = &data_->skin(suffix);
    data_->loadSheets(*skin_);
}

void Armature::setShader(std::string_view name) { shader_ = name.empty() ? 0 : Renderer::loadShader(name); }

void Armature::showPose() const {
    if (!data_ || std::exchange(isPosed_, true)) return;
    std::ranges::fill(pose_, Pose{});
    if (movement_) {
        // Values without a track keep the default set above. A pace makes time jump: at 10 a
        // second, 0.37 s is read as 0.3 s.
        for (const SkeletonData::Track& track : movement_->tracks)
            pose_[track.joint].*track.value =
                curveAt(track.keys, track.pace ? std::floor(elapsed_ * track.pace) / track.pace : elapsed_);
        if (sincePlay_ < movement_->blend) {
            const float part = sincePlay_ / movement_->blend;
            // Opacity is not blended. A turn from 350 to 10 degrees, a quarter of the way: the
            // remainder of -340 is 20, and 10 - 0.75 * 20 gives -5, which is 5 past 350.
            for (std::size_t i = 0; i < pose_.size(); ++i) {
                for (float Pose::*value : {&Pose::x, &Pose::y, &Pose::scaleX, &Pose::scaleY})
                    pose_[i].*value = mix(before_[i].*value, pose_[i].*value, part);
                // The shorter way round.
                pose_[i].turn -= (1 - part) * std::remainder(pose_[i].turn - before_[i].turn, 360.0f);
            }
        }
    }
    // A parent must stand before its children in the data, as its place and opacity are read here
    // as finished. Two joints at half opacity, one on the other, give 128 and then 64.
    for (std::size_t i = 0; i < pose_.size(); ++i) {
        const SkeletonData::Joint& joint = data_->joints[i];
        places_[i] = placeOf(joint, pose_[i]);
        float opacity = std::clamp(pose_[i].opacity, 0.0f, 1.0f) * 255;
        if (joint.parent >= 0) {
            const auto parent = static_cast<std::size_t>(joint.parent);
            places_[i] = places_[parent].after(places_[i]);
            opacity *= static_cast<float>(opacities_[parent]) / 255;
        }
        opacities_[i] = static_cast<std::uint8_t>(opacity + 0.5f);
    }
}

void Armature::draw(Renderer& renderer) {
    if (!data_) return;
    showPose();
    renderer.setShader(shader_);
    for (const SkeletonData::Slot& slot : skin_->slots) {
        const SkeletonData::Picture& picture = data_->pictures[slot.picture];
        const auto& sheet = data_->sheets[picture.sheet];
        if (!sheet || opacities_[slot.joint] == 0) continue;
        Color own = color();
        own.alpha = Color::part(own.alpha, opacities_[slot.joint]);
        renderer.setPlace(places_[slot.joint]);
        renderer.draw(*sheet, picture.part, picture.box, {.color = own});
    }
    // Otherwise what is drawn next would inherit this shader.
    renderer.setShader(0);
}

Rect Armature::ownBox() const {
    Rect box;
    if (!data_) return box;
    showPose();
    for (const SkeletonData::Slot& slot : skin_->slots) {
        if (opacities_[slot.joint] > 0) box = box.joined(places_[slot.joint].apply(data_->pictures[slot.picture].box));
    }
    return box;
}

void playThen(Armature& view, std::string_view movement, std::string_view next) {
    view.onMovement([&view, next = std::string(next)](MovementEvent event, const std::string&) {
        if (event == MovementEvent::Start) return;
        // Without its listener the endless movement can keep the beat in advance. Clearing it here
        // leaves `next` intact, because raise runs a copy of the call.
        view.onMovement({});
        view.play(next, Loop::Forever);
    });
    view.play(movement, Loop::Once);
}
