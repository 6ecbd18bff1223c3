#include "app/battle/Scripts.h"

#include "app/battle/Unit.h"
#include "core/Log.h"

namespace ed {

using Script = void(Unit& unit);

// The body of each stands in the file of its name.
namespace heroes {

}
namespace boss {}

namespace {

struct Entry {
    std::string_view path;
    Script* attach;  // none: the rows say all there is to say
};

constexpr Entry scripts[] = {
    {"app/battle/heroes/CM", nullptr},
    {"app/battle/boss/KOTL", nullptr},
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
