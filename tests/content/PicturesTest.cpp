/*
 * Compares the pictures in the resources with the data and layouts that rely on them. The first
 * tests read the configuration and the layout of the hub and look for files and matching places.
 * The later ones decode pictures and measure brightness where fighters or stages stand:
 * GreyPicture does so for JPEG backgrounds, cairo for the PNG maps. Places taken from a layout
 * have to be converted to pixels before they can be measured.
 */
#include <cairo.h>
#include <gtest/gtest.h>
#include <jpeglib.h>

#include <cmath>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "content/common/Columns.h"
#include "content/common/Stock.h"
#include "core/Json.h"

namespace {

// placeOfPicture() turns the name used by the game into a path below RESOURCES, so a picture has
// to be looked up through it and not by its bare name.
bool isDrawn(const std::string& picture) {
    return std::filesystem::exists(std::string(RESOURCES "/") + art::placeOfPicture(picture));
}

// Tables keyed by id, and lists.
void eachRow(const Value& table, const std::function<void(std::string_view id, const Value& row)>& visit) {
    // Both visits are made whatever the table is, so callers need not know its shape. Rows of a
    // list have no id, and "a row" takes its place in messages.
    table.eachEntry(visit);
    table.eachItem([&](const Value& row) { visit("a row", row); });
}

// Pictures that the game names by what the configuration holds.
TEST(Pictures, EverythingThatTheGameDataNamesIsDrawn) {
    const Value data = parseJson(readText(RESOURCES "/server/settings.en.json"));
    const auto expect = [](const std::string& picture, std::string_view who) {
        EXPECT_TRUE(isDrawn(picture)) << picture << " of " << who;
    };
    // Here the id of the row is itself the name of the picture, so no field is read.
    for (const char* table : {"item_equip", "item_scroll"}) {
        eachRow(data[table],
                [&](std::string_view id, const Value&) { expect("icon/item/" + std::string(id) + ".jpg", id); });
    }
    // The name of a picture is before + field + after: an icon "x" in the table bag becomes
    // icon/item/x.jpg. playerk_rank stands here twice because each of its rows needs two pictures.
    struct {
        const char *table, *field, *before, *after;
    } const named[] = {
        {"item_item", "icon", "icon/item/", ".jpg"},
        {"bag", "icon", "icon/item/", ".jpg"},
        {"skillConfignew_skill", "icon", "icon/skill/", ".jpg"},
        {"stageConfig_stage", "stageIcon", "key_stages/", ".png"},
        {"cashShop_items", "icon", "", ".png"},
        {"levelGuide_open", "icon", "", ".png"},
        {"playerk_rank", "playerk", "", ".png"},
        {"playerk_rank", "playerk", "", "_sample.png"},
    };
    for (const auto& [table, field, before, after] : named) {
        int count = 0;
        eachRow(data[table], [&](std::string_view id, const Value& row) {
            // A row may lack the field; the count below covers the case that no row has it.
            if (!row.has(field)) return;
            expect(before + row[field].text() + after, id);
            ++count;
        });
        // Without this, a renamed table or field would visit nothing and the test would pass
        // without checking a picture.
        EXPECT_GT(count, 0) << table;
    }
    for (const char* table : {"missionDaily_energy", "missionDaily_else", "missionDaily_sweep", "missionConfig_once"}) {
        eachRow(data[table], [&](std::string_view id, const Value& row) {
            const std::string icon = row["icon"].text();
            // Icons that start with soul_ are not looked for as a .png of that name.
            if (!icon.starts_with("soul_")) expect(icon + ".png", id);
        });
    }
    for (const char* table : {"stageConfig_stage", "dungeon_stuff", "dungeon_equip"}) {
        eachRow(data[table], [&](std::string_view id, const Value& row) {
            row["battleBg"].eachItem([&](const Value& name) { expect("battle_bg/" + name.text() + ".jpg", id); });
        });
    }
    // Files of chapters are numbered from 1, so the loop runs up to and including the size.
    for (std::size_t chapter = 1; chapter <= data["stageConfig_page"].size(); ++chapter)
        EXPECT_TRUE(std::filesystem::exists(RESOURCES "/ccbi/StageMap" + std::to_string(chapter) + ".ccbi"));
}

// The hills are painted under the buildings, which the layout places.
TEST(Pictures, TheGroundOfTheHubRunsUnderItsBuildings) {
    const Value layout = parseJson(readText(RESOURCES "/ccbi/MainBgLayer.ccbi"));
    std::map<std::string, Value> places;
    // A std::function, because the lambda has to call itself for the children.
    const std::function<void(const Value&)> collect = [&](const Value& node) {
        if (node.has("armature")) places[node["armature"].text()] = node["at"];
        node["children"].eachItem(collect);
    };
    collect(layout);
    // The check runs from the text file to the layout: each building listed there must stand where
    // the layout puts it, but a building that only the layout has goes unnoticed.
    for (const Value& ground : readColumns("content/pictures/places/hub.txt")) {
        const Value place = places[ground["building"].text()];
        EXPECT_TRUE(place.at(0).sameId(ground["x"]) && place.at(1).sameId(ground["y"])) << ground["building"].text();
    }
}

// Both on a scale from 0 for black to 1 for white.
struct Greys {
    double mean = 0, deviation = 0;
};

// Of a part of a picture, in eighths of its pixels.
class GreyPicture {
public:
    // Decodes the whole picture once, so that within() can be asked repeatedly. If the file cannot
    // be opened, width and height stay 0, which the caller must check before measuring.
    explicit GreyPicture(const std::string& file) {
        std::FILE* in = std::fopen(file.c_str(), "rb");
        if (!in) return;
        jpeg_error_mgr errors;
        jpeg_decompress_struct decoder;
        // The error handler has to be in place before the decoder is created, since creating it
        // can already report an error. The standard handler ends the process on a fatal one.
        decoder.err = jpeg_std_error(&errors);
        jpeg_create_decompress(&decoder);
        jpeg_stdio_src(&decoder, in);
        jpeg_read_header(&decoder, TRUE);
        // Reading the header sets the defaults, so scale and colour are chosen after it and before
        // decompression starts, which fixes the output size. An eighth of each side is decoded, at
        // one byte per pixel.
        decoder.scale_denom = 8;
        decoder.out_color_space = JCS_GRAYSCALE;
        jpeg_start_decompress(&decoder);
        width = decoder.output_width, height = decoder.output_height;
        pixels.resize(width * height);
        while (decoder.output_scanline < height) {
            // output_scanline moves on with each line read, so the target row is computed anew
            // each time and the loop ends by itself.
            JSAMPROW row = &pixels[decoder.output_scanline * width];
            jpeg_read_scanlines(&decoder, &row, 1);
        }
        jpeg_finish_decompress(&decoder);
        jpeg_destroy_decompress(&decoder);
        std::fclose(in);
    }

    // In parts of the picture.
    Greys within(double left, double right, double top, double bottom) const {
        double count = 0, sum = 0, squares = 0;
        for (auto y = static_cast<std::size_t>(top * double(height)); double(y) < bottom * double(height); ++y)
            for (auto x = static_cast<std::size_t>(left * double(width)); double(x) < right * double(width); ++x) {
                const double grey = pixels[y * width + x] / 255.0;
                ++count, sum += grey, squares += grey * grey;
            }
        // The deviation is the root of the mean square less the squared mean. For an even grey,
        // rounding can push that difference just below 0, and the root would be no number.
        return {sum / count, std::sqrt(std::max(0.0, squares / count - sum * sum / count / count))};
    }

    std::size_t width = 0, height = 0;

private:
    std::vector<JSAMPLE> pixels;
};

// Their outlines are dark, and so are many of their coats.
TEST(Pictures, FightersStandOutOnEveryBattlefield) {
    for (const Value& place : readColumns("content/pictures/places/battlefields.txt")) {
        const std::string name = place["name"].text();
        const GreyPicture picture(RESOURCES "/" + art::placeOfPicture("battle_bg/" + name + ".jpg"));
        ASSERT_GT(picture.width, 0u) << name;
        // Both parts span the same columns; the upper one lies behind the fighters and the lower
        // one, just beneath it, is the ground. A low deviation means few contrasts there.
        const Greys behind = picture.within(0.21, 0.78, 0.39, 0.56), ground = picture.within(0.21, 0.78, 0.57, 0.69);
        EXPECT_GT(behind.mean, 0.5) << name;
        EXPECT_LT(behind.deviation, 0.16) << name << " is restless behind them";
        EXPECT_GT(ground.mean, 0.57) << name;
        EXPECT_LT(ground.deviation, 0.09) << name << " has a restless ground";
    }
}

// The layout says where the stages are, and the map is painted under them.
TEST(Pictures, EachStageStandsOnABrightSquareOfItsMap) {
    constexpr int chapters = 12, stages = 8;
    for (int chapter = 1; chapter <= chapters; ++chapter) {
        const std::string map = "map" + std::to_string(chapter);
        cairo_surface_t* picture =
            cairo_image_surface_create_from_png((RESOURCES "/" + art::placeOfPicture(map + ".png")).c_str());
        ASSERT_EQ(cairo_surface_status(picture), CAIRO_STATUS_SUCCESS) << map;
        const unsigned char* pixels = cairo_image_surface_get_data(picture);
        // Layouts count in a map 500 high. A picture 1000 high gives a fineness of 2, so each
        // length from the layout is doubled before pixels are read.
        const int stride = cairo_image_surface_get_stride(picture), height = cairo_image_surface_get_height(picture),
                  fineness = height / 500;
        int found = 0;
        const std::function<void(const Value&)> look = [&](const Value& node) {
            node["children"].eachItem(look);
            // A stage is recognised by the name of its first child, after its children have been
            // searched.
            if (!node["children"].at(0)["name"].text().starts_with("stageN_")) return;
            ++found;
            // Layouts count y upwards and the rows of a picture run downwards: y = 100 on a map
            // 1000 high is row 1000 - 200 = 800.
            const int x = node["at"].at(0).whole() * fineness, y = height - node["at"].at(1).whole() * fineness;
            double green = 0;
            int count = 0;
            // The average runs over 61 by 17 pixels at a fineness of 1, around the stage. Byte 1
            // of each four is green. The rectangle must lie within the picture, as nothing clips
            // it.
            for (int down = -8 * fineness; down <= 8 * fineness; ++down)
                for (int aside = -30 * fineness; aside <= 30 * fineness; ++aside, ++count)
                    green += pixels[(y + down) * stride + (x + aside) * 4 + 1] / 255.0;
            EXPECT_GT(green / count, 0.75) << map << " at " << x / fineness << ", " << y / fineness;
        };
        look(parseJson(readText(RESOURCES "/ccbi/StageMap" + std::to_string(chapter) + ".ccbi")));
        // Catches a layout whose stages are no longer recognised, for which the brightness check
        // would not run at all.
        EXPECT_EQ(found, stages) << map;
        cairo_surface_destroy(picture);
    }
}

}  // namespace
