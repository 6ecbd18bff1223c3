// Shops, tavern, tasks and treasury, as a player uses them. With GALLERY=folder pictures are saved there.

#include <cstdlib>

#include "app/data/ItemData.h"
#include "app/data/ShopData.h"
#include "app/scenes/Screens.h"
#include "platform/Settings.h"
#include "tests/screens/TownTest.h"

namespace {

Belongings wealthy() {
    return {.profile = parseJson(R"({"gold": 250000, "diamond": 4000, "expAll": 60000, "vipScore": 12000,
                "goldPVP": 900, "goldTOR": 900, "goldRaid": 900, "goldPeak": 900, "name": "Ada"})"),
            .items = parseJson(R"({"stuff_014": 3, "stuff_015": 1, "stuff_016": 2})")};
}

class Gallery {
public:
    static const char* folder() { return std::getenv("GALLERY"); }

    Gallery(Driver& play, std::string_view edition) : play_(play), edition_(edition) {}
    void save(const std::string& name, double after = 0.6) {
        play_.seconds(after);
        EXPECT_TRUE(play_.savePicture(std::string(folder()) + "/" + name + "-" + edition_ + ".png"));
    }
    void tap(const char* node, const std::string& name, double after = 0.6) {
        EXPECT_TRUE(play_.tap(node)) << node;
        save(name, after);
    }

private:
    Driver& play_;
    const std::string edition_;
};

constexpr const char* editions[] = {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"};

}  // namespace

TEST(Shops, Gallery) {
    if (!Gallery::folder()) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : editions) {
        TownDriver play({.edition = edition}, wealthy());
        Gallery gallery(play, edition);
        openScreen(Screen::Market);
        gallery.save("shop-sale", 1);
        play.tap("closeItem");
        gallery.save("shop-A", 0.3);
        gallery.tap("goods0", "shop-buy");
        play.tap("closeItem");
        play.seconds(0.5);
        gallery.tap("refreshItem", "shop-refresh");
        play.tap("closeItem");
        play.seconds(0.5);
        play.tap("closeItem");
        for (const char* kind : {"P", "T", "raid", "peak", "goldLuck"}) {
            openScreen(Screen::Shop, kind);
            gallery.save(std::string("shop-") + kind, 1);
            play.tap("closeItem");
            play.seconds(0.5);
        }
    }
}
