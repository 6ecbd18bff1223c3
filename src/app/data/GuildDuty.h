#pragma once
// What members may do in their guild, for the client and the server.

#include "core/Value.h"

// president 1, elder 2; whoever has neither duty is a member.
enum GuildDuty { dutyPresident = 1, dutyElder = 2, dutyMember = 3 };
inline GuildDuty dutyOf(const Value& member) { return static_cast<GuildDuty>(member["duty"].whole(dutyMember)); }
