// Written from content/skeletons by `cmake --build --preset release --target timings`.
// clang-format off
#include "app/battle/AnimTimings.h"

namespace ed {

namespace {

// Each row is one strike: its time within the action, then a pair of numbers that stays 55, 70 for
// all attacks of this skeleton. An array has to stand ahead of the table that names it.
constexpr AttackFrame AM_atk[] = {{0.42, 55, 70}};
constexpr AttackFrame AM_atk2[] = {{0.35, 55, 70}};
constexpr AttackFrame AM_atk3[] = {{0.45, 55, 70}};
// Two strikes 0.35 apart; after the second at 0.65 another 0.65 pass until the action ends at 1.3.
constexpr AttackFrame AM_ult[] = {{0.3, 55, 70}, {0.65, 55, 70}};
// Name, length and strikes of each action; `{}` is one without strikes. The names have to match
// those asked for letter by letter, capitals included, or `findTiming` falls back to the common
// values. With 0.6, `atk2` is the shortest attack of all the skeletons here.
constexpr ActionTiming AM[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.8, {}},
    {"atk", 1, AM_atk},
    {"atk2", 0.6, AM_atk2},
    {"atk3", 1, AM_atk3},
    {"ult", 1.3, AM_ult},
};

constexpr AttackFrame AV_atk[] = {{0.5, 55, 80}};
constexpr AttackFrame AV_atk2[] = {{0.5, 55, 80}};
// Twelve strikes: nine from 0.3 to 3.1 at steps of 0.35, then 3.4, 3.55 and 3.7 closer together.
// The action lasts 4.1, so 0.4 follow the last one.
constexpr AttackFrame AV_atk3[] = {{0.3, 55, 80}, {0.65, 55, 80}, {1, 55, 80}, {1.35, 55, 80}, {1.7, 55, 80}, {2.05, 55, 80}, {2.4, 55, 80}, {2.75, 55, 80}, {3.1, 55, 80}, {3.4, 55, 80}, {3.55, 55, 80}, {3.7, 55, 80}};
constexpr AttackFrame AV_ult[] = {{0.8, 55, 80}};
// `atk` and `atk2` carry the same numbers, a strike at 0.5 of 1.05, so playing one for the other
// changes no timing. `Idle` is 1.6, half the 3.2 of AM.
constexpr ActionTiming AV[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 1.6, {}},
    {"Move", 0.8, {}},
    {"atk", 1.05, AV_atk},
    {"atk2", 1.05, AV_atk2},
    {"atk3", 4.1, AV_atk3},
    {"ult", 1.5, AV_ult},
};

constexpr AttackFrame Acolyte_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Acolyte_atk2[] = {{0.55, 55, 100}};
constexpr AttackFrame Acolyte_atk3[] = {{0.8, 55, 100}};
constexpr AttackFrame Acolyte_ult[] = {{0.8, 55, 100}};
// Two speeds: `atk` and `atk2` strike at 0.55 of 1.15, `atk3` and `ult` at 0.8 of 1.5. Zeus
// repeats this table number for number.
constexpr ActionTiming Acolyte[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Acolyte_atk},
    {"atk2", 1.15, Acolyte_atk2},
    {"atk3", 1.5, Acolyte_atk3},
    {"ult", 1.5, Acolyte_ult},
};

// The pair may be negative, and here it differs from attack to attack, unlike in most tables, so
// it cannot be taken from another action of the skeleton.
constexpr AttackFrame AncientTreant_atk[] = {{1.083333, -320, 200}};
constexpr AttackFrame AncientTreant_atk2[] = {{0.958333, 200, 70}};
constexpr AttackFrame AncientTreant_atk3[] = {{0.58333, 121.5, 1759.75}};
// Four tables have a `mega`: this one, Coco, Huskar and Sil. Asked of another skeleton, it gets
// the common attack, which lasts 1 and strikes at 0.5.
constexpr AttackFrame AncientTreant_mega[] = {{0.875, 993.75, 0}};
constexpr AttackFrame AncientTreant_ult[] = {{0.7, 75, 97.5}};
// `atk` and `atk2` both last 1.875, but the first strikes at 1.083333 and the second 0.125 sooner,
// at 0.958333. The length alone does not give the strike.
constexpr ActionTiming AncientTreant[] = {
    {"Birth", 1.6, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.708333, {}},
    {"Death", 2.291667, {}},
    {"Idle", 2.803333, {}},
    {"Move", 1.2, {}},
    {"atk", 1.875, AncientTreant_atk},
    {"atk2", 1.875, AncientTreant_atk2},
    {"atk3", 1.125, AncientTreant_atk3},
    {"mega", 2.083333, AncientTreant_mega},
    {"ult", 1.4, AncientTreant_ult},
};

constexpr AttackFrame Axe_atk[] = {{0.6, 66, 71.5}};
constexpr AttackFrame Axe_atk2[] = {{0.5, 66, 71.5}};
constexpr AttackFrame Axe_atk3[] = {{0.6, 66, 71.5}};
// The shortest `ult` in these tables: it strikes at 0.42 and is over at 1.
constexpr AttackFrame Axe_ult[] = {{0.42, 66, 71.5}};
constexpr ActionTiming Axe[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.25, Axe_atk},
    {"atk2", 1.2, Axe_atk2},
    {"atk3", 1.3, Axe_atk3},
    {"ult", 1, Axe_ult},
};

constexpr AttackFrame BB_atk[] = {{0.42, 40, 36}};
constexpr AttackFrame BB_atk2[] = {{0.5, 40, 36}};
constexpr AttackFrame BB_atk3[] = {{0.6, 40, 36}};
constexpr AttackFrame BB_ult[] = {{0.5, 40, 36}};
// `Birth` to `Move` are the same in Boar, POM, Snail, Ursa and Wolf, which also share the pair 40,
// 36. What sets the six apart is their attacks, and Boar and Wolf do not differ even there.
constexpr ActionTiming BB[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.3, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.7, {}},
    {"atk", 1, BB_atk},
    {"atk2", 1.1, BB_atk2},
    {"atk3", 1.4, BB_atk3},
    {"ult", 1.2, BB_ult},
};

constexpr AttackFrame Boar_atk[] = {{0.4, 40, 36}};
constexpr AttackFrame Boar_atk2[] = {{0.65, 40, 36}};
constexpr AttackFrame Boar_atk3[] = {{0.6, 40, 36}};
constexpr AttackFrame Boar_ult[] = {{0.65, 40, 36}};
// `atk2` and `ult` are alike, a strike at 0.65 of 1.3, exactly halfway. `atk3` strikes sooner, at
// 0.6, yet lasts longer, 1.4.
constexpr ActionTiming Boar[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.3, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.7, {}},
    {"atk", 0.95, Boar_atk},
    {"atk2", 1.3, Boar_atk2},
    {"atk3", 1.4, Boar_atk3},
    {"ult", 1.3, Boar_ult},
};

constexpr AttackFrame Bone_atk[] = {{0.55, 45, 75}};
constexpr AttackFrame Bone_atk2[] = {{0.55, 45, 75}};
constexpr AttackFrame Bone_atk3[] = {{0.5, 45, 75}};
// Six strikes at steps of 0.25 from 0.7 to 1.95; with a length of 2.6 there are 0.65 left after
// the last one.
constexpr AttackFrame Bone_ult[] = {{0.7, 45, 75}, {0.95, 45, 75}, {1.2, 45, 75}, {1.45, 45, 75}, {1.7, 45, 75}, {1.95, 45, 75}};
constexpr ActionTiming Bone[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 2.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.1, Bone_atk},
    {"atk2", 1.1, Bone_atk2},
    {"atk3", 1.2, Bone_atk3},
    {"ult", 2.6, Bone_ult},
};

constexpr AttackFrame Brigand_atk[] = {{0.6, 66, 71.5}};
constexpr AttackFrame Brigand_atk2[] = {{0.55, 66, 71.5}};
constexpr AttackFrame Brigand_atk3[] = {{0.5, 66, 71.5}};
constexpr AttackFrame Brigand_ult[] = {{0.7, 66, 71.5}};
constexpr ActionTiming Brigand[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.25, Brigand_atk},
    {"atk2", 1.2, Brigand_atk2},
    {"atk3", 1.2, Brigand_atk3},
    {"ult", 1.4, Brigand_ult},
};

constexpr AttackFrame CM_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame CM_atk2[] = {{0.55, 55, 100}};
constexpr AttackFrame CM_atk3[] = {{0.8, 55, 100}};
// Five strikes at steps of 0.4 from 0.8 to 2.4, in an action of 3. Acolyte, whose other numbers
// are the same, has a single one at 0.8 of 1.5 in its place.
constexpr AttackFrame CM_ult[] = {{0.8, 55, 100}, {1.2, 55, 100}, {1.6, 55, 100}, {2, 55, 100}, {2.4, 55, 100}};
constexpr ActionTiming CM[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, CM_atk},
    {"atk2", 1.15, CM_atk2},
    {"atk3", 1.5, CM_atk3},
    {"ult", 3, CM_ult},
};

constexpr AttackFrame CW_atk[] = {{0.42, 66, 71.5}};
constexpr AttackFrame CW_atk2[] = {{0.6, 66, 71.5}};
// A late strike: at 1.3 of 1.5 only 0.2 are left. Every strike in these tables lies within the
// length of its action; shortening this one to 1.2 would break that.
constexpr AttackFrame CW_atk3[] = {{1.3, 66, 71.5}};
constexpr AttackFrame CW_ult[] = {{0.7, 66, 71.5}};
constexpr ActionTiming CW[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1, CW_atk},
    {"atk2", 1.25, CW_atk2},
    {"atk3", 1.5, CW_atk3},
    {"ult", 1.4, CW_ult},
};

constexpr AttackFrame Coco_atk[] = {{0.55, 66, 71.5}};
constexpr AttackFrame Coco_atk2[] = {{0.7, 66, 71.5}};
constexpr AttackFrame Coco_atk3[] = {{0.6, 66, 71.5}};
// Strikes at 1.6 of 2.4, two thirds through, the same times as the `mega` of Huskar and Sil and
// the `ult` of TB and TBform.
constexpr AttackFrame Coco_mega[] = {{1.6, 66, 71.5}};
constexpr AttackFrame Coco_ult[] = {{0.6, 66, 71.5}};
constexpr ActionTiming Coco[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.2, Coco_atk},
    {"atk2", 1.4, Coco_atk2},
    {"atk3", 1.3, Coco_atk3},
    {"mega", 2.4, Coco_mega},
    {"ult", 1.3, Coco_ult},
};

constexpr AttackFrame DOTsr_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame DOTsr_atk2[] = {{0.55, 55, 100}};
constexpr AttackFrame DOTsr_atk3[] = {{0.8, 55, 100}};
constexpr AttackFrame DOTsr_ult[] = {{0.6, 55, 100}};
// Differs from Acolyte in the `ult` alone, which strikes at 0.6 of 1.3 rather than at 0.8 of 1.5.
constexpr ActionTiming DOTsr[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, DOTsr_atk},
    {"atk2", 1.15, DOTsr_atk2},
    {"atk3", 1.5, DOTsr_atk3},
    {"ult", 1.3, DOTsr_ult},
};

constexpr AttackFrame DP_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame DP_atk2[] = {{0.8, 55, 100}};
constexpr AttackFrame DP_atk3[] = {{0.55, 55, 100}};
constexpr AttackFrame DP_ult[] = {{0.6, 55, 100}};
// The numbers of DOTsr with `atk2` and `atk3` exchanged: here `atk2` is the slow one, 0.8 of 1.5.
// The number in an action's name says nothing about its speed.
constexpr ActionTiming DP[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, DP_atk},
    {"atk2", 1.5, DP_atk2},
    {"atk3", 1.15, DP_atk3},
    {"ult", 1.3, DP_ult},
};

constexpr AttackFrame DR_atk[] = {{0.55, 45, 75}};
constexpr AttackFrame DR_atk2[] = {{0.55, 45, 75}};
constexpr AttackFrame DR_atk3[] = {{0.55, 45, 75}};
// Four strikes at steps of 0.3 from 0.6 to 1.5, and 0.6 more until the end at 2.1.
constexpr AttackFrame DR_ult[] = {{0.6, 45, 75}, {0.9, 45, 75}, {1.2, 45, 75}, {1.5, 45, 75}};
// All three plain attacks strike at 0.55, but `atk3` runs 0.1 longer, 1.2 against 1.1, and so has
// 0.65 left instead of 0.55.
constexpr ActionTiming DR[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 2.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.1, DR_atk},
    {"atk2", 1.1, DR_atk2},
    {"atk3", 1.2, DR_atk3},
    {"ult", 2.1, DR_ult},
};

constexpr AttackFrame Ench_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Ench_atk2[] = {{0.55, 55, 100}};
constexpr AttackFrame Ench_atk3[] = {{0.6, 55, 100}};
// Six strikes at steps of 0.4 from 0.5 to 2.5; 0.7 are left of 3.2.
constexpr AttackFrame Ench_ult[] = {{0.5, 55, 100}, {0.9, 55, 100}, {1.3, 55, 100}, {1.7, 55, 100}, {2.1, 55, 100}, {2.5, 55, 100}};
constexpr ActionTiming Ench[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Ench_atk},
    {"atk2", 1.15, Ench_atk2},
    {"atk3", 1.3, Ench_atk3},
    {"ult", 3.2, Ench_ult},
};

constexpr AttackFrame Golem_atk[] = {{0.6, 75, 97.5}};
constexpr AttackFrame Golem_atk2[] = {{0.55, 75, 97.5}};
constexpr AttackFrame Golem_atk3[] = {{0.42, 75, 97.5}};
constexpr AttackFrame Golem_ult[] = {{0.7, 75, 97.5}};
// The slow `Birth` 1.6, `Damaged` 0.6, `Death` 1.9, `Idle` 4.4 and `Move` 1.2 come back in OM,
// SNK, TBform, Tiny and babulus. The attacks are not slow in the same way: `atk3` takes 1 and
// strikes at 0.42.
constexpr ActionTiming Golem[] = {
    {"Birth", 1.6, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.6, {}},
    {"Death", 1.9, {}},
    {"Idle", 4.4, {}},
    {"Move", 1.2, {}},
    {"atk", 1.25, Golem_atk},
    {"atk2", 1.2, Golem_atk2},
    {"atk3", 1, Golem_atk3},
    {"ult", 1.4, Golem_ult},
};

constexpr AttackFrame Huskar_atk[] = {{0.5, 55, 80}};
constexpr AttackFrame Huskar_atk2[] = {{0.5, 55, 80}};
constexpr AttackFrame Huskar_atk3[] = {{0.5, 55, 80}};
constexpr AttackFrame Huskar_mega[] = {{1.6, 55, 80}};
// Two strikes at 0.3 and 0.6 of 1.2, so the second falls exactly in the middle and leaves 0.6.
constexpr AttackFrame Huskar_ult[] = {{0.3, 55, 80}, {0.6, 55, 80}};
constexpr ActionTiming Huskar[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.8, {}},
    {"atk", 1.05, Huskar_atk},
    {"atk2", 1.05, Huskar_atk2},
    {"atk3", 1.2, Huskar_atk3},
    {"mega", 2.4, Huskar_mega},
    {"ult", 1.2, Huskar_ult},
};

constexpr AttackFrame JUGG_atk[] = {{0.45, 55, 70}};
// Thirteen strikes, twelve of them at steps of 0.13 from 0.3 to 1.73; the last waits 0.17 and
// comes at 1.9, with 0.3 to go of 2.2. Counting on in fixed steps would miss that last one.
constexpr AttackFrame JUGG_atk2[] = {{0.3, 55, 70}, {0.43, 55, 70}, {0.56, 55, 70}, {0.69, 55, 70}, {0.82, 55, 70}, {0.95, 55, 70}, {1.08, 55, 70}, {1.21, 55, 70}, {1.34, 55, 70}, {1.47, 55, 70}, {1.6, 55, 70}, {1.73, 55, 70}, {1.9, 55, 70}};
constexpr AttackFrame JUGG_atk3[] = {{0.6, 55, 70}};
// Two strikes 2 apart: there is none between 0.4 and 2.4, and after that 0.6 are left of 3.
constexpr AttackFrame JUGG_ult[] = {{0.4, 55, 70}, {2.4, 55, 70}};
constexpr ActionTiming JUGG[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.8, {}},
    {"atk", 1, JUGG_atk},
    {"atk2", 2.2, JUGG_atk2},
    {"atk3", 1.3, JUGG_atk3},
    {"ult", 3, JUGG_ult},
};

constexpr AttackFrame KOTL_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame KOTL_atk2[] = {{0.6, 55, 100}};
constexpr AttackFrame KOTL_atk3[] = {{0.8, 55, 100}};
// The first strike comes at 0.4, the second only at 4.95, after 4.55 without any. At 5.6 this is
// the longest action of all the tables, and 0.65 remain at its end.
constexpr AttackFrame KOTL_ult[] = {{0.4, 55, 100}, {4.95, 55, 100}};
constexpr ActionTiming KOTL[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, KOTL_atk},
    {"atk2", 1.3, KOTL_atk2},
    {"atk3", 1.5, KOTL_atk3},
    {"ult", 5.6, KOTL_ult},
};

constexpr AttackFrame LOA_atk[] = {{0.6, 66, 71.5}};
constexpr AttackFrame LOA_atk2[] = {{0.55, 66, 71.5}};
constexpr AttackFrame LOA_atk3[] = {{0.55, 66, 71.5}};
constexpr AttackFrame LOA_ult[] = {{0.8, 66, 71.5}};
constexpr ActionTiming LOA[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.25, LOA_atk},
    {"atk2", 1.2, LOA_atk2},
    {"atk3", 1.15, LOA_atk3},
    {"ult", 1.5, LOA_ult},
};

constexpr AttackFrame Lich_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Lich_atk2[] = {{0.8, 55, 100}};
constexpr AttackFrame Lich_atk3[] = {{0.6, 55, 100}};
constexpr AttackFrame Lich_ult[] = {{0.6, 55, 100}};
constexpr ActionTiming Lich[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Lich_atk},
    {"atk2", 1.5, Lich_atk2},
    {"atk3", 1.3, Lich_atk3},
    {"ult", 1.3, Lich_ult},
};

constexpr AttackFrame Lina_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Lina_atk2[] = {{0.55, 55, 100}};
constexpr AttackFrame Lina_atk3[] = {{0.8, 55, 100}};
constexpr AttackFrame Lina_ult[] = {{0.8, 55, 100}};
// Equals Acolyte but for the length of `atk2`: 1.2 in place of 1.15, with the strike still at
// 0.55, so the extra 0.05 comes after it.
constexpr ActionTiming Lina[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Lina_atk},
    {"atk2", 1.2, Lina_atk2},
    {"atk3", 1.5, Lina_atk3},
    {"ult", 1.5, Lina_ult},
};

constexpr AttackFrame Lion_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Lion_atk2[] = {{0.7, 55, 100}};
constexpr AttackFrame Lion_atk3[] = {{0.55, 55, 100}};
constexpr AttackFrame Lion_ult[] = {{0.8, 55, 100}};
constexpr ActionTiming Lion[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Lion_atk},
    {"atk2", 1.4, Lion_atk2},
    {"atk3", 1.15, Lion_atk3},
    {"ult", 1.5, Lion_ult},
};

constexpr AttackFrame Loz_atk[] = {{0.4, 40, 40}};
// Four strikes at steps of 0.2 from 0.5 to 1.1, leaving 0.6 of 1.7.
constexpr AttackFrame Loz_atk2[] = {{0.5, 40, 40}, {0.7, 40, 40}, {0.9, 40, 40}, {1.1, 40, 40}};
constexpr AttackFrame Loz_atk3[] = {{0.55, 40, 40}};
// Fifteen strikes, more than any other action has outside Mtw and SuicideGoblinjr, at even steps
// of 0.15: 0.5 + 14 * 0.15 = 2.6. Another 0.6 follow until 3.2.
constexpr AttackFrame Loz_ult[] = {{0.5, 40, 40}, {0.65, 40, 40}, {0.8, 40, 40}, {0.95, 40, 40}, {1.1, 40, 40}, {1.25, 40, 40}, {1.4, 40, 40}, {1.55, 40, 40}, {1.7, 40, 40}, {1.85, 40, 40}, {2, 40, 40}, {2.15, 40, 40}, {2.3, 40, 40}, {2.45, 40, 40}, {2.6, 40, 40}};
// Mtw is equal to this table in every number, SuicideGoblinjr in all but `atk`. TK shares the
// actions without strikes.
constexpr ActionTiming Loz[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.2, {}},
    {"Idle", 2.4, {}},
    {"Move", 0.6, {}},
    {"atk", 1, Loz_atk},
    {"atk2", 1.7, Loz_atk2},
    {"atk3", 1.2, Loz_atk3},
    {"ult", 3.2, Loz_ult},
};

constexpr AttackFrame Luna_atk[] = {{0.5, 55, 80}};
constexpr AttackFrame Luna_atk2[] = {{0.5, 55, 80}};
constexpr AttackFrame Luna_atk3[] = {{0.55, 55, 80}};
// Eight strikes at steps of 0.25 from 0.7 to 2.45, leaving 0.55 of 3.
constexpr AttackFrame Luna_ult[] = {{0.7, 55, 80}, {0.95, 55, 80}, {1.2, 55, 80}, {1.45, 55, 80}, {1.7, 55, 80}, {1.95, 55, 80}, {2.2, 55, 80}, {2.45, 55, 80}};
constexpr ActionTiming Luna[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 2.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.05, Luna_atk},
    {"atk2", 1.05, Luna_atk2},
    {"atk3", 1.15, Luna_atk3},
    {"ult", 3, Luna_ult},
};

constexpr AttackFrame Med_atk[] = {{0.55, 45, 75}};
constexpr AttackFrame Med_atk2[] = {{0.55, 45, 75}};
constexpr AttackFrame Med_atk3[] = {{0.55, 45, 75}};
constexpr AttackFrame Med_ult[] = {{0.7, 45, 75}};
// Matches DR except in the `ult`, one strike at 0.7 of 1.5 where DR has four in 2.1.
constexpr ActionTiming Med[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 2.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.1, Med_atk},
    {"atk2", 1.1, Med_atk2},
    {"atk3", 1.2, Med_atk3},
    {"ult", 1.5, Med_ult},
};

constexpr AttackFrame Mtw_atk[] = {{0.4, 40, 40}};
constexpr AttackFrame Mtw_atk2[] = {{0.5, 40, 40}, {0.7, 40, 40}, {0.9, 40, 40}, {1.1, 40, 40}};
constexpr AttackFrame Mtw_atk3[] = {{0.55, 40, 40}};
constexpr AttackFrame Mtw_ult[] = {{0.5, 40, 40}, {0.65, 40, 40}, {0.8, 40, 40}, {0.95, 40, 40}, {1.1, 40, 40}, {1.25, 40, 40}, {1.4, 40, 40}, {1.55, 40, 40}, {1.7, 40, 40}, {1.85, 40, 40}, {2, 40, 40}, {2.15, 40, 40}, {2.3, 40, 40}, {2.45, 40, 40}, {2.6, 40, 40}};
// Equal to Loz number for number, yet it needs its own table: `findSkeleton` looks for the exact
// name and otherwise hands out the common values.
constexpr ActionTiming Mtw[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.2, {}},
    {"Idle", 2.4, {}},
    {"Move", 0.6, {}},
    {"atk", 1, Mtw_atk},
    {"atk2", 1.7, Mtw_atk2},
    {"atk3", 1.2, Mtw_atk3},
    {"ult", 3.2, Mtw_ult},
};

constexpr AttackFrame NEC_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame NEC_atk2[] = {{0.8, 55, 100}};
constexpr AttackFrame NEC_atk3[] = {{0.5, 55, 100}};
constexpr AttackFrame NEC_ult[] = {{0.5, 55, 100}};
// `atk3` and `ult` are both 0.5 of 1.05, the quickest two, so the `ult` is over sooner than the
// plain `atk` of 1.15.
constexpr ActionTiming NEC[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, NEC_atk},
    {"atk2", 1.5, NEC_atk2},
    {"atk3", 1.05, NEC_atk3},
    {"ult", 1.05, NEC_ult},
};

constexpr AttackFrame Naga_atk[] = {{0.45, 55, 70}};
constexpr AttackFrame Naga_atk2[] = {{0.6, 55, 70}};
constexpr AttackFrame Naga_atk3[] = {{0.6, 55, 70}};
constexpr AttackFrame Naga_ult[] = {{0.7, 55, 70}};
// `Idle` at 3.6 and `Move` at 0.9 are found again in Serpent and THD, whose strikes have another
// pair, 50, 80. `atk2` and `atk3` both strike at 0.6; the first has 0.65 left, the second 0.7.
constexpr ActionTiming Naga[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.6, {}},
    {"Move", 0.9, {}},
    {"atk", 1, Naga_atk},
    {"atk2", 1.25, Naga_atk2},
    {"atk3", 1.3, Naga_atk3},
    {"ult", 1.5, Naga_ult},
};

constexpr AttackFrame Necromancersr_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Necromancersr_atk2[] = {{0.8, 55, 100}};
constexpr AttackFrame Necromancersr_atk3[] = {{0.5, 55, 100}};
constexpr AttackFrame Necromancersr_ult[] = {{0.8, 55, 100}};
// Only the `ult` differs from NEC: 0.8 of 1.5 instead of 0.5 of 1.05. The lookup compares whole
// names, so "NEC" never finds this table.
constexpr ActionTiming Necromancersr[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Necromancersr_atk},
    {"atk2", 1.5, Necromancersr_atk2},
    {"atk3", 1.05, Necromancersr_atk3},
    {"ult", 1.5, Necromancersr_ult},
};

constexpr AttackFrame OD_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame OD_atk2[] = {{0.55, 55, 100}};
constexpr AttackFrame OD_atk3[] = {{0.55, 55, 100}};
constexpr AttackFrame OD_ult[] = {{0.8, 55, 100}};
// Three equal attacks, 0.55 of 1.15: which of them is played makes no difference to when the
// strike falls. Sil has the same numbers with a `mega` added.
constexpr ActionTiming OD[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, OD_atk},
    {"atk2", 1.15, OD_atk2},
    {"atk3", 1.15, OD_atk3},
    {"ult", 1.5, OD_ult},
};

constexpr AttackFrame OM_atk[] = {{0.6, 90, 97.5}};
constexpr AttackFrame OM_atk2[] = {{0.6, 90, 97.5}};
constexpr AttackFrame OM_atk3[] = {{0.6, 90, 97.5}};
constexpr AttackFrame OM_ult[] = {{0.55, 90, 97.5}};
constexpr ActionTiming OM[] = {
    {"Birth", 1.6, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.6, {}},
    {"Death", 1.9, {}},
    {"Idle", 4.4, {}},
    {"Move", 1.2, {}},
    {"atk", 1.25, OM_atk},
    {"atk2", 1.3, OM_atk2},
    {"atk3", 1.3, OM_atk3},
    {"ult", 1.2, OM_ult},
};

constexpr AttackFrame POM_atk[] = {{0.5, 40, 36}};
// One strike near the end, 1.3 of 1.5, as in the `atk3` of CW; 0.2 are left after it.
constexpr AttackFrame POM_atk2[] = {{1.3, 40, 36}};
// Four strikes at steps of 0.2 from 0.6 to 1.2, in an action of 1.8.
constexpr AttackFrame POM_atk3[] = {{0.6, 40, 36}, {0.8, 40, 36}, {1, 40, 36}, {1.2, 40, 36}};
constexpr AttackFrame POM_ult[] = {{0.6, 40, 36}};
constexpr ActionTiming POM[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.3, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.7, {}},
    {"atk", 1.1, POM_atk},
    {"atk2", 1.5, POM_atk2},
    {"atk3", 1.8, POM_atk3},
    {"ult", 1.4, POM_ult},
};

constexpr AttackFrame Panda_atk[] = {{0.55, 66, 71.5}};
constexpr AttackFrame Panda_atk2[] = {{0.7, 66, 71.5}};
constexpr AttackFrame Panda_atk3[] = {{0.5, 66, 71.5}};
// Eleven strikes at uneven steps: 0.4 after the first, then between 0.15 and 0.3, so each time has
// to be read from here and cannot be computed. The last is at 2.75, with 0.55 left of 3.3.
constexpr AttackFrame Panda_ult[] = {{0.5, 66, 71.5}, {0.9, 66, 71.5}, {1.1, 66, 71.5}, {1.35, 66, 71.5}, {1.55, 66, 71.5}, {1.75, 66, 71.5}, {1.95, 66, 71.5}, {2.25, 66, 71.5}, {2.45, 66, 71.5}, {2.6, 66, 71.5}, {2.75, 66, 71.5}};
constexpr ActionTiming Panda[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.2, Panda_atk},
    {"atk2", 1.5, Panda_atk2},
    {"atk3", 1.2, Panda_atk3},
    {"ult", 3.3, Panda_ult},
};

constexpr AttackFrame Pugna_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Pugna_atk2[] = {{0.8, 55, 100}};
constexpr AttackFrame Pugna_atk3[] = {{0.55, 55, 100}};
constexpr AttackFrame Pugna_ult[] = {{0.8, 55, 100}};
// Two timings take turns: `atk` and `atk3` are 0.55 of 1.15, `atk2` and `ult` 0.8 of 1.5. WL has
// the same numbers.
constexpr ActionTiming Pugna[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Pugna_atk},
    {"atk2", 1.5, Pugna_atk2},
    {"atk3", 1.15, Pugna_atk3},
    {"ult", 1.5, Pugna_ult},
};

constexpr AttackFrame QOP_atk[] = {{0.7, 40, 85}};
constexpr AttackFrame QOP_atk2[] = {{0.55, 40, 85}};
constexpr AttackFrame QOP_atk3[] = {{0.6, 40, 85}};
constexpr AttackFrame QOP_ult[] = {{0.7, 40, 85}};
// `atk` and `ult` are equal, 0.7 of 1.5, which makes this `atk` slower than `atk2` and `atk3`. No
// other table has the pair 40, 85.
constexpr ActionTiming QOP[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.8, {}},
    {"atk", 1.5, QOP_atk},
    {"atk2", 1.15, QOP_atk2},
    {"atk3", 1.3, QOP_atk3},
    {"ult", 1.5, QOP_ult},
};

constexpr AttackFrame Raider_atk[] = {{0.45, 55, 70}};
constexpr AttackFrame Raider_atk2[] = {{0.5, 55, 70}};
constexpr AttackFrame Raider_atk3[] = {{0.45, 55, 70}};
// Strikes just past the middle, at 0.85 of 1.5; the `ult` of SkeletonWarrior has the same numbers.
constexpr AttackFrame Raider_ult[] = {{0.85, 55, 70}};
constexpr ActionTiming Raider[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.8, {}},
    {"atk", 1, Raider_atk},
    {"atk2", 1.05, Raider_atk2},
    {"atk3", 1, Raider_atk3},
    {"ult", 1.5, Raider_ult},
};

constexpr AttackFrame Razor_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Razor_atk2[] = {{0.6, 55, 100}};
constexpr AttackFrame Razor_atk3[] = {{0.42, 55, 100}};
// Five strikes at steps of 0.3 from 0.5 to 1.7, then 0.6 until 2.3.
constexpr AttackFrame Razor_ult[] = {{0.5, 55, 100}, {0.8, 55, 100}, {1.1, 55, 100}, {1.4, 55, 100}, {1.7, 55, 100}};
constexpr ActionTiming Razor[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Razor_atk},
    {"atk2", 1.3, Razor_atk2},
    {"atk3", 1, Razor_atk3},
    {"ult", 2.3, Razor_ult},
};

constexpr AttackFrame Rootling_atk[] = {{0.6, 55, 71.5}};
constexpr AttackFrame Rootling_atk2[] = {{0.7, 55, 71.5}};
constexpr AttackFrame Rootling_atk3[] = {{0.42, 55, 71.5}};
constexpr AttackFrame Rootling_ult[] = {{0.7, 55, 71.5}};
// `atk2` and `ult` are equal and strike exactly halfway, 0.7 of 1.4. The pair 55, 71.5 occurs in
// no other table, though the actions without strikes are those of Axe.
constexpr ActionTiming Rootling[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.25, Rootling_atk},
    {"atk2", 1.4, Rootling_atk2},
    {"atk3", 1, Rootling_atk3},
    {"ult", 1.4, Rootling_ult},
};

constexpr AttackFrame SF_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame SF_atk2[] = {{0.42, 55, 100}};
constexpr AttackFrame SF_atk3[] = {{0.55, 55, 100}};
constexpr AttackFrame SF_ult[] = {{0.8, 55, 100}};
// `Idle` is 1.6, as in AV and Wisp, against 4 in Lion or Zeus. `atk2` is the quick attack, 0.42 of
// 1; `atk` and `atk3` are equal at 0.55 of 1.15.
constexpr ActionTiming SF[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 1.6, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, SF_atk},
    {"atk2", 1, SF_atk2},
    {"atk3", 1.15, SF_atk3},
    {"ult", 1.5, SF_ult},
};

constexpr AttackFrame SNK_atk[] = {{0.6, 90, 97.5}};
constexpr AttackFrame SNK_atk2[] = {{0.55, 90, 97.5}};
constexpr AttackFrame SNK_atk3[] = {{0.42, 90, 97.5}};
constexpr AttackFrame SNK_ult[] = {{0.7, 90, 97.5}};
// The times are those of Golem throughout; only the pair differs, 90, 97.5 instead of 75, 97.5. OM
// has that pair as well, but other times for its attacks.
constexpr ActionTiming SNK[] = {
    {"Birth", 1.6, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.6, {}},
    {"Death", 1.9, {}},
    {"Idle", 4.4, {}},
    {"Move", 1.2, {}},
    {"atk", 1.25, SNK_atk},
    {"atk2", 1.2, SNK_atk2},
    {"atk3", 1, SNK_atk3},
    {"ult", 1.4, SNK_ult},
};

constexpr AttackFrame SP_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame SP_atk2[] = {{0.5, 55, 100}};
constexpr AttackFrame SP_atk3[] = {{0.6, 55, 100}};
constexpr AttackFrame SP_ult[] = {{0.8, 55, 100}};
constexpr ActionTiming SP[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, SP_atk},
    {"atk2", 1.05, SP_atk2},
    {"atk3", 1.3, SP_atk3},
    {"ult", 1.5, SP_ult},
};

constexpr AttackFrame Serpent_atk[] = {{0.4, 50, 80}};
constexpr AttackFrame Serpent_atk2[] = {{0.5, 50, 80}};
constexpr AttackFrame Serpent_atk3[] = {{0.6, 50, 80}};
constexpr AttackFrame Serpent_ult[] = {{0.7, 50, 80}};
// Each attack strikes 0.1 later than the one before, from 0.4 to 0.7, and the lengths grow along:
// 0.95, 1.1, 1.3 and 1.5.
constexpr ActionTiming Serpent[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.6, {}},
    {"Move", 0.9, {}},
    {"atk", 0.95, Serpent_atk},
    {"atk2", 1.1, Serpent_atk2},
    {"atk3", 1.3, Serpent_atk3},
    {"ult", 1.5, Serpent_ult},
};

constexpr AttackFrame Shaman_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Shaman_atk2[] = {{0.6, 55, 100}};
constexpr AttackFrame Shaman_atk3[] = {{0.8, 55, 100}};
constexpr AttackFrame Shaman_ult[] = {{0.8, 55, 100}};
constexpr ActionTiming Shaman[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Shaman_atk},
    {"atk2", 1.3, Shaman_atk2},
    {"atk3", 1.5, Shaman_atk3},
    {"ult", 1.5, Shaman_ult},
};

constexpr AttackFrame Sil_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Sil_atk2[] = {{0.55, 55, 100}};
constexpr AttackFrame Sil_atk3[] = {{0.55, 55, 100}};
constexpr AttackFrame Sil_mega[] = {{1.6, 55, 100}};
constexpr AttackFrame Sil_ult[] = {{0.8, 55, 100}};
// The `mega` lasts 2.4, 0.9 longer than the `ult`, and strikes at 1.6, a time at which the `ult`
// is already over.
constexpr ActionTiming Sil[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Sil_atk},
    {"atk2", 1.15, Sil_atk2},
    {"atk3", 1.15, Sil_atk3},
    {"mega", 2.4, Sil_mega},
    {"ult", 1.5, Sil_ult},
};

// The only `Idle` with a strike, at 1.75 of 2.041667. Code that took strikes for the sign of an
// attack would be wrong about it.
constexpr AttackFrame SilverDragon_Idle[] = {{1.75, 993.75, 0}};
constexpr AttackFrame SilverDragon_atk[] = {{0.958333, -500, 180}};
constexpr AttackFrame SilverDragon_atk2[] = {{1.048333, 200, 70}};
constexpr AttackFrame SilverDragon_atk3[] = {{1.333333, 121.5, 1759.75}};
// Six strikes about 0.208 apart. The first comes only at 1.875, later than those of the other
// attacks, and after the last at 2.91667 some 1.083 are left of 4.
constexpr AttackFrame SilverDragon_ult[] = {{1.875, 993.75, 0}, {2.0833333, 993.75, 0}, {2.291667, 993.75, 0}, {2.5, 993.75, 0}, {2.708333, 993.75, 0}, {2.91667, 993.75, 0}};
constexpr ActionTiming SilverDragon[] = {
    {"Birth", 1.6, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.666667, {}},
    {"Death", 1.708333, {}},
    {"Idle", 2.041667, SilverDragon_Idle},
    {"Move", 1.2, {}},
    {"atk", 1.958333, SilverDragon_atk},
    {"atk2", 2.125, SilverDragon_atk2},
    {"atk3", 3.583333, SilverDragon_atk3},
    {"ult", 4, SilverDragon_ult},
};

// Just under 0.4875, in an action of 1.0833333, so a little before the middle.
constexpr AttackFrame SkeletonWarrior_atk[] = {{0.487499985, 55, 70}};
constexpr AttackFrame SkeletonWarrior_atk2[] = {{0.42, 55, 70}};
constexpr AttackFrame SkeletonWarrior_atk3[] = {{0.45, 55, 70}};
constexpr AttackFrame SkeletonWarrior_ult[] = {{0.85, 55, 70}};
// `Death` is the shortest in these tables at 0.833333 and `Birth` the longest at 1.875, so a wait
// of one fixed length for either would not fit all skeletons.
constexpr ActionTiming SkeletonWarrior[] = {
    {"Birth", 1.875, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.583333, {}},
    {"Death", 0.833333, {}},
    {"Idle", 1.25, {}},
    {"Move", 1, {}},
    {"atk", 1.0833333, SkeletonWarrior_atk},
    {"atk2", 1, SkeletonWarrior_atk2},
    {"atk3", 1, SkeletonWarrior_atk3},
    {"ult", 1.5, SkeletonWarrior_ult},
};

constexpr AttackFrame Slinger_atk[] = {{0.5, 55, 80}};
constexpr AttackFrame Slinger_atk2[] = {{0.5, 55, 80}};
constexpr AttackFrame Slinger_atk3[] = {{0.5, 55, 80}};
constexpr AttackFrame Slinger_ult[] = {{0.5, 55, 80}};
// All four attacks strike at 0.5, the `ult` included. `atk3` is only longer, 1.2 against 1.05, and
// so has 0.7 left instead of 0.55.
constexpr ActionTiming Slinger[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 2.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.05, Slinger_atk},
    {"atk2", 1.05, Slinger_atk2},
    {"atk3", 1.2, Slinger_atk3},
    {"ult", 1.05, Slinger_ult},
};

constexpr AttackFrame Snail_atk[] = {{0.42, 40, 36}};
constexpr AttackFrame Snail_atk2[] = {{0.4, 40, 36}};
constexpr AttackFrame Snail_atk3[] = {{0.6, 40, 36}};
constexpr AttackFrame Snail_ult[] = {{0.65, 40, 36}};
constexpr ActionTiming Snail[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.3, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.7, {}},
    {"atk", 1, Snail_atk},
    {"atk2", 0.95, Snail_atk2},
    {"atk3", 1.4, Snail_atk3},
    {"ult", 1.3, Snail_ult},
};

constexpr AttackFrame Sniper_atk[] = {{0.55, 65, 75}};
constexpr AttackFrame Sniper_atk2[] = {{0.55, 65, 75}};
// Two strikes 0.9 apart, the second at 1.3 with 0.5 left of 1.8.
constexpr AttackFrame Sniper_atk3[] = {{0.4, 65, 75}, {1.3, 65, 75}};
// A single late strike at 1.2 of 1.9, by which time a whole `atk` of 1.1 would be over.
constexpr AttackFrame Sniper_ult[] = {{1.2, 65, 75}};
constexpr ActionTiming Sniper[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 2.8, {}},
    {"Move", 0.8, {}},
    {"atk", 1.1, Sniper_atk},
    {"atk2", 1.1, Sniper_atk2},
    {"atk3", 1.8, Sniper_atk3},
    {"ult", 1.9, Sniper_ult},
};

// At 0.7 of 1.1 the strike comes past the middle, where Loz has 0.4 of 1. Nothing else differs
// between the two tables.
constexpr AttackFrame SuicideGoblinjr_atk[] = {{0.7, 40, 40}};
constexpr AttackFrame SuicideGoblinjr_atk2[] = {{0.5, 40, 40}, {0.7, 40, 40}, {0.9, 40, 40}, {1.1, 40, 40}};
constexpr AttackFrame SuicideGoblinjr_atk3[] = {{0.55, 40, 40}};
constexpr AttackFrame SuicideGoblinjr_ult[] = {{0.5, 40, 40}, {0.65, 40, 40}, {0.8, 40, 40}, {0.95, 40, 40}, {1.1, 40, 40}, {1.25, 40, 40}, {1.4, 40, 40}, {1.55, 40, 40}, {1.7, 40, 40}, {1.85, 40, 40}, {2, 40, 40}, {2.15, 40, 40}, {2.3, 40, 40}, {2.45, 40, 40}, {2.6, 40, 40}};
constexpr ActionTiming SuicideGoblinjr[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.2, {}},
    {"Idle", 2.4, {}},
    {"Move", 0.6, {}},
    {"atk", 1.1, SuicideGoblinjr_atk},
    {"atk2", 1.7, SuicideGoblinjr_atk2},
    {"atk3", 1.2, SuicideGoblinjr_atk3},
    {"ult", 3.2, SuicideGoblinjr_ult},
};

constexpr AttackFrame TA_atk[] = {{0.541667, 46.4, 57.6}};
constexpr AttackFrame TA_atk2[] = {{0.6, 70, 115}};
constexpr AttackFrame TA_atk3[] = {{0.625, 122.6, 367.65}};
constexpr AttackFrame TA_ult[] = {{0.458333, 200.85, 423.4}};
// The only `ult2` of all the tables: another skeleton asked for it gets the common attack. It
// strikes twice, at 0.6 and 1.35, and has 0.816667 left of 2.166667.
constexpr AttackFrame TA_ult2[] = {{0.6, 200.85, 423.4}, {1.35, 200.85, 423.4}};
// `atk`, `atk2` and `atk3` each have a pair of their own, while `ult` and `ult2` share one.
// `Cheer` is 2.458333 where all other tables have 2.
constexpr ActionTiming TA[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2.458333, {}},
    {"Damaged", 0.583333, {}},
    {"Death", 1.791667, {}},
    {"Idle", 1.25, {}},
    {"Move", 0.83333, {}},
    {"atk", 1.125, TA_atk},
    {"atk2", 1.416667, TA_atk2},
    {"atk3", 1.333333, TA_atk3},
    {"ult", 1.333333, TA_ult},
    {"ult2", 2.166667, TA_ult2},
};

constexpr AttackFrame TB_atk[] = {{0.45, 55, 70}};
constexpr AttackFrame TB_atk2[] = {{0.55, 55, 70}};
constexpr AttackFrame TB_atk3[] = {{0.45, 55, 70}};
// Strikes at 1.6, when any of the three plain attacks, at most 1.15 long, would be over; 0.8 are
// left after it.
constexpr AttackFrame TB_ult[] = {{1.6, 55, 70}};
constexpr ActionTiming TB[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.8, {}},
    {"atk", 1, TB_atk},
    {"atk2", 1.15, TB_atk2},
    {"atk3", 1, TB_atk3},
    {"ult", 2.4, TB_ult},
};

constexpr AttackFrame TBform_atk[] = {{0.6, 75, 97.5}};
constexpr AttackFrame TBform_atk2[] = {{0.55, 75, 97.5}};
constexpr AttackFrame TBform_atk3[] = {{0.42, 75, 97.5}};
constexpr AttackFrame TBform_ult[] = {{1.6, 75, 97.5}};
// Does not fall back to TB, nor TB to this one, since the search is for whole names. The `ult` has
// the same times in both, 1.6 of 2.4, but another pair.
constexpr ActionTiming TBform[] = {
    {"Birth", 1.6, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.6, {}},
    {"Death", 1.9, {}},
    {"Idle", 4.4, {}},
    {"Move", 1.2, {}},
    {"atk", 1.3, TBform_atk},
    {"atk2", 1.15, TBform_atk2},
    {"atk3", 1, TBform_atk3},
    {"ult", 2.4, TBform_ult},
};

constexpr AttackFrame THD_atk[] = {{0.5, 50, 80}};
constexpr AttackFrame THD_atk2[] = {{0.7, 50, 80}};
constexpr AttackFrame THD_atk3[] = {{0.5, 50, 80}};
constexpr AttackFrame THD_ult[] = {{0.7, 50, 80}};
constexpr ActionTiming THD[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.6, {}},
    {"Move", 0.9, {}},
    {"atk", 1.1, THD_atk},
    {"atk2", 1.5, THD_atk2},
    {"atk3", 1.1, THD_atk3},
    {"ult", 1.5, THD_ult},
};

constexpr AttackFrame TK_atk[] = {{0.5, 40, 40}};
constexpr AttackFrame TK_atk2[] = {{0.4, 40, 40}};
constexpr AttackFrame TK_atk3[] = {{0.55, 40, 40}};
// Eight strikes at steps of 0.2 from 0.5 to 1.9, then 0.7 until 2.6.
constexpr AttackFrame TK_ult[] = {{0.5, 40, 40}, {0.7, 40, 40}, {0.9, 40, 40}, {1.1, 40, 40}, {1.3, 40, 40}, {1.5, 40, 40}, {1.7, 40, 40}, {1.9, 40, 40}};
// `atk3` has the times of Loz, 0.55 of 1.2, but `atk2` strikes only once, at 0.4 of 1, where Loz
// has four strikes in 1.7.
constexpr ActionTiming TK[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.2, {}},
    {"Idle", 2.4, {}},
    {"Move", 0.6, {}},
    {"atk", 1.05, TK_atk},
    {"atk2", 1, TK_atk2},
    {"atk3", 1.2, TK_atk3},
    {"ult", 2.6, TK_ult},
};

constexpr AttackFrame Tiny_atk[] = {{0.6, 75, 97.5}};
constexpr AttackFrame Tiny_atk2[] = {{0.6, 75, 97.5}};
constexpr AttackFrame Tiny_atk3[] = {{0.42, 75, 97.5}};
constexpr AttackFrame Tiny_ult[] = {{0.6, 75, 97.5}};
constexpr ActionTiming Tiny[] = {
    {"Birth", 1.6, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.6, {}},
    {"Death", 1.9, {}},
    {"Idle", 4.4, {}},
    {"Move", 1.2, {}},
    {"atk", 1.25, Tiny_atk},
    {"atk2", 1.3, Tiny_atk2},
    {"atk3", 1, Tiny_atk3},
    {"ult", 1.3, Tiny_ult},
};

constexpr AttackFrame Troll_atk[] = {{0.45, 55, 70}};
constexpr AttackFrame Troll_atk2[] = {{0.6, 55, 70}};
constexpr AttackFrame Troll_atk3[] = {{0.5, 55, 70}};
constexpr AttackFrame Troll_ult[] = {{0.6, 55, 70}};
constexpr ActionTiming Troll[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.8, {}},
    {"atk", 1, Troll_atk},
    {"atk2", 1.3, Troll_atk2},
    {"atk3", 1.05, Troll_atk3},
    {"ult", 1.3, Troll_ult},
};

constexpr AttackFrame Ursa_atk[] = {{0.42, 40, 36}};
constexpr AttackFrame Ursa_atk2[] = {{0.6, 40, 36}};
constexpr AttackFrame Ursa_atk3[] = {{0.6, 40, 36}};
constexpr AttackFrame Ursa_ult[] = {{0.65, 40, 36}};
// `atk2` and `ult` both last 1.3, but the strike of the `ult` comes 0.05 later, at 0.65, exactly
// halfway.
constexpr ActionTiming Ursa[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.3, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.7, {}},
    {"atk", 1, Ursa_atk},
    {"atk2", 1.3, Ursa_atk2},
    {"atk3", 1.4, Ursa_atk3},
    {"ult", 1.3, Ursa_ult},
};

constexpr AttackFrame VS_atk[] = {{0.5, 55, 100}};
constexpr AttackFrame VS_atk2[] = {{0.5, 55, 100}};
constexpr AttackFrame VS_atk3[] = {{0.7, 55, 100}};
constexpr AttackFrame VS_ult[] = {{0.8, 55, 100}};
// `atk3` and `ult` both last 1.5; one strikes at 0.7 and the other at 0.8, on either side of the
// middle.
constexpr ActionTiming VS[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.8, {}},
    {"atk", 1.05, VS_atk},
    {"atk2", 1.05, VS_atk2},
    {"atk3", 1.5, VS_atk3},
    {"ult", 1.5, VS_ult},
};

constexpr AttackFrame WL_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame WL_atk2[] = {{0.8, 55, 100}};
constexpr AttackFrame WL_atk3[] = {{0.55, 55, 100}};
constexpr AttackFrame WL_ult[] = {{0.8, 55, 100}};
// Equal to Pugna in every number. The lookup knows nothing of such twins: a change to one table
// leaves the other as it was.
constexpr ActionTiming WL[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, WL_atk},
    {"atk2", 1.5, WL_atk2},
    {"atk3", 1.15, WL_atk3},
    {"ult", 1.5, WL_ult},
};

constexpr AttackFrame Wisp_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Wisp_atk2[] = {{0.55, 55, 100}};
constexpr AttackFrame Wisp_atk3[] = {{0.8, 55, 100}};
constexpr AttackFrame Wisp_ult[] = {{0.8, 55, 100}};
// The numbers of Acolyte with a shorter `Idle`, 1.6 instead of 4; the strikes of both fall at the
// same times.
constexpr ActionTiming Wisp[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 1.6, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Wisp_atk},
    {"atk2", 1.15, Wisp_atk2},
    {"atk3", 1.5, Wisp_atk3},
    {"ult", 1.5, Wisp_ult},
};

constexpr AttackFrame Wolf_atk[] = {{0.4, 40, 36}};
constexpr AttackFrame Wolf_atk2[] = {{0.65, 40, 36}};
constexpr AttackFrame Wolf_atk3[] = {{0.6, 40, 36}};
constexpr AttackFrame Wolf_ult[] = {{0.65, 40, 36}};
// The first attack is the shortest, 0.4 of 0.95, and `atk3` with 1.4 outlasts even the `ult` of
// 1.3. Boar has the same numbers.
constexpr ActionTiming Wolf[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.3, {}},
    {"Idle", 3.2, {}},
    {"Move", 0.7, {}},
    {"atk", 0.95, Wolf_atk},
    {"atk2", 1.3, Wolf_atk2},
    {"atk3", 1.4, Wolf_atk3},
    {"ult", 1.3, Wolf_ult},
};

constexpr AttackFrame Zeus_atk[] = {{0.55, 55, 100}};
constexpr AttackFrame Zeus_atk2[] = {{0.55, 55, 100}};
constexpr AttackFrame Zeus_atk3[] = {{0.8, 55, 100}};
constexpr AttackFrame Zeus_ult[] = {{0.8, 55, 100}};
// Without its own table Zeus would get the common one, where `atk` strikes at 0.5 of 1 and an
// `ult`, being unknown there, counts as that same attack.
constexpr ActionTiming Zeus[] = {
    {"Birth", 1.2, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.5, {}},
    {"Death", 1.5, {}},
    {"Idle", 4, {}},
    {"Move", 0.8, {}},
    {"atk", 1.15, Zeus_atk},
    {"atk2", 1.15, Zeus_atk2},
    {"atk3", 1.5, Zeus_atk3},
    {"ult", 1.5, Zeus_ult},
};

constexpr AttackFrame babulus_atk[] = {{0.6, 75, 97.5}};
constexpr AttackFrame babulus_atk2[] = {{0.55, 75, 97.5}};
constexpr AttackFrame babulus_atk3[] = {{0.7, 75, 97.5}};
constexpr AttackFrame babulus_ult[] = {{0.7, 75, 97.5}};
// Golem but for `atk3`, which is as slow as the `ult`, 0.7 of 1.4, instead of 0.42 of 1. The small
// first letter puts this skeleton last in the list below.
constexpr ActionTiming babulus[] = {
    {"Birth", 1.6, {}},
    {"Cheer", 2, {}},
    {"Damaged", 0.6, {}},
    {"Death", 1.9, {}},
    {"Idle", 4.4, {}},
    {"Move", 1.2, {}},
    {"atk", 1.25, babulus_atk},
    {"atk2", 1.2, babulus_atk2},
    {"atk3", 1.4, babulus_atk3},
    {"ult", 1.4, babulus_ult},
};

// Has to stay sorted by character codes, capitals before small letters, since `findSkeleton`
// halves it: "CW" comes before "Coco", and "babulus" after "Zeus". A row out of place may not be
// found, and its skeleton would get the common values without a word. Of two rows with one name
// only the first would be used.
constexpr SkeletonTimings skeletons[] = {
    {"AM", AM},
    {"AV", AV},
    {"Acolyte", Acolyte},
    {"AncientTreant", AncientTreant},
    {"Axe", Axe},
    {"BB", BB},
    {"Boar", Boar},
    {"Bone", Bone},
    {"Brigand", Brigand},
    {"CM", CM},
    {"CW", CW},
    {"Coco", Coco},
    {"DOTsr", DOTsr},
    {"DP", DP},
    {"DR", DR},
    {"Ench", Ench},
    {"Golem", Golem},
    {"Huskar", Huskar},
    {"JUGG", JUGG},
    {"KOTL", KOTL},
    {"LOA", LOA},
    {"Lich", Lich},
    {"Lina", Lina},
    {"Lion", Lion},
    {"Loz", Loz},
    {"Luna", Luna},
    {"Med", Med},
    {"Mtw", Mtw},
    {"NEC", NEC},
    {"Naga", Naga},
    {"Necromancersr", Necromancersr},
    {"OD", OD},
    {"OM", OM},
    {"POM", POM},
    {"Panda", Panda},
    {"Pugna", Pugna},
    {"QOP", QOP},
    {"Raider", Raider},
    {"Razor", Razor},
    {"Rootling", Rootling},
    {"SF", SF},
    {"SNK", SNK},
    {"SP", SP},
    {"Serpent", Serpent},
    {"Shaman", Shaman},
    {"Sil", Sil},
    {"SilverDragon", SilverDragon},
    {"SkeletonWarrior", SkeletonWarrior},
    {"Slinger", Slinger},
    {"Snail", Snail},
    {"Sniper", Sniper},
    {"SuicideGoblinjr", SuicideGoblinjr},
    {"TA", TA},
    {"TB", TB},
    {"TBform", TBform},
    {"THD", THD},
    {"TK", TK},
    {"Tiny", Tiny},
    {"Troll", Troll},
    {"Ursa", Ursa},
    {"VS", VS},
    {"WL", WL},
    {"Wisp", Wisp},
    {"Wolf", Wolf},
    {"Zeus", Zeus},
    {"babulus", babulus},
};

}  // namespace

// A view, not a copy: it points into `skeletons`, which lives as long as the program. Both are
// constant, so no code has to run first, and timings can be looked up even while other globals are
// being made.
const std::span<const SkeletonTimings> animTimings = skeletons;

}  // namespace ed
