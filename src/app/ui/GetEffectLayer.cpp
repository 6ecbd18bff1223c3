/*
 * Turns a list of rewards into token ids and animates them from the middle of the screen to their
 * marks. The constructor darkens the screen and spins up the light, whose animation then clears
 * `paused_`. From there update() works on every second frame: it throws one more token, moves
 * those in flight and counts down the arrivals. When all are thrown, end() waits, fades and
 * removes the layer. Tokens stay in `flying_` after landing, so its size is also the index of the
 * next one to throw.
 */
#include "app/ui/GetEffectLayer.h"

#include <algorithm>

#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/RandomManager.h"

namespace {

// Currencies missing from this table are treated like items: one token, an item icon and the
// common target.
struct TokenKind {
    std::string_view id, image;
    // A token more for each amount reached.
    struct Step {
        double below;
        int tokens;
    } steps[3];
};

// Fills the last step, which is taken without a comparison. Strength has two real steps and
// repeats the second to fill the array.
constexpr double anyAmount = 1e300;
constexpr TokenKind currencyTokens[] = {
    {"gold", "gold_effect.png", {{10000, 10}, {100000, 15}, {anyAmount, 20}}},
    {"diamond", "diamond_effect.png", {{100, 10}, {200, 15}, {anyAmount, 20}}},
    {"strength", "vitality_effect.png", {{60, 8}, {anyAmount, 12}, {anyAmount, 12}}},
    {"expAll", "exp_effect.png", {{50, 10}, {100, 15}, {anyAmount, 20}}},
    {"vipScore", "vip_effect.png", {{300, 10}, {1000, 15}, {anyAmount, 20}}},
};

const TokenKind* currencyToken(std::string_view id) {
    for (const TokenKind& kind : currencyTokens)
        if (kind.id == id) return &kind;
    return nullptr;
}

constexpr float frame = 1.0f / 24;

}  // namespace

std::vector<std::string> dropTokens(const AwardList& rewards) {
    std::vector<std::string> tokens;
    for (const Reward& reward : rewards) {
        if (reward.itemId == "text" || reward.itemId == "goldTOR" || reward.itemId == "goldPVP") continue;
        int count = 1;
        // The search covers the first two steps, and its end is the third, which serves as the
        // fallback. The bounds are exclusive: 9999 gold gives 10 tokens, 10000 gives 15 and 100000
        // gives 20. Anything that is not in the table gives one token, whatever its amount.
        if (const TokenKind* kind = currencyToken(reward.itemId))
            count = std::find_if(kind->steps, kind->steps + 2, [&](const auto& step) {
                        return reward.amount < step.below;
                    })->tokens;
        tokens.insert(tokens.end(), static_cast<std::size_t>(count), reward.itemId);
    }
    // Half of them change their place, so that kinds mix a little.
    for (std::size_t i = 0; i < tokens.size() / 2; ++i) {
        const auto chosen = tokens.begin() + randomBetween(0, static_cast<int>(tokens.size()) - 1);
        // Moves the chosen token to the end and closes the gap. With fewer than two tokens the
        // loop does not run, so no place is drawn from an empty list.
        std::rotate(chosen, chosen + 1, tokens.end());
    }
    return tokens;
}

GetEffectLayer* createDropEffectLayer(const AwardList& rewards) {
    return openWindow<GetEffectLayer>(dropTokens(rewards));
}

GetEffectLayer::GetEffectLayer(std::vector<std::string> tokens) : tokens_(std::move(tokens)) {
    playEffect(AudioFileTable::common_coin_change);
    const Size screen = director.designSize();
    setContentSize(screen);
    registerTouchLayerEvent(this, true);
    // Never shown: it holds the places of the marks.
    marks_ = add<Panel>("GetEffectLayer", retina);
    marks_->setVisible(false);

    Node* mask = add<ColorNode>(Color{0, 0, 0}, screen);
    mask->setOpacity(0);
    mask->run(fadeTo(0.375, 191));
    mask_ = mask;

    Sprite* light = add<Sprite>("getAward_lighting.png");
    light->setPosition(director.center());
    light->setScale(0.6f * retina);
    light->setOpacity(0);
    // The throwing starts after both turns, 0.4 seconds in. The endless turn has to come last,
    // since nothing behind it in the sequence would be reached.
    light->run(sequence(together(rotateBy(0.2, 180), scaleTo(0.2, 1.6f * retina), fadeIn(0.2)), rotateBy(0.2, 758),
                        call([this] { paused_ = false; }), repeatForever(rotateBy(2.5, 360))));
    light_ = light;
    everyFrame([this](double seconds) { update(seconds); });
}

void GetEffectLayer::update(double seconds) {
    if (paused_) return;
    // The flight runs at half speed: every second frame stands still.
    skipped_ = !skipped_;
    if (skipped_) return;
    if (flying_.size() < tokens_.size())
        createParticle(tokens_[flying_.size()]);
    else if (!ending_)
        end();
    for (std::size_t i = flying_.size(); i-- > 0;)
        if (flying_[i].update(static_cast<float>(seconds))) arrivals_.push_back({ParticleToken::homingTime, i});
    // A token lands once, in the step in which its time passes below zero. Landed entries stay in
    // the list, and `was` keeps them from sparkling again.
    for (Arrival& arrival : arrivals_) {
        const bool was = arrival.time >= 0;
        arrival.time -= seconds;
        if (!was || arrival.time >= 0) continue;
        playGetEffect(flying_[arrival.token].target);
        flying_[arrival.token].die();
    }
}

void GetEffectLayer::createParticle(const std::string& id) {
    const Size screen = director.designSize();
    const TokenKind* kind = currencyToken(id);
    const Icon icon = kind ? std::make_shared<Sprite>(kind->image) : createItemIcon(id);
    icon->setAnchor({0.5f, 0.5f});
    icon->setScale(retina);
    icon->setOpacity(0);
    icon->setPosition(director.center());

    ParticleToken token;
    token.node = addChild(icon);
    token.life = 350 * frame;
    token.place = director.center();
    token.endY = screen.height / 4;
    token.gravity = -24 * screen.height;
    const int width = static_cast<int>(screen.width);
    // Sideways anywhere from minus to plus half the screen width, so on a screen 640 wide from
    // -320 to 320. Speeds and gravity grow with the screen, which keeps the shape of the flight.
    token.speed = {static_cast<float>(randomBetween(0, width) - width / 2), 3 * screen.height};
    // The icon starts invisible and would reach full opacity in three 24ths of a second.
    token.speedOpacity = 255 / (3 * frame);
    token.speedRotation = kind ? 0 : 120 / (3 * frame);
    const Node* mark = kind ? marks_->owner.node(id) : nullptr;
    // Items, and currencies without a mark in the layout, share a point near the upper right
    // corner.
    token.target = mark ? mark->toWorld({}) : Vec2{0.93f * screen.width, 0.934f * screen.height};
    flying_.push_back(token);
}

void GetEffectLayer::playGetEffect(Vec2 place) {
    if (Armature* sparkle = playOnce(*this, "getEffect", "Loop", place)) sparkle->setScale(retina);
}

void GetEffectLayer::end() {
    ending_ = true;
    // Gives the last tokens 45/24, about 1.9 seconds, to get home. The layer is removed by the end
    // of the mask's fade, so nothing may stop that action early.
    after(45 * frame, [this] {
        if (light_) light_->run(fadeOut(10 * frame));
        if (mask_) mask_->run(sequence(fadeOut(10 * frame), call([this] { remove(); })));
    });
}
