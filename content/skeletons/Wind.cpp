/*
 * Times two gusts by how far to the right a thing stands, and turns each gust into keys for a
 * swing that dies away.
 */
#include "content/skeletons/Wind.h"

double gustAt(int gust, double x) {
    constexpr double pointsASecond = 1050;
    return 0.6 + 6 * gust + x / pointsASecond;
}

Effect::Keys swayInWind(double round, double x, double strength) {
    constexpr double step = 0.35, swings[] = {26, -11, 16, -6, 5, 0};
    Effect::Keys keys;
    for (const int gust : {0, 1}) {
        double time = gustAt(gust, x);
        // A gust that cannot finish within the round is left out: at x = 0 the second starts at
        // 6.6 and needs until 8.7.
        if (time + 6 * step > round) break;
        keys.push_back({time, 0});
        for (const double degrees : swings) keys.push_back({time += step, degrees * strength / (1 + gust)});
    }
    return keys;
}
