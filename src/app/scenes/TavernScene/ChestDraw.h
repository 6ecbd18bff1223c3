#pragma once
// The ways to open the tavern's chests. The server draws, and takes the price when the draw is not free.

#include "app/data/BoxData.h"
#include "app/network/EventDispatcher.h"

struct ChestDraw {
    BoxData::Kind chest;
    HttpAction request;
    bool isTen = false;
};

inline constexpr ChestDraw bronzeDraw{"A", request::BOX_BRONZE_TREASURE};
inline constexpr ChestDraw bronzeTenDraw{"A", request::BOX_BRONZE_TREASURE_TEN, true};
inline constexpr ChestDraw goldenDraw{"B", request::BOX_GOLDEN_TREASURE};
inline constexpr ChestDraw goldenTenDraw{"B", request::BOX_GOLDEN_TREASURE_TEN, true};
inline constexpr ChestDraw soulDraw{"C", request::BOX_SOUL_TREASURE};

double priceOf(const ChestDraw& draw);
const char* priceIconOf(const ChestDraw& draw);

// Shows what came out. In the tutorial the request names the step that the player has reached.
void openChest(const ChestDraw& draw, HttpParameters parameters = {}, ReplyHandler failure = {});
