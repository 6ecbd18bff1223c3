#pragma once
// How one value of a movement changes: cubic pieces between keys. Used by the generator that draws the
// movements and by the armature that plays them.

#include <span>

struct CurveKey {
    float time = 0, value = 0;
    // Change a second, just before and just after the key.
    float arrives = 0, leaves = 0;
};

// Rests at its first and last key outside of them.
inline float curveAt(std::span<const CurveKey> keys, float time) {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    std::size_t next = 1;
    while (next < keys.size() && keys[next].time <= time) ++next;
    if (next == keys.size()) return keys.back().value;
    const CurveKey &from = keys[next - 1], &to = keys[next];
    const float seconds = to.time - from.time, t = (time - from.time) / seconds, rest = 1 - t;
    return from.value * (1 + 2 * t) * rest * rest + to.value * t * t * (3 - 2 * t) +
           seconds * t * rest * (from.leaves * rest - to.arrives * t);
}
