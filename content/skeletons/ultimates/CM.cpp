// An ice cart is tipped out, one scoop for each strike.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

// Wheels up, and the awning hangs down.
void drawCart(Canvas& c, Color color) {
    Cutout cart;
    for (const double x : {-95.0, 95.0}) {
        cart.add(circle({x, -172}, 42), walnut).add(circle({x, -172}, 31), brass).add(circle({x, -172}, 9), walnut);
        // Each bar is 62 long and centred on the hub, so three of them, at 20, 80 and 140 degrees,
        // make six spokes that end at the brass rim's 31.
        for (int i = 0; i < 3; ++i) cart.add(rect(x - 3, -203, 6, 62).turned(60 * i + 20, {x, -172}), walnut);
    }
    cart.add(path("M-150 -150 H150 L160 -52 H-160 Z"), color).add(rect(-154, -112, 308, 22), bone);
    for (int i = 0; i < 10; ++i) {
        // Ten flaps of 35 cover -175 to 175 without a gap. Width, step and start have to change
        // together.
        const double x = -175 + 35.0 * i;
        cart.add(path("M0 0 H35 V30 Q35 48 17.5 48 Q0 48 0 30 Z").moved(x, -56), i % 2 ? Color(bone) : shade(color));
    }
    cart.draw(c);
}

void serve(Effect& e, Color color, bool isOnlyIce) {
    const std::vector<double> strikes{0, 0.4, 0.8, 1.2, 1.6};
    constexpr double end = 2.4;
    e.act("Start", end + 0.1);
    const int snow = e.flat(path("M-620 30 Q-560 -34 -420 -22 Q-300 -60 -160 -34 Q0 -66 150 -32 Q290 -64 420 -26 Q570 "
                                 "-40 620 30 Z"),
                            mix(0xBFE6F2, bone, 0.6));
    // The heap grows while the scoops land, and is highest at 1.7, just after the last strike at
    // 1.6.
    e.move(snow, "sy", {{0, 0.01}, {0.5, 0.5}, {1.7, 1.1}, {2.1, 1}, {end, 0.01}});
    const Shape scoop = path("M-70 8 Q-76 -78 0 -82 Q76 -78 70 8 Q56 20 40 8 Q24 22 6 9 Q-14 22 -32 9 Q-54 20 -70 8 Z");
    constexpr struct {
        double x, y;
        std::uint32_t color;
    } scoops[] = {
        {0, 4, 0xF58FB0}, {-170, -8, 0xBFA3EE}, {165, -6, 0xA9E3C4}, {-310, 8, 0xFFE08A}, {305, 10, 0x9FD4F2}};
    for (std::size_t i = 0; i < strikes.size(); ++i) {
        // strikes supplies the index, and scoops has five entries for the five strikes. A sixth
        // strike needs a sixth scoop, or this reads past the end.
        const auto& [x, y, flavour] = scoops[i];
        // The share of bone grows by 0.15 with each scoop, from 0 to 0.6, so that scoops of one
        // blue can still be told apart.
        const Color tone = isOnlyIce ? mix(0x9FD4F2, bone, 0.15 * static_cast<double>(i)) : flavour;
        // The start is drawn in to 0.3 of the final x, which keeps it under the cart: the scoop
        // that lands at 165 starts at 49.5 and spreads outwards as it falls.
        stage::spill(e, scoop, tone, {x * 0.3, -200}, {x, y}, strikes[i] + 0.04, end);
    }
    // Made after the scoops, so that it hides the place where they appear.
    const int cart = stage::tipOut(e, {0, -325}, 200, strikes, end);
    e.drawn(
        {-185, -220, 370, 220}, [=](Canvas& c) { drawCart(c, color); }, {0, 165}, 0, cart);
}

}  // namespace

void CM(Effect& e, Color color) { serve(e, color, false); }
// From the well.
void CMIce(Effect& e, Color color) { serve(e, color, true); }

}  // namespace ultimates
