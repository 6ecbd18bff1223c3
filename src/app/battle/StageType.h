#pragma once

// The kinds of fight; the number travels through the line-up picker, the fight and its result.
enum StageType {
    STAGE_TYPE_NORMAL = 1,
    STAGE_TYPE_ELITE = 2,
    STAGE_TYPE_UNION = 3,
    STAGE_TYPE_TIMECAVE = 4,
    STAGE_TYPE_TRAIL = 5,
    STAGE_TYPE_FLAMING = 6,
    STAGE_TYPE_ARENA = 7,
    STAGE_TYPE_FIRST = 8,
    STAGE_TYPE_PEAK = 9,
    STAGE_TYPE_PROPHECY = 10,
};

enum BossType { BOSS_TYPE_STAGE = 1, BOSS_TYPE_TEAM = 2, BOSS_TYPE_PROPHECY = 3 };
