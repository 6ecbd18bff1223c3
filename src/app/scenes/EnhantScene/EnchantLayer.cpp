/*
 * Lets the player put materials into a piece of a hero's equipment to raise its enchantment.
 * Choosing a hero empties piece_, clicking a slot fills it and shows the materials, and each
 * MaterialCell then reports to addMaterial and removeMaterial, which keep enchantItems_ and
 * addExp_ in step and redraw bar and prices. The choice stays local until one of the two
 * enchanting buttons sends a request. On success the same slot is clicked again, which reads the
 * new experience and drops the choice. Whatever deals with materials needs a piece_.
 */
#include "app/scenes/EnhantScene/EnchantLayer.h"

#include <algorithm>

#include "app/data/EquipData.h"
#include "app/data/HeroData.h"
#include "app/data/PlayerData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/AttrDespNode.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/HeroSelector.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/Places.h"
#include "app/util/TextStyles.h"

namespace {

constexpr int slots = 6, columns = 6;
constexpr Size cellSize{94, 102};
constexpr int dimmed = 100, bright = 255;
constexpr double tipSeconds = 2, secondsUp = 0.5, secondsDown = 0.2;
constexpr Color tooMuch{255, 110, 90};

}  // namespace

// One kind of item that can be given away. Taps and holds add one after the other, its badge takes them back.
class MaterialCell : public Node {
public:
    MaterialCell(EnchantLayer& workshop, const ItemView& item);

private:
    void refresh();

    EnchantLayer& workshop_;
    // Held by value, since showEquipEnchantInfo assigns materials_ anew before the old cells are
    // reloaded.
    const ItemView item_;
    Label* number_ = nullptr;
    Sprite* badge_ = nullptr;
    LongClick giving_, taking_;
};

MaterialCell::MaterialCell(EnchantLayer& workshop, const ItemView& item) : workshop_(workshop), item_(item) {
    const Icon icon = createItemIcon(item.key);
    icon->setName(item.key);
    const Size size = icon->contentSize();
    Sprite* shadow = icon->add<Sprite>("equipupgrade_equip_bg.png");
    shadow->setPosition(size.width / 2, 14);
    number_ = shadow->add<Label>("", bodyText(18));
    number_->setPosition(shadow->contentSize().width / 2, shadow->contentSize().height / 2);
    badge_ = icon->add<Sprite>("skill_material_delete.png");
    badge_->setName("taking");
    badge_->setPosition(size.width - 6, size.height - 6);

    giving_ = createLongClickAction(icon.get(), [this] {
        // A refusal, because the item is used up or the piece is full, ends the hold; otherwise it
        // would go on and repeat the tip.
        if (!workshop_.addMaterial(item_)) giving_.stop();
        refresh();
    });
    taking_ = createLongClickAction(badge_, [this] {
        workshop_.removeMaterial(item_);
        // Asked after the removal, so that the hold ends with the last item taken back, just as
        // refresh hides the badge.
        if (workshop_.chosen(item_.key) == 0) taking_.stop();
        refresh();
    });
    // The badge lies on the icon, which takes touches itself. Without this, one touch would both
    // take an item back and add it again.
    badge_->listener()->swallows = true;
    addChild(icon);
    refresh();
}

void MaterialCell::refresh() {
    const int chosen = workshop_.chosen(item_.key);
    const std::string owned = formatNumber(item_.number);
    // Two chosen out of ten read 2/10; with none chosen only the 10 is shown.
    number_->setText(chosen > 0 ? std::to_string(chosen) + "/" + owned : owned);
    badge_->setVisible(chosen > 0);
}

// --- the workshop

int EnchantLayer::Piece::level() const { return getEnchantLevelByExp(rank, exp); }
int EnchantLayer::Piece::maxLevel() const { return getMaxEnchantLevel(rank); }

EnchantLayer::EnchantLayer(bool isGuide) : Window("EnchantLayer") {
    registerClickEvent(owner.node("heroPlace"), [this](Vec2) { chooseHeroItemHandler(); });
    onTap("chooseHeroItem", &EnchantLayer::chooseHeroItemHandler);
    onTap("enchanItem", &EnchantLayer::enchanItemHandler);
    onTap("oneKeyEnchantItem", &EnchantLayer::oneKeyEnchantItemHandler);
    observe(NOTI_GOLD, [this](const GoldChange&) { updatePriceInfo(); });
    observe(NOTI_DIAMOND, &EnchantLayer::updatePriceInfo);
    replaceWithSkeleton(owner.node("smith"), "guideSmith");
    showTip("enchance.welcomeTip");
    if (isGuide) GuideHelper::introduce("guide.enhanceTip");
}

void EnchantLayer::showTip(const char* text, Stay stay) {
    setText("talk", LocalizedString(text));
    setShown("talkBg", true);
    // The timer of an earlier tip would otherwise hide this one too soon, or hide one that is
    // meant to stay.
    tipGoes_.stop();
    if (stay == Passes) tipGoes_ = after(tipSeconds, [this] { setShown("talkBg", false); });
}

// --- the hero

Value EnchantLayer::hero() const { return heroData->getHeroByHeroId(heroId_); }

void EnchantLayer::chooseHeroItemHandler() {
    add<HeroSelector>(heroData->getOwnedHeros(), [this](const Value& hero) { chooseHero(hero["heroId"].text()); });
}

void EnchantLayer::chooseHero(const std::string& heroId) {
    heroId_ = heroId;
    // Goes before updatePriceInfo, which shows both prices as 0 when there is no piece. The old
    // slot would also make no sense for another hero.
    piece_.reset();
    dropMaterials();
    updatePriceInfo();
    showHeroEnchantInfo();
    setShown("initLayer", true);
    setShown("metrialLayer", false);
    // An empty answer means there is something to enhance; otherwise the reason picks the tip.
    const auto nothing = equipData->whyNothingToEnhance(hero());
    showTip(!nothing                                         ? "enchance.chooseEquip"
            : *nothing == EquipData::UNABLE_ENHANCE_NO_EQUIP ? "enchance.noequipTip"
            : *nothing == EquipData::UNABLE_ENHANCE_LOW_RANK ? "enchance.noEnchantEquip"
                                                             : "enchance.fullEnchance");
}

void EnchantLayer::showHeroEnchantInfo() {
    const Value record = hero();
    put("heroIcon", createHeroIcon(heroId_, starOf(record), rankOf(record), levelOf(record)));
    setText("heroNameLabel", getHeroNameById(heroId_));
    setText("chooseText", LocalizedString("enchant.changeHero"));
    for (int slot = 0; slot < slots; ++slot) showSlot(slot);
}

void EnchantLayer::showSlot(int slot) {
    const std::string place = "equip" + std::to_string(slot + 1);
    if (!hero()["equip"][std::to_string(slot)].isTable()) return clear(place);
    const Icon icon = createEquipDetailIcon(hero(), slot);
    icon->setName("slot" + std::to_string(slot));
    put(place, icon);
    registerCellTouchedWithScaleEvent(icon.get(), [this, slot](Vec2) { clickEquip(slot); });
}

// --- the piece

void EnchantLayer::clickEquip(int slot) {
    const Value record = hero();
    const std::vector<std::string> equips = getAllEquip(heroId_, rankOf(record));
    // The slot doubles as index into the equipment of the hero's rank, so one beyond the list is
    // ignored.
    if (static_cast<std::size_t>(slot) >= equips.size()) return;
    const std::string& id = equips[static_cast<std::size_t>(slot)];
    // A piece without a known rank counts as 0 and is turned away like rank 1. The piece chosen
    // before then stays chosen.
    const int rank = getEquipRank(id).value_or(0);
    if (rank <= 1) return showTip("enchance.rankRequired", Passes);
    // A snapshot that does not follow heroData. After an enchantment it has to be taken again, as
    // equipEnchantSuccHandler does.
    piece_ = {slot, id, rank, record["equip"][std::to_string(slot)]["enchantExp"]["expAll"].number()};
    dropMaterials();
    // Skips slots without equipment, because showSlot has cleared them and no icon stands there to
    // be dimmed.
    for (int other = 0; other < slots; ++other)
        if (record["equip"][std::to_string(other)].isTable())
            standingAt(*owner.node("equip" + std::to_string(other + 1)))->setOpacity(other == slot ? bright : dimmed);
    // Has to come before showEquipEnchantInfo, which puts its own tip in place of this one when
    // the piece is full.
    showTip("enchance.chooseMaterial");
    showEquipEnchantInfo();
}

void EnchantLayer::dropMaterials() {
    // These two go together: addExp_ is the sum of the values of everything in enchantItems_.
    // Changing one alone would falsify the bar and the price.
    enchantItems_.clear();
    addExp_ = 0;
}

void EnchantLayer::showEquipEnchantInfo() {
    setShown("initLayer", false);
    setShown("metrialLayer", true);
    const int level = piece_->level();
    setText("equipName", getItemName(piece_->id));
    setText("enchantInfo", getEnchantStageName(level));
    if (level >= piece_->maxLevel()) showTip("enchant.fullEnchant");

    const Node* place = owner.node("attrText");
    const EnchantedAttributes attributes = getEnchantedAttributes(piece_->id, level);
    put("attrText", std::make_shared<AttrDespNode>(attributes.own, attributes.extra, place->contentSize().width,
                                                   place->contentSize().height, AttrDespNode::Colors()));

    materials_ = getEnchantItems();
    // The grid is built once. Its callbacks read materials_ anew each time, so later pieces need
    // only a reload.
    if (list_)
        list_->reloadInPlace();
    else
        list_ = showGrid(
            owner.node("mTableViewRect"), cellSize, [this] { return static_cast<int>(materials_.size()); },
            [this](int index, Node& cell) {
                auto* material = cell.add<MaterialCell>(*this, materials_[static_cast<std::size_t>(index)]);
                material->setPosition(cellSize.width / 2, cellSize.height / 2);
            });
    setShown("noMaterials", materials_.empty());
    owner.get<ProgressBar>("bar")->setPercent(0);
    // Starts at the piece's own bar, so that updateEnchantInfo passes over no bars and just fills
    // this one from 0. A full piece belongs to the last bar: level 5 of 5 stands on bar 4.
    shownBar_ = std::min(level, piece_->maxLevel() - 1);
    updateEnchantInfo();
}

// --- the materials

int EnchantLayer::chosen(const std::string& itemId) const {
    const auto found = enchantItems_.find(itemId);
    return found == enchantItems_.end() ? 0 : found->second;
}

bool EnchantLayer::addMaterial(const ItemView& item) {
    const bool isUsedUp = chosen(item.key) >= item.number;
    // The level is reckoned with what is already chosen. The last item may thus go past the top,
    // but none can follow it.
    if (isUsedUp || getEnchantLevelByExp(piece_->rank, piece_->exp + addExp_) >= piece_->maxLevel()) {
        showTip(isUsedUp ? "enchance.useup" : "enchance.expUp", Passes);
        return false;
    }
    const double value = getEnchantValue(item.key);
    ++enchantItems_[item.key];
    addExp_ += value;
    Label* gain = add<Label>("+" + formatNumber(value), bodyText(30));
    gain->setPosition(director.center() - Vec2{0, 25});
    gain->run(sequence(moveBy(0.5, {0, 20 * retina}), removeSelf()));
    updateEnchantInfo();
    return true;
}

void EnchantLayer::removeMaterial(const ItemView& item) {
    const auto found = enchantItems_.find(item.key);
    if (found == enchantItems_.end()) return;
    // No entry stays at 0. Therefore an empty map means that nothing is chosen, and no zero counts
    // reach the server.
    if (--found->second == 0) enchantItems_.erase(found);
    addExp_ -= getEnchantValue(item.key);
    updateEnchantInfo();
}

void EnchantLayer::updateEnchantInfo() {
    updatePriceInfo();
    const int rank = piece_->rank, most = piece_->maxLevel();
    const double exp = piece_->exp + addExp_;
    const int level = getEnchantLevelByExp(rank, exp);
    const bool isFull = level >= most;
    setShown("fromRank", !isFull && level > 0);
    setShown("toRank", !isFull);
    setText("fromRank", getEnchantStageName(level));
    setText("toRank", getEnchantStageName(level + 1));

    const double inside = getEnchantExpForCurLevel(rank, exp);
    // A full piece takes its own experience as the length of the bar, which makes it 100 percent.
    // Otherwise 30 inside a level of 120 gives 25.
    const double next = isFull ? inside : getEnchantExpByLevel(rank, level);
    // Goes by the piece as it is, without the chosen materials, so a piece that would only become
    // full still shows numbers.
    setText("barText", piece_->level() >= most ? LocalizedString("enchance.topTip")
                                               : formatNumber(inside) + "/" + formatNumber(next));
    // A full piece stands at the end of the last bar.
    const int bar = isFull ? most - 1 : level;
    // The number of bars to pass, with the new bar stored in the same step. From bar 1 to 3 it is
    // 2; taking materials back can make it negative, and the bar then runs down faster than it
    // rises.
    const int bars = bar - std::exchange(shownBar_, bar);
    const float percent = next > 0 ? static_cast<float>(100 * inside / next) : 100;
    owner.get<ProgressBar>("bar")->moveOver(bars, percent, bars < 0 ? secondsDown : secondsUp);
}

// Also runs on every change of gold or diamonds, when there may be no piece yet; both prices are
// then 0.
void EnchantLayer::updatePriceInfo() {
    const auto show = [this](const char* label, double price, double owned) {
        setText(label, price);
        // The plain colour has to be set as well, or a label once marked as too dear would stay
        // so.
        setColor(label, price > owned ? tooMuch : Color());
    };
    const double price = piece_ ? getEnchantCostPerExp(piece_->rank) * addExp_ : 0;
    const double wholePrice = piece_ ? getOneKeyCost(piece_->rank, piece_->exp) : 0;
    show("enchantCost", price, playerData->getGold());
    if (price > playerData->getGold()) showTip("enchant.noEnoughGold", Passes);
    show("oneKeyEnchantCost", std::max(0.0, wholePrice), playerData->getDiamond());
}

// --- enchanting

void EnchantLayer::enchanItemHandler() {
    if (!piece_) return showTip("enchant.noEquipTip", Passes);
    // The piece's own level counts here. Materials that would fill it up do not stop the request.
    if (piece_->level() >= piece_->maxLevel()) return showTip("enchance.maxLevelTip", Passes);
    if (enchantItems_.empty()) return showTip("enchance.noMaterial");
    Value items = Value::table();
    for (const auto& [id, count] : enchantItems_) items.set(id, count);
    dispatcher.doAction(request::EQUIP_ENCHANT, {heroId_, piece_->slot, items},
                        bind([this] { equipEnchantSuccHandler(); }));
}

void EnchantLayer::oneKeyEnchantItemHandler() {
    if (!piece_) return showTip("enchant.noEquipTip", Passes);
    const VipLevel needed = getOneKeyEnchantVipLevel();
    // Without a level for it the function is not open at all, which is a different answer from a
    // VIP level that is too low.
    if (!needed) return tipNotOpen();
    if (playerData->getVipLevel() < *needed) {
        TipDialog::Params buttons;
        buttons.confirmText = LocalizedString("vip.checkPrivilege");
        co::newConfirmDialog(
            LocalizedString("enchant.vipNotEnoughEnchant", *needed), [] { openScreen(Screen::Privileges); }, {},
            buttons);
        return;
    }
    const double price = getOneKeyCost(piece_->rank, piece_->exp);
    // A price below 1 is taken to mean that no experience is left to buy.
    if (price < 1) return showTip("enchance.maxLevelTip", Passes);
    const auto enchant = [this, slot = piece_->slot] {
        dispatcher.doAction(request::EQUIP_ONE_KEY_ENCHANT, {heroId_, slot},
                            bind([this] { equipEnchantSuccHandler(); }));
    };
    co::newConfirmDialog(LocalizedString("enchant.oneKeyCostTip", price), bind(enchant));
}

void EnchantLayer::equipEnchantSuccHandler() {
    // Both are read before clickEquip replaces piece_; the old level is needed below to tell
    // whether one was gained.
    const int slot = piece_->slot, before = piece_->level();
    // The new icons have to stand before clickEquip dims those of the other slots, otherwise they
    // would replace the dimmed ones.
    showHeroEnchantInfo();
    clickEquip(slot);
    // Comes after clickEquip, which sets tips of its own and would overwrite this one.
    showTip("enchance.congratulations", Passes);
    playEffect(AudioFileTable::common_craft_success);
    // Experience that does not reach the next level gets the tip and the sound, but no shine.
    if (piece_->level() <= before) return;
    const Node* place = owner.node("equip" + std::to_string(slot + 1));
    // Added to the parent, because the position of the slot is given in the parent's coordinates.
    shineOnce(*place->parent(), "eff_UI_enhance_success", place->position());
}
