/*
 * Turns figures into the text of a C++ source with the times of their strikes. After a fixed head,
 * each figure gets an array for each act that strikes and then a table of its acts that refers to
 * these arrays; a last table lists the figures, and the tail closes it. Nicknames and names of
 * acts become identifiers, so they have to be valid ones.
 */
#include <sstream>

#include "content/skeletons/Figures.h"
#include "core/Format.h"

namespace {

constexpr std::string_view head =
    R"(// Written from content/skeletons by `cmake --build --preset release --target timings`.
// clang-format off
#include "app/battle/AnimTimings.h"

namespace ed {

namespace {

)";

constexpr std::string_view tail = R"(};

}  // namespace

const std::span<const SkeletonTimings> animTimings = skeletons;

}  // namespace ed
)";

void writeFigure(std::ostream& out, const Figure& figure) {
    for (const Act& act : figure.acts) {
        // C++ has no arrays of length zero, so such an act gets none, and the table below says {}
        // instead.
        if (act.strikes.empty()) continue;
        out << "constexpr AttackFrame " << figure.nickname << '_' << act.name << "[] = {";
        for (const Strike& strike : act.strikes) {
            // The address tells the first strike, which goes without a comma; the loop has to run
            // over references for this.
            out << (&strike == act.strikes.data() ? "" : ", ") << '{' << formatNumber(strike.time) << ", "
                << formatNumber(strike.x) << ", " << formatNumber(strike.y) << '}';
        }
        out << "};\n";
    }
    out << "constexpr ActionTiming " << figure.nickname << "[] = {\n";
    for (const Act& act : figure.acts) {
        out << "    {\"" << act.name << "\", " << formatNumber(act.movement.seconds) << ", "
            << (act.strikes.empty() ? "{}" : figure.nickname + "_" + act.name) << "},\n";
    }
    out << "};\n\n";
}

}  // namespace

std::string timingsSource(const std::vector<Figure>& figures) {
    std::ostringstream out;
    out << head;
    for (const Figure& figure : figures) writeFigure(out, figure);
    out << "constexpr SkeletonTimings skeletons[] = {\n";
    for (const Figure& figure : figures) out << "    {\"" << figure.nickname << "\", " << figure.nickname << "},\n";
    out << tail;
    return out.str();
}
