#pragma once
// A button with two states.

#include "scene/Widgets.h"

class CheckButton : public Button {
public:
    struct Images {
        std::string on, off;
        // The plain pictures when absent.
        std::string on_pressed, on_disabled, off_pressed, off_disabled;
    };

    // Starts checked; the handler runs on every change.
    CheckButton(Images images, std::function<void()> handler);

    bool isChecked() const { return checked_; }
    void setChecked(bool checked);

private:
    void showState();

    Images images_;
    std::function<void()> handler_;
    bool checked_ = true;
};
