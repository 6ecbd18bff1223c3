// The sea of an old theatre: three rows of waves that somebody pulls to and fro.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Naga(Effect& e, Color color) {
    constexpr double end = 1.9;
    e.act("Start", end);
    // The feet of the wave are 200 apart, the same 200 that stage::rows gets. The foam ends on the
    // wave's own crest at {178, -86}, so both paths must be changed together.
    const Shape wave =
        path("M0 0 Q62 -6 84 -84 Q100 -150 146 -140 Q188 -128 178 -86 Q160 -112 144 -92 Q128 -44 200 0 Z");
    const Shape foam = path("M88 -96 Q104 -152 146 -142 Q190 -130 178 -86 Q164 -116 142 -112 Q116 -108 104 -76 Z");
    stage::rows(e, {wave, foam, 200}, color, bone, end);
    const int boat = e.pin({-260, -70});
    e.move(boat, "x", {{0.2, 0}, {end, 330}});
    // The boat comes up from below, bobs twice and sinks at the end. Its turns peak a little later
    // than its heights, so that it seems to follow the waves. It is hidden at 1.8, while it is
    // still sinking.
    e.move(boat, "y", {{0.2, -60}, {0.4, 30}, {0.7, 0}, {1, 34}, {1.35, 0}, {end, -90}});
    e.move(boat, "turn", {{0.2, 0}, {0.45, -14}, {0.8, 12}, {1.15, -12}, {1.5, 10}});
    stage::show(e, boat, 0.2, end - 0.1);
    e.paper(polygon({{0, -74}, {-44, -6}, {44, -6}}), light(parchment), {}, 0, boat);
    // The hull comes after the sail and covers its lower corners.
    e.paper(polygon({{-86, -28}, {0, 4}, {86, -28}, {46, 34}, {-46, 34}}), parchment, {}, 0, boat);
}

}  // namespace ultimates
