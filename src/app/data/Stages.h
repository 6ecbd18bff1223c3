#pragma once
// The stages of all fights against the computer, as the configuration has them, and their ids:
//
//     stageN_01_02   campaign; stageND_01_03 can be won once      DSstage_01_02   time cave
//     stageL_01_02   elite                                        DEstage_01_02   hero trial
//     stageR_07_02   guild raid, from chapter 7 on                stage_01        a chapter
//
// Rows of the configuration are the stored ones: only to be read.

#include <string>
#include <string_view>

#include "core/Value.h"

bool isNormalStage(std::string_view stageId);
bool isOnceStage(std::string_view stageId);
bool isEliteStage(std::string_view stageId);
bool isTeamStage(std::string_view stageId);

std::string getChapterIdByIndex(int chapter);
// The number at the end of a chapter's id.
int getChapterIndexById(std::string_view chapterId);
// As the configuration says, or the id where it does not know the stage; 0 for an empty one.
int getChapterIndexByStageId(std::string_view stageId);
// Positions count from 1, those of the campaign from 0. Empty when there is none.
std::string getStageId(int chapter, int stageType, int position);
// The last number of the id.
int getStageIndex(std::string_view stageId);
// The campaign stage at the same place, whose picture and background an elite or raid stage shares.
std::string getCampaignTwin(std::string_view stageId);

Value getStageConfByStageId(std::string_view stageId);
Value getChapterConf(int chapter);
std::string getChapterName(int chapter);
std::string getStagePageName(int chapter);
// What marks the stage on the map; elite and raid stages have the campaign's.
std::string getStageIcon(std::string_view stageId);
// Waves count from 1.
std::string getStageBattleBg(std::string_view stageId, int wave);
// Under these the player's last line-ups are kept.
inline std::string getStageFormatKey() { return "FORMAT_STAGE"; }
inline std::string getTeamStageFormatKey() { return "FORMAT_TEAM"; }
// What is said in the stage's last wave; absent for most.
Value getStageDialogue(std::string_view stageId);

// --- more tries at an elite stage on one day, for diamonds
double getStageLResetCost(int bought);
int getEliteResetTimes(int vipLevel);
