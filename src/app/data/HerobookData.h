#pragma once
// The hero handbook: a page for every hero of the game, with tags to find them by. A page that the player has
// not read yet is marked; the marks lie on the device, one set for each server.

#include <string>
#include <string_view>
#include <vector>

// The heroes with this tag, or all of them without one, by id.
std::vector<std::string> getHeroListByType(std::string_view tag = {});
std::vector<std::string> getHeroTypesById(std::string_view heroId);
// The page is written.
bool isHeroDisplay(std::string_view heroId);

std::string getBoastDesp(std::string_view heroId);
std::string getSkillDesp(std::string_view heroId);
std::string getBaikeDesp(std::string_view heroId);
// Of a tag, and of the way in which a skill is used.
std::string getHeroTagDesp(std::string_view tag);
std::string getSkillDespByType(std::string_view castType);
// One of the movements that the hero shows on its page.
std::string getRandomAction(std::string_view heroId);

bool isHeroUnseen(std::string_view heroId);
void markHeroSeen(std::string_view heroId);
// Some page is unread.
bool herobookShowResPoint();
