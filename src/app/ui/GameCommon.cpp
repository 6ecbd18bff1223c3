/*
 * Turns each of the common pop-ups into one call that picks the dialog type, wraps the callbacks
 * and opens it. The functions for TipDialog share one helper that chooses between a parent node
 * and the window stack, while the short texts leave their showing to TipTextDialog.
 */
#include "app/ui/GameCommon.h"

#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "platform/Device.h"

namespace {

// The shared pointer is handed to the parent or the window stack, and the caller gets a plain
// pointer that does not keep the dialog alive.
TipDialog* show(std::shared_ptr<TipDialog> dialog, Node* parent) {
    return parent ? parent->addChild(std::move(dialog)) : showWindow(std::move(dialog));
}

}  // namespace

TipTextDialog* co::showTipText(std::string_view text) {
    // The sound is the whole difference from showDoneText.
    playEffect(AudioFileTable::common_alert);
    return showDoneText(text);
}
TipTextDialog* co::showDoneText(std::string_view text) { return TipTextDialog::show(text); }
TipTextDialog* co::createTextBox(std::string_view text) { return TipTextDialog::show(text, TipTextDialog::TouchClose); }

TipDialog* co::newTipDialog(std::string_view text, std::function<void()> confirm, Node* parent) {
    return show(std::make_shared<TipDialog>(TipDialog::TYPE_CONFIRM, text, std::move(confirm)), parent);
}

TipDialog* co::newTipTextDialog(std::string_view text, std::function<void()> confirm, std::string_view button,
                                Node* parent) {
    // The button text travels in the parameters, which stand behind the cancel callback; hence the
    // explicit nullptr.
    TipDialog::Params params;
    params.confirmText = button;
    return show(std::make_shared<TipDialog>(TipDialog::TYPE_CONFIRM, text, std::move(confirm), nullptr, params),
                parent);
}

TipDialog* co::newConfirmDialog(std::string_view text, std::function<void()> confirm, std::function<void()> cancel,
                                const TipDialog::Params& params, Node* parent) {
    return show(std::make_shared<TipDialog>(TipDialog::TYPE_CONFIRM_AND_CANCEL, text, std::move(confirm),
                                            std::move(cancel), params),
                parent);
}

ConfirmDialog* newTipDialog(std::string_view text, std::function<void()> confirm) {
    // The handler gets the box itself as argument, so it can close it without holding a pointer
    // from before it existed.
    return showWindow(std::make_shared<ConfirmDialog>(
        text, [confirm = std::move(confirm)](ConfirmDialog& box) { box.closeAfter(confirm); }));
}

void tipNotOpen() { co::showTipText(LocalizedString("public.funcNotOpen")); }

void openURL(std::string_view url) { device::openAddress(std::string(url)); }
