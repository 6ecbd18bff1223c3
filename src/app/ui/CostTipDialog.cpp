#include "app/ui/CostTipDialog.h"

#include <algorithm>

#include "app/data/Currency.h"
#include "app/data/ItemData.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"
#include "platform/Files.h"

namespace {

const Currency& currencyOf(std::string_view costType) {
    if (const Currency* currency = findCurrency(costType)) return *currency;
    trace("unknow type", costType);
    static constexpr Currency unknown{.priceIcon = "goldicon_small.png", .balance = [] { return 0.0; }};
    return unknown;
}

// The coins are heard as soon as the player agrees.
bool pays(std::string_view costType, double cost) {
    const bool isEnough = hasEnoughCostByCostType(costType, cost);
    if (isEnough && cost > 0) playEffect(AudioFileTable::common_coin_change);
    return isEnough;
}

}  // namespace

bool hasEnoughCostByCostType(std::string_view costType, double cost) { return currencyOf(costType).balance() >= cost; }

CostTipDialog::CostTipDialog(std::string_view msg, double cost, std::string_view costType,
                             std::function<void()> callback, std::function<void()> failCallback, const Extra& extra)
    : Window("CostTipDialogLayer") {
    setText("desp", msg);
    shortenTo("desp");
    showPrice(cost, costType, extra.btnImg.empty() ? 0 : 15);
    showExtra(extra);
    onTap("confirmItem",
          [=, this, kind = std::string(costType)] { closeAfter(pays(kind, cost) ? callback : failCallback); });
}

void CostTipDialog::showPrice(double cost, std::string_view costType, float shift) {
    Node* place = owner.node("textPos");
    if (!place) return;
    const auto icon = std::make_shared<Sprite>(currencyOf(costType).priceIcon);
    const auto price =
        std::make_shared<Label>(cost > 0 ? formatNumWithComma(cost) : LocalizedString("box.free"), plainText(22));
    price->setColor(hasEnoughCostByCostType(costType, cost) ? ink : Color{176, 24, 16});
    const float iconWidth = icon->contentSize().width, gap = 4;
    const Size size{iconWidth + gap + price->contentSize().width,
                    std::max(icon->contentSize().height, price->contentSize().height)};
    Node* group = place->parent()->add<Node>();
    group->setContentSize(size);
    group->setAnchor({0.5f, 0.5f});
    group->setPosition(place->position());
    icon->setPosition(iconWidth / 2 + shift, size.height / 2);
    price->setAnchor({0, 0.5f});
    price->setPosition(iconWidth + gap + shift, size.height / 2);
    group->addChild(icon);
    group->addChild(price);
}

void CostTipDialog::showExtra(const Extra& extra) {
    if (Node* frame = owner.node("cellBg"); frame && !extra.bg.empty() && files.exists(extra.bg)) {
        if (auto* panel = dynamic_cast<NineSlice*>(frame)) panel->setImage(extra.bg);
        frame->setPosition(frame->position() + extra.bgOffset);
    }
    if (extra.extraDesp.empty()) {
        leaveOut("extraDesp");
    } else {
        setText("extraDesp", extra.extraDesp);
        setColor("extraDesp", extra.despColor);
    }
    if (extra.btnImg.empty()) return;
    setShown("extraLayer", true);
    if (files.exists(extra.btnImg)) setImage("extraNum", extra.btnImg);
}

CostTicketDialog::CostTicketDialog(std::string_view msg, double cost, std::string ticketId, Answers answers)
    : Window("CostTicketDialogLayer") {
    setText("desp", msg);
    shortenTo("desp");
    setText("diamondCount", cost);
    setImage("ticketIcon", ticketId + ".png");
    onTap("costDiamondItem",
          [=, this] { closeAfter(pays("diamond", cost) ? answers.callback : answers.failCallback); });
    onTap("costTicketItem",
          [=, this] { closeAfter(getItemNum(ticketId) > 0 ? answers.ticketCallback : answers.ticketFailCallback); });
}
