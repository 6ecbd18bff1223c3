#pragma once
// The hub: the town in which the player stands between features. Features open over it as windows; a fight
// covers it and gives it back. Each log-in makes a new one.
//
//     Landscape           the layers of the town, and dragging them
//     Buildings           what a tap on a building opens, and what its sign tells
//     PlayerPlate         portrait, name and levels
//     ButtonRow           sign-in, recharge and the offers beside them
//     TittleMenuLayer     the resource bar; other features embed it too
//     PopMenuLayer        the fold-out menu; so does this
//     InternalShareLayer  the ticker
//     ChatLayer           the chat, at the left edge
//     HubGuide            the steps of the tutorial that begin here
//     PlayerManager       the clock of the logged-in player

#include "app/scenes/MainScene/HubGuide.h"
#include "app/scenes/MainScene/PlayerManager.h"
#include "app/util/NotifyName.h"
#include "scene/Director.h"

class MainScene : public Scene {
public:
    MainScene();
    // On the way into the town, while the server is being asked.
    static void loadAhead();

    void onEnter() override;
    // Everything that follows the player's data.
    void refreshUI();
    // Points at the next step of the tutorial, or scrolls to a building that has just opened.
    void checkGuide(int announcedStep = 0);

private:
    void getNewHeroHandler(const NewHero& hero);
    void levelUpHandle(const LevelChange& change);
    void vipLevelUpHandler(const LevelChange& change);
    void shopOpenHandler(const std::string& shopName);
    void refreshPrivateChat();

    PlayerManager playerManager_;
    Panel& layout_;
    Landscape landscape_;
    Buildings buildings_;
    PlayerPlate playerPlate_;
    ButtonRow buttonRow_;
    HubGuide guide_;
    Weak<Node> vipLevelUpLayer_, chatPrompt_;
};

// In developers' builds: adds the way to their tools.
inline void (*developerEntry)(Node& hub) = nullptr;
