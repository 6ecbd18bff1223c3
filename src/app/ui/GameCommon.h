#pragma once
// One call for each of the game's common pop-ups. They stand over all windows; with a parent, inside it, and go with
// it.

#include <functional>
#include <string>
#include <string_view>

#include "app/ui/CostTipDialog.h"
#include "app/ui/TipDialog.h"

namespace co {

// In passing: why something cannot be done, and that something has been done.
TipTextDialog* showTipText(std::string_view text);
TipTextDialog* showDoneText(std::string_view text);
// Stays until the next touch.
TipTextDialog* createTextBox(std::string_view text);
TipDialog* newTipDialog(std::string_view text, std::function<void()> confirm = {}, Node* parent = nullptr);
TipDialog* newTipTextDialog(std::string_view text, std::function<void()> confirm, std::string_view button,
                            Node* parent = nullptr);
TipDialog* newConfirmDialog(std::string_view text, std::function<void()> confirm, std::function<void()> cancel = {},
                            const TipDialog::Params& params = {}, Node* parent = nullptr);

}  // namespace co

ConfirmDialog* newTipDialog(std::string_view text, std::function<void()> confirm);

void tipNotOpen();

void openURL(std::string_view url);
