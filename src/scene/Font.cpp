/*
 * Splits a line of text into runs by the face that has each character, shapes the runs with
 * HarfBuzz and draws single glyphs with FreeType. Font::named builds all fonts from the table on
 * its first call; a Font holds only pointers to the shared faces. Font::shape picks a face for
 * each character and hands each run to FontFace::shape, whose glyphs carry the face and the index
 * that FontFace::draw takes later. Both libraries read the same bytes of the file, which the
 * handles of the face keep.
 */
#include "scene/Font.h"

#include <ft2build.h>
#include <hb.h>

#include <cmath>
#include <deque>
#include <map>
#include <string>

#include "core/Log.h"
#include "core/Utf8.h"
#include "platform/Files.h"
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace {

// Takes part in shaping, not in drawing: it decides which glyph index a character gets. Until it
// is set, HarfBuzz falls back on the language of the process.
hb_language_t textLanguage = HB_LANGUAGE_INVALID;

FT_Library freeType() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

// FreeType counts in 64ths of a pixel: 1.5 becomes 96.
FT_F26Dot6 toFixed(float pixels) { return std::lround(pixels * 64); }

// Written alike in every script, but with another width: they follow the letters beside them.
bool isSharedPunctuation(char32_t character) {
    return character == 0xB7 || (character >= 0x2010 && character <= 0x2027);
}

}  // namespace

struct FontFace::Handles {
    hb_blob_t* file = nullptr;
    hb_font_t* shaper = nullptr;
    float unitsPerEm = 1;
    int index = 0;
    // Opened for the first picture: measuring alone does not need it.
    mutable FT_Face painter = nullptr;

    ~Handles() {
        // FreeType reads the bytes of the file in place, so its face has to close before the blob
        // is let go.
        if (painter) FT_Done_Face(painter);
        hb_font_destroy(shaper);
        hb_blob_destroy(file);
    }

    FT_Face open() const {
        if (painter) return painter;
        unsigned length = 0;
        const char* data = hb_blob_get_data(file, &length);
        if (FT_New_Memory_Face(freeType(), reinterpret_cast<const FT_Byte*>(data), length, index, &painter)) {
            // Nonzero was an error. With null here, the next call tries again.
            painter = nullptr;
        }
        return painter;
    }
};

FontFace::FontFace(std::string_view file, int index, float bolder, float larger)
    : handles_(std::make_unique<Handles>()), bolder_(bolder), larger_(larger) {
    const auto path = files.resolve(file);
    handles_->file = path ? hb_blob_create_from_file(path->c_str()) : hb_blob_get_empty();
    handles_->index = index;
    hb_face_t* face = hb_face_create(handles_->file, index);
    // HarfBuzz hands out empty objects instead of null, so a missing or damaged file shows as a
    // face without glyphs, for which has() is false.
    if (hb_face_get_glyph_count(face) == 0) reportFault(path ? "damaged font file" : "missing font file", file);
    handles_->unitsPerEm = static_cast<float>(hb_face_get_upem(face));
    handles_->shaper = hb_font_create(face);
    // The shaper holds a reference of its own.
    hb_face_destroy(face);
}

FontFace::~FontFace() = default;

bool FontFace::has(char32_t character) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(handles_->shaper, character, &glyph);
}

void FontFace::shape(std::string_view text, std::size_t begin, std::size_t end, std::vector<Glyph>& glyphs) const {
    static hb_buffer_t* const buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    // The whole text goes in as context, but only [begin, end) is shaped. So letters at the edge
    // of a run see their neighbours, and clusters count bytes from the start of the text, not of
    // the run.
    hb_buffer_add_utf8(buffer, text.data(), static_cast<int>(text.size()), static_cast<unsigned>(begin),
                       static_cast<int>(end - begin));
    // Has to come before the guess, which fills only what is unset. The direction comes after it
    // and overrules it, so that lines run from left to right.
    hb_buffer_set_language(buffer, textLanguage);
    hb_buffer_guess_segment_properties(buffer);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_shape(handles_->shaper, buffer, nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    // The shaper measures in font units: with 1000 to the em and larger_ at 1.1, an advance of 500
    // becomes 0.55 em. draw() applies larger_ too, so that pictures fit their places.
    const float em = larger_ / handles_->unitsPerEm;
    for (unsigned i = 0; i < count; ++i) {
        glyphs.push_back({this, infos[i].codepoint, infos[i].cluster, places[i].x_advance * em, places[i].x_offset * em,
                          places[i].y_offset * em});
    }
}

FontFace::Picture FontFace::draw(std::uint32_t index, float pixelSize, float outlinePixels) const {
    const FT_Face face = handles_->open();
    // At 72 dots to the inch, a point is a pixel.
    if (!face || FT_Set_Char_Size(face, 0, toFixed(pixelSize * larger_), 72, 72)) return {};
    // Unhinted outlines keep to the measures of shape(), and an embedded bitmap could not be
    // stroked.
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph)) return {};

    // In pixels: bolder_ 0.02 at size 50 with an outline of 2 gives 3. Only the outer border is
    // kept; filled, it covers the letter and its growth.
    const float growth = bolder_ * pixelSize + outlinePixels;
    if (growth > 0) {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(freeType(), &stroker);
        FT_Stroker_Set(stroker, toFixed(growth), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }

    Picture picture;
    // On success the bitmap takes the outline's place in `glyph`, on failure the outline stays;
    // FT_Done_Glyph below fits both.
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = drawn->bitmap;
        picture = {static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), drawn->left, drawn->top, {}};
        for (int row = 0; row < picture.height; ++row) {
            // Rows may be padded, so the pitch leads to the next one and only the width is copied.
            const unsigned char* begin = bitmap.buffer + row * bitmap.pitch;
            picture.coverage.insert(picture.coverage.end(), begin, begin + picture.width);
        }
    }
    FT_Done_Glyph(glyph);
    return picture;
}

const Font& Font::named(std::string_view name) {
    // Faces are shared by the fonts that name the same one.
    static std::deque<FontFace> faces;
    static const std::map<std::string, Font, std::less<>> fonts = [] {
        std::map<std::string, Font, std::less<>> made;
        const Value list = files.readTable("fonts/fonts.json");
        std::map<std::string, const FontFace*> known;
        list["faces"].eachEntry([&](std::string_view key, const Value& face) {
            // A deque does not move its elements when it grows at the end, so these pointers stay
            // good.
            known[std::string(key)] = &faces.emplace_back("fonts/" + face["file"].text(), face["index"].whole(),
                                                          static_cast<float>(face["bolder"].number()),
                                                          static_cast<float>(face["larger"].number(1)));
        });
        list["fonts"].eachEntry([&](std::string_view key, const Value& chain) {
            Font& font = made[std::string(key)];
            chain.eachItem([&](const Value& face) {
                if (const auto found = known.find(face.text()); found != known.end()) {
                    font.faces_.push_back(found->second);
                }
            });
        });
        return made;
    }();
    static const Font none;
    if (const auto font = fonts.find(name); font != fonts.end()) return font->second;
    const auto system = fonts.find("system");
    return system == fonts.end() ? none : system->second;
}

// Needs at least one face in the chain, which shape() checks first.
const FontFace* Font::faceFor(char32_t character, const FontFace* neighbour) const {
    if (neighbour && isSharedPunctuation(character) && neighbour->has(character)) return neighbour;
    for (const FontFace* face : faces_) {
        if (face->has(character)) return face;
    }
    // Marks and joiners without a picture of their own stay with their letter.
    return neighbour ? neighbour : faces_.back();
}

std::vector<FontFace::Glyph> Font::shape(std::string_view line) const {
    std::vector<FontFace::Glyph> glyphs;
    if (faces_.empty()) return glyphs;
    glyphs.reserve(line.size());
    std::size_t begin = 0;
    const FontFace* face = nullptr;
    for (std::size_t at = 0; at < line.size();) {
        const std::size_t start = at;
        const char32_t character = nextCharacter(line, at);
        // Punctuation at the start has no letter before it, so the character after it is asked.
        // `next` is a copy, so the loop still goes on from `at`.
        if (!face && at < line.size() && isSharedPunctuation(character)) {
            std::size_t next = at;
            face = faceFor(nextCharacter(line, next), nullptr);
        }
        const FontFace* own = faceFor(character, face);
        // A run ends where the face changes. If a three-byte quotation mark at the start gets face
        // A and the next letter face B, [0, 3) goes to A and `begin` becomes 3. At the very start
        // there is nothing to hand over yet.
        if (face && own != face && start > begin) {
            face->shape(line, begin, start, glyphs);
            begin = start;
        }
        face = own;
    }
    if (face) face->shape(line, begin, line.size(), glyphs);
    return glyphs;
}

void setTextLanguage(std::string_view code) {
    textLanguage = hb_language_from_string(code == "tc" ? "zh-hant" : "zh-hans", -1);
}
