/*
 * Finds the price and currency of a draw, and sends it to the server; the window with the result
 * opens when the reply arrives.
 */
#include "app/scenes/TavernScene/ChestDraw.h"

#include "app/data/Currency.h"
#include "app/scenes/TavernScene/OpenBoxLayer.h"

double priceOf(const ChestDraw& draw) {
    return draw.isTen ? boxData->getTenPrice(draw.chest) : boxData->getPrice(draw.chest)["value"].number();
}

const char* priceIconOf(const ChestDraw& draw) {
    const bool isGold = boxData->getPrice(draw.chest)["type"].number() == 0;
    // The icon is handed on as a C string, so the text in the currency table must end with a null
    // character.
    return findCurrency(isGold ? "gold" : "diamond")->priceIcon.data();
}

void openChest(const ChestDraw& draw, HttpParameters parameters, ReplyHandler failure) {
    const auto show = [draw](const Value& reply) { openWindow<OpenBoxLayer>(draw, reply["info"]["boxes"]); };
    dispatcher.doAction(draw.request, std::move(parameters), show, std::move(failure));
}
