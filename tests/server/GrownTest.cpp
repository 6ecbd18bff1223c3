// Rules that players meet later, with what they will have by then.

#include "tests/server/ServerTest.h"

namespace {

// Plays the rules for a single player against a running server: a test writes the goods it needs
// into the player's stored documents, sends requests, and compares the replies or the refusal
// codes. own registers the player and hands the edits to change, which works on the documents
// while the server is stopped and then connects again under the same session. ask returns what a
// request brought, refusal its reply code. The steps of a test share that one player, so what an
// earlier request paid or gained decides what a later one finds.
class GrownTest : public ServerTest {
protected:
    // A player who owns this much, and whose hero_1001 looks like this.
    void own(const Value& profile, const Value& items, const Value& hero = {}) {
        const std::string id = caller->registerAs("ada")["player"]["id"].text();
        change(id, [&](const Value& player) {
            for (const auto& [key, value] : profile.entries()) player["profile"].set(key, value);
            for (const auto& [key, value] : items.entries()) player["items"].set(key, value);
            for (const auto& [key, value] : hero.entries()) player["heros"]["hero_1001"].set(key, value);
        });
    }
    template <class Work>
    void change(const std::string& id, Work&& work) {
        whileStopped([&](Documents& documents) { work(documents.open("player", id)); });
        // The session id has to be copied out first, because emplace destroys the old Caller
        // before it builds the new one. With the id carried over, the player goes on without a new
        // login.
        const std::string sid = caller->sid;
        caller.emplace(server.address()).sid = sid;
    }
    Value ask(HttpAction action, const Value& parameters) { return caller->info(action, parameters); }
    std::int64_t refusal(HttpAction action, const Value& parameters) { return caller->code(action, parameters); }
    static Value worn(double enchantExp) {
        return Value::table({{"enchantExp", Value::table({{"expAll", enchantExp}})}});
    }
    static Value allWorn(double enchantExp) {
        Value equip = Value::table();
        for (const char* slot : {"0", "1", "2", "3", "4", "5"}) equip.set(slot, worn(enchantExp));
        return equip;
    }

    std::optional<Caller> caller{server.address()};
};

TEST_F(GrownTest, craftingUsesUpTheRecipe) {
    own(Value::table({{"gold", 10000}}),
        Value::table({{"equip_1003", 1}, {"equip_1007", 2}, {"equip_shard_7001", 25}, {"scroll_shard_4001", 11}}));
    const Value made = ask(request::COMBINE_ITEM, Value::list({"equip_2003"}));
    EXPECT_EQ(toJson(made["pay"]), R"({"items":{"equip_1003":1,"equip_1007":1},"gold":600})");
    EXPECT_EQ(toJson(made["gain"]), R"({"items":{"equip_2003":1}})");
    // The one equip_1003 is used up while an equip_1007 is left, so a single missing part is
    // enough for 1101.
    EXPECT_EQ(refusal(request::COMBINE_ITEM, Value::list({"equip_2003"})), 1101);

    EXPECT_EQ(refusal(request::COMBINE_SHARD, Value::list({"scroll_shard_4001", 0})), 1105);
    const Value scrolls = ask(request::COMBINE_SHARD, Value::list({"scroll_shard_4001", 2}));
    EXPECT_EQ(scrolls["pay"]["items"]["scroll_shard_4001"].integer(), 10);
    EXPECT_EQ(scrolls["gain"]["items"]["scroll_4001"].integer(), 2);
    EXPECT_EQ(
        ask(request::COMBINE_SHARD, Value::list({"equip_shard_7001", 1}))["gain"]["items"]["equip_7001"].integer(), 1);
    // Two shortages are told apart by code: 1101 for missing things, 1102 for missing gold. The 25
    // parts must therefore last for a second piece, and the 10000 gold must not.
    EXPECT_EQ(refusal(request::COMBINE_SHARD, Value::list({"equip_shard_7001", 1})), 1102) << "enough parts, no gold";
}

TEST_F(GrownTest, soulStonesBringHeroesAndStars) {
    own(Value::table({{"gold", 12000}}), Value::table({{"soul_1103", 10}, {"soul_1001", 20}}));
    const Value summoned = ask(request::COMBINE_SHARD, Value::list({"soul_1103"}));
    EXPECT_EQ(summoned["gain"]["heros"]["hero_1103"]["starLevel"].integer(), 1);
    EXPECT_EQ(refusal(request::COMBINE_SHARD, Value::list({"soul_1103"})), 1112) << "owned already";
    EXPECT_EQ(refusal(request::COMBINE_SHARD, Value::list({"soul_1101"})), 1101);
    EXPECT_EQ(ask(request::HERO_UPSTAR, Value::list({"hero_1001"}))["heroInfo"]["hero_1001"]["starLevel"].integer(), 2);
    EXPECT_EQ(refusal(request::HERO_UPSTAR, Value::list({"hero_1001"})), 1101);
}

TEST_F(GrownTest, aNewRankUsesUpThePiecesAndReturnsPolish) {
    own({}, {}, Value::table({{"equip", allWorn(50)}, {"rankLevel", 2}}));
    const Value raised = ask(request::HERO_UPRANK, Value::list({"hero_1001"}));
    EXPECT_EQ(raised["heroInfo"]["hero_1001"]["rankLevel"].integer(), 3);
    EXPECT_FALSE(raised["heroInfo"]["hero_1001"]["equip"]["0"].isTable());
    // 80 % of 300 in materials worth 150, 45, 15 and 5.
    EXPECT_EQ(toJson(raised["gain"]["items"]), R"({"stuff_008":1,"stuff_007":2})");
    EXPECT_EQ(refusal(request::HERO_UPRANK, Value::list({"hero_1001"})), 1101) << "nothing worn";
}

TEST_F(GrownTest, enchantingStopsAtTheHighestLevel) {
    own(Value::table({{"gold", 50000}, {"diamond", 500}}), Value::table({{"stuff_005", 40}}),
        Value::table({{"equip", allWorn(0)}, {"rankLevel", 2}}));
    // The materials go to slot 3. Each stuff_005 is worth 5, since ten of them bring 50.
    const auto enchant = [&](int count) { return Value::list({"hero_1001", 3, Value::table({{"stuff_005", count}})}); };
    const Value better = ask(request::EQUIP_ENCHANT, enchant(10));
    EXPECT_EQ(better["heroInfo"]["hero_1001"]["equip"]["3"]["enchantExp"]["expAll"].integer(), 50);
    EXPECT_EQ(better["pay"]["gold"].integer(), 50 * 80);
    EXPECT_EQ(refusal(request::EQUIP_ONE_KEY_ENCHANT, Value::list({"hero_1001", 3})), 1106) << "a VIP privilege";
    // Twenty more would bring 100 and make 150, but the total stops at 120.
    EXPECT_EQ(ask(request::EQUIP_ENCHANT, enchant(20))["heroInfo"]["hero_1001"]["equip"]["3"]["enchantExp"]["expAll"]
                  .integer(),
              120);
    // At most 30 of the 40 stuff_005 have been used, so it is the limit that refuses and not an
    // empty bag.
    EXPECT_EQ(refusal(request::EQUIP_ENCHANT, enchant(1)), 1112) << "nothing left to gain";
    EXPECT_EQ(refusal(request::EQUIP_ENCHANT, Value::list({"hero_1001", 2, Value::table()})), 1105);
}

TEST_F(GrownTest, itemsDoWhatTheyPromise) {
    own(Value::table({{"strength", 450}}), Value::table({{"bagNormal_001", 2},
                                                         {"bagNormal_002", 1},
                                                         {"bagRandom_001", 3},
                                                         {"stuff_018", 3},
                                                         {"stuff_020", 1},
                                                         {"stuff_022", 1}}));
    const auto use = [](const char* id, int count) { return Value::list({Value::table({{id, count}})}); };
    EXPECT_EQ(toJson(ask(request::USE_ITEM_NEW, use("bagNormal_001", 2))["useBag"]),
              R"({"stuff_010":10,"stuff_006":10,"gold":10000})");
    EXPECT_EQ(refusal(request::USE_ITEM_NEW, use("bagNormal_002", 1)), 1106) << "for a higher level";
    EXPECT_GE(ask(request::USE_ITEM_NEW, use("bagRandom_001", 3))["useBag"].size(), 1u);
    EXPECT_EQ(ask(request::USE_ITEM_NEW, use("stuff_022", 1))["box"].size(), 10u);
    EXPECT_EQ(ask(request::USE_SKILLPOINT_ITEM, use("stuff_020", 1))["gain"]["skillPoint"].integer(), 10);
    EXPECT_EQ(refusal(request::USE_SKILLPOINT_ITEM, use("stuff_018", 1)), 1112);
    ask(request::ITEM_USE_STRENGTHITEM, use("stuff_018", 1));
    // The first use is let through at 450 and lifts strength past 500, where the next one is
    // refused. Three stuff_018 are handed out, so this cannot be a shortage.
    EXPECT_EQ(refusal(request::ITEM_USE_STRENGTHITEM, use("stuff_018", 1)), 1107) << "above 500";
}

TEST_F(GrownTest, whatAFullBagCannotTakeWaitsInOneParcel) {
    // A stack ends at 9999, so there is room for four more stuff_010 and for no stuff_006.
    own(Value::table({{"diamond", 1000}, {"expAll", 1000}, {"gold", 1000000}}),
        Value::table({{"stuff_010", 9995}, {"stuff_006", 9999}}));
    const auto parcel = [&](const Value& reply) { return reply["mails"]["0"]["items"].text(); };
    ask(request::PLAYER_SYNC_DATA, Value::list());  // the merchant comes with a bundle
    const Value bought = ask(request::ADVENTURESHOP_BUY_SHOP, Value::list({10}));
    // The bundle brings 20 of each of three things: of stuff_010 4 fit and 16 go to the parcel,
    // all 20 stuff_006 go there, and stuff_021 fits whole.
    EXPECT_EQ(toJson(bought["gain"]), R"({"items":{"stuff_010":4,"stuff_021":20}})");
    EXPECT_EQ(parcel(bought), R"({"stuff_010":16,"stuff_006":20})");

    const Value mails = ask(request::PLAYER_SYNC_DATA, Value::list())["mails"];
    change("10001", [](const Value& player) { player["items"].set("bagNormal_001", 1); });
    const Value opened = ask(request::USE_ITEM_NEW, Value::list({Value::table({{"bagNormal_001", 1}})}));
    // The bag adds 5 of each to what is waiting already: 16 + 5 and 20 + 5.
    EXPECT_EQ(parcel(opened), R"({"stuff_010":21,"stuff_006":25})");
    EXPECT_EQ(opened["mails"].size(), mails.size()) << "one parcel";

    const Value kept = ask(request::MAIL_GETAWARD, Value::list({opened["mails"]["0"]["id"]}));
    EXPECT_EQ(parcel(kept), parcel(opened)) << "still no room";

    // Selling 100 of each brings both stacks down to 9899, which leaves more than enough room for
    // 21 and 25.
    ask(request::SALE_ITEM, Value::list({Value::table({{"stuff_010", 100}, {"stuff_006", 100}})}));
    // The id is read from the latest reply, so the test holds whether or not the failed claim gave
    // the parcel a new one.
    const Value claimed = ask(request::MAIL_GETAWARD, Value::list({kept["mails"]["0"]["id"]}));
    EXPECT_EQ(toJson(claimed["gain"]["items"]), R"({"stuff_010":21,"stuff_006":25})");
    EXPECT_EQ(claimed["mails"].size(), mails.size() - 1);
}

TEST_F(GrownTest, theFirstGoldenKeysBringHeroesOrSoulStones) {
    own({}, Value::table({{"stuff_023", 12}}));
    for (int beginner = 0; beginner < 4; ++beginner) {
        // Emptying chests makes the next three draws the first ones again. player is const, so set
        // is called on a copy, which still refers to the same stored table.
        change("10001", [](const Value& player) { Value(player).set("chests", Value::table()); });
        for (int key = 0; key < 3; ++key) {
            const Value drawn = ask(request::USE_ITEM_NEW, Value::list({Value::table({{"stuff_023", 1}})}))["box"]["0"];
            const std::string thing = drawn["itemId"].text();
            EXPECT_TRUE(thing.starts_with("hero_") || thing.starts_with("soul_")) << thing;
        }
    }
}

TEST_F(GrownTest, tenGoldenDrawsHoldAHero) {
    own(Value::table({{"diamond", 30 * 2590}}), {});
    // A single lucky draw would prove little, so it is repeated; the diamonds last for exactly
    // thirty at 2590 each.
    for (int i = 0; i < 30; ++i) {
        const std::vector<Value> drawn = ask(request::BOX_GOLDEN_TREASURE_TEN, {})["boxes"].rows();
        EXPECT_EQ(drawn.size(), 10u);
        EXPECT_TRUE(
            std::ranges::any_of(drawn, [](const Value& thing) { return thing["itemId"].text().starts_with("hero_"); }));
    }
}

// Clients add up some coins and replace others.
TEST_F(GrownTest, coinsOfTheModesAreToldAsClientsCountThem) {
    own(Value::table({{"goldPVP", 100}, {"goldTOR", 200}, {"goldPeak", 300}, {"goldRaid", 400}}), {});
    change("10001", [](const Value& player) {
        player["mail"]["mails"].at(0).set("items", R"({"goldPVP":1,"goldTOR":2,"goldPeak":3,"goldRaid":4})");
    });
    const Value claimed = ask(request::MAIL_GETAWARD, Value::list({1}));
    // Arena and tower coins come back as new totals, 100 + 1 and 200 + 2, the other two as the
    // amount added, 3 and 4.
    EXPECT_EQ(claimed["arena"]["goldPVP"].integer(), 101);
    EXPECT_EQ(claimed["tower"]["goldTOR"].integer(), 202);
    EXPECT_EQ(claimed["gain"]["goldPeak"].integer(), 3);
    EXPECT_EQ(claimed["gain"]["goldRaid"].integer(), 4);
}

TEST_F(GrownTest, eliteStagesAllowThreeVictoriesADay) {
    own(Value::table({{"expAll", 400}, {"strength", 400}, {"vipScore", 10}, {"diamond", 40}}), {});
    // One whole battle, start and end. The end is sent only after an accepted start, and the code
    // of the start is what is returned.
    const auto win = [&] {
        const std::int64_t code =
            refusal(request::STAGE_ELITE_GET_AWARD, Value::list({"stageL_01_01", Value::table()}));
        if (code == 200)
            ask(request::STAGE_ELITE_BATTLE_END,
                Value::list({Value::list({"hero_1001"}), "stageL_01_01", 3, Value::table()}));
        return code;
    };
    EXPECT_EQ(win(), 1112) << "the campaign's own stage comes first";
    ask(request::STAGE_NORMAL_GET_AWARD, Value::list({"stageN_01_01", Value::table()}));
    ask(request::STAGE_NORMAL_BATTLE_END, Value::list({Value::list({"hero_1001"}), "stageN_01_01", 1, Value::table()}));
    for (int i = 0; i < 3; ++i) EXPECT_EQ(win(), 200);
    EXPECT_EQ(win(), 1112);
    const Value bought = ask(request::STAGE_BUY_SWEEPTIMES, Value::list({"stageL_01_01"}));
    EXPECT_EQ(toJson(bought["stage"]["eliteRecord"]["stageL_01_01"]), R"({"result":3,"times":0,"buyTimes":1})");
    for (int i = 0; i < 3; ++i) EXPECT_EQ(win(), 200);
    EXPECT_EQ(refusal(request::STAGE_BUY_SWEEPTIMES, Value::list({"stageL_01_01"})), 1106);
    now += 86400;
    // The three victories of the day before no longer count, so there is nothing to pay for and
    // the reply has no pay.
    EXPECT_FALSE(ask(request::STAGE_BUY_SWEEPTIMES, Value::list({"stageL_01_01"})).has("pay")) << "a new day";
    EXPECT_EQ(win(), 200);
}

}  // namespace
