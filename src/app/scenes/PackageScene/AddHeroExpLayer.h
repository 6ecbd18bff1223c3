#pragma once
// Feeds one kind of experience item to heroes. What they get is shown at once, and told to the server in one go
// when the window closes.

#include <map>
#include <string>
#include <vector>

#include "app/ui/Window.h"
#include "core/Value.h"

class HeroExpCell;

class AddHeroExpLayer : public Window {
public:
    explicit AddHeroExpLayer(std::string expItemId);

    void guideCloseSelf(std::function<void()> done) override { pointAtClose(std::move(done)); }

protected:
    void closeItemHandler() override;

private:
    friend class HeroExpCell;

    // Up to so many; false when the hero or the bag has had enough.
    bool feed(HeroExpCell& cell, int count);
    int fedTo(const std::string& heroId) const;
    double totalExp(const Value& hero) const;
    void checkGuide();

    const std::string expItemId_;
    const double perExp_, maxExp_;
    int leftNum_;
    std::vector<Value> heros_;
    std::map<std::string, int> useTable_;
    Weak<HeroExpCell> firstCell_;
    // One finger feeds at a time.
    RunningAction feeding_;
    // The count that was shown last.
    Weak<Node> times_;
    bool isGuided_ = false;
};
