/*
 * Shows a new letter as a banner that slides down, waits, slides back up and removes itself. The
 * texts are filled in first, because placeTexts lines them up by their widths and then fits the
 * background to the sum.
 */
#include "app/scenes/ChatScene/ChatPromptLayer.h"

#include "app/scenes/ChatScene/ChatMessage.h"
#include "app/util/Display.h"
#include "core/Utf8.h"

namespace {

constexpr float way = 70, margin = 20, behindLeadIn = 35, blank = 6;
constexpr std::size_t shownBytes = 19;

std::string shortened(const std::string& text) {
    // Counted in bytes, not letters: 18 bytes stay whole, and from 19 on the text goes through
    // cutToBytes and gets the dots.
    return text.size() < shownBytes ? text : std::string(cutToBytes(text, shownBytes)) + "...";
}

}  // namespace

ChatPromptLayer::ChatPromptLayer(const Value& letter) : Panel("ChatPromptLayer", retina) {
    setText("playerName", letter["sender"]["name"].text());
    const ChatContent content = readChatContent(letter["content"]);
    // A letter that holds just a shared fight has no words, so the fight's title stands in.
    setText("content", shortened(content.words.empty() ? content.title() : content.words));
    placeTexts();
    const Vec2 down{0, -way * retina};
    owner.node("chatLayer")->run(sequence(delay(0.2), moveBy(0.5, down), delay(2), moveBy(0.5, down * -1)));
    // The movement takes 0.2 + 0.5 + 2 + 0.5 = 3.2 seconds, so the banner is back up before it is
    // removed.
    run(sequence(delay(3.5), removeSelf()));
}

void ChatPromptLayer::placeTexts() {
    float end = margin;
    const auto put = [&](const char* name) {
        Node* text = owner.node(name);
        text->setPosition(end, text->position().y);
        end += text->contentSize().width;
    };
    put("haveChatLabel");
    end += behindLeadIn;
    put("playerName");
    end += blank;
    put("chatWithYou");
    end += blank;
    put("content");
    Node* ground = owner.node("cellBg");
    ground->setContentSize({end + margin, ground->contentSize().height});
}
