#pragma once
// Rewards fly home: the screen darkens, a light spins up, and a token for each part of the reward bursts
// out of the middle, bounces and flies to the mark of its kind.

#include <string>
#include <vector>

#include "app/ui/GetItemLayer.h"
#include "app/ui/ParticleToken.h"

class GetEffectLayer : public Node {
public:
    // One id a token, in the order in which they are thrown.
    explicit GetEffectLayer(std::vector<std::string> tokens);

private:
    void update(double seconds);
    void createParticle(const std::string& id);
    void playGetEffect(Vec2 place);
    void end();

    std::vector<std::string> tokens_;
    std::vector<ParticleToken> flying_;
    struct Arrival {
        double time;
        std::size_t token;
    };
    std::vector<Arrival> arrivals_;
    Panel* marks_;
    Weak<Node> mask_, light_;
    bool paused_ = true, ending_ = false, skipped_ = false;
};

// Large amounts give more tokens; the coins of modes give none.
std::vector<std::string> dropTokens(const AwardList& rewards);
GetEffectLayer* createDropEffectLayer(const AwardList& rewards);
