/*
 * Turns the JSON of a skeleton into lists that refer to each other by index, and answers lookups
 * in them. Reading goes from sheets and joints to pictures, skins and movements, because an index
 * is checked against the length of the list it points into, which must be filled by then. The
 * first broken rule throws Damaged, which ends the whole reading and becomes a null result.
 * Textures come later, skin by skin, through loadSheets.
 */
#include "scene/SkeletonData.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "core/Json.h"
#include "scene/Texture.h"

namespace {

using Pose = SkeletonData::Pose;

// Leaves the readers from whatever depth and is caught in SkeletonData::read, which lets other
// exceptions pass.
struct Damaged : std::runtime_error {
    using std::runtime_error::runtime_error;
};

float real(const Value& value) {
    // NAN takes the place of a missing number, so that the check below refuses it together with
    // what lies beyond a million either way.
    const double number = value.number(NAN);
    if (!std::isfinite(number) || std::abs(number) > 1e6) throw Damaged("a number is missing");
    return static_cast<float>(number);
}

std::size_t index(const Value& value, std::size_t count) {
    const double number = value.number(-1);
    // Written as a negated range so that a NaN is refused too. A fraction is cut off: 2.7 gives 2.
    if (!(number >= 0 && number < static_cast<double>(count))) throw Damaged("a part is missing");
    return static_cast<std::size_t>(number);
}

Color colorOf(const Value& value) {
    // The count of 256 admits 0 to 255, so the cast to a byte loses nothing.
    const auto part = [&](std::size_t i) { return static_cast<std::uint8_t>(index(value.at(i), 256)); };
    return {part(0), part(1), part(2)};
}

Rect rect(const Value& value) { return {real(value.at(0)), real(value.at(1)), real(value.at(2)), real(value.at(3))}; }

float Pose::*channel(const Value& name) {
    static constexpr std::pair<std::string_view, float Pose::*> channels[] = {
        {"turn", &Pose::turn}, {"x", &Pose::x},       {"y", &Pose::y},
        {"sx", &Pose::scaleX}, {"sy", &Pose::scaleY}, {"a", &Pose::opacity}};
    for (const auto& [known, member] : channels) {
        if (name.view() == known) return member;
    }
    throw Damaged("an unknown channel");
}

// Four numbers a key.
std::vector<CurveKey> readKeys(const Value& numbers) {
    // Numbers after the last full group of four are dropped: ten numbers give two keys.
    std::vector<CurveKey> keys(numbers.size() / 4);
    for (std::size_t i = 0; i < keys.size(); ++i) {
        keys[i] = {real(numbers.at(4 * i)), real(numbers.at(4 * i + 1)), real(numbers.at(4 * i + 2)),
                   real(numbers.at(4 * i + 3))};
        // Times must rise strictly; two keys of the same time are refused as well.
        if (i > 0 && keys[i].time <= keys[i - 1].time) throw Damaged("keys out of order");
    }
    return keys;
}

SkeletonData::Movement readMovement(const std::string& name, const Value& row, std::size_t jointCount) {
    SkeletonData::Movement movement{name, real(row["seconds"]), static_cast<float>(row["blend"].number()),
                                    row["loops"].flag(), row["inStep"].flag()};
    if (movement.seconds < 0.001f) throw Damaged("a movement without length");
    row["tracks"].eachItem([&](const Value& track) {
        movement.tracks.push_back({index(track["joint"], jointCount), channel(track["channel"]),
                                   readKeys(track["keys"]), static_cast<float>(track["pace"].number())});
    });
    row["events"].eachItem([&](const Value& event) {
        movement.events.push_back({real(event.at(0)), event.at(1).text()});
    });
    // The file may list events in any order; those of the same time keep the order they have
    // there.
    std::ranges::stable_sort(movement.events, {}, &SkeletonData::FrameEvent::time);
    return movement;
}

void readInto(SkeletonData& data, const Value& file, const std::string& folder) {
    file["sheets"].eachItem([&](const Value& name) { data.sheetFiles.push_back(folder + name.text()); });
    file["joints"].eachItem([&](const Value& row) {
        SkeletonData::Joint joint{-1, {real(row["x"]), real(row["y"])}, real(row["turn"])};
        // The joint itself is not in the list yet, so its parent can only be an earlier one: the
        // third joint may name 0 or 1. This rules out circles, and whoever goes through the list
        // in order meets parents first. A missing or negative parent leaves -1.
        if (row["parent"].number(-1) >= 0) joint.parent = static_cast<int>(index(row["parent"], data.joints.size()));
        data.joints.push_back(joint);
    });
    file["pictures"].eachItem([&](const Value& row) {
        data.pictures.push_back({index(row["sheet"], data.sheetFiles.size()), rect(row["part"]), rect(row["box"])});
    });
    file["skins"].eachEntry([&](std::string_view suffix, const Value& slots) {
        SkeletonData::Skin& skin = data.skins.emplace_back();
        skin.suffix = suffix;
        slots.eachItem([&](const Value& slot) {
            skin.slots.push_back({index(slot.at(0), data.joints.size()), index(slot.at(1), data.pictures.size())});
        });
        if (const Value& light = file["lights"][suffix]) skin.light = colorOf(light);
    });
    file["movements"].eachEntry([&](std::string_view name, const Value& row) {
        data.movements.push_back(readMovement(std::string(name), row, data.joints.size()));
    });
    // skin() and the skeleton store take skins.front() without asking, so data without a skin must
    // not get out of here.
    if (data.skins.empty() || data.movements.empty()) throw Damaged("nothing to show");
}

}  // namespace

const SkeletonData::Movement* SkeletonData::find(std::string_view movement) const {
    const auto found = std::ranges::find(movements, movement, &Movement::name);
    return found == movements.end() ? nullptr : &*found;
}

const SkeletonData::Skin& SkeletonData::skin(std::string_view suffix) const {
    const auto found = std::ranges::find(skins, suffix, &Skin::suffix);
    // An unknown suffix gives the first skin, which exists because readInto refuses a file without
    // one.
    return found == skins.end() ? skins.front() : *found;
}

std::set<std::size_t> SkeletonData::sheetsOf(const Skin& skin) const {
    // A sheet that several slots use is named once.
    std::set<std::size_t> found;
    for (const Slot& slot : skin.slots) found.insert(pictures[slot.picture].sheet);
    return found;
}

void SkeletonData::loadSheets(const Skin& skin) const {
    // Sheets that earlier skins brought in stay and are not loaded again. The list can grow
    // although the data is shared as const, because it is mutable.
    sheets.resize(sheetFiles.size());
    for (const std::size_t sheet : sheetsOf(skin))
        if (!sheets[sheet]) sheets[sheet] = Texture::load(sheetFiles[sheet]);
}

std::shared_ptr<SkeletonData> SkeletonData::read(std::string_view json, const std::string& folder) {
    auto data = std::make_shared<SkeletonData>();
    try {
        readInto(*data, parseJson(json), folder);
    } catch (const Damaged&) {
        return nullptr;
    }
    return data;
}
