/*
 * One page for several bonus events, told apart by a row of places found by the event's key. The
 * row gives the request for the base page, the figure and name that the constructor sets, and the
 * screen that visit opens on a tap of the figure. What the event boosts comes from the settings
 * and is announced anew in each refreshUI.
 */
#include "app/scenes/ActScene/ActivityDropDoubleLayer.h"

#include <algorithm>

#include "app/data/LevelGuideData.h"
#include "app/data/StageData.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Skeletons.h"
#include "app/util/Localizable.h"

namespace {

// Where an event's fights are fought.
struct Place {
    std::string_view key;
    HttpAction question;
    const char *figure, *name;
    Screen screen;
    // Has to be open before the player is led there; left empty where no such condition holds.
    std::string_view feature = {};
    // Why nobody gets there yet.
    const char* closed = nullptr;
};
// soulDouble names a feature but no closed text, so while elite battles are locked its figure
// leads to the plain campaign instead of showing a tip.
const Place places[] = {
    {"normalDouble", request::ACTIVITY_NORMALDOUBLE_GET_MAININFO, "eff_UI_Main_Pve", "act.dropNormalStage",
     Screen::Campaign},
    {"soulDouble", request::ACTIVITY_SOULDOUBLE_GET_MAININFO, "eff_UI_Main_Pve", "act.dropEliteStage", Screen::Campaign,
     ELITEBATTLE},
    {"itemsDouble", request::ACTIVITY_ITEMSDOUBLE_GET_MAININFO, "eff_UI_Main_Pve", "act.dropNormalStage",
     Screen::Campaign},
    {"practiseDouble", request::ACTIVITY_PRACTISEDOUBLE_GET_MAININFO, "eff_UI_Main_Exercise", "act.dropHeroTrail",
     Screen::HeroTrial, PRACTISE, "main.heroTrailOpenTip"},
    {"practiseTimes", request::ACTIVITY_PRACTISETIMES_GET_MAININFO, "eff_UI_Main_Exercise", "act.dropHeroTrail",
     Screen::HeroTrial, PRACTISE, "main.heroTrailOpenTip"},
    {"practiseAll", request::ACTIVITY_PRACTISEALL_GET_MAININFO, "eff_UI_Main_Exercise", "act.dropHeroTrail",
     Screen::HeroTrial, PRACTISE, "main.heroTrailOpenTip"},
    {"towerDouble", request::ACTIVITY_TOWERDOUBLE_GET_MAININFO, "eff_UI_Main_Volcano", "act.crusade", Screen::Crusade,
     FLAMINGBATTLE, "main.crusadeOpenTip"},
    {"timeCaveTimes", request::ACTIVITY_TIMECAVETIMES_GET_MAININFO, "eff_UI_Main_Guard", "act.timeCave",
     Screen::TimeCave, TIMECAVE, "main.timeCaveOpenTip"},
    {"timeCaveAll", request::ACTIVITY_TIMECAVEALL_GET_MAININFO, "eff_UI_Main_Guard", "act.timeCave", Screen::TimeCave,
     TIMECAVE, "main.timeCaveOpenTip"},
};

// A key without a row would dereference the end of the table. So each event that ActivityBgLayer
// gives to this page needs a row here as well.
const Place& placeOf(std::string_view key) {
    return *std::find_if(std::begin(places), std::end(places), [&](const Place& place) { return place.key == key; });
}

}  // namespace

// The base is built first and already needs the request, so the row is looked up by the parameter
// and not by key().
ActivityDropDoubleLayer::ActivityDropDoubleLayer(const std::string& key)
    : BonusPage("ActivityDropDoubleLayer", key, placeOf(key).question) {
    setText("name", LocalizedString(placeOf(key).name));
    Node* place = owner.node("heroBtn");
    Armature* figure = place->addChild(createUpdateSkeleton(placeOf(key).figure));
    figure->setPosition(place->contentSize().width / 2, 20);
    figure->play("Start", Loop::Forever);
    onTap("heroBtn", &ActivityDropDoubleLayer::visit, 0.3);
}

void ActivityDropDoubleLayer::refreshUI() {
    std::vector<Thing> doubled;
    for (const Value& item : settings()["items"].rows()) doubled.push_back({item.text()});
    announce(doubled);
}

void ActivityDropDoubleLayer::visit() {
    const Place& place = placeOf(key());
    const bool isOpen = place.feature.empty() || isFuncOpen(place.feature);
    // Both conditions are needed: a locked practiseDouble stops here with the level that opens it,
    // while a locked soulDouble goes on to the last branch. An unknown level reads as 0.
    if (!isOpen && place.closed)
        return void(co::showTipText(LocalizedString(place.closed, getOpenLevel(place.feature).value_or(0))));
    // Open elite battles skip the row's own screen and go straight to the current elite stage.
    if (isOpen && place.feature == ELITEBATTLE)
        openScreen(Screen::CampaignStage, stageData->getCurrentEliteStage());
    else
        openScreen(place.screen);
}
