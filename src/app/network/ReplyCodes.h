#pragma once
// The codes with which the game server answers, for client and server alike. Of a refusal the player reads
// the text "ERR_<code>"; the few codes that need more are handled in HttpDelegete.cpp.

enum ReplyCode {
    success = 200,

    notLoggedIn = 401,
    loggedInElsewhere = 402,
    underMaintenance = 403,

    // --- faults of the server: 1001 to 1009
    badParameters = 1001,
    databaseFault = 1004,

    notEnoughItems = 1101,
    notEnoughGold = 1102,
    notEnoughDiamonds = 1103,
    notEnoughStamina = 1104,
    noMaterial = 1105,
    levelTooLow = 1106,
    staminaFull = 1107,
    staminaPurchasesUsedUp = 1108,
    staminaPurchasesUsedUpAtTopVip = 1109,
    goldPurchasesUsedUp = 1110,
    goldPurchasesUsedUpAtTopVip = 1111,
    unknownThing = 1112,
    signedInToday = 1113,
    signInShareClaimed = 1114,
    noSignInToMakeUp = 1115,
    goodsBought = 1116,
    nameTaken = 1117,
    nameEmpty = 1118,
    nameTooLong = 1119,
    renamedLately = 1120,
    noSuchPortrait = 1121,
    heroRankTooLowForPortrait = 1122,
    tooManyRequests = 1123,
    nameForbidden = 1124,
    blackListFull = 1125,
    skillPointsFull = 1126,
    skillPointPurchasesUsedUp = 1127,
    unknownGiftCode = 1128,
    giftCodeUsed = 1129,
    merchantLeft = 1130,
    eventOver = 1131,
    vipLevelTooLow = 1132,
    goodsReplaced = 1133,
    messageLength = 1140,

    // --- both arenas
    rivalMoved = 1150,
    noChallengesLeft = 1151,
    heroesRest = 1152,
    nothingToBuy = 1153,
    fightForgotten = 1154,
    rulesChanged = 1155,
    badLineUp = 1156,

    // --- the log-in screen acts on these
    noRole = 1207,
    roleBanned = 1208,

    // --- the guild. Of the first two `info` is when the player left the last one.
    leftGuildWithinTwoDays = 2411,
    leftGuildWithinTheHour = 2412,
    notInGuild = 2413,
    officersOnly = 2414,
    tooFewActivityPoints = 2415,
    raidBossUnbeaten = 2449,
    raidStageTaken = 2462,
    battleRefused = 2463,
    raidTriesUsedUp = 2464,
    raidMovedOn = 2465,
    raidWayClosed = 2466,

    prophecyMissing = 2625,
};
