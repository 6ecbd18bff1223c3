/*
 * Leads from the start button through the hero picker and the server's consent into the battle.
 * The picker hands its choice to selectHeroCallback, which sends the request; the reply goes to
 * enterFightWith, a refusal to refused(). Both windows stay open until a fight with enemies has
 * been made.
 */
#include "app/scenes/StageScene/FightStart.h"

#include "app/data/ConfigFile.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/ui/GameCommon.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "core/Log.h"
#include "scene/Sprite.h"

namespace {

// The record that the server lends, and who lends it; absent unless both are there.
Value hiredHero(const Value& mercenary, const Value& lent) {
    if (!mercenary || !lent) return {};
    // Works on a copy, so that the lender's id and name do not end up in the server's reply.
    Value hired = lent.copy();
    for (const char* field : {"id", "name"}) hired.set(field, mercenary[field]);
    return hired;
}

}  // namespace

void FightStart::startItemHandler() {
    if (canStartBattle()) openPicker();
}

void FightStart::openPicker() {
    // A second tap while the picker is open must not put another one over it.
    if (picker_) return;
    Sprite::loadAliveAhead(getBattleground());
    picker_ = openWindow<HeroSelectLayer>(
        getFormatZoneId(), getHeroSelectLimits(),
        bind([this](const HeroIds& heroes, const Value& mercenary) { selectHeroCallback(heroes, mercenary); }));
}

void FightStart::selectHeroCallback(const HeroIds& heroes, const Value& mercenary) {
    // The server gets the lender as playerId: a mercenary with id 7 is sent as playerId 7 with its
    // heroId.
    const Value hired =
        mercenary ? Value::table({{"playerId", mercenary["id"]}, {"heroId", mercenary["heroId"]}}) : Value::table();
    dispatcher.doAction(getBattleAction(), getBattleParameters(heroes, hired),
                        bind([this, heroes, mercenary](const Value& reply) {
                            const Value info = reply["info"];
                            enterFightWith({heroes, hiredHero(mercenary, info["hireHero"])}, info);
                        }),
                        bind([this](const Value& reply) { refused(reply["code"].whole()); }));
}

void FightStart::stepBack() {
    if (picker_) picker_->close();
    close();
}

void FightStart::enterFightWith(const StageLineUp& lineUp, const Value& info) {
    saveLineUp(lineUp);
    reloadConfig();
    ed::Fight fight = makeFight(lineUp, info);
    // Looked at before any window goes, so the player keeps the picker when there is nobody to
    // meet.
    if (fight.fight_info[1].empty()) {
        trace("A fight without enemies:", getFormatZoneId());
        return (void)co::showTipText(LocalizedString("stage.noEnemies"));
    }
    if (picker_) picker_->remove();
    remove();
    playEffect(AudioFileTable::battle_begin);
    // The seed is read here because the next line moves the fight away.
    battleEngine.random.srand(fight.seed);
    enterFight(std::move(fight), makeController());
}
