// Heroes that members of a guild lend to each other. No camp has opened yet.

#include "server/requests/Mercenaries.h"

Value hire(Call& call, std::size_t place, std::string_view) {
    require(!call.parameter(place)["heroId"], unknownThing);
    return {};
}
