/*
 * Fills the game's message boxes and short text tips. A dialog sets its text first, fits its
 * height to it, then arranges the buttons; their callbacks run through the window's closing. A tip
 * is a text on a stretched background that either animates itself away, waits for a touch or
 * stays.
 */
#include "app/ui/TipDialog.h"

#include <algorithm>

#include "app/util/Display.h"
#include "app/util/TextStyles.h"

TipDialog::TipDialog(Type type, std::string_view desp, std::function<void()> confirm, std::function<void()> cancel,
                     const Params& params)
    : Window("ConfirmDialogLayer") {
    if (params.close) closeOnTapOutside();
    if (!desp.empty()) setText("desp", desp);
    // After the text is set, since the box is fitted to what the label holds. With an empty `desp`
    // that is the layout's own text.
    shortenTo("desp");
    if (type == TYPE_CONFIRM) showOnlyConfirm(params.confirmText.empty());

    // Closing begins once, so a second tap on either button runs no further callback.
    const auto answer = [this](std::function<void()> callback) {
        return [this, callback = std::move(callback)] { closeAfter(callback); };
    };
    onTap("confirmItem", answer(std::move(confirm)));
    onTap("cancelItem", answer(std::move(cancel)));

    const auto caption = [this](std::string_view button, const std::string& text) {
        if (Button* item = owner.get<Button>(button); item && !text.empty()) item->title()->setText(text);
    };
    caption("confirmItem", params.confirmText);
    caption("cancelItem", params.cancelText);
    if (!params.cancelNormalImg.empty() && !params.cancelPressedImg.empty())
        if (Button* item = owner.get<Button>("cancelItem"))
            item->setImages(params.cancelNormalImg, params.cancelPressedImg);
}

void TipDialog::showOnlyConfirm(bool tick) {
    setShown("cancelItem", false);
    Button* confirm = owner.get<Button>("confirmItem");
    const Node* frame = owner.node("cellBg");
    if (!confirm || !frame) return;
    if (tick) confirm->setAnchor({0.5f, confirm->anchor().y});
    const Vec2 middle = confirm->parent()->toOwn(frame->toWorld({frame->contentSize().width / 2, 0}));
    // An anchor other than the middle is made up for: with anchor 0 and a width of 100 the button
    // is put 50 left of the middle. A tick has its anchor in the middle, so its new size below
    // does not shift it.
    confirm->setPosition(middle.x + (confirm->anchor().x - 0.5f) * confirm->contentSize().width, confirm->position().y);
    if (!tick) return;
    confirm->setImages("tick_button.png", "tick_button_pressed.png");
    confirm->setContentSize(imageSize("tick_button.png"));
    confirm->setScale(0.8f * retina);
    if (Label* title = confirm->title()) title->setVisible(false);
}

// The callback gets the box and decides when to close it; without a callback the tap closes it.
ConfirmDialog::ConfirmDialog(std::string_view content, std::function<void(ConfirmDialog&)> confirm)
    : TipDialog(TYPE_CONFIRM, content) {
    onTap("confirmItem", [this, confirm = std::move(confirm)] { confirm ? confirm(*this) : close(); });
}

TipTextDialog::TipTextDialog(Type type, std::string_view text, Vec2 place) {
    setContentSize(director.designSize());
    const auto label = std::make_shared<Label>(text, bodyText(22));
    const Size words = label->contentSize();
    NineSlice* background = add<NineSlice>("main_vit_tips.png");
    // Text 40 high stays in the least height of 60, as 56 is below it; text 50 high gets 80.
    background->setContentSize({std::max(250.0f, words.width + 30), words.height * 1.4f > 60 ? words.height + 30 : 60});
    background->setAnchor({0.5f, 0.5f});
    background->setPosition(place);
    background->setScale(retina);
    label->setPosition(background->contentSize().width / 2, background->contentSize().height / 2);
    background->addChild(label);

    if (type == AutoClose) {
        // It rises for 1 second, then fades for 0.3 while still rising. The removal comes last in
        // the sequence.
        background->run(sequence(moveBy(1, {0, 40 * retina}), together(fadeOut(0.3), moveBy(0.3, {0, 20 * retina})),
                                 call([this] { remove(); })));
    } else if (type == TouchClose) {
        registerAnyTouchEvent(this, [this] { remove(); });
    }
}

TipTextDialog* TipTextDialog::show(std::string_view text, Type type) {
    return showWindow(std::make_shared<TipTextDialog>(type, text, director.center()), Height::Tip);
}
