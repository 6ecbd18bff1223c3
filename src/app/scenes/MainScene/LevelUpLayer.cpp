#include "app/scenes/MainScene/LevelUpLayer.h"

#include <algorithm>

#include "app/data/CashShopData.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/GuideData.h"
#include "app/data/PlayerData.h"
#include "app/data/ShareData.h"
#include "app/scenes/ShareScene/SharePictures.h"
#include "app/scenes/ShareScene/ShareReward.h"
#include "app/ui/Landing.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "scene/Director.h"
#include "scene/Label.h"

namespace {

constexpr double unlockDelay = 0.26;
constexpr std::size_t mostRows = 5;
constexpr float rowHeight = 37;
// From level 9 on, every fifth level reminds of the first recharge.
constexpr int firstReminder = 9, reminderStep = 5, gotFirstCharge = 2;

// The number of a chapter that opens on the way; 0 without one.
int openedChapter(const LevelChange& change) {
    int chapter = 0;
    config("stageConfig_page").eachEntry([&](std::string_view id, const Value& page) {
        const double level = page["lvLimit"].number();
        if (change.pre < level && level <= change.now) chapter = Value(id.substr(id.size() - 2)).whole();
    });
    return chapter;
}

}  // namespace

LevelUpLayer::LevelUpLayer(const LevelChange& change) : Window("LevelUpLayer"), change_(change) {
    playEffect(AudioFileTable::common_hero_lvlup);
    showValues();
    showFunctions();
    // After a fight its result stands below.
    setShown("ground", director.sceneCount() == 1);
    if (playerData->getLevel() >= getShareLvUpLimit()) {
        addShareButton(*this, "closeItem", shares::lvUP, makeLevelUpPicture);
    } else {
        leaveOutShareButton(*this, "closeItem");
    }
    after(unlockDelay, [this] {
        guideData->checkOpenFunctionGuide();
        // A lesson that begins here waits until this is read.
        closeOnClear();
    });
}

void LevelUpLayer::showValues() {
    double given = 0;
    for (int level = change_.pre; level < change_.now; ++level) given += getLevelUpBounsStrength(level);
    const double strength = playerData->getStrength();
    const auto show = [this](const char* before, double was, const char* after, double is) {
        setText(before, was);
        setText(after, is);
    };
    show("preLevel", change_.pre, "nowLevel", change_.now);
    show("preStrength", strength - given, "nowStrength", strength);
    show("preStrLimit", getLevelUpUpperLimitStrength(change_.pre), "nowStrLimit",
         getLevelUpUpperLimitStrength(change_.now));
    show("preLVLimit", getLimitLevel(change_.pre), "nowLVLimit", getLimitLevel(change_.now));
    landNumbers(*this, {"nowLevel", "nowStrength", "nowStrLimit", "nowLVLimit"}, untilMedalLanded);
}

std::vector<LevelUpLayer::NewFunction> LevelUpLayer::newFunctions() const {
    std::vector<NewFunction> functions;
    for (int level = change_.pre + 1; level <= change_.now; ++level) {
        for (const Value& name : config("levelGuide_levelGuide")[std::to_string(level)]["newFunction"].rows()) {
            const Value feature = config("levelGuide_open")[name.text()];
            if (feature) functions.push_back({feature["desp1"].text(), feature["desp2"].text()});
        }
    }
    if (const int chapter = openedChapter(change_))
        functions.push_back({LocalizedString("fun.openStage"), LocalizedString("fun.openStageTip", chapter)});
    if (functions.size() > mostRows) functions.erase(functions.begin(), functions.end() - mostRows);
    return functions;
}

void LevelUpLayer::showFunctions() {
    const std::vector<NewFunction> functions = newFunctions();
    shorten(static_cast<float>(mostRows - functions.size()) * rowHeight, {"functions"});
    Node* place = owner.node("functions");
    float y = place->contentSize().height;
    for (const NewFunction& function : functions) {
        Panel* row = place->add<Panel>("NewFunction");
        row->setText("title", function.title);
        row->setText("desp", function.desp);
        row->setPosition(0, y -= rowHeight);
    }
}

void LevelUpLayer::closeItemHandler() {
    const bool isReminder = change_.now >= firstReminder && (change_.now - firstReminder) % reminderStep == 0;
    close();
    if (!isReminder || cashShopData->getFirstChargeState() == gotFirstCharge) return;
    guideData->setStep(FIRSTCHARGE_START);
    notifications.post(NOTI_GUIDE, 0);
}
