#pragma once
// The campaign: one chapter's map at a time, under the tabs campaign, elite and guild raid. A stage opens its
// detail, from there the player chooses heroes and fights.
//
//     ChapterMap     the map and its stages
//     StageStarBox   the chest for the stars of the chapter
//     StageGuide     what the tutorial does here

#include <array>
#include <string>

#include "app/battle/StageType.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/scenes/StageScene/ChapterMap.h"
#include "app/scenes/StageScene/StageGuide.h"
#include "app/scenes/StageScene/StageStarBox.h"
#include "app/ui/Window.h"

// Where the map opens.
struct StageView {
    int tab = STAGE_TYPE_NORMAL;
    // To go to; decides the tab.
    std::string stage = {};
    // The player came to see this stage: it is marked, and the way back is the only one, without a menu.
    bool isMarked = false;
};

class StageLayer : public Window {
public:
    explicit StageLayer(const StageView& view = {});

    void onEnter() override;
    void guideCloseSelf(std::function<void()> done) override;

    void showTab(int stageType);
    // Of the campaign.
    void showChapter(int chapter);
    void openStage(const std::string& stageId);
    // Tabs, star box and what drops better today.
    void displayFrameUI();

private:
    friend class StageGuide;

    struct Tab {
        // The stage it was opened for, or the next one to fight.
        std::string stage;
        int chapter = 0;
    };
    Tab& tab() { return tabs_[static_cast<std::size_t>(type_)]; }
    std::string nextStage(int stageType) const;
    int unlockedChapter(int stageType) const;
    void chooseChapters(bool goesToNewest);
    void chooseTeamChapter();

    enum class Turn { None, Back = -1, On = 1 };
    void scrollToPage(Turn turn);
    void showArrows();
    void moveMaps(ChapterMap* before, Turn turn);
    void showTitle(const std::string& text, bool animated);
    void preChapterHandler();
    void nextChapterHandler();
    bool canShowTeamTag() const;
    void displayDropActivity();
    bool hasLostGuild() const;
    void addTeamInfoBoard();

    std::array<Tab, 4> tabs_;
    int type_;
    std::string marked_;
    const bool isPoint_;

    Node* const clip_;
    ChapterMap* map_ = nullptr;
    RunningAction moving_;
    PopMenuLayer* const menu_;
    StageStarBox* const starBox_;
    Weak<Node> detail_;
    StageGuide guide_{*this};
};
