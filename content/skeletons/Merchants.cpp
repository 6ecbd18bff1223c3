// Who keeps the shops: townspeople that everybody knows, as they stand behind the counter, and leaning out of the signs
// of shops that hold a sale.

#include "content/pictures/Objects.h"
#include "content/skeletons/Portraits.h"

using namespace art;

namespace {

struct Merchant {
    const char *picture, *nickname;
};
constexpr Merchant merchants[] = {
    {"shop_head.png", "Ench"},       {"shop_head_2.png", "goblin"},  {"shop_head_3.png", "DOTsr"},
    {"shop_head_4.png", "SP"},       {"shop_head_5.png", "OD"},      {"shop_head_arena.png", "Panda"},
    {"shop_head_guild.png", "LOA"},  {"shop_head_peak.png", "Zeus"}, {"shop_head_tb.png", "Huskar"},
    {"shop_head_bundles.png", "TK"},
};

struct Sign {
    const char *picture, *nickname;
    Color field;
    const char* goods;
};
const Sign signs[] = {
    {"shop_sign_2.png", "goblin", ember, "suitcase"},  {"shop_sign_3.png", "DOTsr", night, "lantern"},
    {"shop_sign_arena.png", "Panda", ember, "swords"}, {"shop_sign_guild.png", "LOA", moss, "shield"},
    {"shop_sign_tb.png", "Huskar", dusk, "flame"},
};

void drawSign(Canvas& c, const Skeleton& figure, const Sign& sign) {
    // Room for hats above the medal.
    c.in({8, 16, 84, 84}, [&] { drawMedal(c, sign.field); });
    // The head stands out above the rim, the body stays inside.
    c.inside(circle({50, 58}, 30.6).add(rect(2, -10, 96, 62)), [&] { c.at({48, 118}, 0.76, [&] { figure.draw(c); }); });
    c.in({62, 64, 36, 36}, [&] {
        c.line = 5;
        drawObject(c, sign.goods);
    });
}

}  // namespace

void addMerchants(Stock& stock, const std::vector<Skeleton>& figures) {
    constexpr int width = 220, height = 250;
    for (const Merchant& merchant : merchants) {
        stock.add(merchant.picture, width, height, [&](Canvas& c) {
            c.at({width / 2, height - 12}, 1.4, [&] { find(figures, merchant.nickname).draw(c); });
        });
    }
    for (const Sign& sign : signs)
        stock.addObject(sign.picture, 170, [&](Canvas& c) { drawSign(c, find(figures, sign.nickname), sign); });
}
