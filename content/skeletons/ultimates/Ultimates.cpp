#include "content/skeletons/ultimates/Ultimates.h"

// The body of each stands in the file of its name.
// clang-format off
#define ULTIMATES(X)                                                                                                  \
    X(Acolyte) X(AM) X(Axe) X(AxeCut) X(BB) X(CM) X(Coco) X(CW) X(DOTsr) X(DR) X(Golem) X(Huskar) X(KOTL) X(Lich)               \
    X(LichHit) X(Lina) X(Lion) X(Loz) X(Med) X(Naga) X(NEC) X(OD) X(OM) X(Raider) X(SF) X(Sniper) X(THD) X(Tiny)      \
    X(TreantAxes) X(TreantCrown) X(TreantRoots) X(VS) X(Zeus)
// clang-format on

namespace ultimates {
#define DECLARE(name) void name(Effect&, art::Color);
ULTIMATES(DECLARE)
}  // namespace ultimates

DrawEffect findUltimate(std::string_view name) {
#define FIND(known) \
    if (name == #known) return ultimates::known;
    ULTIMATES(FIND)
    return nullptr;
}
