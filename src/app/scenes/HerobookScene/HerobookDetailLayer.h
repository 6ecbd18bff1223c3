#pragma once
// A hero's page in the handbook: its story, its numbers at the top of its powers, and its skills.

#include <optional>
#include <string>
#include <vector>

#include "app/battle/FightInfo.h"
#include "app/ui/Column.h"
#include "app/ui/TabController.h"
#include "app/ui/Window.h"
#include "scene/Armature.h"

class HerobookDetailLayer : public Window {
public:
    // Pages through these heroes, beginning with one of them.
    HerobookDetailLayer(std::vector<std::string> herolist, std::size_t currentIndex);

protected:
    void closeItemHandler() override;

private:
    const std::string& heroId() const { return herolist_[currentIndex_]; }
    void turnPage(int step);
    void updateUI();

    void showTab();
    void createPrefileContent();
    void createAttrContent();
    void createSkillContent();
    void selectSkill(std::size_t slot);
    // The row of pictures above the text.
    void showTop(const std::vector<std::shared_ptr<Node>>& pictures, float gap);
    void showContent(std::shared_ptr<Column> content);

    const std::vector<std::string> herolist_;
    std::size_t currentIndex_;
    // Some page was read here for the first time.
    bool redPointStatus_ = false;
    Weak<Armature> heroView_;
    std::vector<Weak<Node>> skillTags_;
    std::optional<TabController> tabs_;
};
