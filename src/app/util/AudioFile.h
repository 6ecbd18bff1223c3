#pragma once
// The names of the game's music and sounds, and playing them as the player's switches allow.

#include <string_view>

namespace AudioFileTable {

// --- music
inline constexpr const char* battle_bgm = "sound_bgm/battle_bgm.mp3";
inline constexpr const char* expedition_bgm = "sound_bgm/expedition_bgm.mp3";
inline constexpr const char* guild_bgm = "sound_bgm/guild_bgm.mp3";
inline constexpr const char* interface_bgm = "sound_bgm/interface_bgm.mp3";
inline constexpr const char* loading_bgm = "sound_bgm/loading_bgm.mp3";
inline constexpr const char* map_bgm = "sound_bgm/map_bgm.mp3";
inline constexpr const char* pvp_bgm = "sound_bgm/pvp_bgm.mp3";

// --- effects
inline constexpr const char* battle_begin = "sound_effects/battle_begin.mp3";
inline constexpr const char* battle_cheer = "sound_effects/battle_cheer.mp3";
inline constexpr const char* battle_fury_full = "sound_effects/battle_fury_full.mp3";
inline constexpr const char* battle_loot = "sound_effects/battle_loot.mp3";
inline constexpr const char* common_add_queue = "sound_effects/common_add_queue.mp3";
inline constexpr const char* common_alert = "sound_effects/common_alert.mp3";
inline constexpr const char* common_back = "sound_effects/common_back.mp3";
inline constexpr const char* common_change_filter = "sound_effects/common_change_filter.mp3";
inline constexpr const char* common_click_feedback = "sound_effects/common_click_feedback.mp3";
inline constexpr const char* common_close_popup_window = "sound_effects/common_close_popup_window.mp3";
inline constexpr const char* common_coin_change = "sound_effects/common_coin_change.mp3";
inline constexpr const char* common_craft_success = "sound_effects/common_craft_success.mp3";
inline constexpr const char* common_equip_success = "sound_effects/common_equip_success.mp3";
inline constexpr const char* common_hero_lvlup = "sound_effects/common_hero_lvlup.mp3";
inline constexpr const char* common_hero_upgrade = "sound_effects/common_hero_upgrade.mp3";
inline constexpr const char* common_shop_refresh_success = "sound_effects/common_shop_refresh_success.mp3";
inline constexpr const char* common_popup_small = "sound_effects/common_popup_small.mp3";
inline constexpr const char* flip_book_page = "sound_effects/flip_book_page.mp3";
inline constexpr const char* lose = "sound_effects/lose.mp3";
inline constexpr const char* map_change_chapter = "sound_effects/map_change_chapter.mp3";
inline constexpr const char* map_stage_detail = "sound_effects/map_stage_detail.mp3";
inline constexpr const char* skill_upgrade_success_gold = "sound_effects/skill_upgrade_success_gold.mp3";
inline constexpr const char* tavern_pop_item = "sound_effects/tavern_pop_item.mp3";
// Where the result of a fight has no stars of its own: the crusade and the prophecy.
inline constexpr const char* battle_lose = "sound_menu/battle_lose.mp3";
inline constexpr const char* battle_win = "sound_menu/battle_win.mp3";
inline constexpr const char* win = "sound_effects/win.mp3";

}  // namespace AudioFileTable

// In place of the music that plays; nothing while music is switched off.
void playMusic(std::string_view file);
void playEffect(std::string_view file);
// For a sound that everybody shall hear.
void makeRoomInMusic();
// A sound that a skill or hero names.
void playBattleEffect(std::string_view name);
