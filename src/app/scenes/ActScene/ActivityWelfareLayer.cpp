/*
 * Marks today's cell among the days of the newcomer's bonus and lets a speech bubble tell the
 * day's words. The day last drawn is kept in `day_`, and each NOTI_ACTIVITY is measured against
 * it. A new day draws everything again; day 0 posts NOTI_ACTIVITY_ALL and takes the page away.
 */
#include "app/scenes/ActScene/ActivityWelfareLayer.h"

#include "app/data/ActivityData.h"
#include "app/data/ConfigureStorage.h"
#include "app/util/Common.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr int daysShown = 8;
constexpr Color today{216, 84, 46};
constexpr double speakingSeconds = 3.5;

}  // namespace

ActivityWelfareLayer::ActivityWelfareLayer() : Panel("ActivityNewWelfareLayer") {
    setAnchor({0.5f, 0.5f});
    // Read before `showDays`, which on day 1 would already have painted this very name in today's
    // colour.
    plain_ = owner.node("dayName1")->color();
    onTap([this] { speak(); });
    showDays();
    observe(NOTI_ACTIVITY, [this] {
        const int day = activityData->getWelfareCurrentDay();
        // Without this each notice would start the bubble again, though the day is the same.
        if (day == day_) return;
        if (day > 0) return showDays();
        notifications.post(NOTI_ACTIVITY_ALL);
        remove();
    });
}

void ActivityWelfareLayer::showDays() {
    day_ = activityData->getWelfareCurrentDay();
    const Value days = config("noviceWelfare");
    setText("ruleLabel", LocalizedString("act.welfareRule", static_cast<int>(days.size())));
    for (int day = 1; day <= daysShown; ++day) {
        const std::string number = std::to_string(day);
        const Value row = days[number];
        // A day that the configuration does not have is hidden: with 7 entries "day8" disappears.
        setShown("day" + number, row.present());
        setText("dayName" + number, row["showTxt"].text());
        setText("dayTip" + number, row["tip"].text());
        setImage("day" + number, day == day_ ? "cell_bright.png" : "cell.png");
        setColor("dayName" + number, day == day_ ? today : plain_);
    }
    speak();
}

void ActivityWelfareLayer::speak() {
    const std::string words = withLineBreaks(activityData->getWelfare()["npcTalk"].text());
    setShown("despSprite", !words.empty());
    setText("despLabel", words);
    Node* bubble = owner.node("despSprite");
    // A tap may come while the bubble is still fading. The old sequence has to stop and the
    // opacity return to full, or the new words would fade too early.
    bubble->stopActions();
    bubble->setOpacity(255);
    bubble->run(sequence(delay(speakingSeconds), fadeOut(0.5)));
}
