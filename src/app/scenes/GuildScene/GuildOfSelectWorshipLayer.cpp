/*
 * Offers two or three ways to worship a member and sends the chosen one. The player's VIP level
 * decides the number and with it the layout. showOption fills the nodes of one option, whose names
 * end in its number, and a tap leads to bow, which checks the stamina and sends the matching
 * request. The award window opens in the callback.
 */
#include "app/scenes/GuildScene/GuildOfSelectWorshipLayer.h"

#include "app/data/Currency.h"
#include "app/data/GuildData.h"
#include "app/data/PlayerData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/GuildScene/GuildWorshipGetAwardLayer.h"
#include "app/ui/GameCommon.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "scene/Sprite.h"

namespace {

struct Option {
    HttpAction request;
    const char* name;
};
// The order counts. Options are numbered from 1, so option 2 is entry 1 here, and the same number
// picks its nodes and its award.
constexpr Option options[] = {{request::GUILD_FREE_WORSHIP, "free"},
                              {request::GUILD_GOLD_WORSHIP, "gold"},
                              {request::GUILD_DIAMOND_WORSHIP, "diamond"}};

// If no level is set for the third option, one above the highest is taken. With a highest level of
// 15 that is 16, which nobody reaches, so two options remain.
bool hasThree() { return playerData->getVipLevel() >= getLuxuryWorshipVipLevel().value_or(getMaxVipLevel() + 1); }

}  // namespace

GuildOfSelectWorshipLayer::GuildOfSelectWorshipLayer(Value memberId)
    : Window(hasThree() ? "GuildOfSelectThreeWorship" : "GuildOfSelectWorship"), memberId_(std::move(memberId)) {
    // Has to agree with the layout chosen above, because showOption(3) needs nodes whose names end
    // in 3.
    for (int option = 1; option <= (hasThree() ? 3 : 2); ++option) showOption(option);
    observe(NOTI_MEMBER, [this] {
        if (!guildData->getMember(memberId_)) close();
    });
}

void GuildOfSelectWorshipLayer::showOption(int option) {
    // For option 2 the stem "costNum" becomes "costNum2". The number is held by value, since the
    // touch callbacks below keep a copy of this lambda after the method has returned.
    const auto named = [number = std::to_string(option)](const char* stem) { return stem + number; };
    const WorshipOption worship = getWorshipAwardInfo(option);
    setText(named("gainEnergy"), "+" + formatNumber(worship.strength));
    // A free option has no cost entries, so the loop below does nothing, and the text moves to the
    // middle of its plate.
    if (worship.cost.empty()) {
        setText(named("costNum"), LocalizedString("guild.freeWorship"));
        const Size plate = owner.node(named("costBg"))->contentSize();
        owner.node(named("costNum"))->setPosition(plate.width / 2, plate.height / 2);
    }
    // There is one icon and one number per option, which suits a cost in a single currency. For an
    // unknown currency the layout's icon stays and only the amount is set.
    for (const auto& [currency, amount] : worship.cost.entries()) {
        if (const Currency* known = findCurrency(currency))
            put(named("costIcon"), std::make_shared<Sprite>(known->priceIcon));
        setText(named("costNum"), amount.number());
    }
    const auto showPressed = [this, named, name = options[option - 1].name](bool isPressed) {
        setImage(named("bgCell"), isPressed ? "act_select_bg_chosen.png" : "act_select_bg.png");
        setImage(named("statusIcon"), formatText("guild_worship_%s_button%s.png", name, isPressed ? "_pressed" : ""));
    };
    registerCellTouchedEvent(
        owner.node(named("bgCell")), [this, option](Vec2) { bow(option); },
        {.began = [showPressed](Vec2) { showPressed(true); }, .ended = [showPressed](Vec2) { showPressed(false); }});
}

void GuildOfSelectWorshipLayer::bow(int option) {
    // Stamina exactly at the limit still passes: with a limit of 200, 201 is refused and 200 is
    // not.
    if (playerData->getStrength() > playerData->getMaxStrengthLimit()) {
        co::showTipText(LocalizedString("addStrength.limit"));
        return close();
    }
    dispatcher.doAction(options[option - 1].request, {memberId_}, bind([this, option] {
                            close();
                            openWindow<GuildWorshipGetAwardLayer>(getWorshipAwardInfo(option).strength);
                        }));
}
