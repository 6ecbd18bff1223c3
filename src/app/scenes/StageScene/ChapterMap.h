#pragma once

#include <functional>
#include <string>

#include "app/ui/Panel.h"
#include "scene/Sprite.h"

// The map of one chapter, with its stages as the player has left them. Elite and raid stages lie where the
// campaign has its own.
class ChapterMap : public Panel {
public:
    using Open = std::function<void(const std::string& stageId)>;

    // Puts a circle on the marked stage.
    ChapterMap(int chapter, int stageType, std::string marked, Open open);

    // By its id; nothing when it is not on this map.
    Node* stage(std::string_view stageId) { return find(stageId); }

private:
    struct Spot {
        Sprite* icon;
        Node* stars;
    };
    Spot spot(const std::string& stageId);
    void showNormal();
    void showElite();
    void showTeam();
    void showTeamProgress(Node& icon);

    void openOnTap(Node& icon, const std::string& stageId);
    void pointAt(Node& icon);
    void markIf(const Node& icon, const std::string& stageId);

    const int chapter_;
    const std::string marked_;
    const Open open_;
};
