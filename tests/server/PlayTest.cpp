// What is paid is taken, what is won is given, and limits hold.

#include "app/network/ReplyCodes.h"
#include "tests/server/ServerTest.h"

namespace {

// What the client's models would hold after all replies so far.
struct Purse {
    // Totals in player and items replace what is held, then gain and pay are counted on top. A
    // reply that told the same thing both ways would therefore count twice: a total of 120 gold
    // with a gain of 5 ends at 125.
    void absorb(const Value& info) {
        for (const auto& [id, amount] : info["player"].entries()) {
            if (amount.isNumber()) amounts[id] = amount.integer();
        }
        for (const auto& [id, count] : info["items"].entries()) amounts[id] = count.integer();
        add(info["gain"], 1);
        add(info["pay"], -1);
    }
    // A thing never heard of counts as 0, and asking for it leaves no entry behind.
    std::int64_t operator[](const std::string& id) const { return amounts.contains(id) ? amounts.at(id) : 0; }

private:
    // Goods lie one level deeper, in a table that the first loop passes over because it is no
    // number. Paying {gold: 50, items: {stuff_012: 1}} takes 50 gold and one stuff_012.
    void add(const Value& changes, int sign) {
        for (const auto& [id, amount] : changes.entries()) {
            if (amount.isNumber()) amounts[id] += sign * amount.integer();
        }
        for (const auto& [id, count] : changes["items"].entries()) amounts[id] += sign * count.integer();
    }
    std::map<std::string, std::int64_t> amounts;
};

class PlayTest : public ServerTest {
protected:
    // The reply to the registration holds the starting totals, on which the later changes build.
    PlayTest() { purse.absorb(caller.registerAs("ada")); }

    // For requests whose effects the purse must follow. Asking through caller directly changes the
    // server's amounts without the purse hearing of it.
    Value ask(HttpAction action, const Value& parameters = Value::list()) {
        const Value info = caller.info(action, parameters);
        purse.absorb(info);
        return info;
    }
    // Returns just the code, 200 included, and keeps the reply from the purse. A test that lets a
    // request succeed this way can no longer rely on expectSameAmounts.
    int refusal(HttpAction action, const Value& parameters = Value::list()) {
        return static_cast<int>(caller.code(action, parameters));
    }
    // The server's own account of what the replies added up to.
    void expectSameAmounts() {
        // Compares with a second purse that knows only the full account. It is fetched past ask,
        // as its totals would otherwise overwrite the very sums that are to be checked.
        Purse told;
        told.absorb(caller.info(request::PLAYER_FLUSHDATA));
        for (const char* id :
             {"gold", "diamond", "strength", "expAll", "skillPoint", "stuff_010", "stuff_012", "equip_1001"})
            EXPECT_EQ(purse[id], told[id]) << id;
    }
    // Gives a new player something to spend; before it, what costs diamonds is refused with 1103.
    void claimFirstMail() {
        const Value mails = caller.info(request::PLAYER_FLUSHDATA)["mails"];
        ask(request::MAIL_GETAWARD, Value::list({mails["0"]["id"]}));
    }
    // A fight has to be begun before its end is accepted, so two requests go out, to the elite
    // stages if the name starts with stageL. The stars are passed on as they are, and -1 stands
    // for a defeat.
    Value win(const std::string& stage, int stars = 3) {
        const bool elite = stage.starts_with("stageL");
        ask(elite ? request::STAGE_ELITE_GET_AWARD : request::STAGE_NORMAL_GET_AWARD,
            Value::list({stage, Value::table()}));
        return ask(elite ? request::STAGE_ELITE_BATTLE_END : request::STAGE_NORMAL_BATTLE_END,
                   Value::list({Value::list({"hero_1001"}), stage, stars, Value::table()}));
    }

    Caller caller{server.address()};
    Purse purse;
};

TEST_F(PlayTest, mailIsClaimedOnce) {
    const Value mail = caller.info(request::PLAYER_FLUSHDATA)["mails"]["0"];
    // The goods attached to a mail are a JSON text inside the reply, hence the second parse.
    const std::int64_t gold = purse["gold"], attached = parseJson(mail["items"].text())["gold"].integer();
    EXPECT_TRUE(ask(request::MAIL_GETAWARD, Value::list({mail["id"]}))["mails"].empty());
    EXPECT_EQ(purse["gold"], gold + attached);
    EXPECT_EQ(refusal(request::MAIL_GETAWARD, Value::list({mail["id"]})), 1112);
    expectSameAmounts();
}

TEST_F(PlayTest, diamondsBuyGoldUpToTheLimitOfTheDay) {
    EXPECT_EQ(refusal(request::GET_GOLD_WITH_DIAMOND, Value::list({0})), 1103);
    claimFirstMail();
    const std::int64_t diamonds = purse["diamond"], gold = purse["gold"];
    const Value first = ask(request::GET_GOLD_WITH_DIAMOND, Value::list({0}))["getmoney"]["0"];
    EXPECT_EQ(purse["diamond"], diamonds - first["price"].integer());
    EXPECT_EQ(purse["gold"], gold + first["crimoney"].integer());
    // The rest of the present stage would be five more, but only one is left today.
    EXPECT_EQ(ask(request::GET_GOLD_WITH_DIAMOND, Value::list({1}))["getmoney"].size(), 1u);
    EXPECT_EQ(refusal(request::GET_GOLD_WITH_DIAMOND, Value::list({0})), 1110);
    expectSameAmounts();

    // The game day changes at 5 o'clock. Seventeen hours lead there, so the test's clock starts at
    // noon; one second is held back to try the moment before.
    now += 17 * 3600 - 1;
    EXPECT_EQ(refusal(request::GET_GOLD_WITH_DIAMOND, Value::list({0})), 1110) << "before 5 o'clock";
    now += 1;
    EXPECT_EQ(refusal(request::GET_GOLD_WITH_DIAMOND, Value::list({0})), 200) << "a new game day";
}

TEST_F(PlayTest, staminaComesBackWithTime) {
    const std::int64_t full = purse["strength"];
    // Beginning a fight costs one strength.
    ask(request::STAGE_NORMAL_GET_AWARD, Value::list({"stageN_01_01", Value::table()}));
    EXPECT_EQ(purse["strength"], full - 1);
    // 361 seconds are enough for one point to come back.
    now += 361;
    EXPECT_EQ(ask(request::PLAYER_SYNC_DATA)["player"]["strength"].integer(), full);
    // Ten more hours must not lift strength above where it started.
    now += 36000;
    EXPECT_EQ(ask(request::PLAYER_SYNC_DATA)["player"]["strength"].integer(), full);
}

TEST_F(PlayTest, victoriesOpenTheNextStageAndPayOnce) {
    EXPECT_EQ(refusal(request::STAGE_NORMAL_GET_AWARD, Value::list({"stageN_01_02", Value::table()})), 1112);
    // The same report is sent before the fight, after it and once more. Only the one that follows
    // a begun fight counts, and it uses that fight up.
    const Value end = Value::list({Value::list({"hero_1001"}), "stageN_01_01", 3, Value::table()});
    EXPECT_EQ(refusal(request::STAGE_NORMAL_BATTLE_END, end), 1112) << "a victory without a fight";

    const Value begun = ask(request::STAGE_NORMAL_GET_AWARD, Value::list({"stageN_01_01", Value::table()}));
    const Value won = ask(request::STAGE_NORMAL_BATTLE_END, end);
    std::size_t found = 0;
    // The beginning lists the loot piece by piece, the end puts like things together. Two of a
    // kind are two rows at first, then one row with itemAmount 2, so the amounts are added up.
    for (const Value& thing : won["loot"].rows()) found += static_cast<std::size_t>(thing["itemAmount"].integer());
    EXPECT_EQ(begun["loot"].size(), found);
    EXPECT_EQ(won["stage"]["currentNormal"].text(), "stageN_01_02");
    EXPECT_EQ(won["stage"]["normalRecord"]["stageN_01_01"]["result"].integer(), 3);
    EXPECT_EQ(purse["expAll"], 6);
    EXPECT_EQ(refusal(request::STAGE_NORMAL_BATTLE_END, end), 1112) << "the same victory again";
    expectSameAmounts();

    // A defeat costs the way there, and nothing else.
    const std::int64_t stamina = purse["strength"], gold = purse["gold"];
    // The -1 reports a defeat. The strength was taken when the fight began.
    win("stageN_01_02", -1);
    EXPECT_EQ(purse["strength"], stamina - 1);
    EXPECT_EQ(purse["gold"], gold);
    // The defeat on stageN_01_02 leaves what comes after it closed.
    EXPECT_EQ(refusal(request::STAGE_NORMAL_GET_AWARD, Value::list({"stageND_01_03", Value::table()})), 1112);
}

TEST_F(PlayTest, aClearedStageCanBeSweptWithTickets) {
    claimFirstMail();
    const Value sweep = Value::list({"stageN_01_01", 1, false});
    // A victory, but sweeping asks for three stars, which the next one brings.
    win("stageN_01_01", 2);
    EXPECT_EQ(refusal(request::STAGE_SWEEP_NORMAL, sweep), 1112) << "two stars are too few";
    win("stageN_01_01");
    win("stageN_01_02");
    EXPECT_EQ(refusal(request::STAGE_SWEEP_NORMAL, sweep), 1101) << "no ticket";
    // The stageND fight brings the stuff_012 that sweeping uses up. It can be won just once, so
    // tickets do not come from repeating it.
    win("stageND_01_03");
    ASSERT_GE(purse["stuff_012"], 1);
    EXPECT_EQ(refusal(request::STAGE_NORMAL_GET_AWARD, Value::list({"stageND_01_03", Value::table()})), 1112) << "once";
    win("stageN_01_03");
    const std::int64_t tickets = purse["stuff_012"], exp = purse["expAll"];
    const Value swept = ask(request::STAGE_SWEEP_NORMAL, Value::list({"stageN_01_03", 1, false}));
    EXPECT_EQ(swept["loot"].size(), 1u);
    EXPECT_FALSE(swept["extraExp"].empty()) << "however little experience it is worth";
    EXPECT_EQ(purse["stuff_012"], tickets - 1);
    // A sweep brings the same 6 experience as a victory that is fought.
    EXPECT_EQ(purse["expAll"], exp + 6);
    EXPECT_EQ(refusal(request::STAGE_SWEEP_NORMAL, Value::list({"stageN_01_01", 2, true})), 1106) << "several at once";
    expectSameAmounts();
}

TEST_F(PlayTest, starsOpenTheBoxesOfTheirChapter) {
    const Value chapter = Value::list({"stage_01"});
    // stageND_01_03 adds no stars, so these three victories make 3 + 3 = 6. The next makes 9,
    // which passes the 8 that the first box asks for.
    for (const char* stage : {"stageN_01_01", "stageN_01_02", "stageND_01_03"}) win(stage);
    EXPECT_EQ(refusal(request::STAGE_GETNORMAL_STAGESTAR, chapter), 1112) << "six stars of eight";
    win("stageN_01_03");
    const std::int64_t diamonds = purse["diamond"];
    EXPECT_EQ(ask(request::STAGE_GETNORMAL_STAGESTAR, chapter)["stage"]["getStatus"]["normal"]["stage_01"].size(), 1u);
    EXPECT_EQ(purse["diamond"], diamonds + 20);
    // The opened box stays shut, and 9 stars are too few for another.
    EXPECT_EQ(refusal(request::STAGE_GETNORMAL_STAGESTAR, chapter), 1112);
}

TEST_F(PlayTest, theTutorialLeadsBackToTheFirstFightUntilItIsWon) {
    constexpr int before = 10401, after = 10502;
    // Logs in again, as a client does that was closed and reopened, since this is when the step
    // decides where the tutorial goes on. A fight that has begun outlives the new session.
    const auto toldStep = [this] { return caller.logInAs("ada")["info"]["player"]["step"].integer(); };
    const auto fight = [&](int stars) {
        // The step after the fight is already sent when it begins. The server must not tell it
        // before a victory is reported, or a player who left midway would skip the fight.
        ask(request::STAGE_NORMAL_GET_AWARD, Value::list({"stageN_01_01", Value::table(), after}));
        EXPECT_EQ(toldStep(), before) << "left in the middle";
        ask(request::STAGE_NORMAL_BATTLE_END,
            Value::list({Value::list({"hero_1001"}), "stageN_01_01", stars, Value::table(), after}));
    };
    fight(-1);
    EXPECT_EQ(toldStep(), before) << "lost";
    fight(3);
    EXPECT_EQ(toldStep(), after);
}

TEST_F(PlayTest, heroesWearEatAndLearn) {
    // Slot 4 takes the piece of which a new player has one.
    const Value worn =
        ask(request::HERO_ACCOUNTER_EQUIP, Value::list({"hero_1001", 4, 10508}))["heroInfo"]["hero_1001"];
    // The default of -1 tells a missing entry from a piece that really starts with 0.
    EXPECT_EQ(worn["equip"]["4"]["enchantExp"]["expAll"].integer(-1), 0);
    EXPECT_EQ(purse["equip_1001"], 0);
    EXPECT_EQ(refusal(request::HERO_ACCOUNTER_EQUIP, Value::list({"hero_1001", 4})), 1112) << "worn already";
    EXPECT_EQ(refusal(request::HERO_ACCOUNTER_EQUIP, Value::list({"hero_1001", 0})), 1101) << "not owned";
    EXPECT_EQ(refusal(request::HERO_UPRANK, Value::list({"hero_1001"})), 1101);
    // The number sent along with the piece of equipment was kept as the player's step.
    EXPECT_EQ(caller.info(request::PLAYER_FLUSHDATA)["player"]["step"].integer(), 10508);

    // A hero does not outgrow the team; what is fed counts all the same.
    const std::int64_t cakes = purse["stuff_010"];
    const Value fed = ask(request::HERO_ADD_EXP, Value::list({Value::table({{"hero_1001", 2}}), "stuff_010"}));
    EXPECT_EQ(fed["heroInfo"]["hero_1001"]["expAll"].integer(), 30);
    EXPECT_EQ(purse["stuff_010"], cakes - 2);
    // More than the player owns: the whole request is refused, and no part of it is used up.
    EXPECT_EQ(refusal(request::HERO_ADD_EXP, Value::list({Value::table({{"hero_1001", 50}}), "stuff_010"})), 1101);
    EXPECT_EQ(refusal(request::HERO_UP_SKILL, Value::list({"hero_1001", Value::table({{"0", 1}})})), 1106);

    while (purse["expAll"] < 36) win("stageN_01_01");
    // Six victories at 6 experience each make the 36. The team has grown by then, so one more
    // stuff_010 lifts the hero far enough for the skill that was refused with 1106 above.
    ask(request::HERO_ADD_EXP, Value::list({Value::table({{"hero_1001", 1}}), "stuff_010"}));
    const std::int64_t gold = purse["gold"], points = purse["skillPoint"];
    const Value taught = ask(request::HERO_UP_SKILL, Value::list({"hero_1001", Value::table({{"0", 2}})}));
    // A skill starts at 1, and two lessons make 3. Each costs a skill point, and gold as well.
    EXPECT_EQ(taught["heroInfo"]["hero_1001"]["skills"]["0"].integer(), 3);
    EXPECT_EQ(purse["skillPoint"], points - 2);
    EXPECT_LT(purse["gold"], gold);
    expectSameAmounts();
}

TEST_F(PlayTest, theTavernGivesTheFirstTeam) {
    // The number is the step of the tutorial, which may come along with the purchase.
    const Value bronze = ask(request::BOX_BRONZE_TREASURE, Value::list({10305}));
    EXPECT_EQ(bronze["boxes"]["0"]["itemId"].text(), "hero_1101");
    EXPECT_TRUE(bronze["gain"]["heros"].has("hero_1101"));
    EXPECT_FALSE(bronze.has("pay")) << "free";
    EXPECT_EQ(ask(request::BOX_GOLDEN_TREASURE, Value::list({10309}))["boxes"]["0"]["itemId"].text(), "hero_1201");
    // The player has no diamonds yet, so a treasure that is no longer free ends in 1103.
    EXPECT_EQ(refusal(request::BOX_GOLDEN_TREASURE), 1103) << "free once in two days";
    EXPECT_EQ(refusal(request::BOX_SOUL_TREASURE), 1106);
    const std::int64_t gold = purse["gold"];
    ask(request::BOX_BRONZE_TREASURE);
    EXPECT_EQ(purse["gold"], gold - 2500) << "not free again so soon";
    now += 601;
    EXPECT_EQ(refusal(request::BOX_BRONZE_TREASURE), 200);
}

TEST_F(PlayTest, namesBelongToOnePlayer) {
    Caller other{server.address()};
    other.registerAs("bob");
    const auto rename = [](Caller& who, const char* name) {
        return who.code(request::PLAYER_CHANGE_NAME, Value::list({name, 10401}));
    };
    EXPECT_EQ(rename(caller, "Proposed"), 200);
    EXPECT_EQ(rename(caller, "Proposed"), 200) << "to keep it is no change";
    // The name proposed before did not use up the free change.
    EXPECT_EQ(rename(caller, "Ada"), 200) << "the first one of her own is free";
    const Value profile = ask(request::PLAYER_CHANGE_HEAD_ICON, Value::list({"hero_1001"}))["player"];
    EXPECT_EQ(profile["renameLastTime"].integer(), now) << "a client that is not told takes the next one for free, too";
    // Names are compared without regard to case, to blanks around them and to the invisible
    // U+200B, so none of these passes as different from Ada.
    for (const char* alike : {"aDA", " Ada ", "A\u200Bda"}) EXPECT_EQ(rename(other, alike), 1117) << alike;
    // Blanks, the wide U+3000 and the invisible character make no name, alone or together.
    for (const char* nothing : {"", " \u3000", "\u200B"}) EXPECT_EQ(rename(other, nothing), 1118);
    // The forbidden word is found inside a longer one, too, and after the invisible character is
    // taken out.
    for (const char* staff : {"Administrator", "ad\u200Bmin"}) EXPECT_EQ(rename(other, staff), 1124) << staff;
    // Fourteen is the limit, and a Chinese character counts as two. This one has 15, eight
    // characters make 16, and the seven accepted below make exactly 14.
    EXPECT_EQ(rename(other, "fifteen letters"), 1119);
    EXPECT_EQ(rename(other, "八个字就太长了吧"), 1119);
    EXPECT_EQ(rename(other, "七个字正好可以"), 200);
    EXPECT_EQ(rename(caller, "Lovelace"), 1120) << "the next name a day later";
    now += 86400;
    // A day later the wait is over, so what is missing now are the diamonds, which the first mail
    // then brings.
    EXPECT_EQ(rename(caller, "Lovelace"), 1103) << "for diamonds";
    claimFirstMail();
    EXPECT_EQ(rename(caller, "Lovelace"), 200);
    now += 86400;
    // Another day has to pass first, or the refusal would be for the wait and not for Bob's name.
    EXPECT_EQ(rename(caller, "七个字正好可以"), 1117);
    EXPECT_GE(ask(request::GET_RANDOM_NAME)["randomName"].size(), 1u);
}

// The answer to a sale got lost. Before the player tries again, time passed and other things were asked for.
TEST_F(PlayTest, aRepeatedRequestCountsOnceHoweverMuchWentOn) {
    ask(request::CDKEY_USE_CDKEY, Value::list({"lamplight"}));
    const auto sell = [&](const char* number) {
        return caller.ask(request::SALE_ITEM, Value::list({Value::table({{"stuff_010", 2}})}), number)["info"];
    };
    // Not given to the purse, because the client never heard this answer.
    const Value lost = sell("7");
    // The 50 rounds take 50 * 40 = 2000 seconds and bring as many other numbered requests. The
    // answer to "7" has to be remembered through all of it.
    for (int i = 0; i < 50; ++i) {
        now += 40;
        ask(request::PLAYER_SYNC_DATA);
        const Value choice = Value::table({{"push_name_013", i % 2}});
        purse.absorb(caller.ask(request::PUSH_SWITCH, Value::list({choice}), "p" + std::to_string(i))["info"]);
    }
    const Value heard = sell("7");
    EXPECT_EQ(toJson(heard["gain"]), toJson(lost["gain"]));
    purse.absorb(heard);
    expectSameAmounts();
    // The two requests numbered 7 took 2 pieces together, not 4: 13 became 11. Number 8 is a sale
    // of its own and leaves 9.
    EXPECT_EQ(purse["stuff_010"], 11);
    purse.absorb(sell("8"));
    EXPECT_EQ(purse["stuff_010"], 9);
}

TEST_F(PlayTest, theTownHearsOfNewHeroes) {
    ask(request::BOX_BRONZE_TREASURE);
    EXPECT_TRUE(ask(request::INNERSHARE_REFRESH)["internalShare"].empty()) << "of nobody without a name";
    ask(request::PLAYER_CHANGE_NAME, Value::list({"Ada", 10401}));
    // Only a hero who comes after the player has a name makes news; the one from the bronze
    // treasure above does not appear.
    ask(request::BOX_GOLDEN_TREASURE);
    const Value news = ask(request::INNERSHARE_REFRESH)["internalShare"]["0"];
    EXPECT_EQ(news["action"].text(), "newHero");
    // Entry 4 of the parameters is the player's name and entry 5 the hero.
    EXPECT_EQ(news["params"]["4"].text(), "Ada");
    EXPECT_EQ(news["params"]["5"].text(), "hero_1201");
}

TEST_F(PlayTest, theFirstSharesOfADayAreRewarded) {
    const auto share = [&] { return ask(request::ACTIVITY_SHARE_SUCCESS)["share"]; };
    const std::int64_t diamonds = purse["diamond"];
    EXPECT_EQ(share()["gainawards"].at(0)["itemId"].text(), "diamond");
    EXPECT_GT(purse["diamond"], diamonds);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(share()["gainawards"].size(), 1u);
    const Value last = share();
    // Three shares are rewarded, the one above and two in the loop. The fourth is accepted but
    // brings nothing, and times stays at 3 until the next day.
    EXPECT_TRUE(last["gainawards"].empty());
    EXPECT_EQ(last["times"].integer(), 3);
    now += 86400;
    EXPECT_EQ(share()["gainawards"].size(), 1u);
    expectSameAmounts();
}

// Only the client says what the publisher has promised.
TEST_F(PlayTest, promisedDiamondsHaveLimits) {
    const auto receive = [&](const Value& diamonds) {
        return refusal(request::GET_REWARD_DIAMOND_DOWNLOAD, Value::list({diamonds}));
    };
    // Too many, fewer than none, none, and no number.
    for (const Value& wrong : {Value(1000000), Value(-5), Value(0), Value("many")}) EXPECT_NE(receive(wrong), 200);
    int received = 0;
    while (received < 20 && receive("100") == 200) ++received;
    // The amount may also come as text. The bound of 20 in the loop ends the test even if the
    // server never refused.
    EXPECT_EQ(received, 5);
}

TEST_F(PlayTest, giftCodesWorkOnceForEachPlayer) {
    const std::int64_t gold = purse["gold"];
    // Blanks around a code and its case do not matter, so the capitals below are the same code and
    // are refused as used. An unknown code gets a number of its own.
    EXPECT_EQ(ask(request::CDKEY_USE_CDKEY, Value::list({" LampLight "}))["cdkey"]["0"]["itemId"].text(), "gold");
    EXPECT_GT(purse["gold"], gold);
    EXPECT_EQ(refusal(request::CDKEY_USE_CDKEY, Value::list({"LAMPLIGHT"})), 1129);
    EXPECT_EQ(refusal(request::CDKEY_USE_CDKEY, Value::list({"SUNLIGHT"})), 1128);
    expectSameAmounts();
}

TEST_F(PlayTest, hostileParametersChangeNothing) {
    // The player should own something that a bad request could take or multiply.
    claimFirstMail();
    const Value before = caller.info(request::PLAYER_FLUSHDATA);
    // Each of these 21 requests meets each of the 26 texts below, fitting or not, which makes 546
    // attempts.
    const std::vector<HttpAction> changing{request::SALE_ITEM,
                                           request::COMBINE_SHARD,
                                           request::COMBINE_ITEM,
                                           request::USE_ITEM_NEW,
                                           request::USE_SKILLPOINT_ITEM,
                                           request::ITEM_USE_STRENGTHITEM,
                                           request::HERO_ADD_EXP,
                                           request::HERO_UP_SKILL,
                                           request::HERO_ACCOUNTER_EQUIP,
                                           request::HERO_UPRANK,
                                           request::HERO_UPSTAR,
                                           request::EQUIP_ENCHANT,
                                           request::EQUIP_ONE_KEY_ENCHANT,
                                           request::MAIL_GETAWARD,
                                           request::MAIL_READ,
                                           request::STAGE_SWEEP_NORMAL,
                                           request::STAGE_NORMAL_BATTLE_END,
                                           request::STAGE_BUY_SWEEPTIMES,
                                           request::STAGE_GETNORMAL_STAGESTAR,
                                           request::PLAYER_CHANGE_HEAD_FRAME,
                                           request::CDKEY_USE_CDKEY};
    // Broken JSON and wrong shapes come first. Then follow amounts that are negative, fractional,
    // huge or no number, things that cannot be sold or fed, a key given twice, a hero named twice,
    // slots that do not exist and pieces of SQL.
    const std::vector<const char*> texts{"",
                                         "null",
                                         "[]",
                                         "[null]",
                                         "{",
                                         "[[]]",
                                         "[{}]",
                                         R"([-1])",
                                         R"(["hero_1001","4; DROP TABLE documents"])",
                                         R"([{"stuff_010":-1}])",
                                         R"([{"stuff_010":0.5}])",
                                         R"([{"stuff_010":1e300}])",
                                         R"([{"stuff_010":"nan"}])",
                                         R"([{"gold":1}])",
                                         R"([{"diamond":1},"diamond"])",
                                         R"([{"stuff_010":2,"stuff_010":2}])",
                                         R"(["gold",1])",
                                         R"(["hero_1001",{"9":1}])",
                                         R"(["hero_1001",{"0":-1}])",
                                         R"(["hero_1001",-1])",
                                         R"(["hero_1001",99])",
                                         R"(["' OR 1=1 --"])",
                                         R"([["hero_1001","hero_1001"],"stageN_01_01",3,{}])",
                                         R"([{"hero_1001":1},"stuff_012"])",
                                         R"(["soul_1103"])",
                                         R"(["stageN_01_01",1000000000,true])"};
    for (const HttpAction action : changing) {
        for (const std::string text : texts) {
            const std::string name(action.wireName);
            // Signed correctly over the raw text, as otherwise the signature check would answer
            // 401 and the request would never be tried.
            const Value reply = caller.send(name, text, md5(name + text + caller.sid + buildSetting("signingKey")));
            // Codes from 1001 on are the game's own refusals, so neither 200 nor the 401 and 402
            // of the session will do. cannotStore is ruled out as well: the parameters have to be
            // the reason, not a failed write.
            EXPECT_GE(reply["code"].integer(), 1001) << name << " " << text;
            EXPECT_NE(reply["code"].integer(), cannotStore) << name << " " << text;
        }
    }
    // Compares the whole account as text. The clock stands still during the test, so nothing that
    // grows with time can make a difference.
    EXPECT_EQ(toJson(caller.info(request::PLAYER_FLUSHDATA)), toJson(before));
}

}  // namespace
