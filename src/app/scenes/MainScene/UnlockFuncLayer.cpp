/*
 * Announces one newly opened feature by looking its name up in a fixed table and filling text and
 * picture from the row found. The sound, the pulsing light and the tap that closes are set up
 * before the lookup, so a name without a row still gives a window that can be closed, with text
 * and icon as the layout has them.
 */
#include "app/scenes/MainScene/UnlockFuncLayer.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/ui/Landing.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"

namespace {

struct Feature {
    std::string_view name;
    // Neither may be null: the constructor reads the first character of the text, and an empty one
    // makes it take the words from the adventure shop's configuration.
    const char *text, *icon;
    // Shown as large as there is room.
    bool isBuilding = true;
};
constexpr Feature features[] = {
    {"SHOP", "unlock.shopTip", "UI_Main_Shop.png"},
    {"ARENA", "unlock.arenaTip", "UI_Main_Pvp.png"},
    {"ELITE", "unlock.eliteTip", "UI_Main_Exercise.png"},
    {"GETMONEY", "unlock.addGoldTip", "todolist_icon_midas.png", false},
    {"TIMECAVE", "unlock.timeCaveTip", "UI_Main_Guard.png"},
    {"ENCHANCE", "unlock.enchantTip", "UI_Main_Skill.png"},
    {"HERO_TRAIL", "unlock.excercise", "UI_Main_Pve.png"},
    {"FLAMING", "unlock.flameTip", "UI_Main_Volcano.png"},
    {"GUILD", "unlock.guildTip", "UI_Main_Guild.png"},
    {"SHOPB", "shop.openShopB", "UI_Main_Shop2.png"},
    {"SHOPC", "shop.openShopC", "UI_Main_Shop3.png"},
    // Its words come with the offer.
    {"SHOPADVENTURE", "", "adventureShop_icon.png", false},
    {"PEAKARENA", "unlock.peakArena", "UI_Main_Peak.png"},
    {"POOL", "unlock.pool", "UI_Main_Pool.png"},
};

}  // namespace

UnlockFuncLayer::UnlockFuncLayer(std::string_view funcName) : Window("OpenNewFunLayer") {
    playEffect(AudioFileTable::common_craft_success);
    registerClickEvent(owner.node("unlockBg"), [this](Vec2) { close(); });
    owner.node("unlockBgLight")->run(repeatForever(sequence(fadeTo(1, 100), fadeTo(1, 255))));

    const auto* feature = std::find_if(std::begin(features), std::end(features),
                                       [&](const Feature& one) { return one.name == funcName; });
    if (feature == std::end(features)) return;
    setText("unlockFunName", *feature->text ? LocalizedString(feature->text)
                                            : config("adventureShop_guide")["logo"]["desp"]["1"].text());
    auto* icon = owner.get<Sprite>("funIcon");
    icon->setImage(feature->icon);
    // Read after the image is set, because the scale must come from the new picture's size.
    const Size place = owner.node("iconPlace")->contentSize(), picture = icon->contentSize();
    // The smaller ratio keeps the whole picture inside: 200 by 100 in a place of 100 by 100 gives
    // min(0.5, 1) = 0.5.
    if (feature->isBuilding) icon->setScale(std::min(place.width / picture.width, place.height / picture.height));
    land(icon);
}

void createUnlockLayer(std::string_view funcName) { openWindow<UnlockFuncLayer>(funcName); }
