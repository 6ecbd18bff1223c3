/*
 * Runs two boards, one for the piece and one for how to get it. path_ drives the second: its first
 * entry is the piece and its last the item on show. A tap on a material adds to it, while the icon
 * row and the craft button cut it back, and refreshCraftBoard then redraws from the last entry.
 * shown_, materials_ and shortMaterial_ describe that drawing, and craftItemHandler decides by it,
 * so a change of level must be followed by a refresh.
 */
#include "app/scenes/PackageScene/EquipWindow.h"

#include <map>

#include "app/network/EventDispatcher.h"
#include "app/scenes/StageScene/StageSources.h"
#include "app/ui/AttrDespNode.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Lists.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/Places.h"
#include "app/util/TextStyles.h"

namespace {

// The boards overlap a little where they meet.
constexpr float overlap = 12, materialGap = 20, attributesHeight = 250;
// More materials than this stand closer and smaller.
constexpr std::size_t materialPlaces = 4;
constexpr Size pathCell{85, 56};
constexpr Color enough{255, 228, 0}, tooFew{255, 90, 70};

// Anchor 1 puts the label's right edge at the icon's middle and anchor 0 its left edge, so the
// owned and the needed count meet there.
void addCount(Node& parent, const std::string& text, float anchor, Color color) {
    Label* label = parent.add<Label>(text, bodyText(24));
    label->setColor(color);
    label->setAnchor({anchor, 1});
    label->setPosition(parent.contentSize().width / 2, -4);
}

}  // namespace

EquipWindow::EquipWindow(std::string id) : Window("EquipLayer"), equipId(std::move(id)) {
    closeOnTapOutside();
    onTap("funcItem", [this] { funcItemHandler(); });
    onTap("craftItem", &EquipWindow::craftItemHandler, 0.5);
}

// --- the piece

void EquipWindow::showEquip(const Icon& icon, int enchantLevel) {
    const Value row = getEquipConf(equipId);
    setText("equipName", row["name"].text());
    setText("equipNum", getItemNum(equipId));
    if (description_) description_->remove();
    Node* place = owner.node("attrRect");
    // Icon, attributes and words all hang on this node, so the next call clears them with one
    // removal.
    Node* description = place->parent()->add<Node>();
    description_ = description;

    icon->setPosition(owner.node("equip")->position());
    icon->setScale(retina);
    description->addChild(icon);

    const EnchantedAttributes attributes = getEnchantedAttributes(equipId, enchantLevel);
    const float width = place->contentSize().width;
    const auto list = std::make_shared<AttrDespNode>(attributes.own, attributes.extra, width, attributesHeight,
                                                     AttrDespNode::Colors());
    list->setPosition(place->position());
    list->setScale(retina);
    description->addChild(list);

    TextStyle style = plainText(20);
    style.box = {width, 0};
    style.align = Align::Left;
    Label* words = description->add<Label>(withLineBreaks(row["desp"].text()), style);
    words->setColor(ink);
    words->setAnchor({0, 1});
    words->setScale(retina);
    // The list's height is unscaled, so it is multiplied here: 90 high at a retina of 2 puts the
    // words (90 + 10) * 2 = 200 lower.
    words->setPosition(place->position() - Vec2{0, (list->contentSize().height + 10) * retina});
}

// --- how to get it

void EquipWindow::showCraftBoard() {
    // A path that exists is kept, so calling this with the board open redraws the current level
    // instead of jumping back to the piece.
    if (path_.empty()) path_ = {equipId};
    slide(true);
    refreshCraftBoard();
}

void EquipWindow::hideCraftBroad() {
    // An empty path makes refreshCraftBoard do nothing while the board is closed, and the next
    // opening starts at the piece.
    path_.clear();
    clear("accessTableViewRect");
    slide(false);
}

void EquipWindow::slide(bool apart) {
    isCraftOpen_ = apart;
    Node *equip = owner.node("equipLayer"), *craft = owner.node("craftLayer");
    // Both boards move this far from the middle, in opposite directions. A board 400 wide at a
    // retina of 1 gives 200 - 12 = 188; closing gives 0, and they meet.
    const float distance = apart ? (getRealContentWidth(owner.node("craftBg")) / 2 - overlap * retina) : 0;
    const Vec2 middle = owner.node("boardsPos")->position();
    // Without this, the hide() of a closing that is still under way could take away a board just
    // opened again.
    for (Node* board : {equip, craft}) board->stopActions();
    craft->setVisible(true);
    equip->run(moveTo(0.3, middle - Vec2{distance, 0}));
    const Action move = moveTo(0.3, middle + Vec2{distance, 0});
    craft->run(apart ? move : sequence(move, hide()));
    craftBoardMoved();
}

bool EquipWindow::leaveMaterial(bool isCraftRefresh) {
    // The level above is size - 2, which exists only from two entries on.
    if (path_.size() < 2) return false;
    show(path_.size() - 2, isCraftRefresh);
    return true;
}

void EquipWindow::show(std::size_t level, bool isCraftRefresh) {
    // Level 0 keeps just the piece. The level must lie within the path, or resize would append
    // empty ids.
    path_.resize(level + 1);
    refreshCraftBoard(isCraftRefresh);
}

void EquipWindow::refreshCraftBoard(bool isCraftRefresh) {
    if (path_.empty()) return;
    const std::string& itemId = path_.back();
    const CraftList craft = getEquipCraftList(itemId);
    shown_ = craft.way;
    showPath();
    // Has to come before showRecipe, which fills materials_ again.
    clearRecipe(isCraftRefresh);
    setText("cEquipName", getItemName(itemId));

    const bool isRecipe = craft.way == CraftList::Recipe;
    setShown("synLayer", isRecipe);
    setShown("accessLayer", !isRecipe);
    setText("craftTip", LocalizedString(isRecipe ? "equip.craft" : "public.return"));
    put(isRecipe ? "mainEquip" : "getEquipIcon", createItemIcon(itemId));
    if (isRecipe)
        showRecipe(craft.recipe);
    else
        showAccess(craft.access.rows());
}

// The list is built once and later only reloaded; its callbacks read path_ anew each time.
void EquipWindow::showPath() {
    if (pathView_) {
        pathView_->reload();
    } else {
        TableView::Source source;
        source.count = [this] { return static_cast<int>(path_.size()); };
        source.sizeOf = [](int) { return pathCell; };
        source.fill = [this](int index, Node& cell) { fillPathCell(index, cell); };
        pathView_ = showList(owner.node("tableViewRect"), std::move(source), TableView::Direction::Horizontal);
    }
    // Scrolls to the end so that the current item shows: five cells take 425, which in a view 300
    // wide gives an offset of -125.
    const float beyond = static_cast<float>(path_.size()) * pathCell.width - pathView_->contentSize().width;
    if (beyond > 0) pathView_->setOffset(-beyond);
}

void EquipWindow::fillPathCell(int index, Node& cell) {
    const Vec2 middle{pathCell.width / 2 + 8, pathCell.height / 2};
    if (index > 0) cell.add<Sprite>("equipdetail_craftable_actangle.png")->setPosition(12, middle.y);
    const auto level = static_cast<std::size_t>(index);
    const Icon icon = createItemIcon(path_[level]);
    icon->setScale(0.5f);
    icon->setPosition(middle);
    cell.addChild(icon);
    if (level + 1 == path_.size()) cell.add<Sprite>("equip_craft_select.png")->setPosition(middle);
    registerCellTouchedWithScaleEvent(icon.get(), [this, level](Vec2) { show(level); });
}

void EquipWindow::clearRecipe(bool flies) {
    for (const char* place : {"accessTableViewRect", "mainEquip", "getEquipIcon"}) clear(place);
    const Vec2 target = owner.node("mainEquip")->position();
    for (const Weak<Node>& material : materials_) {
        if (!material) continue;
        if (!flies) {
            material->remove();
            continue;
        }
        // A tap during the flight would still push this material onto the path.
        unableTouchEvent(material.get());
        // Walks a copy, because removing a part changes the list of children.
        for (const auto& part : std::vector(material->children()))
            if (dynamic_cast<Label*>(part.get())) part->remove();
        material->run(sequence(together(moveTo(0.4, target), scaleTo(0.4, 0.01f)), removeSelf()));
    }
    // Icons in flight remove themselves, so they need no place here any longer.
    materials_.clear();
}

void EquipWindow::showRecipe(const std::vector<Ingredient>& recipe) {
    setText("moneyCost", getCombineCost(path_.back()));
    const std::size_t count = recipe.size(), places = std::min(count, materialPlaces);
    setShown("craftArrow", places == 1);
    setShown("craftIcon", places > 1);
    if (places > 1) setImage("craftIcon", formatText("equip_craft_%d.png", places));

    const Node* row = owner.node("materials");
    // Shrinks both step and icons: five materials get 4 / 5 = 0.8, and up to four keep full size.
    // The max avoids a division by zero for an empty recipe.
    const float crowd = static_cast<float>(places) / static_cast<float>(std::max<std::size_t>(1, count));
    const float step =
        (imageSize("equip_frame_white.png").width * row->scaleX() / retina + materialGap) * retina * crowd;
    // Centres the row: three materials with a step of 100 start 100 left of the middle.
    float x = row->position().x - static_cast<float>(count - 1) / 2 * step;
    std::map<std::string, int> taken;
    for (const Ingredient& material : recipe) {
        // A reference, so the addition below updates the map. With 5 owned and a material listed
        // twice at 3 each, the second place is asked with 3 taken, and this class's ownedFor
        // answers 2.
        int& before = taken[material.itemId];
        showMaterial(material, {x, row->position().y}, row->scaleX() * crowd, ownedFor(material.itemId, before));
        x += step;
        before += material.amount;
    }
}

double EquipWindow::ownedFor(const std::string& itemId, int taken) const {
    return std::max(0.0, getItemNum(itemId) - taken);
}

void EquipWindow::showMaterial(const Ingredient& material, Vec2 place, float scale, double owned) {
    const Icon icon = createItemIcon(material.itemId);
    icon->setPosition(place);
    icon->setName(material.itemId);
    icon->setScale(scale);
    addCount(*icon, formatNumber(owned) + " ", 1, owned < material.amount ? tooFew : enough);
    addCount(*icon, formatText("/ %d", material.amount), 0, enough);
    // Copies the id, since the recipe it comes from is a local of refreshCraftBoard and gone by
    // the time of a tap.
    registerCellTouchedWithScaleEvent(icon.get(), [this, itemId = material.itemId](Vec2) {
        path_.push_back(itemId);
        refreshCraftBoard();
    });
    materials_.push_back(owner.node("materials")->parent()->addChild(icon));
    if (owned < material.amount) shortMaterial_ = icon;
}

void EquipWindow::showAccess(const std::vector<Value>& stages) {
    setShown("noAccess", stages.empty());
    showStageSources(owner.node("accessTableViewRect"), stages);
}

// With stages on show, the button goes one level up, or closes the board at the top. With a
// recipe, it crafts if that is possible at once, otherwise names a material to make first if the
// whole tree is covered, and failing that says that something is missing.
void EquipWindow::craftItemHandler() {
    if (shown_ != CraftList::Recipe) {
        if (!leaveMaterial()) hideCraftBroad();
        return;
    }
    const std::string& itemId = path_.back();
    if (canCraftEquipImmediately(itemId)) return dispatcher.doAction(request::COMBINE_ITEM, {itemId}, COMBINE_SUCCESS);
    if (shortMaterial_ && canCraftEquip(itemId)) return tellToCraftFirst(*shortMaterial_.get());
    co::showTipText(LocalizedString("equip.needEquipTip"));
}

// Expects the made item's icon to stand at mainEquip, so the board must have been redrawn with a
// recipe before.
void EquipWindow::shineOnCraft() {
    playEffect(AudioFileTable::common_craft_success);
    // One light behind what was made, one before it.
    Node* made = standingAt(*owner.node("mainEquip"));
    made->setZOrder(1);
    shineOnce(*made->parent(), "eff_UI_craft_below", made->position());
    shineOnce(*made->parent(), "eff_UI_craft_above", made->position())->setZOrder(2);
}
