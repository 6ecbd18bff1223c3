// Who keeps the shops: townspeople that everybody knows, leaning out of their signs.

#include "content/pictures/Objects.h"
#include "content/skeletons/Portraits.h"

using namespace art;

namespace {

struct Merchant {
    const char *picture, *nickname;
    Color field;
    const char* goods;
};

const Merchant merchants[] = {
    {"shop_head.png", "Ench", brass, "bag"},        {"shop_head_2.png", "goblin", ember, "suitcase"},
    {"shop_head_3.png", "DOTsr", night, "lantern"}, {"shop_head_4.png", "SP", dusk, "dice"},
    {"shop_head_5.png", "OD", ember, "clover"},     {"shop_head_arena.png", "Panda", ember, "swords"},
    {"shop_head_guild.png", "LOA", moss, "shield"}, {"shop_head_peak.png", "Zeus", 0x4A6BA8, "mountain"},
    {"shop_head_tb.png", "Huskar", dusk, "flame"},  {"shop_head_bundles.png", "TK", teal, "tent"},
};

void drawMerchant(Canvas& c, const Skeleton& figure, const Merchant& merchant) {
    // Room for hats above the medal.
    c.in({8, 16, 84, 84}, [&] { drawMedal(c, merchant.field); });
    // The head stands out above the rim, the body stays inside.
    c.inside(circle({50, 58}, 30.6).add(rect(2, -10, 96, 62)), [&] { c.at({48, 118}, 0.76, [&] { figure.draw(c); }); });
    c.in({62, 64, 36, 36}, [&] {
        c.line = 5;
        drawObject(c, merchant.goods);
    });
}

}  // namespace

void addMerchants(Stock& stock, const std::vector<Skeleton>& figures) {
    for (const Merchant& merchant : merchants) {
        stock.addObject(merchant.picture, 170,
                        [&](Canvas& c) { drawMerchant(c, find(figures, merchant.nickname), merchant); });
    }
}
