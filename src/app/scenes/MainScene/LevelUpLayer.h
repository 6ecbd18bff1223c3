#pragma once
// Celebrates a new level of the team: what grew, and what has opened.

#include <string>
#include <vector>

#include "app/ui/Window.h"
#include "app/util/NotifyName.h"
#include "scene/Armature.h"

class LevelUpLayer : public Window {
public:
    static constexpr Height height = Height::LevelUp;

    explicit LevelUpLayer(const LevelChange& change);
    static void loadAhead();

protected:
    void closeItemHandler() override;

private:
    struct NewFunction {
        std::string title, desp, icon;
    };
    std::vector<NewFunction> newFunctions() const;
    void showValues();
    void showFunctions();
    void showHeroes();
    // The new level lands.
    void celebrate();

    const LevelChange change_;
    std::vector<Armature*> heroes_;
};
