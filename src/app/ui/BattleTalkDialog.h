#pragma once
// An exchange of lines between heroes during a fight. Each tap shows the next line.

#include <functional>
#include <string>
#include <vector>

#include "app/ui/Window.h"

struct TalkLine {
    std::string heroId;
    // Where the speaker stands.
    bool right = false;
    std::string content;
};

class BattleDialog : public Panel {
public:
    // The callback runs once, after the last line.
    BattleDialog(std::vector<TalkLine> talk, std::function<void()> callback);

private:
    void showDialog();
    void showSpeaker(const TalkLine& line, bool right);

    std::vector<TalkLine> talk_;
    std::size_t next_ = 0;
    std::function<void()> callback_;
};
