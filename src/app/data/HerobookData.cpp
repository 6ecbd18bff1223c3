/*
 * Reads the hero handbook from the heroAtlas tables and keeps the unread marks in the device
 * settings. Texts and movements come from a hero's page, tags from the sort table. The hint for
 * unread pages walks the heroes of that sort table and asks for the mark of each until one is
 * unread.
 */
#include "app/data/HerobookData.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/LoginData.h"
#include "app/util/Common.h"
#include "app/util/RandomManager.h"
#include "core/Log.h"
#include "platform/Settings.h"

namespace {

Value pageOf(std::string_view heroId) { return config("heroAtlas_desp")[heroId]; }

std::string getHerobookGuideKey(std::string_view heroId) {
    // The server id leads the key, so each server has its own marks: server 12 and hero_1103 give
    // 12HEROBOOKhero_1103. Changing this format would make read pages unread again.
    return loginData->getSelectedServer()["id"].text() + "HEROBOOK" + std::string(heroId);
}

}  // namespace

std::vector<std::string> getHeroListByType(std::string_view tag) {
    const Value heroes = config("heroAtlas_sort");
    if (heroes.empty()) trace("no config --> heroAtlas_sort");
    std::vector<std::string> found;
    heroes.eachEntry([&](std::string_view heroId, const Value& tags) {
        if (tag.empty() || tags[tag]) found.emplace_back(heroId);
    });
    std::sort(found.begin(), found.end());
    return found;
}

std::vector<std::string> getHeroTypesById(std::string_view heroId) {
    std::vector<std::string> tags;
    config("heroAtlas_sort")[heroId].eachEntry([&](std::string_view tag, const Value&) { tags.emplace_back(tag); });
    if (tags.empty()) trace("no config heroAtlas_sort for heroId -->", heroId);
    std::sort(tags.begin(), tags.end());
    return tags;
}

bool isHeroDisplay(std::string_view heroId) { return pageOf(heroId)["isOpen"].number() == 1; }

std::string getBoastDesp(std::string_view heroId) { return withLineBreaks(pageOf(heroId)["boastDesp"].text()); }
std::string getSkillDesp(std::string_view heroId) { return withLineBreaks(pageOf(heroId)["skillDesp"].text()); }
std::string getBaikeDesp(std::string_view heroId) { return withLineBreaks(pageOf(heroId)["baikeDesp"].text()); }

std::string getHeroTagDesp(std::string_view tag) { return config("heroAtlas_tagDesp")[tag]["desp"].text(); }
std::string getSkillDespByType(std::string_view castType) {
    return config("heroAtlas_skillDesp")[castType]["desp"].text();
}

std::string getRandomAction(std::string_view heroId) {
    const Value page = pageOf(heroId);
    // Movements are numbered from action1 without a gap. The count ends at the first missing
    // number, so an action4 without an action3 is never drawn.
    int count = 0;
    while (page.has("action" + std::to_string(count + 1))) ++count;
    return count ? page["action" + std::to_string(randomBetween(1, count))].text() : "Idle";
}

// A key that was never written reads as true, so a page is unread until markHeroSeen stores false.
bool isHeroUnseen(std::string_view heroId) { return settings.get(getHerobookGuideKey(heroId)).flag(true); }
void markHeroSeen(std::string_view heroId) { settings.set(getHerobookGuideKey(heroId), false); }

bool herobookShowResPoint() {
    const std::vector<std::string> heroes = getHeroListByType();
    return std::any_of(heroes.begin(), heroes.end(), isHeroUnseen);
}
