/*
 * Builds the bubbles that describe items and fighters, and shows them while a finger rests on an
 * icon. A bubble starts as a header from a layout and grows with each text added at its lower end.
 * Registering an icon only keeps a function that makes the bubble; a timer calls it after a short
 * rest of the finger, and the bubble is then placed beside the icon.
 */
#include "app/ui/StageItemDespLayer.h"

#include <algorithm>

#include "app/data/Currency.h"
#include "app/data/EquipData.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/ui/Icons.h"
#include "app/ui/Window.h"
#include "app/util/AudioFile.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"
#include "scene/Director.h"

namespace {

constexpr float margin = 16, bottomMargin = 14;
constexpr Color descriptionColor{168, 226, 230}, extraColor{255, 228, 0};

// Souls carry their count in the name: "Name (12/30)" while they can still be of use for
// summoning, only "Name (12)" once the hero has the highest star level.
std::string nameOf(std::string_view id) {
    const std::string name = getItemName(id);
    if (!isItemSoul(id)) return name;
    const std::string heroId = getItemConfById(id)["hero"].text();
    const std::string owned = formatNumber(getItemNum(id));
    if (heroData->getHeroStar(heroId) >= HeroData::getMaxStarLevel()) return name + " (" + owned + ")";
    return name + " (" + owned + "/" + formatNumber(getSoulsToSummon(heroId)) + ")";
}

// Above the icon, or below it where there is no room, and always on the screen.
void placeBeside(Node& bubble, const Node& icon) {
    const Rect box = icon.worldBox();
    const Size screen = director.designSize();
    const float width = bubble.contentSize().width * retina, height = bubble.contentSize().height * retina;
    const float x = std::clamp(box.x + box.width / 2 - width / 2, 0.0f, std::max(0.0f, screen.width - width));
    const float above = box.top() + 6 * retina, below = box.y - 6 * retina - height;
    // With a `retina` of 1, a screen 640 high and an icon from 520 to 600, a bubble 100 high would
    // reach 706 above it, so it goes below, to 414.
    bubble.setPosition(x, above + height <= screen.height ? above : std::max(0.0f, below));
}

}  // namespace

// Sizes inside the bubble are in the layout's points; its own scale brings them to the display.
// Whoever compares it with world boxes has to multiply by `retina`, as placeBeside does.
TipBubble::TipBubble(std::string_view layout) : header(*add<Panel>(layout)) {
    setScale(retina);
    setContentSize(header.contentSize());
    playEffect(AudioFileTable::common_popup_small);
}

void TipBubble::addText(std::string_view text, Color color, float gap) {
    while (text.ends_with('\n')) text.remove_suffix(1);
    if (text.empty()) return;
    TextStyle style = bodyText(18);
    style.align = Align::Left;
    style.box = {contentSize().width - 2 * margin, 0};
    const auto label = std::make_shared<Label>(text, style);
    label->setColor(color);
    label->setAnchor({0, 0});
    const float end = texts_.empty() ? 0 : bottomMargin;
    // The first text brings the bottom margin with it, later ones reuse it. A header of 100 with a
    // text of 40 and no gap becomes 154; a further text of 20 with a gap of 2 adds only 22.
    const float grows = label->contentSize().height + gap + bottomMargin - end;

    // Everything so far moves up; the frame reaches down to the new end.
    setContentSize({contentSize().width, contentSize().height + grows});
    header.setPosition(header.position() + Vec2{0, grows});
    for (Label* above : texts_) above->setPosition(above->position() + Vec2{0, grows});
    Node* frame = header.owner.node("cellBg");
    frame->setAnchor({0, 0});
    // The frame belongs to the header, which has just moved up, so it goes down by the header's
    // height above the bubble's end.
    frame->setPosition(0, -header.position().y);
    frame->setContentSize(contentSize());
    label->setPosition(margin, bottomMargin);
    texts_.push_back(addChild(label));
}

StageItemDespLayer::StageItemDespLayer(std::string_view itemId, const ItemTipExtra& extra, std::string_view layout)
    : TipBubble(layout) {
    // First, because it adds the description, and texts stand in the order in which they are
    // added.
    showItem(itemId);
    addText(extra.title, Color());
    for (const std::string& line : extra.content) addText(line, extraColor, 2);
}

void StageItemDespLayer::showItem(std::string_view itemId) {
    const bool isHero = itemId.starts_with("hero_"), isCurrency = findCurrency(itemId) != nullptr;
    header.put("icon", createItemIcon(itemId));
    header.setText("name", nameOf(itemId));

    const std::optional<int> wearLevel = getEquipWearLv(itemId);
    for (const char* node : {"reqLevel", "wearLevel"}) header.setShown(node, wearLevel.has_value());
    header.setText("wearLevel", std::to_string(wearLevel.value_or(0)));
    const double owned = getItemNum(itemId);
    // Souls already show their count in the name.
    header.setShown("ownLabel", owned > 0 && !isItemSoul(itemId));
    header.setText("ownLabel", LocalizedString("stage.ownNum", owned));
    for (const char* node : {"gold", "goldLogo"}) header.setShown(node, !isHero && !isCurrency);
    header.setText("gold", getItemPrice(itemId));
    if (!isCurrency) addText(withLineBreaks(getItemDesp(itemId)), descriptionColor, 0);
}

StageHeroDespLayer::StageHeroDespLayer(std::string_view heroId, int rankLevel, int starLevel, int level, bool isBoss)
    : TipBubble("StageHeroDespLayer") {
    header.put("icon", createHeroIcon(heroId, starLevel, rankLevel));
    const HeroRankLook rank = getHeroRankLevelWithColor(rankLevel);
    header.setText("name", getHeroNameById(heroId) + (rank.step > 0 ? " +" + std::to_string(rank.step) : ""));
    for (const char* node : {"lvLabel", "level"}) header.setShown(node, level > 0);
    header.setText("level", std::to_string(level));
    header.setShown("bossLogo", isBoss);
    addText(withLineBreaks(getItemDesp(heroId)), descriptionColor, 0);
}

void registerItemTip(Node* icon, std::string itemId, ItemTipExtra extra) {
    const auto make = [itemId = std::move(itemId), extra = std::move(extra)] {
        return std::make_shared<StageItemDespLayer>(itemId, extra);
    };
    registerTip(icon, make);
}

// Press, release and the icon's exit share one timer and one weak reference to the bubble. A press
// starts the timer, the timer shows the bubble and shrinks the icon, and hiding undoes whichever
// of these has happened.
void registerTip(Node* icon, std::function<std::shared_ptr<Node>()> makeBubble) {
    constexpr float pressed = 0.95f;
    // A finger that scrolls a list asks nothing.
    constexpr double rest = 0.1;
    const auto waiting = std::make_shared<RunningAction>();
    const auto shown = std::make_shared<Weak<Node>>();
    const auto hide = [icon = Weak<Node>(icon), waiting, shown] {
        // A finger lifted before the rest is over only stops the timer: without a bubble the icon
        // was not shrunk, so its scale must not be divided.
        waiting->stop();
        if (!*shown) return;
        (*shown)->remove();
        if (icon) icon->setScale(icon->scaleX() / pressed, icon->scaleY() / pressed);
    };
    const auto show = [icon = Weak<Node>(icon), makeBubble = std::move(makeBubble), shown] {
        *shown = showWindow(makeBubble(), Height::Bubble);
        placeBeside(*shown->get(), *icon.get());
        icon->setScale(icon->scaleX() * pressed, icon->scaleY() * pressed);
    };
    const auto press = [icon = Weak<Node>(icon), waiting, show, hide](Vec2) {
        // Ends what an earlier press has left, so that there is one timer and one bubble at a
        // time.
        hide();
        *waiting = icon->after(rest, show);
    };
    registerTouchTipEvent(icon, press, [hide](Vec2) { hide(); });
    // An icon that leaves the screen under the finger takes its bubble along.
    icon->whenExit(hide);
}
