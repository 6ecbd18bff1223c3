#include "app/battle/Scripts.h"

#include "app/battle/Unit.h"
#include "core/Log.h"

namespace ed {

using Script = void(Unit& unit);

// The body of each stands in the file of its name.
namespace heroes {
Script AM, AV, Axe, BB, CW, Coco, TB;
}
namespace boss {
Script AncientTreant, Coco, Huskar, Sil;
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
    {"app/battle/heroes/CW", heroes::CW},
    {"app/battle/heroes/Coco", heroes::Coco},
    {"app/battle/heroes/TB", heroes::TB},

    {"app/battle/boss/AncientTreant", boss::AncientTreant},
    {"app/battle/boss/Coco", boss::Coco},
    {"app/battle/boss/Huskar", boss::Huskar},
    {"app/battle/boss/KOTL", nullptr},
    {"app/battle/boss/Sil", boss::Sil},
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
