#include <gtest/gtest.h>

#include <filesystem>
#include <functional>
#include <map>
#include <string>

#include "content/common/Columns.h"
#include "content/common/Stock.h"
#include "core/Json.h"

namespace {

bool isDrawn(const std::string& picture) {
    return std::filesystem::exists(std::string(RESOURCES "/") + art::placeOfPicture(picture));
}

// Tables keyed by id, and lists.
void eachRow(const Value& table, const std::function<void(std::string_view id, const Value& row)>& visit) {
    table.eachEntry(visit);
    table.eachItem([&](const Value& row) { visit("a row", row); });
}

// Pictures that the game names by what the configuration holds.
TEST(Pictures, EverythingThatTheGameDataNamesIsDrawn) {
    const Value data = parseJson(readText(RESOURCES "/server/settings.en.json"));
    const auto expect = [](const std::string& picture, std::string_view who) {
        EXPECT_TRUE(isDrawn(picture)) << picture << " of " << who;
    };
    for (const char* table : {"item_equip", "item_scroll"}) {
        eachRow(data[table],
                [&](std::string_view id, const Value&) { expect("icon/item/" + std::string(id) + ".jpg", id); });
    }
    struct {
        const char *table, *field, *before, *after;
    } const named[] = {
        {"item_item", "icon", "icon/item/", ".jpg"},
        {"bag", "icon", "icon/item/", ".jpg"},
        {"skillConfignew_skill", "icon", "icon/skill/", ".jpg"},
        {"stageConfig_stage", "stageIcon", "key_stages/", ".png"},
        {"cashShop_items", "icon", "", ".png"},
        {"playerk_rank", "playerk", "", ".png"},
        {"playerk_rank", "playerk", "", "_sample.png"},
    };
    for (const auto& [table, field, before, after] : named) {
        int count = 0;
        eachRow(data[table], [&](std::string_view id, const Value& row) {
            if (!row.has(field)) return;
            expect(before + row[field].text() + after, id);
            ++count;
        });
        EXPECT_GT(count, 0) << table;
    }
    for (const char* table : {"missionDaily_energy", "missionDaily_else", "missionDaily_sweep", "missionConfig_once"}) {
        eachRow(data[table], [&](std::string_view id, const Value& row) {
            const std::string icon = row["icon"].text();
            if (!icon.starts_with("soul_")) expect(icon + ".png", id);
        });
    }
    for (const char* table : {"stageConfig_stage", "dungeon_stuff", "dungeon_equip"}) {
        eachRow(data[table], [&](std::string_view id, const Value& row) {
            row["battleBg"].eachItem([&](const Value& name) { expect("battle_bg/" + name.text() + ".jpg", id); });
        });
    }
    for (std::size_t chapter = 1; chapter <= data["stageConfig_page"].size(); ++chapter)
        EXPECT_TRUE(std::filesystem::exists(RESOURCES "/ccbi/StageMap" + std::to_string(chapter) + ".ccbi"));
}

// The hills are painted under the buildings, which the layout places.
TEST(Pictures, TheGroundOfTheHubRunsUnderItsBuildings) {
    const Value layout = parseJson(readText(RESOURCES "/ccbi/MainBgLayer.ccbi"));
    std::map<std::string, Value> places;
    const std::function<void(const Value&)> collect = [&](const Value& node) {
        if (node.has("armature")) places[node["armature"].text()] = node["at"];
        node["children"].eachItem(collect);
    };
    collect(layout);
    for (const Value& ground : readColumns("content/pictures/places/hub.txt")) {
        const Value place = places[ground["building"].text()];
        EXPECT_TRUE(place.at(0).sameId(ground["x"]) && place.at(1).sameId(ground["y"])) << ground["building"].text();
    }
}

}  // namespace
