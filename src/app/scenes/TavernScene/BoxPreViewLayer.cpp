/*
 * Lists the possible contents of a chest as title bars with rows of icons beneath, and lets arrows
 * turn to the other chests. The constructor settles which kinds can be reached and where the given
 * one stands among them; turn moves page_ and calls show, which builds the whole list again.
 */
#include "app/scenes/TavernScene/BoxPreViewLayer.h"

#include <algorithm>

#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/VipData.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Localizable.h"

namespace {

struct Page {
    BoxData::Kind kind;
    const char *title, *ornament;
};
// show looks up a kind here and uses the result unchecked, so each kind that can be shown needs an
// entry.
constexpr Page pages[] = {{"A", "boxpreview.bronzeTitle", "box_bronze_point.png"},
                          {"B", "boxpreview.goldenTitle", "box_golden_point.png"},
                          {"C", "boxpreview.soulTitle", "box_soul_point.png"}};

constexpr std::size_t columns = 4;
constexpr int heroFrame = 7;
constexpr float titleHeight = 60, boardHeight = 160;

std::shared_ptr<Node> titleOf(const BoxData::PreviewGroup& group) {
    auto bar = std::make_shared<Panel>("BoxPreviewTitle");
    bar->setImage("board", group.boardBG);
    // A probability of 0.25 reads "25%" before the title; without a positive one the title stands
    // alone.
    bar->setText("title",
                 group.probability > 0 ? formatNumber(group.probability * 100) + "%   " + group.title : group.title);
    bar->setColor("title", group.color);
    return bar;
}

std::shared_ptr<Node> boardOf(const std::string& id) {
    auto board = std::make_shared<Panel>("BoxPreviewItem");
    const bool isHero = id.starts_with("hero_");
    const int star = isHero ? getHeroSummonStar(id) : 0;
    board->put("icon", isHero ? createHeroIcon(id, star, heroFrame) : createItemIcon(id));
    board->setText("name", getItemName(id));
    // Builds the bubble only when it is asked for. Id and star are held by copy, because boardOf
    // has returned by then.
    const auto makeBubble = [=]() -> std::shared_ptr<Node> {
        if (isHero) return std::make_shared<StageHeroDespLayer>(id, 1, star, 1);
        return std::make_shared<StageItemDespLayer>(id);
    };
    registerTip(board.get(), makeBubble);
    return board;
}

}  // namespace

BoxPreViewLayer::BoxPreViewLayer(BoxData::Kind kind) : Window("BoxPreviewLayer"), kinds_{"A", "B"} {
    if (vipData->hasSoulBoxOpen()) kinds_.push_back("C");
    const auto found = std::find(kinds_.begin(), kinds_.end(), kind);
    // A kind that is not in the list is still shown below, and the arrows then count from page 0.
    if (found != kinds_.end()) page_ = static_cast<int>(found - kinds_.begin());
    onTap("preBtn", [this] { turn(-1); });
    onTap("nextBtn", [this] { turn(1); });
    show(kind);
}

void BoxPreViewLayer::turn(int by) {
    const int count = static_cast<int>(kinds_.size());
    // Adding count keeps the left side of the remainder from going negative: with two chests, back
    // from page 0 gives (0 - 1 + 2) % 2 = 1.
    page_ = (page_ + by + count) % count;
    show(kinds_[static_cast<std::size_t>(page_)]);
}

void BoxPreViewLayer::show(BoxData::Kind kind) {
    const Page& page = *std::find_if(std::begin(pages), std::end(pages), [&](const Page& p) { return p.kind == kind; });
    setText("title", LocalizedString(page.title));
    for (const char* ornament : {"pointLeft", "pointRight"}) setImage(ornament, page.ornament);

    Node* place = owner.node("tableViewRect");
    std::vector<ListRow> rows;
    for (const BoxData::PreviewGroup& group : boxData->getPreview(kind)) {
        // The builders copy the group and the items they need, so they stay valid after this loop
        // has ended.
        rows.push_back({titleHeight, [=](Node& row) { row.addChild(titleOf(group)); }});
        // A group that fills no row stands in the middle.
        const std::size_t inRow = std::min(group.items.size(), columns);
        for (std::size_t first = 0; first < group.items.size(); first += columns) {
            const auto begin = group.items.begin() + static_cast<std::ptrdiff_t>(first);
            // The last slice may be short: six items give a row of four and one of two.
            const std::vector items(begin, begin + std::min<std::ptrdiff_t>(columns, group.items.end() - begin));
            rows.push_back(
                {boardHeight, [=](Node& row) {
                     const float width = place->contentSize().width / columns;
                     // The margin comes from the first row of the group. Two items leave a margin
                     // of one column on each side; with six it is 0, so the short second row
                     // starts at the left.
                     const float left = static_cast<float>(columns - inRow) * width / 2;
                     for (std::size_t i = 0; i < items.size(); ++i)
                         row.addChild(boardOf(items[i]))->setPosition(left + static_cast<float>(i) * width, 0);
                 }});
        }
    }
    showRows(place, std::move(rows));
}
