#pragma once
// The part of both arenas that says how often the player may still fight today, how long he has to wait, and what the
// one button beside it does now: end the wait, buy a ticket, or go ahead.
//
// The layout has "leftTimes"; "nextChallengeTime" with its caption "challengeLabel"; the price "clearCDCost" with
// "clearCDBg" and "diamondIcon"; and the button's caption "exchangeLabel".

#include <functional>

#include "app/data/ChallengeRules.h"
#include "app/network/HttpActions.h"
#include "app/ui/Panel.h"

struct ChallengeLook {
    const ChallengeRules& rules;
    // The caption while nothing has to be bought, and the tip for who has to wait.
    const char *goAhead, *cannotChallenge;
    HttpAction clear, buyTicket;
    // Whether the wait can still be seen while a ticket is on offer.
    bool showsWaitBesideTicket = true;
};

class Challenges {
public:
    // `bought` gets what the server tells after a purchase.
    Challenges(Panel& screen, const ChallengeLook& look, std::function<Value()> readState,
               std::function<void(const Value& info)> bought);

    // Each second, and whenever the state changes.
    void refresh();

    // What a tap meets first: offers what has to be bought. True when the player may go ahead.
    bool isPaid();
    // Whether a fight can begin now; says why not.
    bool canChallenge() const;

private:
    enum class Next { ClearCooldown, BuyTicket, GoAhead };
    Next next(const Value& state) const;
    bool mayClear() const;
    void showClearCDTip();
    void showBuyTicketTip();
    void buy(HttpAction action);

    Panel& screen_;
    const ChallengeLook look_;
    const std::function<Value()> readState_;
    const std::function<void(const Value& info)> bought_;
    Weak<Node> dialog_;
};
