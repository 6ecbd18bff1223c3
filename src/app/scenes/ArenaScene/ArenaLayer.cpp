/*
 * Drives the arena screen: the player's rank and defenders, up to three opponents, and the way
 * into a fight. onEnter asks for the arena state, which arenaData holds; refreshUI draws all of it
 * again on NOTI_ARENA and NOTI_HERO. Replies to the buttons are merged into that state before a
 * redraw. A challenge runs from challengeEnemy through the hero picker to sendChallenge, whose
 * answer brings a fight already decided, to be played from its record. The challenges_ member
 * looks after tries, waiting time and payment for both challenges and new opponents.
 */
#include "app/scenes/ArenaScene/ArenaLayer.h"

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/ArenaData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/network/ReplyCodes.h"
#include "app/scenes/ArenaScene/AreanDespLayer.h"
#include "app/scenes/ArenaScene/ArenaEnemyInfoLayer.h"
#include "app/scenes/ArenaScene/ArenaPlaybackLayer.h"
#include "app/scenes/ArenaScene/RecordedFight.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/Players.h"
#include "app/ui/RoomMusic.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "scene/Sprite.h"

namespace {

// These are the keys of the opponents in battleTemp and also the ends of their node names, as in
// enemyBg1 and challenge1Item.
constexpr const char* places[] = {"1", "2", "3"};

constexpr ChallengeLook look{.rules = arenaRules,
                             .goAhead = "arena.refreshEnemy",
                             .cannotChallenge = "arena.cannotChallenge",
                             .clear = request::ARENA_RESET_BATTLE_CD,
                             .buyTicket = request::ARENA_RESET_BATTLE_TIMES};

// Some replies bring single fields of the state.
void take(const Value& info, std::initializer_list<const char*> fields) {
    // A field that the reply lacks keeps its old value, so a short reply does not wipe the rest of
    // the state.
    Value state = arenaData->getArenaInfo();
    for (const char* field : fields)
        if (const Value told = info[field]) state.set(field, told);
}

// The front line first.
std::vector<Value> lineUpOf(const Value& ids) {
    // Heroes the player does not have are skipped. The rest are sorted by rising attack range, and
    // equal ranges keep their order: ranges 300, 100, 200 come out as 100, 200, 300.
    std::vector<Value> heroes;
    for (const Value& id : ids.rows())
        if (heroData->hasHero(id.text())) heroes.push_back(heroData->getHeroByHeroId(id.text()));
    std::ranges::stable_sort(heroes, {}, [](const Value& hero) { return getAtkRange(hero["heroId"].text()); });
    return heroes;
}

}  // namespace

// challenges_ gets functions instead of the state itself, so it reads the current state each time
// and writes back only the four fields named here.
ArenaLayer::ArenaLayer()
    : Window("PvpLayer"),
      challenges_(
          *this, look, [] { return arenaData->getArenaInfo(); },
          [](const Value& info) {
              take(info, {"lastBattleTime", "buyTimes", "battleTimes", "resetTimes"});
          }) {
    onTap("adjustItem", &ArenaLayer::adjustItemHandler, 0.3);
    onTap(
        "instructionItem", [] { openWindow<AreanDespLayer>(); }, 0.3);
    onTap("rankItem", &ArenaLayer::rankItemHandler, 0.3);
    onTap("recordItem", &ArenaLayer::recordItemHandler, 0.3);
    onTap(
        "exchangeItem", [] { openScreen(Screen::Shop, "P"); }, 0.3);
    onTap("changeEnemyItem", &ArenaLayer::changeEnemyItemHandler, 0.3);
    for (const std::string place : places)
        onTap(
            "challenge" + place + "Item", [this, place] { challengeEnemy(place); }, 0.3);
    // Only the part that depends on time is redrawn with the timer; the teams and opponents wait
    // for a notification.
    observe(NOTI_TIMER, [this] { challenges_.refresh(); });
    // A player without a name gets no arena in onEnter, so the request is made here once the name
    // is set.
    observe(CHANGE_NAME_SUCCESS, &ArenaLayer::askForArena);
    follow(&ArenaLayer::refreshUI, NOTI_ARENA, NOTI_HERO);
    addBars(*this);
    giveRoomMusic(*this, AudioFileTable::interface_bgm);
}

// The arena needs a name before it can be used. Without one the player is asked for it first and
// no state is requested yet.
void ArenaLayer::onEnter() {
    Window::onEnter();
    if (playerData->getName().empty())
        askForName(bind([this] { close(); }));
    else
        after(0.2, [this] { askForArena(); });
}

// The answer is not handled here; the screen is redrawn through NOTI_ARENA.
void ArenaLayer::askForArena() { dispatcher.doAction(request::ARENA_GET_ARENA); }

// --- what the model has

void ArenaLayer::refreshUI() {
    const Value state = arenaData->getArenaInfo();
    const int rank = arenaData->getCurrentRank();
    // Without a rank there is no state to draw yet, so the content stays hidden and the rest of
    // the method is skipped.
    setShown("content", rank > 0);
    if (rank <= 0) return;
    showRank(*this, "rankLabel", rank);
    setShown("first_bg", rank == 1);
    // The first place cannot change its opponents; changeEnemyItemHandler checks the same again.
    setShown("changeEnemyItem", rank != 1);
    setShown("recordRedPoint", arenaData->pvpDefeated());
    refreshFormatInfo(state["defensive"]);
    challenges_.refresh();
    refreshEnemyInfo(state["battleTemp"]);
}

void ArenaLayer::refreshFormatInfo(const Value& defensive) {
    // Icons and power use the same filtered team, so a hero that is no longer there counts in
    // neither.
    const Value heroes = Value::list(lineUpOf(defensive));
    showTeam(*this, "heroIcon%d", heroes);
    setText("fPoint", teamPower(heroes));
}

void ArenaLayer::refreshEnemyInfo(const Value& enemys) {
    for (const std::string place : places) {
        // battleTemp may hold fewer than three opponents, and the places left over are hidden.
        setShown("enemyBg" + place, enemys.has(place));
        if (enemys.has(place)) showEnemy(place, enemys[place]);
    }
}

void ArenaLayer::showEnemy(const std::string& place, const Value& enemy) {
    showPlayer(*this, enemy, {"enemyIcon" + place, "enemyLevel" + place, "enemyName" + place});
    // The handler holds the opponent it was drawn with and is set anew at each redraw, so the
    // window matches the icon.
    onTap("enemyIcon" + place, [this, enemy] {
        // At most one such window is open: the earlier one goes before the next comes.
        if (infoLayer_) infoLayer_->remove();
        infoLayer_ = openWindow<ArenaEnemyInfoLayer>(enemy);
    });
    showRank(*this, "enemyRank" + place, enemy["currentRank"], "small_pvp");
    setText("enemyFp" + place, teamPower(enemy["defensive"]));
}

// --- buttons

void ArenaLayer::openPicker(std::string_view zone, HeroSelectLimits limits,
                            std::function<void(const HeroIds&)> choose) {
    // Shared by defence and attack, which use the same pointer; an open picker is removed first,
    // so that the pointer belongs to the one in view.
    if (selectHeroLayer_) selectHeroLayer_->remove();
    limits.stageType = STAGE_TYPE_ARENA;
    // The background of the fight is requested here, while the player is still choosing heroes.
    Sprite::loadAliveAhead(ArenaData::getBattleBg());
    selectHeroLayer_ = openWindow<HeroSelectLayer>(
        zone, std::move(limits), bind([choose](const HeroIds& heroes, const Value&) { choose(heroes); }));
}

void ArenaLayer::adjustItemHandler() {
    // Today's defenders are the first choice in the picker, and a set gives them in the order of
    // their ids.
    const std::set<std::string> defenders = arenaData->getDefensive();
    openPicker(defensiveFormatKey,
               {.confirmText = LocalizedString("arena.defend"), .lineUp = HeroIds(defenders.begin(), defenders.end())},
               [this](const HeroIds& heroes) {
                   const Value ids = Value::list(std::vector<Value>(heroes.begin(), heroes.end()));
                   // The picker closes and the team changes only when the server has agreed; the
                   // state takes the reply's team, not the one that was sent.
                   dispatcher.doAction(request::ARENA_ADJUST_DEFENSIVE, {ids}, bind([this](const Value& reply) {
                                           if (selectHeroLayer_) selectHeroLayer_->remove();
                                           take(reply["info"], {"defensive"});
                                           refreshUI();
                                       }));
               });
}

void ArenaLayer::changeEnemyItemHandler() {
    if (arenaData->getCurrentRank() == 1 || !challenges_.isPaid()) return;
    dispatcher.doAction(request::ARENA_GET_ENEMY, {}, bind([this](const Value& reply) {
                            // The reply's info is itself the new set of opponents, so it replaces
                            // battleTemp whole instead of going through take.
                            Value state = arenaData->getArenaInfo();
                            state.set("battleTemp", reply["info"]);
                            playEffect(AudioFileTable::common_shop_refresh_success);
                            refreshUI();
                        }));
}

void ArenaLayer::rankItemHandler() {
    // The screen opens only after the answer, so the rankings are not shown before the request is
    // done.
    dispatcher.doAction(request::ARENA_GET_ARENA_RANK, {}, bind([] { openScreen(Screen::Rankings); }));
}

void ArenaLayer::recordItemHandler() {
    dispatcher.doAction(request::ARENA_GET_PLAY_BACK, {}, bind([](const Value& reply) {
                            arenaData->changeArenaHadRead();
                            openWindow<ArenaPlaybackLayer>(reply["info"]["battleLog"]);
                        }));
}

// --- fights

void ArenaLayer::challengeEnemy(const std::string& place) {
    // isPaid comes first, and if it says no, canChallenge is not asked at all.
    if (!challenges_.isPaid() || !challenges_.canChallenge()) return;
    // Others may stand in this place of the screen by the time the heroes are chosen.
    openPicker(attackFormatKey, {},
               [this, enemy = arenaData->getArenaInfo()["battleTemp"][place]](const HeroIds& heroes) {
                   // Saved before the request, so the choice is kept for next time even if the
                   // challenge is refused.
                   saveHeroFormat(attackFormatKey, heroes);
                   sendChallenge(heroes, enemy["currentRank"]);
               });
}

// The opponent is named by the rank he had when the picker opened. If he has moved since, the
// server answers with rivalMoved instead of a fight.
void ArenaLayer::sendChallenge(const HeroIds& heroes, const Value& rank) {
    const Value ids = Value::list(std::vector<Value>(heroes.begin(), heroes.end()));
    const auto start = [this](const Value& reply) {
        if (selectHeroLayer_) selectHeroLayer_->remove();
        const Value info = reply["info"], playback = info["playback"];
        // The experience comes beside the playback, but only parts of the playback are handed on,
        // so it has to travel with the player's own side.
        playback["left"].set("addExp", info["addExp"]);
        enterRecordedFight({.left = playback["left"],
                            .right = playback["right"],
                            .seed = playback["seed"],
                            .result = playback["result"].whole()});
    };
    // These heroes have nobody left to fight with: others stand there now.
    const auto refused = [this](const Value& reply) {
        // Any other refusal leaves the picker open with the chosen heroes.
        if (reply["code"].whole() != rivalMoved) return;
        if (selectHeroLayer_) selectHeroLayer_->remove();
        // The opponents on the screen are out of date now, so the whole state is fetched again.
        askForArena();
    };
    dispatcher.doAction(request::ARENA_BATTLE_ARENA_NEW, {ids, rank}, bind(start), bind(refused));
}
