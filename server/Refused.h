#pragma once
// Thrown by whatever finds that a request cannot be granted. Everything the request had changed by then
// is taken back, and the player reads the text "ERR_<code>".

#include "core/Value.h"

enum RefusalCode {
    notLoggedIn = 401,
    loggedInElsewhere = 402,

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

    nameTaken = 1117,
    nameEmpty = 1118,
    nameTooLong = 1119,
    renamedLately = 1120,
    noSuchPortrait = 1121,
    heroRankTooLowForPortrait = 1122,
    nameForbidden = 1124,
    skillPointsFull = 1126,
    skillPointPurchasesUsedUp = 1127,

    unknownGiftCode = 1128,
    giftCodeUsed = 1129,

    noRole = 1207,
};

struct Refused {
    int code;
    // For the few codes that the client explains with more than a text.
    Value info = Value::table();
};

inline void require(bool condition, int otherwise) {
    if (!condition) throw Refused{otherwise};
}
