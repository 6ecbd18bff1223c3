#pragma once
// The fights of a challenge in the peak arena, one after the other. The server has decided them; each covers the stage,
// and the next one begins as soon as this node is back on it. Goes when all have been seen.

#include "core/Notification.h"
#include "core/Value.h"
#include "scene/Node.h"

// 1 when the player has won the match, -1 when not.
inline constexpr Notification<int> PEAK_BATTLE_END{"PEAK_BATTLE_END"};

class PeakMatch : public Node {
public:
    // {`battleInfo` {"0"..: {`left`, `fightInfo`, `seed`, `result`}}, `finalResult`}
    PeakMatch(const Value& match, const Value& rival);

    void onEnter() override;

private:
    bool show(const Value& fight);

    const Value match_, rival_;
    // Fights seen so far.
    int won_ = 0, lost_ = 0;
};
