#include "content/common/Stock.h"

#include <cairo.h>

#include <algorithm>
#include <atomic>
#include <exception>
#include <mutex>
#include <thread>

namespace art {

void Stock::add(std::string name, int width, int height, Draw draw, int oversampling) {
    pictures_.push_back({std::move(name), width, height, oversampling, std::move(draw)});
}

void Stock::addObject(std::string name, int size, Draw draw) {
    add(std::move(name), size, size, [size, draw = std::move(draw)](Canvas& canvas) {
        canvas.in({0, 0, double(size), double(size)}, [&] { draw(canvas); });
    });
}

std::vector<std::string> Stock::names() const {
    std::vector<std::string> names;
    for (const Picture& picture : pictures_) names.push_back(picture.name);
    return names;
}

void Stock::forEach(const std::function<void(const Picture&)>& call) const {
    std::atomic<std::size_t> next = 0;
    std::exception_ptr failure;
    std::mutex lock;
    const auto work = [&] {
        for (std::size_t i; (i = next++) < pictures_.size();) {
            try {
                call(pictures_[i]);
            } catch (...) {
                const std::lock_guard guard(lock);
                failure = std::current_exception();
            }
        }
    };
    std::vector<std::jthread> workers(std::max(1u, std::thread::hardware_concurrency()));
    for (std::jthread& worker : workers) worker = std::jthread(work);
    workers.clear();
    if (failure) std::rethrow_exception(failure);
}

void Stock::write(const std::string& resources) const {
    forEach([&](const Picture& picture) {
        Canvas canvas(picture.width, picture.height, picture.oversampling);
        picture.draw(canvas);
        canvas.save(resources + "/" + placeOfPicture(picture.name));
    });
}

void Stock::writeSheet(const std::string& file, std::string_view word) const {
    constexpr int sheetWidth = 1400, gap = 8, caption = 13;
    struct Place {
        const Picture* picture;
        int x, y;
    };
    std::vector<Place> places;
    int x = gap, y = gap, rowHeight = 0;
    for (const Picture& picture : pictures_) {
        if (picture.name.find(word) == std::string::npos) continue;
        const int width = std::max(picture.width, 60);
        if (x > gap && x + width + gap > sheetWidth) {
            x = gap;
            y += rowHeight + caption + gap;
            rowHeight = 0;
        }
        places.push_back({&picture, x, y});
        x += width + gap;
        rowHeight = std::max(rowHeight, picture.height);
    }
    Canvas sheet(sheetWidth, y + rowHeight + caption + gap, 1);
    sheet.fill(rect(0, 0, sheetWidth, sheet.height()), 0x8A8580);
    for (const auto& [picture, left, top] : places) {
        Canvas canvas(picture->width, picture->height, picture->oversampling);
        picture->draw(canvas);
        cairo_surface_t* finished = canvas.finished();
        sheet.fill(rect(left + picture->width / 2, top, (picture->width + 1) / 2, picture->height), 0xA9A49C);
        cairo_set_source_surface(sheet.cairo(), finished, left, top);
        cairo_paint(sheet.cairo());
        cairo_surface_destroy(finished);
        cairo_set_source_rgb(sheet.cairo(), 0, 0, 0);
        cairo_set_font_size(sheet.cairo(), 9);
        cairo_move_to(sheet.cairo(), left, top + picture->height + 10);
        cairo_show_text(sheet.cairo(), picture->name.substr(0, std::max(picture->width, 60) / 5).c_str());
    }
    sheet.save(file);
}

std::string placeOfPicture(std::string_view name) {
    if (name.starts_with("publicImages/")) return std::string(name);
    const bool inFolder = name.find('/') != std::string_view::npos;
    return (inFolder ? "pubImages/" : "pubImages/ccbResources/") + std::string(name);
}

}  // namespace art
