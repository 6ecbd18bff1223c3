#include "content/skeletons/Sheet.h"

#include <algorithm>

#include "content/skeletons/Puppet.h"

using namespace art;

namespace {

constexpr int framesInStrip = 9;
// Points for a unit of the figure.
constexpr double zoom = 1.4;

bool lists(std::string_view names, std::string_view name) {
    while (!names.empty()) {
        const std::string_view one = names.substr(0, names.find(','));
        if (one == name) return true;
        names.remove_prefix(std::min(names.size(), one.size() + 1));
    }
    return false;
}

struct Picture {
    Puppet puppet;
    const Movement* movement = nullptr;
    double time = 0;
    std::string caption;
    bool giant = false;
};

}  // namespace

void writeSheet(const std::vector<Figure>& figures, const std::string& folder, const std::string& file,
                std::string_view names, std::string_view movements) {
    const PatternBook book(folder + "/patterns");
    std::vector<Picture> pictures;
    for (const Figure& figure : figures) {
        if (!names.empty() && !lists(names, figure.nickname) && !lists(names, figure.plan)) continue;
        const Puppet puppet(figure, book, folder + "/plans");
        const bool giant = figure.plan == "giant";
        if (movements.empty()) pictures.push_back({puppet, nullptr, 0, figure.nickname, giant});
        for (const Act& act : figure.acts) {
            if (!lists(movements, act.name) && movements != "all") continue;
            for (int i = 0; i < framesInStrip; ++i) {
                const double time = act.movement.seconds * i / (framesInStrip - 1);
                pictures.push_back(
                    {puppet, &act.movement, time, i == 0 ? figure.nickname + " " + act.name : "", giant});
            }
        }
    }
    const bool anyGiant = std::ranges::any_of(pictures, &Picture::giant);
    const int columns = movements.empty() ? 8 : framesInStrip;
    const int width = anyGiant ? 300 : 210, height = anyGiant ? 370 : 250;
    const int rows = (static_cast<int>(pictures.size()) + columns - 1) / columns;
    Canvas sheet(columns * width, std::max(1, rows) * height, 2);
    sheet.fill(rect(0, 0, sheet.width(), sheet.height()), 0x9DA58C);
    for (int i = 0; i < static_cast<int>(pictures.size()); ++i) {
        const Picture& picture = pictures[static_cast<std::size_t>(i)];
        const Point feet{(i % columns + 0.45) * width, (i / columns + 1) * height - 30.0};
        sheet.fill(ellipse(feet, 44, 8), ink.faded(0.25));
        sheet.at(feet, zoom, [&] { picture.puppet.draw(sheet, picture.movement, picture.time); });
        if (!picture.caption.empty()) sheet.fill(lettering(picture.caption, feet + Point{0, 19}, 10), ink);
    }
    sheet.save(file);
}
