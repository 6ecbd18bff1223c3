#pragma once

#include "server/Call.h"

// The whole list, as clients expect it whenever it changes.
void tellMails(Call& call);

// To any player, whoever is asking. The texts of a mail are "server.mail.<name>.title" and ".content"; what is attached
// waits to be claimed: {item or currency id: count}. An id without a player gets none.
void sendMail(Game& game, std::string_view playerId, const std::string& name, const Value& attached, std::int64_t now);
