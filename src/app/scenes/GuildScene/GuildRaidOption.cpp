/*
 * Lets an officer choose between entering a chapter and resetting it, and closes after either.
 */
#include "app/scenes/GuildScene/GuildRaidOption.h"

GuildRaidOption::GuildRaidOption(std::function<void()> enterStage, std::function<void()> resetStage)
    : Window("GuildRaidOptionLayer") {
    closeOnTapOutside();
    // The callback runs before close(), while the window holding it is still there. An empty one
    // is skipped.
    const auto bindChoice = [this](const char* button, std::function<void()> chosen) {
        onTap(button, [this, chosen = std::move(chosen)] {
            if (chosen) chosen();
            close();
        });
    };
    bindChoice("enterStageItem", std::move(enterStage));
    bindChoice("resetStageItem", std::move(resetStage));
}
