#pragma once
// State and constants that every part of the game reads. A soft restart gives them their start values.

#include <cstdint>
#include <string>
#include <string_view>

#include "core/Module.h"
#include "scene/Geometry.h"

inline constexpr Color tab_normal_color{199, 254, 177};
inline constexpr Color tab_pressed_color{255, 255, 255};
inline constexpr Color outlineColor_light_dark{0, 0, 0, 153};
inline constexpr const char* font_type_dfpy = "fonts/DFPYuanW9-GB.ttf";
inline constexpr const char* font_type_fzpw = "fonts/FZPangWa-M18S.ttf";

// The game day starts at 05:00, as player_resetTime of the game data says.
inline constexpr std::int64_t gameFlushTimeOffset = 5 * 3600;

struct Globle {
    Globle();

    double battleSpeed = 1;
    // Of the stored configuration.
    std::string settingVersion;
    bool isPlayMusic = true, isPlayEffect = true;

    // The client's copy of the server clock, in seconds; and the day and midnight that it counts from.
    std::int64_t loginTime = 0;
    struct Date {
        int year = 1970, month = 1, day = 1;
        bool operator==(const Date&) const = default;
    } beginDate;
    std::int64_t beginTs = 0;

    // Of the installed content, and of the application itself.
    int smallVersion = 1001;
    std::string bigVersion;

    // The hub was built after a log-in.
    bool hasLogin = false;
    // A new account was just registered; the hub plays the first hero's entry once.
    bool IS_NEW_PLAYER = false;
    struct {
        bool inFight = false;
        // A sweep and its animation are running.
        bool inRaid = false;
    } runtimeCache;
};

extern Module<Globle> globle;

// A purchase in the publisher's payment screen was started. Outlives soft restarts.
extern bool ISPAY;
