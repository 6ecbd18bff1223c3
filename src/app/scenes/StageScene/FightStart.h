#pragma once
// A window from which the player goes into a fight: he chooses heroes, the server agrees, and both sides meet.
// Each kind of fight says what differs:
//
//     getFormatZoneId                        where its line-up is kept for the next time
//     getHeroSelectLimits                    who may join
//     getBattleground                        the picture that is made ready meanwhile
//     getBattleAction, getBattleParameters   what the server is asked
//     makeFight                              who meets whom

#include "app/battle/BaseBattleController.h"
#include "app/network/HttpActions.h"
#include "app/scenes/StageScene/HeroSelectLayer.h"
#include "app/scenes/StageScene/StageFight.h"
#include "app/ui/Window.h"

class FightStart : public Window {
protected:
    using Window::Window;

    // The way to the picker; it may lead past other questions first.
    virtual void startItemHandler();
    // Says what is missing.
    virtual bool canStartBattle() { return true; }
    void openPicker();

    virtual std::string getFormatZoneId() const = 0;
    virtual HeroSelectLimits getHeroSelectLimits() const = 0;
    virtual std::string getBattleground() const = 0;
    virtual void saveLineUp(const StageLineUp& lineUp) const { saveHeroFormat(getFormatZoneId(), lineUp.heroes); }

    virtual HttpAction getBattleAction() const = 0;
    // `mercenary` is {playerId, heroId}, or empty.
    virtual Value getBattleParameters(const HeroIds& heroes, const Value& mercenary) const = 0;
    // `info` is the server's answer. A fight without enemies does not begin.
    virtual ed::Fight makeFight(const StageLineUp& lineUp, const Value& info) const = 0;
    virtual std::shared_ptr<ed::BaseBattleController> makeController() const { return nullptr; }
    // By the server, which has told the player why. The picker stays for another try.
    virtual void refused(int /*code*/) {}
    // Closes the picker and this window: nobody can fight here any more.
    void stepBack();

private:
    void selectHeroCallback(const HeroIds& heroes, const Value& mercenary);
    void enterFightWith(const StageLineUp& lineUp, const Value& info);

    Weak<HeroSelectLayer> picker_;
};
