#pragma once

#include "server/Call.h"

// The whole list, as clients expect it whenever it changes.
void tellMails(Call& call);

// The texts of a mail are "server.mail.<name>.title" and ".content". The attachments are claimed by the
// player: {item or currency id: count}.
void sendMail(Call& call, const Player& receiver, const std::string& name, const Value& attachments);
