#include "content/skeletons/ultimates/Ultimates.h"

// The body of each stands in the file of its name.
// clang-format off
#define ULTIMATES(X) \
    X(CM)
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
