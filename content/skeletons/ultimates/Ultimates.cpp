/*
 * Finds the drawing function of an ultimate by its name. One list is expanded twice, first into
 * declarations and then into comparisons, so a name added there is both declared and found. Its
 * function must exist in this namespace with the same signature, or linking fails.
 */
#include "content/skeletons/ultimates/Ultimates.h"

// The body of each stands in the file of its name.
// clang-format off
#define ULTIMATES(X)                                                                                                  \
    X(Acolyte) X(AM) X(AV) X(AVKite) X(Axe) X(AxeCut) X(BB) X(Bone) X(CM) X(CMIce) X(Coco) X(CocoCold) X(CW) X(DOTsr) \
    X(DP) X(DR) X(Ench) X(Golem) X(Huskar) X(HuskarSeal) X(HuskarWater) X(JUGG) X(JUGGWhirl) X(KOTL) X(KOTLTwo)       \
    X(Lich) X(LichHit) X(Lina) X(Lion) X(LOA) X(Loz) X(Luna) X(LunaLamp) X(LunaNight) X(Med) X(Mtw) X(Naga) X(NEC)    \
    X(OD) X(OM) X(Panda) X(PandaSmash) X(POM) X(Pugna) X(QOP) X(Raider) X(Razor) X(SF) X(Sil) X(SilBooks) X(SilPage)  \
    X(SilverBreath) X(SilverMorning) X(Sniper) X(SNK) X(SP) X(TA) X(TACurtain) X(TB) X(TBHands) X(THD) X(Tiny) X(TK)  \
    X(TreantAxes) X(TreantCrown) X(TreantRoots) X(Troll) X(Ursa) X(VS) X(WL) X(WLFist) X(Zeus)
// clang-format on

namespace ultimates {
#define DECLARE(name) void name(Effect&, art::Color);
ULTIMATES(DECLARE)
}  // namespace ultimates

DrawEffect findUltimate(std::string_view name) {
// Turns the listed name into text, so the match is exact, capitals included.
#define FIND(known) \
    if (name == #known) return ultimates::known;
    ULTIMATES(FIND)
    return nullptr;
}
