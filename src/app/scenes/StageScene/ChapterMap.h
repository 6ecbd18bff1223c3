#pragma once

#include <functional>
#include <string>
#include <utility>

#include "app/ui/Panel.h"
#include "scene/Sprite.h"

// The map of one chapter, with its stages as the player has left them. Elite and raid stages lie where the
// campaign has its own.
class ChapterMap : public Panel {
public:
    using Open = std::function<void(const std::string& stageId)>;

    // Puts a circle on the marked stage.
    ChapterMap(int chapter, int stageType, std::string marked, Open open);

    // Another map takes its place; what is still seen of this one opens nothing.
    void close() { open_ = nullptr; }
    // Whether somebody fights for the guild's current stage.
    void showFightLock();
    // Whether the guild still stands where the map shows it.
    bool isOfNow() const;
    // Shows that a new stage, or with its first one the whole land, has just been reached. True for a whole land.
    bool uncover();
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
    Open open_;
    Node* fighting_ = nullptr;
    // The guild's stage when this was drawn, and how much of it was done.
    std::pair<std::string, double> drawnAt_;
};
