/*
 * Builds one line of mixed icons and texts from two JSON lists: a template that gives kind, colour
 * and order, and a sample that gives values. The constructor parses and logs both, turns each
 * template entry into a node with makePart and sets the nodes side by side in a container.
 * Template entries point into the sample by place, which getValue resolves. A made-up raid report
 * is logged first and has no part in the line.
 */
#include "app/developer/TestScene/InnerShareLayer.h"

#include "app/developer/TestScene/Parts.h"
#include "app/ui/Icons.h"
#include "app/util/Display.h"
#include "app/util/Places.h"
#include "app/util/RandomManager.h"
#include "core/Json.h"

namespace developer {

namespace {

// The template refers to these by place, so reordering them changes what it shows: place 3 is the
// 12 of the vip picture, place 7 the last text.
constexpr const char* sample = R"(["head_1001", "main_head_frame_gold", 12, "嘻嘻哈哈", 13, 1, "哇哈哈"])";
constexpr const char* lineTemplate = R"([
    {"key": "headFrame", "value": 1, "frame": 2}, {"key": "vip", "value": 3},
    {"key": "text", "value": 4, "r": 0, "g": 255, "b": 255},
    {"key": "text", "text": "实力超群打败了", "r": 255, "g": 255, "b": 0},
    {"key": "text", "value": 7, "r": 255, "g": 0, "b": 255}, {"key": "text", "text": "，在", "r": 255, "g": 0, "b": 255},
    {"key": "text", "text": "竞技场", "r": 255, "g": 125, "b": 255},
    {"key": "text", "text": "中排名:", "r": 4, "g": 255, "b": 5}, {"key": "text", "value": 6, "color": "red"}])";

// A colour name wins over the channels, and an unknown name gives the default colour even if r, g
// and b are there. Without a name all three channels are needed; a missing one gives the default
// as well.
Color colorOf(const Value& entry) {
    const std::string name = entry["color"].text();
    if (name == "red") return {255, 0, 0};
    if (name == "black") return {0, 0, 0};
    if (name == "blue") return {0, 0, 255};
    if (name == "green") return {0, 255, 0};
    if (!name.empty() || !entry.has("r") || !entry.has("g") || !entry.has("b")) return {};
    // The cast keeps the low eight bits, so 256 would become 0.
    const auto channel = [&](const char* key) { return static_cast<std::uint8_t>(entry[key].whole()); };
    return {channel("r"), channel("g"), channel("b")};
}

// A report of a guild raid, only to be read in the log.
void logLeagueInfo() {
    // The slots are keyed by text, "1" to "5", with heroes hero_1001 to hero_1005. The hit points
    // are drawn anew in each call, so the two waves below differ from each other and between runs.
    const auto wave = [] {
        Value monsters = Value::table();
        for (int slot = 1; slot <= 5; ++slot)
            monsters.set(std::to_string(slot), Value::table({{"heroId", "hero_100" + std::to_string(slot)},
                                                             {"hp", randomBetween(10000, 323300)},
                                                             {"die", true}}));
        return monsters;
    };
    trace("leagueInfo");
    traceTable(Value::list({Value::list({"hero_1001, hero_1002"}), "stageR_0707",
                            Value::table({{"playerId", 97}, {"heroId", "hero_1001"}}), 2352374,
                            Value::table({{"2", wave()}, {"3", wave()}})}));
}

}  // namespace

InnerShareLayer::InnerShareLayer() : data_(parseJson(sample)), config_(parseJson(lineTemplate)) {
    logLeagueInfo();
    trace("self.data");
    traceTable(data_);
    trace("self.config");
    traceTable(config_);
    Node* container = add<Node>();
    float end = 0;
    config_.eachItem([&](const Value& entry) {
        const std::shared_ptr<Node> part = makePart(entry);
        // An entry of unknown kind takes no room in the line.
        if (!part) return;
        const float width = getRealContentWidth(part.get());
        part->setAnchor({0.5f, 0.5f});
        // A part is placed by its middle, while end is the right edge so far. A head frame 40 wide
        // stands at 20 and moves end to 50 with its extra gap of 10; a text 30 wide then stands at
        // 65.
        part->setPosition(end + width / 2, 0);
        container->addChild(part);
        end += width + (entry["key"].text() == "headFrame" ? 10 : 0);
    });
    // Scaling the container scales parts and gaps together, so the widths above are summed
    // unscaled.
    container->setScale(retina);
    container->setPosition(10, 50);
    trace("添加container");
}

// Place 7 reads index 6. An entry without a place gives an empty value, which lets makePart fall
// back to the entry's own text.
Value InnerShareLayer::getValue(const Value& place) const {
    return place ? data_.at(static_cast<std::size_t>(place.whole() - 1)) : Value();
}

std::shared_ptr<Node> InnerShareLayer::makePart(const Value& entry) const {
    const std::string key = entry["key"].text();
    const Value value = getValue(entry["value"]);
    if (key == "headFrame") return createHeadIcon(value.text(), getValue(entry["frame"]).text());
    if (key == "vip") return std::make_shared<Sprite>(formatText("vip%d.png", value.whole()));
    if (key != "text") return nullptr;
    TextStyle style;
    style.size = static_cast<float>(entry["size"].number(20));
    // A value from the sample goes before the literal "text" of the entry.
    const auto label = std::make_shared<Label>(value ? value.text() : entry["text"].text(), style);
    label->setColor(colorOf(entry));
    return label;
}

}  // namespace developer
