/*
 * Collects pictures as drawing functions and runs them later, either into one file each or onto
 * contact sheets. Nothing is drawn while pictures are added. write() spreads the work over
 * threads, so drawing functions must not change shared data without a lock, while writeSheets()
 * draws one after another because its layout depends on the picture before.
 */
#include "content/common/Stock.h"

#include <cairo.h>

#include <algorithm>
#include <atomic>
#include <exception>
#include <mutex>
#include <stdexcept>
#include <thread>

namespace art {

void Stock::add(std::string name, int width, int height, Draw draw, int mostPixelsPerPoint) {
    // The place is compared, not the name: "a.png" and "ccbResources/a.png" lead to the same file
    // and clash.
    if (!places_.insert(placeOfPicture(name)).second) throw std::runtime_error("two pictures are named " + name);
    pictures_.push_back({std::move(name), width, height, std::move(draw), mostPixelsPerPoint});
}

void Stock::addObject(std::string name, int size, Draw draw) {
    add(std::move(name), size, size, [size, draw = std::move(draw)](Canvas& canvas) {
        canvas.in({0, 0, double(size), double(size)}, [&] { draw(canvas); });
    });
}

void Stock::forEach(const std::function<void(const Picture&)>& call) const {
    std::atomic<std::size_t> next = 0;
    std::exception_ptr failure;
    std::mutex lock;
    const auto work = [&] {
        // The atomic counter gives each index to one worker. After a failure the others carry on,
        // and the failure caught last is the one reported.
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
    // Destroying a jthread joins it, so `failure` can be read without the lock afterwards.
    workers.clear();
    if (failure) std::rethrow_exception(failure);
}

void Stock::write(const std::string& resources) const {
    forEach([&](const Picture& picture) {
        Canvas canvas(picture.width, picture.height);
        picture.draw(canvas);
        canvas.save(resources + "/" + placeOfPicture(picture.name), canvas.isSoft() ? 1 : picture.mostPixelsPerPoint);
    });
}

void Stock::writeSheets(const std::string& file, std::string_view word) const {
    constexpr int side = 1400, highest = 1000, gap = 8, caption = 13, largest = 684;
    std::unique_ptr<Canvas> sheet;
    int sheets = 0, x = gap, y = gap, rowHeight = 0;
    const auto finish = [&] {
        if (!sheet) return;
        Canvas trimmed(side, std::min(sheet->height(), y + rowHeight + caption + gap), 1);
        cairo_surface_t* picture = sheet->finished();
        cairo_set_source_surface(trimmed.cairo(), picture, 0, 0);
        cairo_paint(trimmed.cairo());
        cairo_surface_destroy(picture);
        // Takes the last four characters for the extension: "all.png" is followed by "all-2.png".
        trimmed.save(++sheets == 1 ? file : file.substr(0, file.size() - 4) + "-" + std::to_string(sheets) + ".png");
    };
    for (const Picture& picture : pictures_) {
        if (picture.name.find(word) == std::string::npos) continue;
        // Pictures are shrunk, not enlarged. Two of the largest width fill a row: 8 + 684 + 8 +
        // 684 + 8 is 1392 of 1400.
        const double scale = std::min(1.0, double(largest) / std::max(picture.width, picture.height));
        const int width = std::max(int(picture.width * scale), 60), height = int(picture.height * scale);
        if (x + width + gap > side) {
            x = gap;
            y += rowHeight + caption + gap;
            rowHeight = 0;
        }
        if (!sheet || (x == gap && y + height > highest)) {
            // The row break has already moved y past the caption and gap that finish() adds
            // itself; without this the trimmed sheet would be too high.
            y -= caption + gap;
            finish();
            sheet = std::make_unique<Canvas>(side, highest + caption + gap, 1);
            sheet->fill(rect(0, 0, side, sheet->height()), 0x8A8580);
            y = gap;
        }
        Canvas canvas(picture.width, picture.height);
        picture.draw(canvas);
        cairo_surface_t* finished = canvas.finished();
        // The lighter right half; rounding up covers the last column of odd widths.
        sheet->fill(rect(x + width / 2, y, (width + 1) / 2, height), 0xA9A49C);
        sheet->at({double(x), double(y)}, scale, [&] {
            cairo_set_source_surface(sheet->cairo(), finished, 0, 0);
            // The filter belongs to the source pattern, so it must be set after the source.
            cairo_pattern_set_filter(cairo_get_source(sheet->cairo()), CAIRO_FILTER_GOOD);
            cairo_paint(sheet->cairo());
        });
        cairo_surface_destroy(finished);
        cairo_set_source_rgb(sheet->cairo(), 0, 0, 0);
        cairo_set_font_size(sheet->cairo(), 9);
        cairo_move_to(sheet->cairo(), x, y + height + 10);
        cairo_show_text(sheet->cairo(), picture.name.substr(0, width / 5).c_str());
        x += width + gap;
        rowHeight = std::max(rowHeight, height);
    }
    finish();
}

std::string placeOfPicture(std::string_view name) {
    if (name.starts_with("publicImages/")) return std::string(name);
    const bool inFolder = name.find('/') != std::string_view::npos;
    return (inFolder ? "pubImages/" : "pubImages/ccbResources/") + std::string(name);
}

}  // namespace art
