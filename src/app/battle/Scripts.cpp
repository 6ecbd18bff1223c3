#include "app/battle/Scripts.h"

#include "app/battle/Unit.h"
#include "core/Log.h"

namespace ed {

using Script = void(Unit& unit);

// The body of each stands in the file of its name.
namespace heroes {
Script AM, AV, Axe, BB, Coco, CW, DOTsr, DP, DR, Ench, Huskar, JUGG, KOTL, Lich, Lina, Lion, LOA, Loz, Luna, Med, Mtw,
    Naga, NEC, Necromancersr, OD, OM, Panda, POM, Pugna, QOP, Razor, SF, Sil, Sniper, SNK, SP, SuicideGoblinjr, TA, TB,
    THD, Tiny, TK, Troll, Ursa, VS, WL, Zeus;
}
namespace boss {
Script AncientTreant, Coco, Huskar, Sil, TB;
}
namespace prophecy {
Script CM, Huskar, Loz, Mtw, SilverDragon;
}

namespace {

struct Entry {
    std::string_view path;
    Script* attach;  // none: the rows say all there is to say
};

constexpr Entry scripts[] = {
    {"app/battle/heroes/AM", heroes::AM},
    {"app/battle/heroes/AV", heroes::AV},
    {"app/battle/heroes/Axe", heroes::Axe},
    {"app/battle/heroes/BB", heroes::BB},
    {"app/battle/heroes/CM", nullptr},
    {"app/battle/heroes/Coco", heroes::Coco},
    {"app/battle/heroes/CW", heroes::CW},
    {"app/battle/heroes/DOTsr", heroes::DOTsr},
    {"app/battle/heroes/DP", heroes::DP},
    {"app/battle/heroes/DR", heroes::DR},
    {"app/battle/heroes/Ench", heroes::Ench},
    {"app/battle/heroes/Huskar", heroes::Huskar},
    {"app/battle/heroes/JUGG", heroes::JUGG},
    {"app/battle/heroes/KOTL", heroes::KOTL},
    {"app/battle/heroes/Lich", heroes::Lich},
    {"app/battle/heroes/Lina", heroes::Lina},
    {"app/battle/heroes/Lion", heroes::Lion},
    {"app/battle/heroes/LOA", heroes::LOA},
    {"app/battle/heroes/Loz", heroes::Loz},
    {"app/battle/heroes/Luna", heroes::Luna},
    {"app/battle/heroes/Med", heroes::Med},
    {"app/battle/heroes/Mtw", heroes::Mtw},
    {"app/battle/heroes/Naga", heroes::Naga},
    {"app/battle/heroes/NEC", heroes::NEC},
    {"app/battle/heroes/Necromancersr", heroes::Necromancersr},
    {"app/battle/heroes/OD", heroes::OD},
    {"app/battle/heroes/OM", heroes::OM},
    {"app/battle/heroes/Panda", heroes::Panda},
    {"app/battle/heroes/POM", heroes::POM},
    {"app/battle/heroes/Pugna", heroes::Pugna},
    {"app/battle/heroes/QOP", heroes::QOP},
    {"app/battle/heroes/Razor", heroes::Razor},
    {"app/battle/heroes/SF", heroes::SF},
    {"app/battle/heroes/Sil", heroes::Sil},
    {"app/battle/heroes/Sniper", heroes::Sniper},
    {"app/battle/heroes/SNK", heroes::SNK},
    {"app/battle/heroes/SP", heroes::SP},
    {"app/battle/heroes/SuicideGoblinjr", heroes::SuicideGoblinjr},
    {"app/battle/heroes/TA", heroes::TA},
    {"app/battle/heroes/TB", heroes::TB},
    {"app/battle/heroes/THD", heroes::THD},
    {"app/battle/heroes/Tiny", heroes::Tiny},
    {"app/battle/heroes/TK", heroes::TK},
    {"app/battle/heroes/Troll", heroes::Troll},
    {"app/battle/heroes/Ursa", heroes::Ursa},
    {"app/battle/heroes/VS", heroes::VS},
    {"app/battle/heroes/WL", heroes::WL},
    {"app/battle/heroes/Zeus", heroes::Zeus},

    {"app/battle/boss/AncientTreant", boss::AncientTreant},
    {"app/battle/boss/Coco", boss::Coco},
    {"app/battle/boss/Huskar", boss::Huskar},
    {"app/battle/boss/KOTL", nullptr},
    {"app/battle/boss/Sil", boss::Sil},
    {"app/battle/boss/TB", boss::TB},

    {"app/battle/prophecy/CM", prophecy::CM},
    {"app/battle/prophecy/Huskar", prophecy::Huskar},
    {"app/battle/prophecy/Loz", prophecy::Loz},
    {"app/battle/prophecy/Mtw", prophecy::Mtw},
    {"app/battle/prophecy/SilverDragon", prophecy::SilverDragon},
};

}  // namespace

void attachScript(std::string_view path, Unit& unit) {
    if (path.empty()) return;
    for (const Entry& entry : scripts) {
        if (entry.path != path) continue;
        if (entry.attach) entry.attach(unit);
        return;
    }
    trace("There is no script", path);
}

}  // namespace ed
