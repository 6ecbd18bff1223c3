#pragma once
// The game's message boxes.

#include <functional>
#include <string>
#include <string_view>

#include "app/ui/Window.h"

struct TipDialogParams {
    // A tap beside the box closes it without a callback.
    bool close = false;
    std::string confirmText, cancelText;
    std::string cancelNormalImg, cancelPressedImg;
};

// One button (a tick, or a caption when one is given) or two. Each runs its callback and closes the box.
class TipDialog : public Window {
public:
    static constexpr Height height = Height::Dialog;

    enum Type { TYPE_CONFIRM = 0, TYPE_CONFIRM_AND_CANCEL = 1 };

    using Params = TipDialogParams;

    TipDialog(Type type, std::string_view desp, std::function<void()> confirm = {}, std::function<void()> cancel = {},
              const Params& params = {});

protected:
    // The only button stands in the middle.
    void showOnlyConfirm(bool tick);
};

// The box that stays open until its callback closes it.
class ConfirmDialog : public TipDialog {
public:
    ConfirmDialog(std::string_view content, std::function<void(ConfirmDialog&)> confirm);
};

// A text that rises and fades by itself, or stays until the next touch. Adds itself to the running scene.
class TipTextDialog : public Node {
public:
    enum Type { AutoClose = 1, TouchClose = 2, Stays = 3 };

    TipTextDialog(Type type, std::string_view text, Vec2 place);
    static TipTextDialog* show(std::string_view text, Type type = AutoClose);
};
