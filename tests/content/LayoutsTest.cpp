/*
 * Compiles small layouts written as JSON and compares the trees that come out. layoutsOf() builds
 * a Layouts from pairs of name and source, with one set of styles and two simple rules for which
 * pictures and texts exist. compile() then gives the finished tree of one name, while mistakes
 * gather in problems(), so a test asks for problems after it has compiled.
 */
#include "content/layouts/Layouts.h"

#include <gtest/gtest.h>

#include "core/Json.h"

namespace {

const Value styles = parseJson(R"({
    "colors": {"ink": "#2A1B22"},
    "texts": {"body": {"fontSize": 20, "color": "ink"}, "button": {"fontSize": 26, "outline": [2, "ink"]}}
})");

Layouts layoutsOf(std::initializer_list<std::pair<std::string_view, std::string_view>> sources) {
    std::map<std::string, Value, std::less<>> parsed;
    for (const auto& [name, source] : sources) parsed[std::string(name)] = parseJson(source);
    // A picture exists here if its name ends in .png and a text if its key starts with "public.",
    // so the sources can name both without any files.
    return {parsed,
            styles,
            {.hasPicture = [](std::string_view file) { return file.ends_with(".png"); },
             .hasText = [](std::string_view key) { return key.starts_with("public."); }}};
}

}  // namespace

// Within "set", a bare string replaces the text or the sprite of the node with that name, while an
// object adds its properties to the node. Children given where Frame is used come after the three
// of Frame itself, which makes Main the fourth.
TEST(Layouts, NestedLayoutTakesChangesAndChildren) {
    Layouts layouts = layoutsOf({
        {"Screen", R"({"children": [
            {"layout": "Frame", "name": "contentLayer", "size": [400, "fill-20"],
             "set": {"title": "public.mail", "closeItem": {"hidden": true}, "icon": "b.png"},
             "children": [{"layout": "Main", "title": "public.ok", "at": "right-20 bottom"}]}]})"},
        {"Frame", R"({"panel": "frame.png", "size": [1, 1], "children": [
            {"text": "public.none", "name": "title"}, {"sprite": "a.png", "name": "icon"},
            {"button": "close.png", "name": "closeItem"}]})"},
        {"Main", R"({"button": "main.png", "title": {"text": "public.none", "fontSize": 30}})"},
        {"Named", R"({"layout": "Main", "title": {"name": "caption", "text": "public.ok"}})"},
    });
    const Value frame = layouts.compile("Screen")["children"].at(0);
    // The message is evaluated only when the check fails, so front() is not called on an empty
    // list.
    EXPECT_TRUE(layouts.problems().empty()) << layouts.problems().front();
    EXPECT_EQ(frame["panel"].text(), "frame.png");
    EXPECT_EQ(toJson(frame["size"]), R"([400,"fill-20"])");
    const Value children = frame["children"];
    ASSERT_EQ(children.size(), 4u);
    EXPECT_EQ(children.at(0)["text"].text(), "public.mail");
    EXPECT_EQ(children.at(0)["color"].text(), "#2A1B22");
    EXPECT_EQ(children.at(1)["sprite"].text(), "b.png");
    EXPECT_TRUE(children.at(2)["hidden"].flag());
    // The 30 that Main asks for wins over the 26 of the button style, while the outline comes from
    // the style with its colour looked up. The place written as one string ends as a pair.
    EXPECT_EQ(toJson(children.at(3)), R"({"button":"main.png","title":{"text":"public.ok","fontSize":30,)"
                                      R"("outline":[2,"#2A1B22"]},"at":["right-20","bottom"]})");
    // A title given as an object is merged into that of Main, so the 30 survives although the text
    // changes.
    EXPECT_EQ(layouts.compile("Named")["title"]["fontSize"].whole(), 30);
}

TEST(Layouts, RepetitionsNumberNamesAndStepOn) {
    Layouts layouts = layoutsOf({{"Teams", R"({"children": [
        {"name": "team%d", "repeat": 2, "step": [0, -80], "at": "top-10", "children": [
            {"sprite": "slot.png", "name": "hero%d_%d", "repeat": 2, "from": 0, "step": [90, 0], "at": [50, "middle"]}]}]})"},
                                 {"Row", R"({"children": [{"layout": "Slot", "repeat": 2}]})"},
                                 {"Slot", R"({"name": "item%d"})"}});
    const Value teams = layouts.compile("Teams")["children"];
    EXPECT_TRUE(layouts.problems().empty());
    // Index 1 is the second copy. The outer number fills the first %d and the inner one the
    // second: teams count from 1, heroes from 0 because of "from", hence hero2_1.
    const Value hero = teams.at(1)["children"].at(1);
    EXPECT_EQ(hero["name"].text(), "hero2_1");
    // The %d stands inside Slot, and the repetition in Row still fills it.
    EXPECT_EQ(layouts.compile("Row")["children"].at(1)["name"].text(), "item2");
    // A number is added up, 50 + 90 = 140. A named place gets the step appended instead, as in
    // middle+0 or top-10-80, and a direction that "at" leaves out starts from center.
    EXPECT_EQ(toJson(hero["at"]), R"([140,"middle+0"])");
    EXPECT_EQ(toJson(teams.at(1)["at"]), R"(["center+0","top-10-80"])");
}

TEST(Layouts, MistakesAreFound) {
    const std::pair<const char*, const char*> mistakes[] = {
        {R"({"sprite": "gone.jpg"})", "missing picture: gone.jpg"},
        {R"({"text": "mail.title"})", "missing text: mail.title"},
        {R"({"button": "a.png", "title": "Buy"})", "missing text: Buy"},
        {R"({"text": "0/5", "style": "loud"})", "no such text style: loud"},
        {R"({"veil": "mauve"})", "no such colour: mauve"},
        {R"({"sprite": "a.png", "postion": 3})", "unknown property of a.png: postion"},
        {R"({"at": "rihgt-20"})", "no such place: rihgt-20"},
        {R"({"size": "full"})", "no such size: full"},
        {R"({"layout": "Nowhere"})", "no such layout: Nowhere"},
        {R"({"layout": "Bad"})", "contains itself: Bad"},
        {R"({"layout": "Good", "set": {"title": "0"}})", "nothing to set: title"},
        {R"({"children": [{"name": "a"}, {"name": "a"}]})", "two nodes have the name a"},
    };
    // Each source is compiled under the name Bad, so the one that uses Bad contains itself. Good
    // is a single text without a name, which leaves "set" nothing to change.
    for (const auto& [source, problem] : mistakes) {
        Layouts layouts = layoutsOf({{"Bad", source}, {"Good", R"({"text": "0/5"})"}});
        layouts.compile("Bad");
        // Exactly one problem is wanted, so a mistake must not draw further messages after it. It
        // also shows that "0/5" passes as a text although hasText denies it.
        ASSERT_EQ(layouts.problems().size(), 1u) << source;
        EXPECT_EQ(layouts.problems().front(), std::string("Bad: ") + problem);
    }
}
