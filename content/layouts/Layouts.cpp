/*
 * Compiles one layout at a time in two passes. The first copies the source tree, runs its
 * repetitions and puts the tree of another layout in place of a node that refers to it, changed as
 * that node asks. The second walks the result from parent to child, fills in styles, colours and
 * two-axis places, and checks the nodes. Problems found on the way don't stop the work: they
 * gather across compiles, while open_ and names_ start anew with each. Trees are changed in place,
 * so what comes from sources_ or styles_ is copied first.
 */
#include "content/layouts/Layouts.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Json.h"

namespace {

using Words = std::vector<std::string_view>;

const Words textProperties{"font", "fontSize", "color", "outline", "shadow", "align", "valign", "spacing", "minted", "shrinks"};
const Words commonProperties{"name",    "at", "size", "anchor", "scale",    "turn",
                             "opacity", "z",  "tag",  "hidden", "children", "timelines"};
const Words trackProperties{"at", "move", "scale", "turn", "opacity", "ease", "call"};
// checkNode looks up the values of these as picture files. "pressed" and "disabled" are no kinds
// of their own but further pictures of a button.
const Words pictures{"sprite", "panel", "button", "pressed", "disabled", "input", "bar"};

// A node's kind is the property that names its picture, text or colour; without one it only holds
// other nodes.
const std::map<std::string_view, Words>& kinds() {
    static const std::map<std::string_view, Words> list{
        {"", {"clip"}},
        {"sprite", {"color", "flip", "grey", "glows", "lives"}},
        {"panel", {"color"}},
        {"veil", {}},
        {"text", textProperties},
        {"button", {"pressed", "disabled", "title"}},
        {"input", {"placeholder", "maxLength", "password"}},
        {"bar", {"color", "percent"}},
        {"armature", {"color", "movement"}},
    };
    return list;
}

std::string_view kindOf(const Value& node) {
    for (const auto& [kind, properties] : kinds()) {
        // The map is sorted, so of two kinds in one node the alphabetically first wins: with
        // "sprite" and "text" it is a sprite, and checkNode then reports "text" as unknown.
        if (!kind.empty() && node.has(kind)) return kind;
    }
    return "";
}

bool contains(const Words& words, std::string_view word) {
    return std::find(words.begin(), words.end(), word) != words.end();
}

// What a button says of its title joins what is known of it: a text alone leaves the style.
void merge(Value node, const Value& changes) {
    changes.eachEntry([&](std::string_view key, const Value& value) {
        const Value title = node[key];
        // With a title {"style": "big"}, the change "OK" gives {"style": "big", "text": "OK"}. A
        // title that is still plain text is simply replaced.
        if (key != "title" || !title.isTable()) return node.set(key, value);
        merge(title, value.isTable() ? value : Value::table({{"text", value}}));
    });
}

// The first "%d" of every text in the tree becomes the number; inner repetitions fill the next one.
Value numbered(const Value& source, int number) {
    if (source.isText()) {
        std::string text = source.text();
        const std::size_t at = text.find("%d");
        if (at != std::string::npos) text.replace(at, 2, std::to_string(number));
        return text;
    }
    Value made = source.isTable() ? Value::table() : source.isList() ? Value::list() : source;
    // Only values are numbered; the keys stay as they are.
    source.eachEntry([&](std::string_view key, const Value& value) { made.set(key, numbered(value, number)); });
    source.eachItem([&](const Value& item) { made.append(numbered(item, number)); });
    return made;
}

Value moved(const Value& place, double way) {
    if (place.isNumber()) return place.number() + way;
    // The offset is appended, not added up: "center+10" moved by 20 becomes "center+10+20". A
    // negative number brings its own sign.
    return place.text() + (way < 0 ? "" : "+") + formatNumber(way);
}

const Words across{"left", "center", "right"}, upwards{"bottom", "middle", "top"};

std::string_view wordOf(std::string_view place) { return place.substr(0, place.find_first_of("+-")); }

// "0/5", "x10" or "+" are the same everywhere.
bool needsTranslation(std::string_view text) {
    int letters = 0;
    for (const unsigned char c : text) {
        // Counts letters in a row and starts again at anything else, so "x10" stays at one. A
        // character outside ASCII has at least two bytes in UTF-8 and is enough by itself.
        letters = std::isalpha(c) || c >= 0x80 ? letters + 1 : 0;
        if (letters > 1) return true;
    }
    return false;
}

}  // namespace

Layouts::Layouts(std::map<std::string, Value, std::less<>> sources, Value styles, Known known)
    : sources_(std::move(sources)), styles_(std::move(styles)), known_(std::move(known)) {}

void Layouts::report(const std::string& problem) {
    // told_ holds the problem without the layout's name, so a fault in a layout nested in many
    // places is told once. The name given is the one compile was called with, not the nested one.
    if (told_.insert(problem).second) problems_.push_back(open_.front() + ": " + problem);
}

Value Layouts::compile(const std::string& name) {
    // Has to come before anything that may report, because report reads the first entry. The list
    // then serves as the stack of layouts being written out.
    open_ = {name};
    names_.clear();
    const Value made = writeOut(sources_.at(name));
    finish(made);
    return made;
}

Value Layouts::writeOut(const Value& source) {
    Value node = source.copy();
    // Children are written out before nested appends them to the other layout's own, which are
    // written out there.
    if (source.has("children")) node.set("children", repeated(source["children"]));
    return source.has("layout") ? nested(node) : node;
}

Value Layouts::nested(const Value& source) {
    const std::string name = source["layout"].text();
    const auto found = sources_.find(name);
    if (found == sources_.end()) {
        report("no such layout: " + name);
        return Value::table();
    }
    // Looks at the whole stack, so a detour such as a in b in a is found as well. The same layout
    // twice side by side is fine, since its name is popped after use.
    if (std::find(open_.begin(), open_.end(), name) != open_.end()) {
        report("contains itself: " + name);
        return Value::table();
    }
    open_.push_back(name);
    Value node = writeOut(found->second);
    open_.pop_back();

    // Runs before the node's own children are added, so "set" reaches only what the nested layout
    // brought along.
    source["set"].eachEntry([&](std::string_view child, const Value& changes) { change(node, child, changes); });
    Value children = node["children"].isList() ? node["children"] : Value::list();
    source["children"].eachItem([&](const Value& child) { children.append(child); });
    Value own = source;
    // These are used up by now. Left in, "children" would overwrite the nested layout's children
    // in the merge, and the other two would be reported as unknown properties.
    for (const char* used : {"layout", "set", "children"}) own.erase(used);
    merge(node, own);
    if (!children.empty()) node.set("children", children);
    return node;
}

Value Layouts::repeated(const Value& children) {
    Value made = Value::list();
    children.eachItem([&](const Value& child) {
        if (!child.has("repeat")) return made.append(writeOut(child));
        const auto first = child["from"].whole(1);
        // Split into two axes here because each moves by its own step. With "left top", step [60,
        // 0] and no "from", the second copy gets number 2 and the place ["left+60", "top+0"].
        const Value step = child["step"], start = placeOf(child["at"]);
        for (int i = 0; i < child["repeat"].integer(); ++i) {
            // Numbered before writeOut runs the inner repetitions, so the outer number takes the
            // first mark: "slot%d_%d" becomes "slot2_%d" and then "slot2_1".
            Value one = numbered(child, first + i);
            Value at = Value::list();
            for (std::size_t axis = 0; axis < 2; ++axis) at.append(moved(start.at(axis), step.at(axis).number() * i));
            one.set("at", at);
            for (const char* used : {"repeat", "from", "step"}) one.erase(used);
            // Names inside a nested layout may wait for the number, too.
            made.append(numbered(writeOut(one), first + i));
        }
    });
    return made;
}

// A text alone changes what the node is there for: its text or its picture.
void Layouts::change(const Value& tree, std::string_view name, const Value& changes) {
    bool found = false;
    const std::function<void(const Value&)> visit = [&](Value node) {
        // The search goes on after a match, so all nodes of that name are changed, the root and
        // titles included.
        if (node["name"].text() == name) {
            found = true;
            if (changes.isTable())
                merge(node, changes);
            else
                node.set(node.has("text") ? "text" : kindOf(node), changes);
        }
        if (node["title"].isTable()) visit(node["title"]);
        node["children"].eachItem(visit);
    };
    visit(tree);
    if (!found) report("nothing to set: " + std::string(name));
}

void Layouts::finish(Value node) {
    if (node.has("text")) finishText(node, "body");
    if (const Value title = node["title"]; !title.isAbsent()) {
        Value text = title.isTable() ? title : Value::table();
        if (title.isText()) text.set("text", title);
        finishText(text, "button");
        checkText(text);
        node.set("title", text);
    }
    // A text node's colours come through here a second time; a value with "#" that is no colour
    // name is kept as it is.
    finishColors(node);
    node.set("at", placeOf(node["at"]));
    if (node.has("size")) node.set("size", sizeOf(node["size"]));
    // Comes after the styles are filled in, so their properties are checked like written ones.
    checkNode(node);
    node["children"].eachItem([&](const Value& child) { finish(child); });
}

void Layouts::finishText(Value& text, std::string_view standardStyle) {
    const std::string name = text["style"].text(standardStyle);
    const Value style = styles_["texts"][name];
    if (!style.isTable()) report("no such text style: " + name);
    // Used up here; checkNode would report it as an unknown property.
    text.erase("style");
    style.eachEntry([&](std::string_view key, const Value& value) {
        // The node's own properties win over the style. The copy matters because finishColors
        // writes into the outline and shadow lists in place, which would otherwise change the
        // style itself.
        if (!text.has(key)) text.set(key, value.copy());
    });
    finishColors(text);
}

void Layouts::finishColors(Value& node) {
    const auto resolve = [&](const Value& color) {
        const Value named = styles_["colors"][color.text()];
        if (named.isAbsent() && !color.text().starts_with('#')) report("no such colour: " + color.text());
        return named.isAbsent() ? color : named;
    };
    for (const char* key : {"color", "veil"}) {
        if (node.has(key)) node.set(key, resolve(node[key]));
    }
    // The number is the position of the colour within the list.
    for (const auto& [key, index] : {std::pair("outline", 1), std::pair("shadow", 2)}) {
        if (Value list = node[key]; list.isList()) list.setAt(index, resolve(list.at(index)));
    }
}

Value Layouts::placeOf(const Value& written) {
    Value place = Value::list();
    place.append(written.isList() ? written.at(0) : Value("center"));
    place.append(written.isList() ? written.at(1) : Value("middle"));
    const std::string words = written.text();
    for (std::size_t begin = 0; begin < words.size();) {
        const std::size_t end = std::min(words.find(' ', begin), words.size());
        const std::string word = words.substr(begin, end - begin);
        // The word itself picks the axis, so "top right-20" and "right-20 top" both give
        // ["right-20", "top"]. What isn't a vertical word goes to the first axis, where an unknown
        // one is reported below.
        place.setAt(contains(upwards, wordOf(word)) ? 1 : 0, word);
        begin = end + 1;
    }
    for (int axis = 0; axis < 2; ++axis) {
        const Value side = place.at(axis);
        if (!side.isNumber() && !contains(axis == 0 ? across : upwards, wordOf(side.view()))) {
            report("no such place: " + written.text(toJson(written)));
        }
    }
    return place;
}

Value Layouts::sizeOf(const Value& written) {
    Value size = written;
    // One value counts for both sides: 80 becomes [80, 80].
    if (!written.isList()) {
        size = Value::list();
        size.append(written);
        size.append(written);
    }
    size.eachItem([&](const Value& side) {
        if (!side.isNumber() && wordOf(side.view()) != "fill") report("no such size: " + written.text(toJson(written)));
    });
    return size;
}

void Layouts::checkNode(const Value& node) {
    const std::string_view kind = kindOf(node);
    const std::string label = node["name"].text(kind.empty() ? "a group" : node[kind].text());
    node.eachEntry([&](std::string_view key, const Value& value) {
        const bool known = key == kind || contains(commonProperties, key) || contains(kinds().at(kind), key);
        if (!known) report("unknown property of " + label + ": " + std::string(key));
        // An empty name is allowed and means no lookup.
        if (contains(pictures, key) && !value.text().empty() && !known_.hasPicture(value.view())) {
            report("missing picture: " + value.text());
        }
    });
    // Names must be unique in the whole written-out tree, nested layouts included, as names_ is
    // cleared only by compile.
    if (const Value name = node["name"]; name.isText() && !names_.emplace(name.view()).second) {
        report("two nodes have the name " + name.text());
    }
    if (node.has("text")) checkText(node);
    if (node.has("placeholder")) checkText(node);
    node["timelines"].eachEntry([&](std::string_view, const Value& timeline) {
        timeline["tracks"].eachEntry([&](std::string_view, const Value& keys) {
            keys.eachItem([&](const Value& key) {
                key.eachEntry([&](std::string_view property, const Value&) {
                    if (!contains(trackProperties, property)) report("unknown movement: " + std::string(property));
                });
            });
        });
    });
}

void Layouts::checkText(const Value& node) {
    // An input has no "text", so its placeholder is checked instead.
    const std::string text = node["text"].text(node["placeholder"].text());
    if (needsTranslation(text) && !known_.hasText(text)) report("missing text: " + text);
}
