/*
 * Shows up to three rivals and leads from a chosen one to the fight. A challenge opens the hero
 * selector, saves the line-ups it returns and sends them to the server. On success both windows
 * give way to a PeakMatch; if the rival has moved meanwhile, new rivals are fetched.
 */
#include "app/scenes/PeakScene/PeakSelectEnemyLayer.h"

#include "app/network/EventDispatcher.h"
#include "app/network/ReplyCodes.h"
#include "app/scenes/PeakScene/PeakEnemyInfoLayer.h"
#include "app/scenes/PeakScene/PeakMatch.h"
#include "app/scenes/PeakScene/PeakTeams.h"
#include "app/ui/Players.h"
#include "app/util/AudioFile.h"

PeakSelectEnemyLayer::PeakSelectEnemyLayer() : Window("PeakSelectEnemyLayer") {
    onTap("changeItem", &PeakSelectEnemyLayer::changeItemHandler, 0.3);
    refreshUI();
}

void PeakSelectEnemyLayer::refreshUI() {
    const bool isFirst = peakData->getCurrentRank() == 1;
    setShown("noRivalLabel", isFirst);
    setShown("changeItem", !isFirst);
    const Value enemys = peakData->getPeakEnemyInfo();
    for (int i = 0; i < 3; ++i) {
        // At rank 1 each rival is taken as absent, which hides all three cards. Otherwise rival
        // "0" goes to card 1, and a missing one hides just his card.
        const Value enemy = isFirst ? Value() : enemys[std::to_string(i)];
        const std::string card = std::to_string(i + 1);
        setShown("enemyBg" + card, enemy.present());
        if (enemy) showEnemy(card, enemy);
    }
}

void PeakSelectEnemyLayer::showEnemy(const std::string& card, const Value& enemy) {
    showPlayer(*this, enemy, {"enemyIcon" + card, "enemyLevel" + card, "enemyName" + card});
    showRank(*this, "enemyRank" + card, enemy["currentRank"], "small_pvp");
    setText("enemyWins" + card, enemy["winTimes"].number());
    // The handler holds the rival himself. Each refresh sets it again, so a tap opens the rival
    // whom the card shows.
    onTap("enemyIcon" + card, [this, enemy] {
        if (infoLayer_) infoLayer_->remove();
        infoLayer_ = openWindow<PeakEnemyInfoLayer>(enemy);
    });
    onTap(
        "challenge" + card + "Item", [this, enemy] { challengeEnemy(enemy); }, 0.3);
}

// New rivals are drawn, with the sound, only when the reply is there; until then the old cards
// stay.
void PeakSelectEnemyLayer::changeItemHandler() {
    dispatcher.doAction(request::PEAK_GET_ENEMY, {}, bind([this] {
                            playEffect(AudioFileTable::common_shop_refresh_success);
                            refreshUI();
                        }));
}

void PeakSelectEnemyLayer::challengeEnemy(const Value& enemy) {
    if (selector_) selector_->remove();
    selector_ = openWindow<PeakHeroSelector>(peakData->getAttackFormat(), enemy["defensive"],
                                             bind([this, enemy](const PeakTeams& teams) {
                                                 // Saved before the server answers, so the selector
                                                 // starts with these line-ups next time even if the
                                                 // challenge is refused.
                                                 peakData->saveAttackFormat(teams);
                                                 sendChallenge(teams, enemy);
                                             }));
}

void PeakSelectEnemyLayer::sendChallenge(const PeakTeams& teams, const Value& enemy) {
    const auto start = [this, enemy](const Value& reply) {
        // Both windows go before the match begins. It is added to the running scene, as a child of
        // this window would leave the stage with it.
        if (selector_) selector_->remove();
        remove();
        director.runningScene()->add<PeakMatch>(reply["info"]["peakarena"], enemy);
    };
    // These line-ups have nobody left to fight with: others stand there now.
    const auto refused = [this](const Value& reply) {
        // After any other refusal the selector stays open, and the player keeps the line-ups he
        // has put together.
        if (reply["code"].whole() != rivalMoved) return;
        if (selector_) selector_->remove();
        changeItemHandler();
    };
    // The rival is named by the rank at which he was shown, so the challenge depends on his still
    // standing there.
    dispatcher.doAction(request::PEAK_BATTLE, {toLists(teams), enemy["currentRank"]}, bind(start), bind(refused));
}
