#pragma once
// What a player without a guild sees: guilds to join, a guild of one's own, and a guild by its number.

#include <optional>
#include <string>

#include "app/ui/TabController.h"
#include "app/ui/Window.h"

class GuildHomeLayer : public Window {
public:
    // `guilds` is {"0"..: guild}, the best ones first.
    explicit GuildHomeLayer(Value guilds, bool showGuide = false);

private:
    void showPage();
    void showGuilds();
    void showFounding();
    void showSearch();
    void fill(const Value& guild, Panel& row);

    void join(const Value& guild);
    void apply();
    void found(const std::string& name);
    void chooseIcon(const std::string& icon);
    void find(const std::string& number);
    void enterGuild();

    const Value guilds_;
    std::optional<TabController> tabs_;
    Weak<Panel> page_;
    // The guild tapped last, and the one that has an application.
    std::string tapped_, pending_;
    std::string icon_;
    Weak<Node> question_;
};
