#pragma once
// The bar with gold, diamonds and stamina at the top of the hub and of most features. It keeps itself up to
// date; who wants it only adds it.

#include "app/ui/Panel.h"
#include "app/util/NotifyName.h"
#include "scene/Label.h"

class TittleMenuLayer : public Panel {
public:
    TittleMenuLayer();

    void onEnter() override;

private:
    // The number comes with the notification: a screen may show what would be left.
    void showGold(const GoldChange& change);
    void refresh();
    void show(const char* label, const std::string& text, bool animated);

    void addStrength();
    void showRecovery();

    bool refreshed_ = false;
    // The dialog that a button opened last; the next tap replaces it.
    Weak<Node> purchase_, recovery_;
};

// Tells when stamina comes back, as long as the player keeps a finger on it.
class StrengthRecoverTipLayer : public Node {
public:
    StrengthRecoverTipLayer();

private:
    static std::string text();
};
