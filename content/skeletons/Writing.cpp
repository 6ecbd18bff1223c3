/*
 * Draws the pictures of a skeleton, packs them into sheets and writes these as PNG files next to a
 * JSON file with joints, pictures, skins and movements. The constructor of Exporter sorts the
 * joints; `write` then needs its order: `slots` draws and collects the pictures, `placePictures`
 * gives each a sheet and a place, and only then can `writeSheet` and `pictures` use them. Two
 * kinds of numbers run through it: skins name pictures by their index in `pictures_`, and the file
 * names joints by their place after sorting, which `place_` translates.
 */
#include "content/skeletons/Skeleton.h"

#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <utility>

#include "core/Json.h"

using namespace art;

namespace {

// Sheets up to this size share a page of the graphics memory.
constexpr int sheetSize = 640;

struct DestroySurface {
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
};
using Surface = std::unique_ptr<cairo_surface_t, DestroySurface>;

// Three decimals keep the file short: 0.12345 becomes 0.123.
double rounded(double number) { return std::round(number * 1000) / 1000; }
// From 0..1 to 0..255; 0.5 becomes 128.
double part(double color) { return std::round(color * 255); }

// One picture without the empty rim around it, measured in points of its sheet.
struct Picture {
    // Width and height count points. The pixels are that many times `pixelsPerPoint` in each
    // direction, four bytes each, without padding between rows.
    int width = 0, height = 0, pixelsPerPoint = 2;
    std::vector<unsigned char> pixels;
    // On its joint, y upwards.
    Box box;
    // The first one that wears it. Each has sheets of its own, as few are ever seen together.
    std::size_t skin = 0;
    int sheet = 0, x = 0, y = 0;

    // Skies and seas.
    bool hasOwnSheet() const { return pixelsPerPoint == 1 || width > sheetSize || height > sheetSize; }
    // Ignores the skin and the place on a sheet, so that skins can share a picture.
    // `pixelsPerPoint` needs no test, as equal sizes and equal bytes imply it.
    bool operator==(const Picture& other) const {
        return width == other.width && height == other.height && pixels == other.pixels && box.x == other.box.x &&
               box.y == other.box.y;
    }
};

Picture draw(const Drawing& drawing) {
    const Box box = drawing.box.grown(2);
    const double fineness = drawing.fineness;
    // Rounded up, so that a fraction of a point at the edge is not cut off.
    Canvas canvas(static_cast<int>(std::ceil(box.width * fineness)),
                  static_cast<int>(std::ceil(box.height * fineness)));
    // Moves the corner of the box to the origin of the canvas. The box keeps the way back to the
    // joint.
    canvas.at({-box.x * fineness, -box.y * fineness}, fineness, [&] { drawing.draw(canvas); });
    Picture picture;
    const bool isLarge = canvas.width() > sheetSize || canvas.height() > sheetSize;
    // Only what is both large and soft gets one pixel for a point; everything else gets two.
    const int fine = picture.pixelsPerPoint = isLarge && canvas.isSoft() ? 1 : 2;
    const Surface surface(canvas.finished(fine));
    const unsigned char* data = cairo_image_surface_get_data(surface.get());
    const int stride = cairo_image_surface_get_stride(surface.get());

    // Starts inside out: if no pixel is painted, `left` stays at the canvas width and `right` at
    // 0, which the test after the loops recognises.
    int left = canvas.width(), top = canvas.height(), right = 0, bottom = 0;
    for (int y = 0; y < canvas.height() * fine; ++y) {
        for (int x = 0; x < canvas.width() * fine; ++x) {
            // In cairo's ARGB32 the fourth byte is the alpha on little-endian machines; zero means
            // nothing was painted.
            if (data[y * stride + x * 4 + 3] == 0) continue;
            // The rim is cut in whole points, so a point stays as soon as one of its pixels is
            // painted. With two pixels for a point, pixel 7 alone gives a left of 3 and a right of
            // 4.
            left = std::min(left, x / fine);
            right = std::max(right, x / fine + 1);
            top = std::min(top, y / fine);
            bottom = std::max(bottom, y / fine + 1);
        }
    }
    // A picture without pixels, which `add` turns down.
    if (left >= right) return {};
    picture.width = right - left;
    picture.height = bottom - top;
    for (int y = top * fine; y < bottom * fine; ++y) {
        const unsigned char* row = data + y * stride;
        // Copies only the used part of each row and drops the padding of the stride; `writeSheet`
        // relies on rows that follow each other directly.
        picture.pixels.insert(picture.pixels.end(), row + left * fine * 4, row + right * fine * 4);
    }
    // The y axis turns over here, so the lower edge becomes the y of the box. With a box.y of -50,
    // a bottom of 40 and a fineness of 2 it is -(-50 + 20) = 30.
    picture.box = {box.x + left / fineness, -(box.y + bottom / fineness), picture.width / fineness,
                   picture.height / fineness};
    return picture;
}

class Exporter {
public:
    explicit Exporter(const Skeleton& skeleton) : skeleton_(skeleton) { sortJoints(); }

    void write(const std::string& folder) {
        const std::string base = folder + "/" + skeleton_.name + "/" + skeleton_.name;
        std::filesystem::create_directories(std::filesystem::path(base).parent_path());
        Value file = Value::table({{"sheets", Value::list()}, {"joints", joints()}});
        Value skins = Value::table(), lights = Value::table();
        for (const Skin& skin : skeleton_.skins) {
            // This fills `pictures_`, so it has to be done for all skins before anything is placed
            // on sheets.
            skins.set(skin.suffix, slots(skin));
            lights.set(skin.suffix, Value::list({part(skin.light.red), part(skin.light.green), part(skin.light.blue)}));
        }
        const int sheetCount = placePictures();
        for (int i = 0; i < sheetCount; ++i) {
            writeSheet(i, base + std::to_string(i) + ".png");
            // Without the folder, as the sheets lie beside the JSON file.
            file["sheets"].append(skeleton_.name + std::to_string(i) + ".png");
        }
        file.set("pictures", pictures());
        file.set("skins", skins);
        file.set("lights", lights);
        file.set("movements", movements());
        std::ofstream out(base + ".ExportJson", std::ios::binary);
        out << toJson(file);
        // Flushed by hand, since an error while the destructor writes the rest would go unnoticed.
        if (!out.flush()) throw std::runtime_error("cannot write " + base + ".ExportJson");
    }

private:
    // Parents first; the drawing order is that of the slots.
    void sortJoints() {
        const auto& joints = skeleton_.joints;
        place_.assign(joints.size(), -1);
        // Each pass places the joints whose parent has a place already. Parents 2, -1, 1 need two
        // passes: the first places joints 1 and 2, the second joint 0, so `order_` is 1, 2, 0 and
        // `place_` is 2, 0, 1. Parents must not form a ring, as its joints would never get a
        // place.
        while (order_.size() < joints.size()) {
            for (std::size_t i = 0; i < joints.size(); ++i) {
                const int parent = joints[i].parent;
                if (place_[i] >= 0 || (parent >= 0 && place_[static_cast<std::size_t>(parent)] < 0)) continue;
                place_[i] = static_cast<int>(order_.size());
                order_.push_back(i);
            }
        }
    }

    Value joints() const {
        const auto& joints = skeleton_.joints;
        Value rows = Value::list();
        for (const std::size_t i : order_) {
            const Joint& joint = joints[i];
            // The parent is given as a place in the file and so is smaller than the joint's own. y
            // is negated because it points upwards in the file.
            rows.append(
                Value::table({{"name", joint.name},
                              {"parent", joint.parent < 0 ? -1 : place_[static_cast<std::size_t>(joint.parent)]},
                              {"x", rounded(joint.at.x)},
                              {"y", rounded(-joint.at.y)},
                              {"turn", joint.turn}}));
        }
        return rows;
    }

    Value slots(const Skin& skin) {
        Value slots = Value::list();
        for (const Drawing& drawing : skin.drawings) {
            // The index of the skin comes from its address, so `skin` has to be an element of
            // `skeleton_.skins` and not a copy.
            const int picture = add(draw(drawing), &skin - skeleton_.skins.data());
            // Slots keep the order of the drawings, which is the order of drawing. Empty pictures
            // get none.
            if (picture >= 0) slots.append(Value::list({place_[static_cast<std::size_t>(drawing.joint)], picture}));
        }
        return slots;
    }

    int add(Picture picture, std::size_t skin) {
        if (picture.pixels.empty()) return -1;
        picture.skin = skin;
        // The index is taken before the picture is added: without a match it equals the old size,
        // which is just where the new picture goes. A match keeps the skin of the first wearer.
        const auto same = std::ranges::find(pictures_, picture) - pictures_.begin();
        if (same == std::ssize(pictures_)) pictures_.push_back(std::move(picture));
        return static_cast<int>(same);
    }

    // In rows, the highest first.
    int placePictures() {
        // Sorts pointers, because the skins already refer to pictures by index. Nothing may be
        // added to `pictures_` while they are in use.
        std::vector<Picture*> sorted;
        for (Picture& picture : pictures_) sorted.push_back(&picture);
        // By skin, then from high to low, so that the pictures of a row waste little height. Being
        // stable, it gives the same sheets for the same input.
        std::ranges::stable_sort(sorted, [](const Picture* a, const Picture* b) {
            return a->skin != b->skin ? a->skin < b->skin : a->height > b->height;
        });
        int sheet = 0, x = 0, y = 0, rowHeight = 0;
        std::size_t skin = 0;
        std::vector<Picture*> large;
        for (Picture* picture : sorted) {
            if (picture->hasOwnSheet()) {
                large.push_back(picture);
                continue;
            }
            // `exchange` remembers the new skin even if no sheet is begun. A sheet on which
            // nothing lies yet is used on, for example when the skins before had only large
            // pictures.
            if (std::exchange(skin, picture->skin) != picture->skin && x + y > 0) {
                ++sheet;
                x = y = rowHeight = 0;
            }
            // One point stays free beside each picture: after a width of 300 the next starts at
            // 301, and one of 338 still fits, while 339 goes to a new row.
            if (x + picture->width + 1 > sheetSize) {
                x = 0;
                y += rowHeight + 1;
                rowHeight = 0;
            }
            // The first row needs no test, since anything higher than a sheet has one of its own.
            if (y > 0 && y + picture->height > sheetSize) {
                ++sheet;
                x = y = rowHeight = 0;
            }
            picture->sheet = sheet;
            picture->x = x;
            picture->y = y;
            x += picture->width + 1;
            rowHeight = std::max(rowHeight, picture->height);
        }
        // Large pictures are numbered after the shared sheets: with shared sheets 0 to 2, two
        // large ones get 3 and 4, and the count is 5. If all are large, there is no shared sheet
        // to count.
        int count = large.size() == sorted.size() ? 0 : sheet + 1;
        for (Picture* picture : large) picture->sheet = count++;
        return count;
    }

    void writeSheet(int sheet, const std::string& file) const {
        // At least one by one, so that the surface is never without size.
        int width = 1, height = 1, fine = 1;
        for (const Picture& picture : pictures_) {
            if (picture.sheet != sheet) continue;
            width = std::max(width, picture.x + picture.width);
            height = std::max(height, picture.y + picture.height);
            // Any picture of the sheet can set this: shared sheets hold only those with two pixels
            // for a point, and a picture with one has its sheet for itself.
            fine = picture.pixelsPerPoint;
        }
        const Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width * fine, height * fine));
        unsigned char* data = cairo_image_surface_get_data(surface.get());
        const int stride = cairo_image_surface_get_stride(surface.get());
        for (const Picture& picture : pictures_) {
            if (picture.sheet != sheet) continue;
            const std::size_t length = static_cast<std::size_t>(picture.width) * fine * 4;
            for (int row = 0; row < picture.height * fine; ++row) {
                // Places are in points, so both offsets are multiplied by `fine`. The stride
                // belongs to the sheet, `length` to the picture.
                std::memcpy(data + (picture.y * fine + row) * stride + picture.x * fine * 4,
                            picture.pixels.data() + static_cast<std::size_t>(row) * length, length);
            }
        }
        // Cairo has to be told that the pixels were changed without it.
        cairo_surface_mark_dirty(surface.get());
        writePng(surface.get(), fine, file);
    }

    Value pictures() const {
        Value rows = Value::list();
        for (const Picture& p : pictures_) {
            // The rows keep the order of `pictures_`, as the slots refer to them by index. `part`
            // is in points of the sheet, `box` in units of the figure.
            rows.append(Value::table({{"sheet", p.sheet},
                                      {"part", Value::list({p.x, p.y, p.width, p.height})},
                                      {"box", Value::list({rounded(p.box.x), rounded(p.box.y), rounded(p.box.width),
                                                           rounded(p.box.height)})}}));
        }
        return rows;
    }

    Value movements() const {
        Value rows = Value::table();
        for (const Act& act : skeleton_.acts) {
            Value tracks = Value::list(), events = Value::list();
            for (const Track& track : act.movement.tracks) {
                const int joint = placeOf(track.joint);
                // A movement may name joints that this skeleton does not have; their tracks are
                // left out.
                if (joint < 0) continue;
                Value keys = Value::list();
                // The keys form one flat list, four numbers for each: time, value, arrives,
                // leaves.
                for (const CurveKey& key : track.curve) {
                    for (const float number : {key.time, key.value, key.arrives, key.leaves})
                        keys.append(rounded(number));
                }
                tracks.append(
                    Value::table({{"joint", joint}, {"channel", track.channel}, {"keys", keys}, {"pace", track.pace}}));
            }
            // Strikes come before cues, so the events are not sorted by time across the two.
            for (const Strike& strike : act.strikes) events.append(Value::list({rounded(strike.time), "strike"}));
            for (const Cue& cue : act.movement.cues) events.append(Value::list({rounded(cue.time), cue.name}));
            rows.set(act.name, Value::table({{"seconds", act.movement.seconds},
                                             {"loops", act.movement.loops},
                                             {"inStep", act.movement.isInStep},
                                             {"blend", skeleton_.blend},
                                             {"tracks", tracks},
                                             {"events", events}}));
        }
        return rows;
    }

    // Returns the place in the file, not the index in the skeleton, or -1 for an unknown name.
    int placeOf(const std::string& joint) const {
        const auto& joints = skeleton_.joints;
        const auto found = std::ranges::find(joints, joint, &Joint::name);
        return found == joints.end() ? -1 : place_[static_cast<std::size_t>(found - joints.begin())];
    }

    // Only a reference: the skeleton has to outlive the exporter, which lasts for a single
    // statement in `writeSkeleton`.
    const Skeleton& skeleton_;
    // Which joint comes at a place in the file, and the other way round.
    std::vector<std::size_t> order_;
    std::vector<int> place_;
    std::vector<Picture> pictures_;
};

}  // namespace

void writeSkeleton(const Skeleton& skeleton, const std::string& folder) { Exporter(skeleton).write(folder); }
