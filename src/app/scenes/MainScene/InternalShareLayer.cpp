/*
 * Runs a ticker that keeps itself going: startScroll takes the front message off a queue,
 * displayMsg builds it as one Line and sends it across the strip, and a timer then calls
 * startScroll for the next. An empty queue is filled from the server first. A tip carries its own
 * text; any other message is put together from the configured parts for its action, filled in with
 * the message's parameters.
 */
#include "app/scenes/MainScene/InternalShareLayer.h"

#include <algorithm>
#include <cmath>

#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/ShareData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/TextStyles.h"
#include "scene/Sprite.h"

namespace {

constexpr int messagesAtOnce = 60;
constexpr float pointsASecond = 60, gapBetweenMessages = 70, gap = 5;
// At a time, so that every other frame has nothing new.
constexpr float stride = 2;
constexpr float iconScale = 0.4f;
// Numbers come from other players' games.
constexpr int mostStars = 10, mostVip = 99;
constexpr double smallestText = 10, largestText = 30;

// Pictures and words in one line around its middle.
class Line : public Node {
public:
    void put(const std::shared_ptr<Node>& part, float scale = 1, float before = 0, float after = 0) {
        part->setAnchor({0, 0.5f});
        part->setScale(scale);
        part->setPosition(contentSize().width + before, 0);
        setContentSize({part->position().x + part->contentSize().width * scale + after, 0});
        addChild(part);
    }
    void putText(const std::string& text, Color color, double size = 0) {
        // Zero means that no size is configured and gives 20; any other is held between 10 and 30,
        // so 48 becomes 30.
        const double fontSize = size ? std::clamp(size, smallestText, largestText) : 20;
        const auto label = std::make_shared<Label>(text, bodyText(static_cast<float>(fontSize)));
        label->setColor(color);
        put(label, 1, 0, gap);
    }
};

// One part of a broadcast, as the configuration describes it.
void putPart(Line& line, const Value& part, const Value& parameters) {
    // The part's "value" is the name of a parameter; what is shown is looked up under that name in
    // the message.
    const std::string key = part["key"].text(), value = parameters[part["value"].text()].text();
    const Color color = getColorByConfig(part["color"].text());
    const double size = part["size"].number();
    if (key == "headFrame") {
        line.put(createHeadIcon(value, parameters[part["frame"].text()].text()), iconScale, 0, gap);
    } else if (key == "vip") {
        const int level = std::min(Value(value).whole(), mostVip);
        if (level > 0) line.put(std::make_shared<Sprite>(formatText("vip%d.png", level)), 1, 0, gap);
    } else if (key == "text" || key == "num") {
        // A part without a "value" field shows its own fixed text from the configuration.
        line.putText(part.has("value") ? value : part["text"].text(), color, size);
    } else if (key == "hero") {
        line.putText(getHeroNameById(value), color, size);
        line.put(createItemIcon(value), iconScale, gap, gap);
    } else if (key == "heroStar") {
        // A value of 12 gives ten stars, and zero or less gives none.
        for (int star = std::min(Value(value).whole(), mostStars); star > 0; --star)
            line.put(std::make_shared<Sprite>("heroselect_evolution_star.png"), 1, gap, gap);
    } else if (key == "equip") {
        line.putText(getItemName(value), HLGetColorWithRank(getItemRank(value).value_or(4)), size);
    } else {
        // An unknown key is only logged; the other parts of the line are still put.
        trace("key:", key);
    }
}

}  // namespace

InternalShareLayer::InternalShareLayer() : Panel("InternalShareLayer", retina) {
    playPictures(*owner.get<Sprite>("radio"), "radio%d.png", 3, 0.2);
    run(call([this] { startScroll(); }));
}

void InternalShareLayer::startScroll() {
    if (scrollMsg_.empty()) {
        dispatcher.doAction(request::INNERSHARE_REFRESH, {}, bind([this] {
                                const std::vector<Value> next = shareData->getScreenRollMessage(messagesAtOnce);
                                scrollMsg_.assign(next.begin(), next.end());
                                startScroll();
                            }));
        return;
    }
    // Copied, because pop_front destroys the one in the queue.
    const Value message = scrollMsg_.front();
    scrollMsg_.pop_front();
    displayMsg(message);
}

void InternalShareLayer::displayMsg(const Value& message) {
    const auto line = std::make_shared<Line>();
    const std::string action = message["action"].text();
    if (action == "tip") {
        line->putText(message["content"]["desp"].text(), {});
    } else {
        for (const Value& part : getScrollConfig(action)) putPart(*line, part, message["params"]);
    }
    Node* strip = owner.node("clipRect");
    const Size room = strip->contentSize();
    // The way runs from just beyond the right edge until the end of the line has left on the other
    // side: a strip of 400 and a line of 200 make 600 points, or 10 seconds.
    const float width = line->contentSize().width, way = room.width + width;
    line->setPosition(room.width, room.height / 2);
    strip->addChild(line);
    // Rounds the way gone down to whole strides and turns it back into a fraction. On a way of
    // 600, 0.0125 is 7.5 points; that becomes 6, so 0.01 is returned.
    const auto inStrides = [way](float part) { return std::floor(part * way / stride) * stride / way; };
    line->run(sequence(eased(moveBy(way / pointsASecond, {-way, 0}), inStrides), removeSelf()));
    // In step with the next one.
    const float lead = std::ceil((width + gapBetweenMessages) / stride) * stride;
    after(lead / pointsASecond, [this] { startScroll(); });
}
