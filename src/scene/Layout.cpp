/*
 * Builds a tree of nodes from the table in a layout file and runs the timelines that the table
 * describes. readLayout() hands the table to LayoutReader, which makes, sizes, places and names
 * the nodes from the root down. Only then does it turn the timelines into actions, because tracks
 * find their nodes by name and measure from where these were placed. Owner leads from names to
 * nodes and holds them weakly. Timelines keeps the sequences for later and passes the calls met on
 * the way to handlers set with on().
 */
#include "scene/Layout.h"

#include <charconv>
#include <cmath>
#include <stdexcept>

#include "core/Format.h"
#include "platform/Files.h"
#include "scene/Armature.h"
#include "scene/Director.h"
#include "scene/Sprite.h"
#include "scene/Widgets.h"

namespace {

// Texts show their keys until setLayoutTranslation() puts another function here; it has to come
// before readLayout(), as labels are translated while they are made.
Translate translateText = [](std::string_view key) { return std::string(key); };

// "right-20": an edge of the parent, as a part of its length, and an offset from there.
struct Place {
    float edge = 0;
    float offset = 0;
    // False for a plain number, which place() takes as the position of the anchor itself, without
    // regard to the node's size.
    bool isEdge = false;
};

// The word before the first sign chooses the edge, and any other word, or none, means the middle.
// "right-20" gives edge 1 and offset -20; "-20" alone gives edge 0.5 and offset -20. An absent
// value counts as "center".
Place placeOf(const Value& value) {
    if (value.isNumber()) return {0, static_cast<float>(value.number()), false};
    const std::string text = value.text("center");
    const std::size_t end = std::min(text.find_first_of("+-"), text.size());
    const std::string_view word = std::string_view(text).substr(0, end);
    Place place{0.5f, 0, true};
    if (word == "left" || word == "bottom") place.edge = 0;
    if (word == "right" || word == "top" || word == "fill") place.edge = 1;
    // Signed offsets add up: "center+10-4" ends at 6. The sign is skipped and applied by hand,
    // since from_chars takes no plus; a part that is no number adds 0.
    for (std::size_t at = end; at < text.size();) {
        const std::size_t next = std::min(text.find_first_of("+-", at + 1), text.size());
        float offset = 0;
        std::from_chars(text.data() + at + 1, text.data() + next, offset);
        place.offset += text[at] == '-' ? -offset : offset;
        at = next;
    }
    return place;
}

// One number stands for both parts, so a scale of 2 is {2, 2}. Anything that is neither number nor
// list gives the fallback.
Vec2 pairOf(const Value& value, Vec2 fallback) {
    if (value.isNumber()) return {static_cast<float>(value.number()), static_cast<float>(value.number())};
    if (!value.isList()) return fallback;
    return {static_cast<float>(value.at(0).number()), static_cast<float>(value.at(1).number())};
}

// "#RRGGBB" or "#RRGGBBAA".
Color colorOf(const Value& value, Color fallback = {}) {
    const std::string text = value.text();
    std::uint32_t bits = 0;
    if (text.size() < 7 || std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16).ec != std::errc()) {
        return fallback;
    }
    // Without alpha digits the colour is opaque: "#FF8000" becomes FF8000FF, that is 255, 128, 0,
    // 255.
    if (text.size() < 9) bits = bits << 8 | 255;
    return {static_cast<std::uint8_t>(bits >> 24), static_cast<std::uint8_t>(bits >> 16),
            static_cast<std::uint8_t>(bits >> 8), static_cast<std::uint8_t>(bits)};
}

// Fields that are left out keep the defaults of TextStyle, except that shrinking is on unless the
// table turns it off. An outline is a list of width and colour, a shadow one of x, y and colour.
TextStyle textStyleOf(const Value& node) {
    TextStyle style;
    style.font = node["font"].text(style.font);
    style.size = static_cast<float>(node["fontSize"].number(style.size));
    style.outlineWidth = static_cast<float>(node["outline"].at(0).number());
    style.outlineColor = colorOf(node["outline"].at(1), style.outlineColor);
    style.shadowOffset = pairOf(node["shadow"], {});
    style.shadowColor = colorOf(node["shadow"].at(2), style.shadowColor);
    style.minted = node["minted"].flag();
    style.letterSpacing = static_cast<float>(node["spacing"].number());
    const std::string align = node["align"].text(), vertical = node["valign"].text();
    if (align == "left") style.align = Align::Left;
    if (align == "right") style.align = Align::Right;
    if (vertical == "top") style.verticalAlign = VerticalAlign::Top;
    if (vertical == "bottom") style.verticalAlign = VerticalAlign::Bottom;
    style.shrinks = node["shrinks"].flag(true);
    return style;
}

Action easedBy(std::string_view easing, Action action) {
    if (easing == "in") return easeIn(std::move(action), 2);
    if (easing == "out") return easeOut(std::move(action), 2);
    if (easing == "inOut") return easeInOut(std::move(action), 2);
    if (easing == "backOut") return easeBackOut(std::move(action));
    if (easing == "bounce") return easeBounceOut(std::move(action));
    return action;
}

std::string fileOf(std::string_view layout) { return std::string(layout) + (layout.ends_with(".ccbi") ? "" : ".ccbi"); }

// Follows nested layouts and children. The keys must keep up with those LayoutReader::make() and
// its helpers load from, or a new kind of picture will not be fetched ahead.
void loadAheadFor(const Value& node) {
    if (const Value nested = node["layout"]; nested.isText()) loadPicturesAhead(nested.view());
    for (const char* picture : {"sprite", "panel", "bar", "button", "pressed", "disabled"})
        if (const Value file = node[picture]; !file.view().empty()) Texture::loadAhead(file.view());
    if (const Value name = node["armature"]; name.isText())
        skeletons::loadAsync(skeletons::pathOf(name.view()), [](bool) {});
    if (const Value picture = node["sprite"]; node["lives"].flag() && !picture.view().empty())
        Sprite::loadAliveAhead(picture.view());
    node["children"].eachItem(loadAheadFor);
}

}  // namespace

void setLayoutTranslation(Translate translate) { translateText = translate; }

// A name bound a second time leads to the newer node. Parents are bound before their children, so
// of two equal names the one read later wins.
void Owner::bind(std::string_view name, Node* node) {
    for (auto& [known, bound] : nodes_) {
        if (known == name) {
            bound = Weak<Node>(node);
            return;
        }
    }
    nodes_.emplace_back(name, Weak<Node>(node));
}

// Null means that the layout was read but has no living node of this name; a layout that could not
// be read throws instead.
Node* Owner::node(std::string_view name) const {
    if (isUnreadable_) throw std::runtime_error("a screen without its layout");
    return find(name);
}

Node* Owner::find(std::string_view name) const {
    for (const auto& [known, node] : nodes_) {
        if (known == name) return node.get();
    }
    return nullptr;
}

// Fills a Layout that the caller owns and that must outlive the reader. The scale handed down is
// applied once on each branch: by the first node that is a leaf or has its own picture, or by the
// offsets and sizes of the groups above it.
class LayoutReader {
public:
    explicit LayoutReader(Layout& layout) : layout_(layout) {}

    void read(const Value& root, float scale) {
        const Size screen = director.designSize();
        layout_.root = build(root, screen, scale);
        // The root stands by its lower left corner unless the table says otherwise; this replaces
        // the anchor and position that build() gave it.
        layout_.root->setAnchor(pairOf(root["anchor"], {0, 0}));
        layout_.root->setPosition(0, 0);
        layout_.timelines->root_ = Weak<Node>(layout_.root);
        readTimelines(root, scale);
    }

private:
    std::shared_ptr<Node> build(const Value& source, Size parent, float scale) {
        // A leaf carries the scale itself and is measured in unscaled units; a group keeps scale 1
        // and passes it to its children. Both come out alike: at scale 2 in a parent 400 wide,
        // "fill-20" makes a leaf 180 wide, shown as 360, and a group 400 - 40 = 360. Children of a
        // node with its own picture get 1, because that node already enlarges them.
        const bool isLeaf = source["children"].empty() || hasOwnPicture(source);
        const std::shared_ptr<Node> node = make(source);
        const float ownScale = isLeaf ? scale : 1;
        const float inner = isLeaf ? 1 : scale;
        resize(*node, source, {parent.width / ownScale, parent.height / ownScale}, inner);
        const Vec2 stretch = pairOf(source["scale"], {1, 1});
        node->setScale(stretch.x * ownScale, stretch.y * ownScale);
        node->setAnchor(anchorOf(source));
        // Size, scale and anchor must be set before this, as the position is worked out from all
        // three.
        place(*node, source["at"], parent, scale);
        decorate(*node, source);
        const Size size = node->contentSize();
        source["children"].eachItem([&](const Value& child) {
            node->addChild(build(child, size, inner), child["z"].whole(), child["tag"].whole(Node::noTag));
        });
        return node;
    }

    static bool hasOwnPicture(const Value& source) {
        for (const char* kind : {"sprite", "panel", "button", "text", "input", "bar", "armature"}) {
            if (source.has(kind)) return true;
        }
        return false;
    }

    // The first key that fits decides, so a source with both sprite and text becomes a sprite.
    // Nodes made with an empty Size() get their real one in resize().
    std::shared_ptr<Node> make(const Value& source) {
        if (const Value file = source["sprite"]; file.isText()) return makeSprite(file.view(), source);
        if (const Value file = source["panel"]; file.isText()) return std::make_shared<NineSlice>(file.view());
        if (source.has("text")) return makeLabel(source);
        if (source.has("button")) return makeButton(source);
        if (source.has("input")) return makeEditBox(source);
        if (const Value color = source["veil"]; color.isText())
            return std::make_shared<ColorNode>(colorOf(color), Size());
        if (const Value file = source["bar"]; file.isText()) {
            auto bar = std::make_shared<ProgressBar>(file.view());
            bar->setPercent(static_cast<float>(source["percent"].number()));
            return bar;
        }
        if (const Value name = source["armature"]; name.isText()) return makeArmature(name.view(), source["movement"]);
        if (source["clip"].flag()) return std::make_shared<ClipNode>(Size());
        return std::make_shared<Node>();
    }

    static std::shared_ptr<Node> makeSprite(std::string_view file, const Value& source) {
        auto sprite = std::make_shared<Sprite>(file);
        const std::string flip = source["flip"].text();
        sprite->setFlipped(flip.find('x') != std::string::npos, flip.find('y') != std::string::npos);
        sprite->setGrey(source["grey"].flag());
        if (source["glows"].flag()) sprite->setBlend(Blend::Additive);
        if (source["lives"].flag()) sprite->bringToLife();
        return sprite;
    }

    static std::shared_ptr<Armature> makeArmature(std::string_view name, const Value& movement) {
        skeletons::load(skeletons::pathOf(name));
        auto armature = std::make_shared<Armature>(name);
        // A movement named in the table wins. Otherwise "Start" plays, followed by "Loop" if the
        // armature has one.
        if (movement.isText())
            armature->play(movement.view());
        else if (armature->has("Loop"))
            playThen(*armature, "Start", "Loop");
        else
            armature->play("Start");
        return armature;
    }

    static std::shared_ptr<Label> makeLabel(const Value& source) {
        return std::make_shared<Label>(translateText(source["text"].text()), textStyleOf(source));
    }

    std::shared_ptr<Node> makeButton(const Value& source) {
        auto button =
            std::make_shared<Button>(source["button"].text(), source["pressed"].text(), source["disabled"].text());
        const std::string name = source["name"].text(source["button"].text());
        // Stands until the screen binds its own handler.
        button->onTap([name] { reportFault("CCBReaderLoad Warning", name + " did not init"); });
        if (const Value title = source["title"]; title.isTable()) {
            // The title goes through decorate() as well, so it can have a name of its own and be
            // found through Owner.
            Label* label = button->setTitle(translateText(title["text"].text()), textStyleOf(title));
            decorate(*label, title);
        }
        return button;
    }

    static std::shared_ptr<Node> makeEditBox(const Value& source) {
        auto box = std::make_shared<EditBox>(Size(), source["input"].text());
        if (source.has("placeholder")) box->setPlaceholder(translateText(source["placeholder"].text()));
        box->setMaxLength(source["maxLength"].whole());
        box->setPassword(source["password"].flag());
        return box;
    }

    static void resize(Node& node, const Value& source, Size parent, float scale) {
        const Value size = source["size"];
        // A node without a size of its own fills its parent when the table gives none. Pictures
        // keep their natural size, and armatures are left alone even when theirs is zero.
        const bool isHolder = node.contentSize() == Size() && !source.has("armature");
        if (!size.isList() && !isHolder) return;
        const auto length = [&](const Value& side, float whole) {
            // A missing side has to become "fill" here, since placeOf() would read it as "center"
            // and give half of the parent.
            const Place place = placeOf(side.isAbsent() ? Value("fill") : side);
            return place.edge * whole + place.offset * scale;
        };
        const Size asked{length(size.at(0), parent.width), length(size.at(1), parent.height)};
        if (auto* label = dynamic_cast<Label*>(&node)) {
            TextStyle style = label->style();
            // A label derives its content size from its layout, so the wish goes into the style;
            // set directly, it would be lost at the next change of text.
            style.box = asked;
            label->setStyle(style);
        } else {
            node.setContentSize(asked);
        }
    }

    // Texts grow away from the side at which they are aligned; everything else stands by its middle.
    static Vec2 anchorOf(const Value& source) {
        const auto part = [](const Value& word, std::string_view low, std::string_view high) {
            return word.view() == low ? 0.0f : word.view() == high ? 1.0f : 0.5f;
        };
        const Value align = source["align"], vertical = source["valign"];
        return pairOf(source["anchor"], {part(align, "left", "right"), part(vertical, "bottom", "top")});
    }

    static void place(Node& node, const Value& at, Size parent, float scale) {
        const Size own{node.contentSize().width * node.scaleX(), node.contentSize().height * node.scaleY()};
        const auto along = [&](const Value& word, float whole, float length, float anchor) {
            const Place place = placeOf(word);
            const float offset = place.offset * scale;
            // An edge word lines up the same edge of the node, whatever its anchor. In a parent
            // 400 wide, "right-20" puts a node 100 wide with anchor 0.5 at 400 - 20 - 50 = 330, so
            // its right side is at 380.
            return place.isEdge ? place.edge * whole + offset + (anchor - place.edge) * length : offset;
        };
        node.setPosition(along(at.at(0), parent.width, own.width, node.anchor().x),
                         along(at.at(1), parent.height, own.height, node.anchor().y));
    }

    void decorate(Node& node, const Value& source) {
        if (const Value name = source["name"]; name.isText()) {
            node.setName(name.view());
            layout_.owner.bind(name.view(), &node);
        }
        node.setRotation(static_cast<float>(source["turn"].number()));
        node.setOpacity(source["opacity"].whole(255));
        // Set only on request, so that a node otherwise keeps the colour it was made with, such as
        // that of a veil.
        if (source.has("color")) node.setColor(colorOf(source["color"]));
        node.setVisible(!source["hidden"].flag());
    }

    void readTimelines(const Value& source, float scale) {
        source["timelines"].eachEntry([&](std::string_view name, const Value& timeline) {
            Timelines::Sequence sequence{std::string(name), {}, timeline["loops"].flag()};
            timeline["tracks"].eachEntry([&](std::string_view nodeName, const Value& keys) {
                // Tracks may name nodes anywhere in the layout, not just below this source, which
                // is why the whole tree is built first. A track for an unknown name is dropped.
                Node* node = layout_.owner.node(nodeName);
                if (node) sequence.tracks.push_back({Weak<Node>(node), trackOf(*node, keys, scale)});
            });
            // Must come before the move below, which empties the sequence.
            if (timeline["autoplay"].flag()) layout_.timelines->start(sequence);
            layout_.timelines->sequences_.push_back(std::move(sequence));
        });
        source["children"].eachItem([&](const Value& child) { readTimelines(child, scale); });
    }

    // Movements and scales are relative to where the layout has put the node.
    Action trackOf(const Node& node, const Value& keys, float scale) {
        std::vector<Action> steps;
        double time = 0;
        keys.eachItem([&](const Value& key) {
            const double until = key["at"].number();
            // Keys hold times from the start, steps last from key to key: keys at 0.5 and 1.2 give
            // steps of 0.5 and 0.7 seconds. A key earlier than the one before takes no time.
            const double seconds = std::max(0.0, until - time);
            time = std::max(time, until);
            // The delay gives the step its full length even if the key changes nothing.
            std::vector<Action> changes{delay(seconds)};
            // Counted from the layout's position, not from the previous key: at scale 2, a move of
            // 10 takes a node from 100 to 120, and a later move of 0 brings it back.
            if (key.has("move")) changes.push_back(moveTo(seconds, node.position() + pairOf(key["move"], {}) * scale));
            if (key.has("scale")) {
                const Vec2 factor = pairOf(key["scale"], {1, 1});
                changes.push_back(scaleTo(seconds, node.scaleX() * factor.x, node.scaleY() * factor.y));
            }
            if (key.has("turn")) changes.push_back(rotateTo(seconds, static_cast<float>(key["turn"].number())));
            if (key.has("opacity")) changes.push_back(fadeTo(seconds, key["opacity"].whole()));
            steps.push_back(easedBy(key["ease"].text(), together(std::move(changes))));
            if (key.has("call"))
                steps.push_back(call([timelines = std::weak_ptr(layout_.timelines), name = key["call"].text()] {
                    if (const auto owner = timelines.lock()) owner->reach(name);
                }));
        });
        return sequence(std::move(steps));
    }

    Layout& layout_;
};

Layout readLayout(std::string_view name, float scale) {
    Layout layout{nullptr, {}, std::make_shared<Timelines>()};
    const Value source = files.readTable(fileOf(name));
    LayoutReader(layout).read(source, scale);
    layout.owner.isUnreadable_ = !source.isTable();
    return layout;
}

void loadPicturesAhead(std::string_view layout) { loadAheadFor(files.readTable(fileOf(layout))); }

// Each looping track repeats by its own length, so tracks of 1 and 1.5 seconds do not wait for
// each other. Nodes that are gone are passed over.
void Timelines::start(const Sequence& sequence) {
    for (const Track& track : sequence.tracks) {
        Node* node = track.node.get();
        if (node) running_.push_back(node->run(sequence.loops ? repeatForever(track.action) : track.action));
    }
}

// Runs every sequence of this name, on top of what is already running. The end is reported after
// the longest track, one pass in the case of loops: tracks of 0.4 and 1.2 seconds give 1.2. An
// unknown name reports after 0 seconds; without a living root nothing is reported.
void Timelines::play(std::string_view name, std::function<void()> done) {
    double longest = 0;
    for (const Sequence& sequence : sequences_) {
        if (sequence.name != name) continue;
        start(sequence);
        for (const Track& track : sequence.tracks) longest = std::max(longest, track.action.duration());
    }
    if (Node* root = root_.get(); root && done) running_.push_back(root->after(longest, std::move(done)));
}

// Also stops sequences that began by autoplay, and the pending report of play().
void Timelines::stop() {
    for (const RunningAction& action : running_) action.stop();
    running_.clear();
}

bool Timelines::has(std::string_view name) const {
    for (const Sequence& sequence : sequences_) {
        if (sequence.name == name) return true;
    }
    return false;
}

void Timelines::on(std::string_view call, std::function<void()> handler) {
    handlers_.emplace_back(call, std::move(handler));
}

// Only the handler added first for a name is run; a call without a handler passes silently.
void Timelines::reach(const std::string& call) const {
    for (const auto& [name, handler] : handlers_) {
        if (name == call) return handler();
    }
}
