#pragma once

#include <string_view>

// Plays so many days, several times side by side, and prints the means of each day. Who plays: "free" pays nothing and
// comes four times a day, "little" buys for six dollars in the first days, "seldom" comes twice a day.
void playDays(int days, int times, std::string_view who);
// One of them: a line each day.
void playAlone(int days, std::string_view who);
