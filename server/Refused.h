#pragma once
// Thrown by whatever finds that a request cannot be granted. Everything the request had changed by then
// is taken back, and the player reads the text "ERR_<code>".

#include "app/network/ReplyCodes.h"
#include "core/Value.h"

struct Refused {
    int code;
    // For the few codes that the client explains with more than a text.
    Value info = Value::table();
};

inline void require(bool condition, int otherwise) {
    if (!condition) throw Refused{otherwise};
}
