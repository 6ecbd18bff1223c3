/*
 * Builds icons as small node trees: a base picture or a node of fixed size, then frames, tags,
 * stars and digits placed by its content size. Ids and ranks are turned into picture names, mostly
 * with a default where a file is missing, and the put helpers anchor, place and attach each part.
 * Item ids choose a row of iconKinds, which framedIcon follows; equipment icons first read hero
 * and index into a Slot. Masked pictures are rendered once and cut again when the window's pixel
 * density changes.
 */
#include "app/ui/Icons.h"

#include <algorithm>
#include <string>

#include "app/data/Currency.h"
#include "app/data/EquipData.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/ui/RichText.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/GameConf.h"
#include "app/util/PlatformUtil.h"
#include "app/util/TextStyles.h"
#include "core/Log.h"
#include "platform/Files.h"

namespace {

constexpr std::string_view defaultHero = "hero_0001", defaultItem = "stuff_011", defaultSkill = "skill_1001_0";
constexpr std::string_view emblemKinds[] = {"equip_", "skill_", "stuff_"};
constexpr Color darkened{80, 80, 80};

// Turns fractions of the node's size into a point: on a node of 100 by 80, (0.5, 1) gives (50,
// 80), the middle of the upper edge.
Vec2 at(const Node& node, float x, float y) { return {node.contentSize().width * x, node.contentSize().height * y}; }

// The parent receives the shared pointer; the raw one that comes back owns nothing and only lets
// the caller go on to scale, turn or colour the part.
template <class T>
T* put(Node& parent, std::shared_ptr<T> child, Vec2 place, Vec2 anchor = {0.5f, 0.5f}) {
    child->setAnchor(anchor);
    child->setPosition(place);
    return parent.addChild(std::move(child));
}

Sprite* put(Node& parent, std::string_view picture, Vec2 place, Vec2 anchor = {0.5f, 0.5f}) {
    return put(parent, std::make_shared<Sprite>(picture), place, anchor);
}

// A slash, backslash or colon could lead a path out of its folder, so texts from other players
// must pass here before they become part of a file name.
bool isPlainName(std::string_view name) { return name.find_first_of("/\\:") == name.npos; }

// Only the wanted file is looked up. The fallback is returned unchecked, so it must name a picture
// that exists in the same folder.
std::string pictureIn(std::string_view folder, std::string_view id, std::string_view fallback) {
    const auto file = [&](std::string_view name) {
        return "icon/" + std::string(folder) + "/" + std::string(name) + ".jpg";
    };
    return files.exists(file(id)) ? file(id) : file(fallback);
}

std::string heroPicture(std::string_view heroId) { return pictureIn("hero", heroId, defaultHero); }

// Cut out anew once the window shows more pixels, or fewer.
class MaskedSprite : public Sprite {
public:
    MaskedSprite(std::string_view mask, std::string_view picture, Vec2 offset, float scale)
        : mask_(mask), picture_(picture), offset_(offset), scale_(scale) {
        // The first cut can't wait for draw: callers place frames by this sprite's content size
        // right after making it.
        cut();
    }

protected:
    void draw(Renderer& renderer) override {
        const bool isFit = pixelsPerPoint_ == finestPixelsPerPoint();
        // While a texture is still coming, the old cut stays on show. pixelsPerPoint_ keeps its
        // old value too, so the next draw tests again and the cut is made up for later.
        if (!isFit && !Texture::isComing(mask_) && !Texture::isComing(picture_)) cut();
        Sprite::draw(renderer);
    }

private:
    void cut() {
        // Stored before the drawing, so that the snapshot and the comparison in draw go by the
        // same density.
        pixelsPerPoint_ = finestPixelsPerPoint();
        Sprite stencil(mask_), content(picture_);
        // Both sprites hang by their lower left corner, which leaves offset_ as the only shift
        // between mask and picture.
        stencil.setAnchor({0, 0});
        stencil.setBlend(Blend::Replace);
        content.setAnchor({0, 0});
        content.setPosition(offset_);
        content.setScale(scale_);
        content.setBlend(Blend::InsideOfBelow);
        const Size size = stencil.contentSize();
        // The mask alone sets the size, with fractions dropped; whatever the picture has beyond it
        // is lost.
        Snapshot part(static_cast<int>(size.width), static_cast<int>(size.height), pixelsPerPoint_);
        // The order matters: the stencil lays down the shape first, and the blend of the picture
        // then confines it to what is already there.
        part.draw(stencil);
        part.draw(content);
        part.showIn(*this);
    }

    // Own copies, not views, because cut reads the names again long after the constructor's
    // arguments may be gone.
    const std::string mask_, picture_;
    const Vec2 offset_;
    const float scale_;
    int pixelsPerPoint_ = 1;
};

// How the icon of each kind of item is put together.
struct IconKind {
    // For framedIcon an empty mask means an uncut picture and an empty tag no corner mark. The
    // frame is the beginning of a file name, which the colour of the rank completes, as in
    // "equip_frame_white.png".
    std::string_view prefix, mask, folder, tag, frame;
    Vec2 offset;
    float scale = 1;
};
// Searched from the top, and the first fitting prefix wins: an id that starts with "equip_shard_"
// takes the first row, while "equip_1002" fits none of the named ones and ends at the last.
constexpr IconKind iconKinds[] = {
    {"equip_shard_", "fragment_stencil.png", "item", "fragment_tag.png", "fragment_frame_", {}, 1},
    {"scroll_shard_", "fragment_stencil.png", "item", "fragment_tag.png", "fragment_frame_", {}, 1},
    {"soul_", "fragment_stencil.png", "hero", "equip_soulstone_tag.png", "fragment_frame_", {-4, 0}, 0.8f},
    {"hero_", "equip_stencil.png", "hero", "", "equip_frame_", {-2, 0}, 0.8f},
    {"", "", "item", "", "equip_frame_", {}, 1},
};
// An empty prefix fits every id, so the search in framedIcon always finds a row and its result can
// be dereferenced without a test for the end.
static_assert(std::end(iconKinds)[-1].prefix.empty(), "all other things");

std::string pictureOf(std::string_view id, const Value& row) {
    // Shards have to be sorted out before the prefix test below, since an id with "equip_shard_"
    // also starts with "equip_" and would be taken for a picture name of its own.
    if (isItemEquipShard(id)) return row["Synthesis"].text();
    if (isItemScrollShard(id)) return getScrollIdByShardId(id);
    if (isItemSoul(id)) return row["hero"].text();
    const bool bearsOwnPicture = id.starts_with("equip_") || id.starts_with("scroll_") || id.starts_with("hero_");
    return bearsOwnPicture ? std::string(id) : row["icon"].text(id);
}

Icon framedIcon(std::string_view id, const Value& row, int rank) {
    const IconKind& kind = *std::find_if(std::begin(iconKinds), std::end(iconKinds),
                                         [&](const IconKind& candidate) { return id.starts_with(candidate.prefix); });
    const std::string picture = pictureOf(id, row);
    const std::string loose = picture + ".jpg";
    // An item picture that icon/item lacks may lie at the top level instead; only when both places
    // lack it does pictureIn bring in the default. Hero pictures are sought in their folder alone.
    const std::string file = kind.folder == "item" && !files.exists("icon/item/" + loose) && files.exists(loose)
                                 ? loose
                                 : pictureIn(kind.folder, picture, kind.folder == "hero" ? defaultHero : defaultItem);
    const std::shared_ptr<Sprite> icon =
        kind.mask.empty() ? std::make_shared<Sprite>(file) : newMaskedSprite(kind.mask, file, kind.offset, kind.scale);
    put(*icon, std::string(kind.frame) + getColorByRank(rank) + ".png", at(*icon, 0.5f, 0.5f));
    if (!kind.tag.empty()) put(*icon, kind.tag, at(*icon, 0, 1), {0, 1});
    return icon;
}

}  // namespace

std::shared_ptr<Sprite> newMaskedSprite(std::string_view mask, std::string_view picture, Vec2 offset, float scale) {
    // Without its mask the picture is shown whole, in its own size, and offset and scale are not
    // applied.
    if (!Texture::load(mask)) return std::make_shared<Sprite>(picture);
    return std::make_shared<MaskedSprite>(mask, picture, offset, scale);
}

// --- items

Icon createItemIcon(std::string_view id) {
    if (id == "expAll") return std::make_shared<Sprite>("xpicon.png");
    // Passed with an empty row and a fixed rank, so the name of the picture comes from the id that
    // pictureOf hands over as a fallback.
    if (id == "goldLuck" || id == "diamondLuck") return framedIcon(id == "goldLuck" ? "luck_001" : "luck_002", {}, 4);
    // A currency without an item icon falls through to the item table below, like an id that is no
    // currency.
    if (const Currency* currency = findCurrency(id); currency && !currency->itemIcon.empty()) {
        auto icon = newMaskedSprite("bagNormal_stencil.png", "bagNormal_icon_default.jpg");
        put(*icon, currency->itemIcon, at(*icon, 0.5f, 0.5f))->setScale(23.0f / 24);
        return icon;
    }
    const Value row = getItemConfById(id);
    if (row) return framedIcon(id, row, row["rank"].whole());
    // An unknown id is logged and still gives a sprite, not null, so that callers such as wornIcon
    // can go on adding parts to it.
    trace("error in createItemIcon, item is nil", id);
    return std::make_shared<Sprite>();
}

Icon createGuildItemIcon(std::string_view emblemId) {
    // Other players choose their emblems and frames, so these texts come from anywhere.
    const bool isEmblem = std::any_of(std::begin(emblemKinds), std::end(emblemKinds),
                                      [&](std::string_view kind) { return emblemId.starts_with(kind); });
    // Both tests must hold: a known kind at the start and no path characters anywhere. Any other
    // text is replaced as a whole, so "skill_/x" becomes "equip_1002".
    const std::string_view id = isEmblem && isPlainName(emblemId) ? emblemId : "equip_1002";
    const bool skill = id.starts_with("skill_");
    const std::string file = pictureIn(skill ? "skill" : "item", id, skill ? defaultSkill : defaultItem);
    const auto icon = newMaskedSprite("equip_stencil.png", file);
    put(*icon, "equip_frame_white.png", at(*icon, 0.5f, 0.5f));
    return icon;
}

// --- heroes

Icon createHeadIcon(std::string_view heroId, std::string_view frameId) {
    const auto icon = newMaskedSprite("main_head_mask.png", heroPicture(heroId), {-10, -10});
    const std::string frame = std::string(frameId) + ".png";
    // The name is tested first, so that files.exists is not asked about a path into another
    // folder. A refused or missing frame gives way to the silver one.
    const bool isFrame = isPlainName(frameId) && files.exists(frame);
    put(*icon, isFrame ? frame : "main_head_frame_silver.png", at(*icon, 0.5f, 0.5f));
    return icon;
}

Icon createHeroIcon(std::string_view heroId, int starLevel, int rankLevel, int level) {
    constexpr float side = 75, middle = side / 2;
    auto icon = std::make_shared<Node>();
    // The fixed size makes all these icons alike for layout, whatever the size of the hero's
    // picture.
    icon->setContentSize({side, side});
    icon->setAnchor({0.5f, 0.5f});
    put(*icon, heroPicture(heroId), {middle, middle})->setScale(0.7f);
    // Level 0, the default, means that no badge is wanted.
    if (level > 0) {
        Sprite* badge = put(*icon, "heropackage_level_bg.png", {0, side * 0.3f}, {0, 0.5f});
        badge->setScale(0.7f);
        TextStyle style = buttonText(16);
        style.font = FONT_NAME;
        put(*badge, std::make_shared<Label>(std::to_string(level), style), at(*badge, 0.5f, 0.5f));
    }
    put(*icon, formatText("hero_icon_frame_%d.png", rankLevel), {middle, middle});
    constexpr float starScale = 0.7f, overlap = 3;
    // Neighbouring stars overlap by 3 points: a picture 30 wide is shown 21 wide, and the next
    // star follows after 18.
    const float step = imageSize("heroselect_evolution_star.png").width * starScale - overlap;
    for (int star = 0; star < starLevel; ++star) {
        // Keeps the row centred for odd and even counts: three stars stand at -1, 0 and 1 steps
        // from the middle, two at -0.5 and 0.5.
        const float x = middle + (static_cast<float>(star) - static_cast<float>(starLevel - 1) / 2) * step;
        put(*icon, "heroselect_evolution_star.png", {x, 0})->setScale(starScale);
    }
    return icon;
}

Icon createHeroIconNoStar(std::string_view heroId, int rankLevel, bool isGray) {
    const auto icon = newMaskedSprite("equip_stencil.png", heroPicture(heroId), {0, -5}, 0.8f);
    icon->setGrey(isGray);
    const std::string frame = formatText("hero_icon_frame_%d.png", rankLevel);
    // A rank without a frame picture of its own gets the frame of rank 1.
    put(*icon, files.exists(frame) ? frame : "hero_icon_frame_1.png", at(*icon, 0.5f, 0.5f));
    return icon;
}

Icon createHeroName(std::string_view heroId, int rankLevel, float size, bool isLight) {
    const HeroRankLook rank = getHeroRankLevelWithColor(rankLevel);
    auto line = std::make_shared<Node>();
    float width = 0;
    // Each part starts where the last one ended. width is shared by reference and is at the end
    // the length of the whole line.
    const auto addPart = [&](const std::string& text, const TextStyle& style, Color color) {
        Label* part = put(*line, std::make_shared<Label>(text, style), {width, 0}, {0, 0.5f});
        part->setColor(color);
        width += part->contentSize().width;
    };
    addPart(getHeroNameById(heroId), isLight ? buttonText(size) : titleText(size), isLight ? Color() : ink);
    TextStyle step = buttonText(size);
    // The pale colours of ranks need it on parchment.
    if (!isLight) step.outlineColor = ink;
    if (rank.step > 0) addPart(" +" + std::to_string(rank.step), step, rank.color.value_or(Color()));
    // The height can stay 0 because the parts are anchored at half their own height on the line y
    // = 0.
    line->setContentSize({width, 0});
    line->setAnchor({0.5f, 0.5f});
    return line;
}

Icon createStars(int count) {
    constexpr float step = 40;
    auto row = std::make_shared<Node>();
    for (int star = 0; star < count; ++star) {
        // Three stars stand at -40, 0 and 40. The row gets no content size, so its origin is its
        // middle; a count of 0 leaves it empty.
        const float x = (static_cast<float>(star) - static_cast<float>(count - 1) / 2) * step;
        put(*row, "heroselect_evolution_star.png", {x, 0})->setScale(1.5f);
    }
    return row;
}

std::string heroTypeImage(std::string_view heroId) {
    switch (getHeroTypeById(heroId)) {
        case 0: return "icon_str.png";
        case 1: return "icon_int.png";
        // Takes in every type besides 0 and 1, so there is always a picture name to return.
        default: return "icon_agi.png";
    }
}

Icon createSkillIcon(const Value& skill, std::string_view frame) {
    auto icon = std::make_shared<Sprite>(pictureIn("skill", skill["icon"].text(), defaultSkill));
    put(*icon, "equip_frame_" + std::string(frame) + ".png", at(*icon, 0.5f, 0.5f));
    return icon;
}

// --- equipment slots

namespace {

// What the slot icons need of a hero. equip is the id that belongs in the slot at the hero's
// present rank, whether put on or not; worn is a table only when something is put on.
struct Slot {
    Value worn;
    std::string equip;
    int heroLevel = 0;
};

Slot slotOf(const Value& hero, int index) {
    const std::vector<std::string> equips = getAllEquip(hero["heroId"].text(), rankOf(hero));
    Slot slot;
    // Past the end of the list equip stays empty. A negative index turns into a huge number in the
    // cast and fails the same test.
    if (static_cast<std::size_t>(index) < equips.size()) slot.equip = equips[static_cast<std::size_t>(index)];
    // The record keys its slots by text, "0" for the first, not by number.
    slot.worn = hero["equip"][std::to_string(index)];
    slot.heroLevel = levelOf(hero);
    return slot;
}

Icon wornIcon(const Slot& slot, float starScale, bool bar) {
    const Icon icon = createItemIcon(slot.equip);
    const int level =
        getEnchantLevelByExp(getEquipRank(slot.equip).value_or(0), slot.worn["enchantExp"]["expAll"].number());
    // Without an enchantment the plain icon is enough, and an empty column of stars never reaches
    // the division by its height below.
    if (level == 0) return icon;
    if (bar) put(*icon, "equipupgrade_equip_bg.png", at(*icon, 0.88f, 0.5f))->setRotation(-90);
    RichElement star{RichElement::Pic, "herodetail-star-blue"};
    star.scale = starScale;
    RichText* stars = icon->add<RichText>(RichText::Column);
    stars->createWithData(std::vector<RichElement>(static_cast<std::size_t>(level), star));
    stars->setPosition(icon->contentSize().width * 0.8f, 20);
    // Shrinks a tall column to the icon's height less 6 points but never enlarges a short one:
    // with an icon 80 high, stars of 100 get 0.74, while stars of 50 stay at 1.
    stars->setScale(std::min(1.0f, (icon->contentSize().height - 6) / stars->getSize().height));
    return icon;
}

Icon emptySlotIcon(const Slot& slot) {
    // Shows the piece that belongs here, darkened and in a white frame whatever its rank, so it
    // can't be mistaken for a worn one.
    const auto icon = newMaskedSprite("equip_stencil.png", pictureIn("item", slot.equip, defaultItem));
    put(*icon, "equip_frame_white.png", at(*icon, 0.5f, 0.5f));
    icon->setColor(darkened);
    return icon;
}

// Empty when there is nothing to put on.
const char* plusOf(const EquipNeed& need) {
    // Craftable counts as much as owned. Callers test the first character, so "nothing" must stay
    // an empty text and not become null.
    if (!need.owned && !need.craftable) return "";
    return need.tooLow ? "herodetail_icon_plus_yellow.png" : "herodetail-equipadd.png";
}

}  // namespace

Icon createEquipDetailIcon(const Value& hero, int index, TouchCall click, ClickOptions options) {
    const Slot slot = slotOf(hero, index);
    const bool worn = slot.worn.isTable();
    const Icon icon = worn ? wornIcon(slot, 0.65f, true) : emptySlotIcon(slot);
    // Registered before the return for worn equipment, so that filled and empty slots both react.
    if (click) registerClickEvent(icon.get(), std::move(click), std::move(options));
    if (worn) return icon;

    const EquipNeed need = getEquipNeed(slot.equip, slot.heroLevel);
    // Too low a level changes the tag only for an owned piece, but the plus for a craftable one as
    // well: craftable and too low gives the craftable tag with a yellow plus.
    const char* tag = need.owned
                          ? (need.tooLow ? "herodetail_cannot_equip.png" : "ccbResources/herodetail-equip-owned.png")
                      : need.craftable ? "ccbResources/herodetail-equip-craftable.png"
                                       : "ccbResources/herodetail-equip-nowned.png";
    put(*icon, tag, {icon->contentSize().width / 2, 10 * retina}, {0.5f, 0});
    if (const char* plus = plusOf(need); *plus) put(*icon, plus, at(*icon, 1, 1), {1, 1});
    return icon;
}

Icon createSmallEquipIcon(const Value& hero, int index) {
    const Slot slot = slotOf(hero, index);
    const bool worn = slot.worn.isTable();
    // A worn piece is shown without its enchantment; getEquipNeed is asked only about a slot that
    // is not filled.
    auto icon = std::make_shared<Sprite>(worn ? pictureIn("item", slot.equip, defaultItem) : "handbook_icon_bg.png");
    if (worn) {
        put(*icon, "equip_frame_white.png", at(*icon, 0.5f, 0.5f));
    } else if (const char* plus = plusOf(getEquipNeed(slot.equip, slot.heroLevel)); *plus) {
        put(*icon, plus, at(*icon, 0.5f, 0.5f))->setScale(2);
    }
    return icon;
}

Icon createGuildEquipIcon(const Value& hero, int index) {
    const Slot slot = slotOf(hero, index);
    // Smaller stars and no bar behind them; an empty slot gets neither tag nor plus.
    return slot.worn.isTable() ? wornIcon(slot, 0.6f, false) : emptySlotIcon(slot);
}

// --- numbers

void showAmount(Node& icon, double amount) {
    const Icon number = createNumberText(formatNumber(amount), "white", -3);
    const float room = icon.contentSize().width - 8;
    // Keeps 4 points free on both sides. On an icon 80 wide the room is 72 and the number ends at
    // x = 76; a number 120 wide is scaled to 0.6, one of 60 stops at the limit of 0.8.
    put(icon, number, {room + 4, 2}, {1, 0})->setScale(std::min(0.8f, room / number->contentSize().width));
}

Icon createNumberText(std::string_view number, std::string_view color, float padding, std::string_view path) {
    // Gives words to characters that don't serve as file names here; 'd', 's' and 'p' are
    // shorthand for whole pictures, which createDiscountBadge uses. Others name their own file,
    // such as "7.png" or "+.png".
    const auto nameOf = [](char character) -> std::string {
        switch (character) {
            case '.': return "point";
            case 'd': return "discount";
            case 's': return "sale";
            case 'p': return "percentage";
            case '/': return "slash";
            case ':': return "colon";
            case ',': return "comma";
            default: return std::string(1, character);
        }
    };
    auto row = std::make_shared<Node>();
    float width = 0, height = 0;
    // Goes byte by byte, so each character of the text has to be a single byte with a picture in
    // that folder.
    for (char character : number) {
        const std::string file = std::string(path) + std::string(color) + "/" + nameOf(character) + ".png";
        Sprite* digit = put(*row, file, {width, character == '.' ? -6.0f : 0.0f}, {0, 0.5f});
        // Padding follows the last digit too: three digits of 20 with a padding of -3 make a row
        // 51 wide, not 54.
        width += digit->contentSize().width + padding;
        // The full height is known only after the last digit, hence a second pass to lift them. It
        // adds to each position, so the point keeps its lower place.
        height = std::max(height, digit->contentSize().height);
    }
    // The digits stand in the middle of the row's height.
    for (const auto& digit : row->children()) digit->setPosition(digit->position() + Vec2{0, height / 2});
    row->setContentSize({width, height});
    return row;
}

Icon createRankIcon(int place) {
    constexpr const char* medals[] = {"pvp_rank_1st.png", "pvp_rank_2nd.png", "pvp_rank_3rd.png"};
    if (place >= 1 && place <= 3) return std::make_shared<Sprite>(medals[place - 1]);
    auto icon = std::make_shared<Node>();
    icon->setAnchor({0.5f, 0.5f});
    // As large as a medal, so that entries with and without one line up. A place below 1 returns
    // this blank of the same size.
    icon->setContentSize(imageSize(medals[0]));
    if (place < 1) return icon;
    Node* number = put(*icon, createNumberText(std::to_string(place), "big_pvp"), at(*icon, 0.5f, 0.5f));
    number->setScale(std::min(0.8f, icon->contentSize().width / number->contentSize().width));
    return icon;
}

// Chinese readers are used to the part that is paid, others to the part that is saved.
Icon createDiscountBadge(double tenths) {
    const bool isPaidPart = isLang("sc") || isLang("tc");
    // For 8 tenths the first form gives "8d", the second "s20p", from (10 - 8) * 10;
    // createNumberText turns the letters into pictures.
    const std::string text = isPaidPart ? formatNumber(tenths) + "d" : "s" + formatNumber((10 - tenths) * 10) + "p";
    Icon badge = createNumberText(text, "discount", -3);
    badge->setAnchor({0.5f, 0.5f});
    return badge;
}

// --- marks of activities

Icon addDoubleIcon(int times) {
    // Only 2, 3 and 5 have a picture; any other factor gives a sprite without one.
    const char* file = times == 2   ? "multiplitedTwo.png"
                       : times == 3 ? "multiplitedThree.png"
                       : times == 5 ? "multiplitedFive.png"
                                    : "";
    return std::make_shared<Sprite>(file);
}

Icon createDropDoubleIcon(std::string_view dropKey, int times) {
    static constexpr std::pair<std::string_view, std::string_view> pictures[] = {
        {"practiseDouble", "act_dropHeroTrial_icon.png"}, {"normalDouble", "act_dropNormalStage_icon.png"},
        {"soulDouble", "act_dropEliteStage_icon.png"},    {"towerDouble", "act_dropCrusade_icon.png"},
        {"itemsDouble", "act_dropSpecificID_icon.png"},   {"goldDouble", "act_welfare_icon.png"},
        {"eliteResetHalf", "act_welfare_icon.png"},       {"normalEquipDouble", "act_welfare_icon.png"},
        {"eliteEquipDouble", "act_welfare_icon.png"},     {"eliteSoulDouble", "act_welfare_icon.png"},
        {"extraFlop", "act_dropExtra_icon.png"},
    };
    const auto found = std::find_if(std::begin(pictures), std::end(pictures),
                                    [&](const auto& entry) { return entry.first == dropKey; });
    // An unknown key still yields a sprite, without a picture, so the caller needs no test for
    // null.
    auto icon = std::make_shared<Sprite>(found == std::end(pictures) ? std::string_view() : found->second);
    // With times at 0, the default, the mark is left out.
    if (times > 0) put(*icon, addDoubleIcon(times), {icon->contentSize().width, 45}, {1, 1});
    return icon;
}

Icon createActAddTimesIcon(std::string_view activityKey, int times) {
    // Stays empty for other keys; no key fits both tests, so their order doesn't matter.
    std::string_view file;
    if (activityKey == "practiseTimes" || activityKey == "practiseAll") file = "act_trial_icon.png";
    if (activityKey == "timeCaveTimes" || activityKey == "timeCaveAll") file = "act_time_icon.png";
    auto icon = std::make_shared<Sprite>(file);
    if (times > 0)
        put(*icon, createNumberText("+" + std::to_string(times), "cute"), {icon->contentSize().width * 0.95f, 25},
            {1, 0});
    return icon;
}

Sprite* createPointSprite(Node* parent, Vec2 place) {
    Sprite* circle = put(*parent, "tutorial_circle.png", place);
    circle->setScale(retina);
    // Swells to one and a half times its size and back, half a second each way. The scale set
    // above equals the end of a cycle, so the first pulse looks like the later ones.
    circle->run(repeatForever(sequence(scaleTo(0.5, 1.5f * retina), scaleTo(0.5, retina))));
    return circle;
}
