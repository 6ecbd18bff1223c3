#pragma once
// Which features are open: by the team's level or a cleared stage, as `levelGuide_open` says.

#include <optional>
#include <string_view>

inline constexpr std::string_view PRECIOUS = "precious";
inline constexpr std::string_view BATTLE = "battle";
inline constexpr std::string_view ARENA = "arena";
inline constexpr std::string_view ELITEBATTLE = "creamBattle";
inline constexpr std::string_view PRACTISE = "practise";
inline constexpr std::string_view CDKEY = "giftCode";
inline constexpr std::string_view BLACKSHOP = "blackShopRandom";
inline constexpr std::string_view OPENBOX = "bar";
inline constexpr std::string_view TIMECAVE = "timeCave";
inline constexpr std::string_view ADDSP = "skillCount";
inline constexpr std::string_view GRANDSHOP = "grandShopRandom";
inline constexpr std::string_view EQUIPSTRENGTH = "equipStrength";
inline constexpr std::string_view MAIL = "post";
inline constexpr std::string_view FLAMINGBATTLE = "flamingBattle";
inline constexpr std::string_view UNION = "union";
inline constexpr std::string_view GETMONEY = "getMoney";
inline constexpr std::string_view TALKWORLD = "talkWorld";
inline constexpr std::string_view SHOP = "shop";
inline constexpr std::string_view PEAKARENA = "peakArena";
inline constexpr std::string_view POOL = "prophecyPoo";

// Everything is open while no rules are loaded.
bool isFuncOpen(std::string_view key);

// The team level that opens the feature: 0 without a rule for it, nothing when the rule names no level.
std::optional<int> getOpenLevel(std::string_view key);
