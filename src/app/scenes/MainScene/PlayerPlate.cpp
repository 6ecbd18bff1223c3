/*
 * Keeps the plate in step with the player's data by comparing them with copies of what was shown
 * last. `refresh` stores what is new and rewrites the part that belongs to it. A new icon or frame
 * goes through `showPortrait`, which also ties the taps to `openInfo`.
 */
#include "app/scenes/MainScene/PlayerPlate.h"

#include "app/data/PlayerData.h"
#include "app/scenes/Screens.h"
#include "app/ui/Icons.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/Touches.h"

namespace {

// The first match wins, so a frame with both "silver" and "gold" in its name gets the silver
// plate. One that matches nothing, or is empty, gets silver too.
const char* namePlate(std::string_view headFrame) {
    const auto has = [&](std::string_view word) { return headFrame.find(word) != std::string_view::npos; };
    if (has("silver")) return "main_head_name_bg_silver.png";
    if (has("gold")) return "main_head_name_bg_gold.png";
    return has("top") ? "main_head_name_bg_top.png" : "main_head_name_bg_silver.png";
}

// True when the value is another one than the one shown.
template <class Shown, class Now>
bool takes(Shown& shown, const Now& now) {
    if (shown == now) return false;
    shown = now;
    return true;
}

}  // namespace

void PlayerPlate::refresh() {
    const bool newIcon = takes(headIcon_, playerData->getIcon()),
               newFrame = takes(headFrame_, playerData->getHeadFrame());
    // Both values were stored above, before this test, so a change of one cannot hide a change of
    // the other. The last condition covers the first call, when an empty icon and frame would not
    // count as new.
    if (newIcon || newFrame || !portrait_) showPortrait();
    // An empty optional differs from any number, so the first call writes the level even if it is
    // 0.
    if (takes(level_, playerData->getLevel())) layout_.setText("level", *level_);
    if (takes(vipLevel_, playerData->getVipLevel())) {
        Node* level = layout_.put("vipLevel", createNumberText(std::to_string(*vipLevel_), "golden"));
        level->setAnchor({0, 0.5f});
        level->setScale(0.55f * retina);
    }
    // A missing name equals the empty copy kept from the start, so `takes` sees no change. The
    // second test puts the invitation to choose one there all the same.
    if (takes(playerName_, playerData->getName()) || playerName_.empty())
        layout_.setText("heroName", playerName_.empty() ? LocalizedString("changeName.setName") : playerName_);
}

void PlayerPlate::showPortrait() {
    portrait_ = layout_.put("avatar_headIcon", createHeadIcon(headIcon_, headFrame_));
    portrait_->setName("portrait");
    layout_.setImage("heroNameBg", namePlate(headFrame_));
    const auto open = [this](Vec2) { openInfo(); };
    registerClickEvent(portrait_.get(), open);
    registerClickEvent(layout_.owner.node("heroNameBg"), open);
}

void PlayerPlate::openInfo() {
    if (!info_) info_ = openScreen(Screen::PlayerInfo);
}
