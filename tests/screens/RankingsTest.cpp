// The boards on which players and guilds are compared.

#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "scene/Director.h"
#include "scene/Label.h"
#include "tests/screens/TownTest.h"

namespace {

const Belongings known{.profile = parseJson(R"({"expAll": 400000, "diamond": 5000, "name": "Marigold"})")};

// Searches depth first for a label with exactly this text. A hidden node ends the search below it,
// so a label in a folded part counts as absent even if it still exists. The result belongs to the
// scene and is good until the scene changes.
const Node* findText(const Node& node, std::string_view text) {
    if (!node.isVisible()) return nullptr;
    if (const auto* label = dynamic_cast<const Label*>(&node); label && label->text() == text) return &node;
    for (const auto& child : node.children())
        if (const Node* found = findText(*child, text)) return found;
    return nullptr;
}

// For labels that have no name to tap by. The middle is worked out in the label's own space and
// then converted: one of 80 by 20 is touched at its point (40, 10).
bool tapText(Driver& play, std::string_view text) {
    const Node* label = findText(*director.runningScene(), text);
    if (!label) return false;
    const Size size = label->contentSize();
    play.tapAt(label->toWorld({size.width / 2, size.height / 2}));
    return true;
}

// Sends a request and lets the game run until its callback has fired. ASSERT_TRUE needs a function
// returning void, and a failure leaves this helper while the test goes on.
void enter(Driver& play, HttpAction action, HttpParameters parameters = {}) {
    bool isThere = false;
    dispatcher.doAction(action, std::move(parameters), [&] { isThere = true; });
    ASSERT_TRUE(play.waitUntil([&] { return isThere; }));
}

}  // namespace

TEST(Rankings, EachShowsWhereOneStandsAndWhoTheOthersAre) {
    TownDriver play({}, known);
    enter(play, request::ARENA_GET_ARENA);
    play.drag({300, 300}, {700, 300}, 1);
    play.tap("rankListItem");
    ASSERT_TRUE(play.waitUntil([&] { return play.reads("Arena rank: "); }));
    play.seconds(2);
    play.tap("headIcon");
    ASSERT_TRUE(play.waitFor("areaheroFp"));
    // Compares text, not numbers: an empty label and a plain "0" both fail, and a power such as
    // "1234" passes.
    EXPECT_GT(play.read("areaheroFp"), "0") << "a power";
    play.seconds(0.5);
    play.tap("areaheroFp");
    ASSERT_TRUE(play.waitUntilGone("areaheroFp")) << "wherever the card is touched";

    ASSERT_TRUE(tapText(play, "Guilds"));
    ASSERT_TRUE(play.waitUntil([&] { return play.reads("Activity: "); }));
    EXPECT_FALSE(play.isShown("comparelabel")) << "in no guild";
    // The board has been fetched by now. Folding it, unfolding it and choosing Activity must do
    // without the server, so the count of requests has to stay the same.
    const int asked = play.log.count("request");
    tapText(play, "Guilds");
    EXPECT_FALSE(findText(*director.runningScene(), "Activity")) << "folded away";
    tapText(play, "Guilds");
    EXPECT_TRUE(findText(*director.runningScene(), "Activity"));
    tapText(play, "Activity");
    EXPECT_EQ(play.log.count("request"), asked);

    play.tap("backItem");
    EXPECT_TRUE(play.waitUntilGone("dragonsHead"));
    EXPECT_TRUE(play.isShown("rankListItem"));
}

TEST(Rankings, OnesOwnGuildStandsInTheListWhereverItIs) {
    TownDriver play({}, known);
    enter(play, request::GUILD_CREATE_LEAGUE, {"Lamplighters", "equip_1002"});
    play.change([](Documents& documents) {
        // The rivals get 9000 each, to stand above the guild just founded. With 55 of them ahead
        // its rank is 56 or worse.
        for (int number = 1; number <= 55; ++number) {
            const std::string id = std::to_string(50000 + number);
            documents.open("guild", id).set("id", id);
            documents.open("guild", id).set("name", "Others");
            documents.open("guild", id).set("activeValue", 9000);
        }
    });
    openScreen(Screen::Rankings, Value::list({11, 12}));
    ASSERT_TRUE(play.waitUntil([&] { return play.reads("Lamplighters"); }));
    play.seconds(2);
    // Twelve drags of 300 units carry the list far from its start, and the pause afterwards lets
    // it come to rest before the tap.
    for (int i = 0; i < 12; ++i) play.drag({600, 150}, {600, 450}, 0.1);
    play.seconds(2);
    play.tap("headIcon");
    ASSERT_TRUE(play.waitFor("guildname"));
    EXPECT_EQ(play.read("guildname"), "Lamplighters");
    EXPECT_EQ(play.read("guildleadername"), "Marigold");
    // Turned into a number first, since as text "9" would rank above "55".
    EXPECT_GT(Value(play.read("guildrank")).integer(), 55);
}
