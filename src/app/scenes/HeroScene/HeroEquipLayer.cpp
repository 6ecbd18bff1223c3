/*
 * Drives the window for one equipment slot of a hero: it works out which piece the hero's rank
 * puts there, shows it as worn or not, and offers the one action that fits. The hero and the worn
 * piece are looked up anew at each use, so a redraw is enough after an item change. Wearing ends
 * in a server request, and its success notification closes the window and moves the tutorial on.
 */
#include "app/scenes/HeroScene/HeroEquipLayer.h"

#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/HeroScene/HeroDetailLayer.h"
#include "app/ui/DespLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr Color wearable{70, 120, 30}, tooHigh{190, 50, 30};
constexpr Color missing{170, 121, 69}, ready{253, 253, 55};

// The piece depends on the hero's present rank. A slot past the end of the list gives an empty id
// instead of a read out of bounds.
std::string pieceOf(const std::string& heroId, int slot) {
    const std::vector<std::string> equips = getAllEquip(heroId, rankOf(heroData->getHeroByHeroId(heroId)));
    const auto place = static_cast<std::size_t>(slot);
    return place < equips.size() ? equips[place] : std::string();
}

}  // namespace

// The base is built before heroId_, so pieceOf reads the id before it is moved from.
HeroEquipLayer::HeroEquipLayer(std::string heroId, int slot)
    : EquipWindow(pieceOf(heroId, slot)), heroId_(std::move(heroId)), slot_(slot) {
    joinWindowCollection();
    observe(HERO_ACCOUNTER_EQUIP_SUCCESS, &HeroEquipLayer::wearEquipSuccHandler);
    observe(COMBINE_SUCCESS, &HeroEquipLayer::combineEquipSuccHandler);
    follow(&HeroEquipLayer::refreshUI, NOTI_ITEM);
}

void HeroEquipLayer::onEnter() {
    EquipWindow::onEnter();
    checkGuide();
}

// Replies replace the stored records.
Value HeroEquipLayer::hero() const { return heroData->getHeroByHeroId(heroId_); }

// A piece without a wear level counts as level 0.
bool HeroEquipLayer::isWearable() const { return getEquipWearLv(equipId).value_or(0) <= levelOf(hero()); }

// --- the piece

void HeroEquipLayer::initEquipBoard() {
    const bool isWorn = worn().isTable();
    const int enchantLevel =
        getEnchantLevelByExp(getEquipRank(equipId).value_or(0), worn()["enchantExp"]["expAll"].number());
    showEquip(isWorn ? createEquipDetailIcon(hero(), slot_) : createItemIcon(equipId), enchantLevel);
    if (isWorn) setText("ownedText", getEnchantStageName(enchantLevel));
    setShown("equipNum", !isWorn);
    showFunction();
}

// The label has to agree with what funcItemHandler does. With none owned and the craft board shut
// it offers crafting or getting, and the tap opens that board. Once the board is open it speaks of
// wearing, but in the colour for missing until the piece is owned.
void HeroEquipLayer::showFunction() {
    const bool isWorn = worn().isTable(), isOwned = getItemNum(equipId) > 0;
    setText("tip", isWearable() && !isWorn ? LocalizedString("equip.equipTip")
                                           : LocalizedString("equip.levelNeeded", getEquipWearLv(equipId).value_or(0)));
    setColor("tip", isWearable() ? wearable : tooHigh);
    const char* function = isWorn                          ? "public.ok"
                           : isOwned || isCraftBoardOpen() ? "equip.equip"
                           : canCraft(equipId)             ? "equip.craftFormulaI"
                                                           : "equip.get";
    const bool canWear = !isWorn && isOwned && isWearable();
    const bool isMissing = !isWorn && !isOwned && isCraftBoardOpen();
    setMain("funcItem", !isMissing);
    setText("craftLabel", LocalizedString(function));
    owner.node("craftLabel")->setColor(canWear ? ready : isMissing ? missing : Color());
    setShown("craftableShine", canWear);
}

void HeroEquipLayer::refreshUI() {
    initEquipBoard();
    refreshCraftBoard();
}

// The order matters: a worn piece just closes the window, a piece not owned leads to the craft
// board whatever the hero's level, and an owned one is tested for level before the request goes
// out.
void HeroEquipLayer::funcItemHandler() {
    if (worn().isTable()) return close();
    if (getItemNum(equipId) <= 0) return showCraftBoard();
    if (!isWearable())
        return (void)co::showTipText(LocalizedString("equip.wearLevel", getEquipWearLv(equipId).value_or(0)));
    wear();
}

void HeroEquipLayer::wear() {
    // The server keeps where the tutorial goes on at the next log-in.
    const bool isLesson = guideData->getStep() == EQUIP_EQUIP_ITEM;
    dispatcher.doAction(request::HERO_ACCOUNTER_EQUIP,
                        isLesson ? HttpParameters{heroId_, slot_, EXP_CLICK_MENUITEM} : HttpParameters{heroId_, slot_},
                        HERO_ACCOUNTER_EQUIP_SUCCESS);
}

void HeroEquipLayer::wearEquipSuccHandler() {
    close();
    if (guideData->getStep() != EQUIP_EQUIP_ITEM) return;
    guideData->setStep(EQUIP_CLOSE_DETAIL);
    notifications.post(NOTI_GUIDE, EQUIP_CLOSE_DETAIL);
}

// --- how to get it

// Below the part that is short, and gone with it.
void HeroEquipLayer::tellToCraftFirst(Node& material) {
    if (craftTip_) craftTip_->remove();
    const auto bubble = std::make_shared<ShowDespLayer>(LocalizedString("craft.subEquipNeeded"));
    const Rect part = material.worldBox();
    const Size size = bubble->contentSize();
    // Centred under the part: at retina 1, a part at x 100 and 80 wide with a bubble 40 wide gives
    // 100 + (80 - 40) / 2 = 120.
    bubble->setPosition(
        material.toOwn({part.x + (part.width - size.width * retina) / 2, part.y - size.height * retina}));
    // The bubble inherits the part's scale as its child, so that scale is divided out again.
    bubble->setScale(retina / material.scaleX());
    bubble->run(sequence(fadeTo(3, 125), removeSelf()));
    craftTip_ = material.addChild(bubble);
}

// Back to what the crafted part is for.
void HeroEquipLayer::combineEquipSuccHandler() {
    initEquipBoard();
    if (!leaveMaterial(true)) refreshCraftBoard(true);
    shineOnCraft();
}

// --- the tutorial

void HeroEquipLayer::checkGuide() {
    if (guideData->getStep() != EQUIP_EQUIP_ITEM) return;
    // No tap callback here: the step stays until wearEquipSuccHandler hears that the piece is
    // worn.
    GuideHelper::guideAtNode(owner.node("funcItem"), LocalizedString("guide.tip9"), {},
                             {.swallowTouches = true, .ani = true});
}
