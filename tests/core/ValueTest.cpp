/*
 * Checks the record type that JSON is read into: lookups that never fail, handles that share one
 * record, tables that keep the order of insertion, and conversions that stay within a range. The
 * last test sends text through the parser and back.
 */
#include <gtest/gtest.h>

#include "core/Json.h"

TEST(Value, ReadingNeverFails) {
    const Value reply = parseJson(R"({"info":{"name":"Ann","level":"12","empty":"","zero":0,"no":false,"nil":null}})");
    const Value info = reply["info"];
    EXPECT_TRUE(reply["none"]["deeper"]["still"].isAbsent());
    EXPECT_TRUE(info["name"]["deeper"].isAbsent());
    EXPECT_EQ(info["level"].number(), 12);
    EXPECT_EQ(info["name"].number(7), 7);
    // Empty text and zero count as present; false and null don't, though null still differs from
    // an absent entry.
    EXPECT_TRUE(info["empty"].present());
    EXPECT_TRUE(info["zero"].present());
    EXPECT_FALSE(info["no"].present());
    EXPECT_FALSE(info["nil"].present());
    EXPECT_TRUE(info["nil"].isNull());
    EXPECT_TRUE(info["level"].sameId(Value(12)));
}

TEST(Value, PlainEnumerationsAreNumbers) {
    enum Kind { Second = 2 };
    EXPECT_EQ(toJson(Value::table({{"kind", Second}})), R"({"kind":2})");
}

TEST(Value, HandlesShareTheirRecordAndCopiesDoNot) {
    Value model = parseJson(R"({"heroes":{"hero_1":{"level":1}}})");
    Value hero = model["heroes"]["hero_1"];
    Value copy = model.copy();
    hero.set("level", 2);
    EXPECT_EQ(model["heroes"]["hero_1"]["level"].number(), 2);
    EXPECT_EQ(copy["heroes"]["hero_1"]["level"].number(), 1);
    // The record must outlive the handle it was reached from, as `hero` still holds a part of it.
    model = Value();
    EXPECT_EQ(hero["level"].number(), 2);
}

TEST(Value, LargeTablesFindEveryKeyWhileTheyChange) {
    Value table;
    for (int i = 0; i < 500; ++i) table.set("a rather long key " + std::to_string(i), i);
    for (int i = 0; i < 500; i += 3) table.erase("a rather long key " + std::to_string(i));
    // Key 0 was erased as a multiple of 3 and now comes back, so it moves to the end of the order.
    // The loop below therefore starts at 1.
    table.set("a rather long key 0", -1);
    for (int i = 1; i < 500; ++i)
        EXPECT_EQ(table["a rather long key " + std::to_string(i)].isAbsent(), i % 3 == 0) << i;
    EXPECT_EQ(table["a rather long key 0"].number(), -1);
    EXPECT_EQ(table.entries().back().first, "a rather long key 0");
}

TEST(Value, ServerListsComeInThreeShapes) {
    // Keys that are numbers are sorted as numbers: 1, 2, 10 gives "abc", while sorting them as
    // text would put 10 before 2. The entry under "x" is left out.
    for (const char* text :
         {R"(["a","b","c"])", R"({"0":"a","1":"b","2":"c"})", R"({"2":"b","10":"c","1":"a","x":"d"})"}) {
        std::string joined;
        for (const Value& row : parseJson(text).rows()) joined += row.text();
        EXPECT_EQ(joined, "abc") << text;
    }
}

TEST(Value, AssigningAPartOfARecordToTheRecordItself) {
    Value chain = parseJson(R"({"next":{"next":{"name":"last one of the chain"}}})");
    while (chain["next"]) chain = chain["next"];
    EXPECT_EQ(chain["name"].text(), "last one of the chain");
}

TEST(Value, WholeNumbersOutsideTheRangeAreHeldWithinIt) {
    // Up to 2^53 a double holds every whole number exactly. whole() has the narrower limit of a
    // million, and text that gives no finite number yields the fallback.
    EXPECT_EQ(Value(1e300).integer(), 1ll << 53);
    EXPECT_EQ(Value("-1e300").integer(), -(1ll << 53));
    EXPECT_EQ(Value(1e300).whole(), 1000000);
    EXPECT_EQ(Value("nan").integer(3), 3);
    EXPECT_EQ(Value(-2.9).integer(), -2);
}

TEST(Json, WritesWhatItReads) {
    const std::string text = R"({"z":1,"a":[1,2.5,"x/\"\n",true,null,{}],"text":"Đ中"})";
    // Comparing the text also checks the order: "z" was written before "a" and must stay there.
    EXPECT_EQ(toJson(parseJson(text)), text);
    EXPECT_EQ(parseJson(toPrettyJson(parseJson(text))), parseJson(text));
    for (const char* broken : {"", "{", "{\"a\":}", "[1,]", "{\"a\":1}x", "\xff\xfe"})
        EXPECT_TRUE(parseJson(broken).isAbsent()) << broken;
}
