/*
 * Lists the combinations of every hero in the line-up, shows which are complete and calls in the
 * partners that are missing. rows_ is flat, a title for each hero followed by that hero's
 * combinations, and the table asks it by index for count, height and content. callPartners makes
 * all its checks first, then hands the missing heroes to the callback, adds them to the window's
 * own line-up and builds the rows anew.
 */
#include "app/scenes/StageScene/AssistLayer.h"

#include <algorithm>

#include "app/data/ItemData.h"
#include "app/scenes/StageScene/LineUp.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Localizable.h"

namespace {

constexpr float titleHeight = 58, assistHeight = 118;
constexpr Color lit{52, 110, 30}, unlit{140, 125, 110};

// Also asked for heroes that the player does not have; a rank below 1 is shown as 1.
int shownRank(const std::string& heroId) { return std::max(1, rankOf(heroData->getHeroByHeroId(heroId))); }

}  // namespace

AssistLayer::AssistLayer(HeroIds lineUp, HeroSelectLimits limits, std::function<void(const HeroIds&)> call)
    : Window("AssistLayer"), lineUp_(std::move(lineUp)), limits_(std::move(limits)), call_(std::move(call)) {
    closeOnTapOutside();
    listRows();
    TableView::Source source;
    source.count = [this] { return static_cast<int>(rows_.size()); };
    // The heights have to match what fill puts into the cell: 118 for a combination, 58 for a
    // title. The width is read once, when the window is made.
    source.sizeOf = [this, width = owner.node("tableViewRect")->contentSize().width](int index) {
        return Size{width, rows_[static_cast<std::size_t>(index)].assist ? assistHeight : titleHeight};
    };
    source.fill = [this](int index, Node& cell) { fill(index, cell); };
    list_ = showList(owner.node("tableViewRect"), std::move(source));
}

void AssistLayer::listRows() {
    rows_.clear();
    for (const std::string& hero : lineUp_) {
        // A hero without combinations still gets a title.
        rows_.push_back({hero, {}});
        for (AssistInfo& assist : heroData->getAssistInfo(hero)) rows_.push_back({hero, std::move(assist)});
    }
}

bool AssistLayer::stands(const std::string& heroId) const {
    return std::find(lineUp_.begin(), lineUp_.end(), heroId) != lineUp_.end();
}

bool AssistLayer::isLit(const AssistInfo& assist) const {
    // Also true for an empty list, so a combination that names no heroes counts as complete.
    return std::all_of(assist.heros.begin(), assist.heros.end(), [&](const auto& id) { return stands(id); });
}

void AssistLayer::fill(int index, Node& cell) {
    const Row& row = rows_[static_cast<std::size_t>(index)];
    if (row.assist) return fillAssist(*row.assist, *cell.add<Panel>("AssistCell"));
    Panel* title = cell.add<Panel>("AssistTitle");
    title->setText("name", getHeroNameById(row.heroId));
    title->put("icon", createHeroIconNoStar(row.heroId, shownRank(row.heroId)));
}

void AssistLayer::fillAssist(const AssistInfo& assist, Panel& cell) {
    const bool counts = isLit(assist);
    std::string bonuses;
    for (const Value& bonus : assist.attr.rows()) bonuses += (bonuses.empty() ? "" : "  ") + formatBonus(bonus);
    cell.setText("name", assist.name);
    cell.setText("bonus", bonuses);
    for (const char* label : {"name", "bonus"}) cell.setColor(label, counts ? lit : unlit);

    for (std::size_t i = 0; i < assist.heros.size(); ++i) {
        const std::string& id = assist.heros[i];
        const Icon icon = createHeroIconNoStar(id, shownRank(id), !heroData->hasHero(id));
        // The places are numbered from 1. If an icon cannot be put into its place, the heroes
        // after it are left out as well.
        if (!cell.put("hero" + std::to_string(i + 1), icon)) break;
        registerItemTip(icon.get(), id);
    }
    cell.setShown("callItem", !counts);
    cell.setShown("tick", counts);
    // The button keeps its own copy of the partners, because callPartners clears rows_ and with it
    // the combination that they came from.
    cell.onTap("callItem", [this, partners = assist.heros] { callPartners(partners); });
}

void AssistLayer::callPartners(const HeroIds& partners) {
    for (const std::string& id : partners)
        if (!heroData->hasHero(id))
            return (void)co::showTipText(LocalizedString("assist.noHaveHero", getHeroNameById(id)));
    HeroIds missing;
    std::copy_if(partners.begin(), partners.end(), std::back_inserter(missing),
                 [this](const std::string& id) { return !stands(id); });
    // The first refusal ends the call before anything has changed, so either all missing partners
    // come or none.
    for (const std::string& id : missing)
        if (const std::string refusal = limits_.whyNot(heroData->getHeroByHeroId(id), false); !refusal.empty())
            return (void)co::showTipText(refusal);
    // Only the missing ones need room: four heroes and two missing partners take six places. An
    // exact fit is allowed.
    if (lineUp_.size() + missing.size() > LineUp::places)
        return (void)co::showTipText(LocalizedString("assist.lackOfSpace"));
    call_(missing);
    // The window stays open after the call, so its own line-up has to follow for the rows to light
    // up.
    lineUp_.insert(lineUp_.end(), missing.begin(), missing.end());
    listRows();
    list_->reloadInPlace();
    co::showDoneText(LocalizedString("assist.successAssit"));
}
