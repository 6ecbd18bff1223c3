// Events of limited time. None has begun yet.

#include "server/requests/Events.h"

double bonus(const Call&, std::string_view) { return 1; }
