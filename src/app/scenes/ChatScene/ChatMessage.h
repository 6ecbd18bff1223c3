#pragma once
// One message of the chat, whichever channel it stands in. A tap on it begins a private talk with whoever wrote it, a
// tap on the portrait shows who that is, and one on a shared fight plays it.

#include <cstdint>
#include <string>
#include <vector>

#include "app/ui/Lists.h"
#include "core/Value.h"
#include "scene/Label.h"

class ChatLayer;

class ChatMessage : public Panel {
public:
    // As the server sends it.
    ChatMessage(const Value& message, ChatLayer& chat);

private:
    Label* addText(const std::string& text, Color color);

    // How much room the texts take so far.
    float textHeight_ = 0;
};

std::int64_t sentAt(const Value& message);

// A whole channel, from "0" on.
std::vector<ListRow> messageRows(const Value& messages, ChatLayer& chat);

// What somebody has to say, and the fight that he shares: {key, type, left, right}, or nothing. Players can write
// whatever they like; what is no shared fight has none.
struct ChatContent {
    std::string words;
    Value fight;

    // Who fought whom, and where; empty without a fight.
    std::string title() const;
};
ChatContent readChatContent(const Value& content);
