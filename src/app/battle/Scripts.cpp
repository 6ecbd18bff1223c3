/*
 * Finds the script for a path and runs it on a new unit. Three lists of names are each expanded
 * twice, first into declarations in a namespace of their own and then into rows of one table, so a
 * name added to a list gets both. Both public functions search that table from front to back.
 */
#include "app/battle/Scripts.h"

#include "app/battle/Unit.h"
#include "core/Log.h"

namespace ed {

// The body of each stands in the file of its name.
// clang-format off
#define HERO_SCRIPTS(X)                                                                                     \
    X(AM) X(AV) X(Axe) X(BB) X(Bone) X(Coco) X(CW) X(DOTsr) X(DP) X(DR) X(Ench) X(Huskar) X(JUGG) X(KOTL)   \
    X(Lich) X(Lina) X(Lion) X(LOA) X(Loz) X(Luna) X(Med) X(Mtw) X(Naga) X(NEC) X(Necromancersr) X(OD) X(OM) \
    X(Panda) X(POM) X(Pugna) X(QOP) X(Razor) X(SF) X(Sil) X(Sniper) X(SNK) X(SP) X(SuicideGoblinjr) X(TA)   \
    X(TB) X(THD) X(Tiny) X(TK) X(Troll) X(Ursa) X(VS) X(WL) X(Zeus)
#define BOSS_SCRIPTS(X) X(AncientTreant) X(Coco) X(Huskar) X(Sil) X(TB)
#define PROPHECY_SCRIPTS(X) X(CM) X(Huskar) X(Loz) X(Mtw) X(SilverDragon)
// clang-format on

using Script = void(Unit& unit);
#define DECLARE(name) Script name;
namespace heroes {
HERO_SCRIPTS(DECLARE)
}
namespace boss {
BOSS_SCRIPTS(DECLARE)
}
namespace prophecy {
PROPHECY_SCRIPTS(DECLARE)
}

namespace {

struct Entry {
    std::string_view path;
    Script* attach;  // none: the rows say all there is to say
};

// Huskar stands in all three lists; the prefix of the path and the namespace keep the three
// functions apart.
constexpr Entry scripts[] = {
#define HERO(name) {"app/battle/heroes/" #name, heroes::name},
#define BOSS(name) {"app/battle/boss/" #name, boss::name},
#define PROPHECY(name) {"app/battle/prophecy/" #name, prophecy::name},
    {"app/battle/heroes/CM", nullptr},
    {"app/battle/boss/KOTL", nullptr},
    HERO_SCRIPTS(HERO) BOSS_SCRIPTS(BOSS) PROPHECY_SCRIPTS(PROPHECY)};

const Entry* find(std::string_view path) {
    for (const Entry& entry : scripts)
        if (entry.path == path) return &entry;
    return nullptr;
}

}  // namespace

bool hasScript(std::string_view path) { return find(path) != nullptr; }

void attachScript(std::string_view path, Unit& unit) {
    // No path means no script, and that is not logged.
    if (path.empty()) return;
    const Entry* entry = find(path);
    if (!entry) return trace("There is no script", path);
    // For heroes/CM and boss/KOTL hasScript is true, yet nothing runs here.
    if (entry->attach) entry->attach(unit);
}

}  // namespace ed
