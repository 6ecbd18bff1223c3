#pragma once
// Where a hero's soul stones are found, and how many the next star, or the call itself, still needs.

#include "app/ui/Window.h"
#include "scene/TableView.h"

class SoulAccessLayer : public Window {
public:
    explicit SoulAccessLayer(std::string heroId);

private:
    void showSoulInfo();
    void showAccessInfo();

    const std::string heroId_;
    Weak<TableView> stages_;
};
