#pragma once
// The equipment codex: a book of all equipment, twelve pieces to a page, under one tab for each attribute.
// Pieces beyond the heroes' reach are still locked.

#include <optional>
#include <string>
#include <vector>

#include "app/ui/TabController.h"
#include "app/ui/Window.h"

class HandbookLayer : public Window {
public:
    HandbookLayer();

    void guideCloseSelf(std::function<void()> done) override { pointAtClose(std::move(done)); }

private:
    void clickTag(const Button* tab);
    void turnPage(int by);
    void listenToSwipes();
    void createPageView();
    void showCell(int cell, const std::string& equipId);
    void checkGuide();
    int pageCount() const;

    std::optional<TabController> tabs_;
    std::vector<std::string> equips_;
    // Counted from 1.
    int currentPage_ = 1;
};
