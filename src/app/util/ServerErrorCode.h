#pragma once
// Codes with which the game server refuses a request. Players read the text "ERR_<code>"; the few
// codes that need more are handled in app/network/HttpDelegete.cpp.

enum ServerErrorCode {
    REPLY_OK = 200,

    ERR_401 = 401,  // not logged in
    ERR_402 = 402,  // logged in on another device
    ERR_403 = 403,  // under maintenance

    ERR_1001 = 1001,  // the reply's parameters are no list
    ERR_1002 = 1002,  // language file missing
    ERR_1003 = 1003,  // server settings: path
    ERR_1004 = 1004,  // server settings: database
    ERR_1005 = 1005,  // server settings: cache
    ERR_1006 = 1006,  // server settings: store
    ERR_1007 = 1007,  // server settings: channel
    ERR_1008 = 1008,  // server settings: others
    ERR_1009 = 1009,  // stale data

    ERR_1101 = 1101,  // not enough items
    ERR_1102 = 1102,  // not enough gold
    ERR_1103 = 1103,  // not enough diamonds
    ERR_1104 = 1104,  // not enough stamina
    ERR_1105 = 1105,  // no material given
    ERR_1106 = 1106,  // team level too low
    ERR_1107 = 1107,  // stamina from items at its limit
    ERR_1108 = 1108,  // stamina purchases at the limit, below the top VIP level
    ERR_1109 = 1109,  // stamina purchases at the limit, top VIP level
    ERR_1110 = 1110,  // gold purchases at the limit, below the top VIP level
    ERR_1111 = 1111,  // gold purchases at the limit, top VIP level
    ERR_1112 = 1112,  // unknown model
    ERR_1113 = 1113,  // signed in today already
    ERR_1114 = 1114,  // today's share of the sign-in reward claimed already
    ERR_1115 = 1115,  // no right to make up a sign-in
    ERR_1116 = 1116,  // goods bought already
    ERR_1117 = 1117,  // name taken
    ERR_1118 = 1118,  // name empty
    ERR_1119 = 1119,  // name too long
    ERR_1120 = 1120,  // rename not yet allowed
    ERR_1121 = 1121,  // no such portrait
    ERR_1122 = 1122,  // the hero's rank is too low for the portrait
    ERR_1123 = 1123,  // too many requests
    ERR_1124 = 1124,  // name holds a forbidden word
    ERR_1125 = 1125,  // black list full
    ERR_1126 = 1126,  // skill points full
    ERR_1127 = 1127,  // skill point purchases at the limit

    ERR_1207 = 1207,  // no role on this server yet
    ERR_1208 = 1208,  // role banned

    ERR_2411 = 2411,  // left a guild within two days; `info` is when
    ERR_2412 = 2412,  // left a guild within the hour; `info` is when
    ERR_2449 = 2449,  // nobody has beaten the raid boss yet
    ERR_2462 = 2462,  // another member is fighting the raid stage
    ERR_2463 = 2463,  // battle refused
    ERR_2625 = 2625,  // prophecy pool data missing
};
