#pragma once
// Apps that the publisher pays diamonds for when the player tries them. One edition has this wall. The publisher
// knows the offers and what is due; we show them, hand the taps back, and fetch the diamonds from the server.

#include "app/ui/Window.h"
#include "core/Value.h"

class DiamondLayer : public Window {
public:
    // {icon, banner, reward_data, done_ack, reward_app_id} each.
    explicit DiamondLayer(const std::vector<Value>& offers);

private:
    static void fill(const Value& offer, int row, Panel& cell);
};

// The publisher answers with its offers, and later with rewards.
void listenForDownloadOffers();
