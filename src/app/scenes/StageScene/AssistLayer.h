#pragma once

#include <functional>

#include "app/scenes/StageScene/HeroSelectLimits.h"
#include "app/ui/Window.h"
#include "scene/TableView.h"

// The combinations of the heroes in a line-up: which of them count, and a button that calls the missing partners.
class AssistLayer : public Window {
public:
    AssistLayer(HeroIds lineUp, HeroSelectLimits limits, std::function<void(const HeroIds& partners)> call);

private:
    struct Row {
        std::string heroId;
        // Of the hero's title there is none.
        std::optional<AssistInfo> assist;
    };
    void listRows();
    void fill(int index, Node& cell);
    void fillAssist(const AssistInfo& assist, Panel& cell);
    bool isLit(const AssistInfo& assist) const;
    bool stands(const std::string& heroId) const;
    void callPartners(const HeroIds& partners);

    HeroIds lineUp_;
    const HeroSelectLimits limits_;
    const std::function<void(const HeroIds&)> call_;
    std::vector<Row> rows_;
    TableView* list_ = nullptr;
};
