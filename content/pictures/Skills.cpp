// Pictures of skills: the object that skills.txt names, on the ground of the skill's element. Which skills
// there are, the game data says.

#include <algorithm>
#include <map>
#include <set>
#include <sstream>

#include "content/common/Columns.h"
#include "content/pictures/Equipment.h"
#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"
#include "core/Json.h"

using namespace art;

namespace {

// What one cell of skills.txt says about a skill's picture.
struct Look {
    std::string object;
    Color ground;
    Tint tint;
};

// By "<nickname>_<slot>", as the game data calls skills.
std::map<std::string, Look> readLooks(const std::string& path) {
    std::map<std::string, Look> looks;
    for (const Value& row : readColumns(path)) {
        // Begun anew for each row, so an object may not repeat within one nickname's skills but
        // may return in another's.
        std::set<std::string> shown;
        for (std::string cell : wordsOf(row["skills"].text())) {
            // With both separators turned into spaces the stream can split the cell:
            // "1=star:teal:gold" gives slot 1, object star, ground teal and colour gold.
            std::ranges::replace(cell, '=', ' ');
            std::ranges::replace(cell, ':', ' ');
            std::istringstream words(cell);
            std::string slot, ground, color;
            Look look;
            if (!(words >> slot >> look.object >> ground))
                throw std::runtime_error(path + ": slot=object:ground expected instead of " + cell);
            look.ground = colorNamed(ground);
            // The fourth word may be missing; the tint then stays as Look has it by default.
            if (words >> color) look.tint = colorNamed(color);
            if (!shown.insert(look.object).second)
                throw std::runtime_error(path + ": " + row["nickname"].text() + " shows " + look.object + " twice");
            // A later row with the same nickname and slot replaces the earlier look.
            looks[row["nickname"].text() + "_" + slot] = look;
        }
    }
    return looks;
}

void drawSkill(Canvas& c, const Look& look) {
    drawItemGround(c, look.ground);
    // The rays lie between the ground and the object, so the order of these calls matters.
    c.rays({50, 50}, 72, 8, light(look.ground).faded(0.5));
    c.in({6, 6, 88, 88}, [&] { drawObjects(c, look.object, look.tint); });
}

}  // namespace

void addSkills(Stock& stock, const std::string& sources, const std::string& resources) {
    const std::map<std::string, Look> looks = readLooks(sources + "/skills.txt");
    const Value icons = parseJson(readText(resources + "/server/skillIcons.json"));
    // The game data leads: a skill in the JSON without a look stops the run, while a look for a
    // skill the JSON does not list is passed over. The JSON's value, not the skill's name, becomes
    // the file name.
    icons.eachEntry([&](std::string_view skill, const Value& icon) {
        const auto look = looks.find(std::string(skill));
        if (look == looks.end()) throw std::runtime_error("skills.txt has no picture for " + std::string(skill));
        stock.addObject("icon/skill/" + icon.text() + ".jpg", 76,
                        [look = look->second](Canvas& c) { drawSkill(c, look); });
    });
    // Shown where a skill has no picture.
    stock.addObject("icon/skill/skill_1001_0.jpg", 76, [](Canvas& c) { drawSkill(c, {"star", dusk, {}}); });
}
