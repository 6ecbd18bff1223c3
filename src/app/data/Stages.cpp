/*
 * Takes stage and chapter ids apart, builds them, and looks up what the configuration says about
 * them. The prefix of an id tells the kind of fight, its numbers the chapter and the position.
 * Nothing is kept between calls: each lookup goes to the configuration anew.
 */
#include "app/data/Stages.h"

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/ConfigureStorage.h"
#include "core/Format.h"
#include "core/Log.h"

namespace {

// Reads the last two characters: "stage_07" gives 7 and "stageN_01_12" gives 12. A shorter id is
// read whole, so that the subtraction cannot wrap around.
int lastNumber(std::string_view id) {
    const std::size_t digits = std::min<std::size_t>(2, id.size());
    return Value(id.substr(id.size() - digits)).whole();
}

}  // namespace

// Also true for stageND ids; ask isOnceStage to tell them apart.
bool isNormalStage(std::string_view stageId) { return stageId.starts_with("stageN"); }
bool isOnceStage(std::string_view stageId) { return stageId.starts_with("stageND"); }
bool isEliteStage(std::string_view stageId) { return stageId.starts_with("stageL"); }
bool isTeamStage(std::string_view stageId) { return stageId.starts_with("stageR"); }

std::string getChapterIdByIndex(int chapter) { return formatText("stage_%02d", chapter); }

int getChapterIndexById(std::string_view chapterId) { return lastNumber(chapterId); }

int getChapterIndexByStageId(std::string_view stageId) {
    const char* table = isTeamStage(stageId) ? "raid_stage" : "stageConfig_stage";
    if (const Value chapterId = config(table)[stageId]["pageID"]) return getChapterIndexById(chapterId.text());
    // Drops the position first: "stageL_04_02" becomes "stageL_04" and gives 4. Ids under three
    // characters become empty instead of wrapping around.
    return lastNumber(stageId.substr(0, std::max<std::size_t>(3, stageId.size()) - 3));
}

std::string getStageId(int chapter, int stageType, int position) {
    switch (stageType) {
        case STAGE_TYPE_NORMAL: {
            // Campaign ids come from the chapter's list, as they can be stageN or stageND. Those
            // of the other kinds are only put together, without a check that such a stage exists.
            const Value stages = getChapterConf(chapter)["pageStageNormal"];
            return position < 0 ? "" : stages.at(static_cast<std::size_t>(position)).text();
        }
        case STAGE_TYPE_ELITE: return formatText("stageL_%02d_%02d", chapter, position);
        case STAGE_TYPE_UNION: return formatText("stageR_%02d_%02d", chapter, position);
        case STAGE_TYPE_TIMECAVE: return formatText("DSstage_%02d_%02d", chapter, position);
        case STAGE_TYPE_TRAIL: return formatText("DEstage_%02d_%02d", chapter, position);
    }
    trace("no stages of type", stageType);
    return {};
}

int getStageIndex(std::string_view stageId) { return lastNumber(stageId); }

std::string getCampaignTwin(std::string_view stageId) {
    std::string twin(stageId);
    // Index 5 is the letter right after "stage": stageL_01_02 becomes stageN_01_02. Other ids come
    // back unchanged.
    if (isEliteStage(stageId) || isTeamStage(stageId)) twin[5] = 'N';
    return twin;
}

Value getStageConfByStageId(std::string_view stageId) {
    // The first table that has the id wins.
    for (const char* table : {"stageConfig_stage", "dungeon_stuff", "dungeon_equip", "raid_stage"})
        if (const Value stage = config(table)[stageId]) return stage;
    trace("no config for stage", stageId);
    return {};
}

Value getChapterConf(int chapter) { return config("stageConfig_page")[getChapterIdByIndex(chapter)]; }

std::string getChapterName(int chapter) { return getChapterConf(chapter)["pageName"].text(); }

std::string getStagePageName(int chapter) {
    return getChapterConf(chapter)["pageNO"].text() + "  " + getChapterName(chapter);
}

std::string getStageIcon(std::string_view stageId) {
    return "key_stages/" + getStageConfByStageId(getCampaignTwin(stageId))["stageIcon"].text("stage-66") + ".png";
}

std::string getStageBattleBg(std::string_view stageId, int wave) {
    // Only a raid stage uses the row of its campaign twin here; an elite stage reads its own,
    // unlike in getStageIcon.
    const Value names = getStageConfByStageId(isTeamStage(stageId) ? getCampaignTwin(stageId) : stageId)["battleBg"];
    // Wave 1 is at index 0; a wave of 0 would wrap to a huge index.
    const Value name = names.at(static_cast<std::size_t>(wave - 1));
    return "battle_bg/" + name.text("bbg_morningone_adventure") + ".jpg";
}

Value getStageDialogue(std::string_view stageId) {
    return config("stageConfig_talk")[config("stageConfig_stage")[stageId]["dialogue"].text()];
}

double getStageLResetCost(int bought) {
    // The row is that of the next reset: with 0 bought it is "1", with 2 it is "3".
    return config("stageConfig_LRefresh")[std::to_string(bought + 1)]["cost"].number();
}

int getEliteResetTimes(int vipLevel) {
    // Rows are taken by place, counted from 0, so the level must not be negative.
    return config("vip_config").at(static_cast<std::size_t>(vipLevel))["eliteReset"].whole();
}
