/*
 * Answers touches and typing with a changed look and calls to handlers. A button's listener leads
 * through press, setPressed and release; setPressed starts the squeeze, and showState derives
 * picture, tone and place from the flags alone. Edit boxes share one weak pointer to the focused
 * box, so focusing one blurs the other. Typed, composed and erased text goes through changeTo,
 * which redraws and reports only a real change.
 */
#include "scene/Widgets.h"

#include "core/Utf8.h"

namespace {

constexpr float sinking = 2;
constexpr Color pressedTone{205, 200, 210, 255};
constexpr float titleMargin = 12;
constexpr Press::Way buttonWay{0.965f, 1.03f, 0.05, 0.18};
// How much of its own picture a button adds as light when it is let go.
constexpr float flash = 0.45f;

constexpr float editFontSize = 18;
constexpr float editMargin = 10;
constexpr Color placeholderColor{122, 105, 98, 255};

Weak<EditBox> focusedBox;

TextStyle editStyle() {
    TextStyle style;
    style.size = editFontSize;
    style.align = Align::Left;
    return style;
}

}  // namespace

// The squeeze starts at 0.6 of its depth, so that the finger sees an answer at once. With smallest
// = 0.965 it jumps to 0.979 and then moves on to 0.965.
void Press::begin(Node& node, Way way, Vec2 around, double wait) {
    constexpr float atOnce = 0.6f;
    way_ = way;
    around_ = around;
    movement_.stop();
    const auto sink = [&node, way, around](double part) {
        const float depth = atOnce + (1 - atOnce) * static_cast<float>(part);
        node.setSqueeze(1 + (way.smallest - 1) * depth, around);
    };
    // Without a wait the first step is set here, not when the action first runs; with one, the
    // node stays as it is until the delay is over.
    if (wait <= 0) sink(0);
    movement_ = node.run(sequence(delay(wait), progress(way.down, sink)));
}

void Press::end(Node& node, bool isTap) {
    movement_.stop();
    const float largest = isTap ? way_.largest : 1;
    // Starts from the present squeeze, so letting go halfway down makes no jump. A tap reaches
    // `largest` at 0.45 of the time and then returns to 1; otherwise 1 is reached at 0.45 and
    // held.
    const auto swing = [&node, largest, around = around_, from = node.squeeze()](double part) {
        constexpr double top = 0.45;
        const auto mix = [](float a, float b, double t) { return a + (b - a) * static_cast<float>(t); };
        node.setSqueeze(part < top ? mix(from, largest, part / top) : mix(largest, 1, (part - top) / (1 - top)),
                        around);
    };
    movement_ = node.run(progress(way_.up, swing));
}

Button::Button(std::string_view normal, std::string_view pressed, std::string_view disabled) {
    setAnchor({0.5f, 0.5f});
    face_ = add<NineSlice>(normal);
    face_->setAnchor({0.5f, 0.5f});
    // Ends in showState, which needs face_ to exist already.
    setImages(normal, pressed, disabled);
    setContentSize(face_->contentSize());
    TouchListener listener;
    listener.swallows = true;
    listener.began = [this](Vec2 point) { return press(point); };
    // Sliding off lets the button go, and sliding back presses it again.
    listener.moved = [this](Vec2 point) { setPressed(enabled_ && covers(point)); };
    listener.ended = [this](Vec2 point) { release(point); };
    listener.cancelled = [this](Vec2) { setPressed(false); };
    setListener(std::move(listener));
}

void Button::setImages(std::string_view normal, std::string_view pressed, std::string_view disabled) {
    normal_ = normal;
    pressedImage_ = pressed;
    disabledImage_ = disabled;
    showState();
}

Label* Button::setTitle(std::string_view text, TextStyle style) {
    if (title_) title_->remove();
    style.shrinks = true;
    title_ = add<Label>(text, style);
    title_->setName("title");
    title_->setAnchor({0.5f, 0.5f});
    // The same size once more, because this is what gives the new title its box and its position.
    setContentSize(contentSize());
    return title_;
}

void Button::onTap(std::function<void()> handler) { tapped_ = std::move(handler); }

void Button::setEnabled(bool enabled) {
    enabled_ = enabled;
    // A press under way is dropped, so lifting the finger later fires nothing. setPressed returns
    // early when nothing was pressed, hence the showState after it.
    setPressed(false);
    showState();
}

void Button::setContentSize(Size size) {
    Node::setContentSize(size);
    face_->setContentSize(size);
    if (title_) {
        TextStyle style = title_->style();
        // A button 100 wide leaves 76 for the title; one narrower than the two margins still gets
        // a box 1 wide.
        style.box = {std::max(size.width - 2 * titleMargin, 1.0f), size.height};
        title_->setStyle(style);
    }
    showState();
}

bool Button::covers(Vec2 point) const {
    return Rect{0, 0, contentSize().width, contentSize().height}.contains(toOwn(point));
}

bool Button::press(Vec2 point) {
    if (!covers(point)) return false;
    // A disabled button claims the touch without looking pressed.
    setPressed(enabled_);
    return true;
}

void Button::release(Vec2 point) {
    // False after the finger slid off or the button was disabled meanwhile.
    if (!pressed_) return;
    setPressed(false, true);
    shining_.stop();
    shining_ = face_->run(
        progress(buttonWay.up, [face = face_](double part) { face->setLight(flash * static_cast<float>(1 - part)); }));
    // The handler may replace itself or remove the button.
    const auto handler = tapped_;
    if (handler && covers(point)) handler();
}

void Button::setPressed(bool pressed, bool isTap) {
    // Each move of the finger comes through here; without this the squeeze would start anew every
    // time.
    if (pressed_ == pressed) return;
    pressed_ = pressed;
    if (pressed)
        press_.begin(*this, buttonWay, {contentSize().width / 2, contentSize().height / 2});
    else
        press_.end(*this, isTap);
    showState();
}

void Button::showState() {
    // With a picture of its own for the state, the face is neither moved, darkened nor greyed. The
    // title sinks with a press in both cases.
    const bool ownPicture = pressed_ ? !pressedImage_.empty() : !enabled_ && !disabledImage_.empty();
    face_->setImage(!ownPicture ? normal_ : pressed_ ? pressedImage_ : disabledImage_);
    face_->setGrey(!enabled_ && !ownPicture);
    face_->setColor(pressed_ && !ownPicture ? pressedTone : Color());
    const Vec2 middle{contentSize().width / 2, contentSize().height / 2};
    const Vec2 sunk = middle - Vec2{0, pressed_ ? sinking : 0};
    face_->setPosition(ownPicture ? middle : sunk);
    if (title_) title_->setPosition(sunk);
}

EditBox::EditBox(Size size, std::string_view background) {
    setAnchor({0.5f, 0.5f});
    background_ = background.empty() ? nullptr : add<NineSlice>(background);
    window_ = add<ClipNode>(size);
    label_ = window_->add<Label>("", editStyle());
    placeholder_ = window_->add<Label>("", editStyle());
    caret_ = window_->add<ColorNode>(Color{0, 0, 0, 255}, Size{2, editFontSize + 4});
    label_->setColor({0, 0, 0, 255});
    placeholder_->setColor(placeholderColor);
    for (Node* node : {static_cast<Node*>(label_), static_cast<Node*>(placeholder_), static_cast<Node*>(caret_)}) {
        node->setAnchor({0, 0.5f});
    }
    caret_->setVisible(false);
    // Comes last, because it lays out the children made above.
    setContentSize(size);

    TouchListener listener;
    listener.swallows = true;
    listener.began = [this](Vec2 point) {
        const Rect box{0, 0, contentSize().width, contentSize().height};
        if (box.contains(toOwn(point))) return true;
        // A touch elsewhere ends the editing but is not claimed, so the listeners below are still
        // asked.
        blur();
        return false;
    };
    listener.ended = [this](Vec2) { focus(); };
    setListener(std::move(listener));
}

void EditBox::setContentSize(Size size) {
    Node::setContentSize(size);
    if (background_) {
        background_->setContentSize(size);
        background_->setPosition(size.width / 2, size.height / 2);
        background_->setAnchor({0.5f, 0.5f});
    }
    window_->setContentSize({std::max(size.width - 2 * editMargin, 0.0f), size.height});
    window_->setPosition(editMargin, 0);
    placeholder_->setPosition(0, size.height / 2);
    showText();
}

void EditBox::setText(std::string_view text) {
    text_ = text;
    // Text set from outside counts as finished. whenChanged is not called here, so its handler may
    // call setText without calling itself.
    unfinished_ = 0;
    showText();
}

void EditBox::setPlaceholder(std::string_view text) { placeholder_->setText(text); }

void EditBox::setPassword(bool hidden) {
    password_ = hidden;
    showText();
}

void EditBox::focus() {
    if (focused() == this) return;
    // The other box reports its end before this one reports its beginning.
    if (EditBox* other = focused()) other->blur();
    focusedBox = Weak<EditBox>(this);
    caret_->run(repeatForever(sequence(show(), delay(0.5), hide(), delay(0.5))));
    if (whenBegan) whenBegan();
}

void EditBox::blur() {
    if (focused() != this) return;
    // The unfinished word is typed again, so that the length limit applies to it as well.
    if (unfinished_ > 0) typeText(text_.substr(text_.size() - unfinished_));
    focusedBox = nullptr;
    caret_->stopActions();
    caret_->setVisible(false);
    if (whenEnded) whenEnded();
}

EditBox* EditBox::focused() { return focusedBox && focusedBox->isShown() ? focusedBox.get() : nullptr; }

void EditBox::typeText(std::string_view text) {
    // The unfinished word is cut off first. With a limit of 5, "abc" and typed "defg" become
    // "abcde"; control characters such as a line break are left out.
    std::string longer = text_.substr(0, text_.size() - unfinished_);
    std::size_t length = countCharacters(longer);
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        const bool printable = nextCharacter(text, at) >= ' ';
        if (!printable || (maxLength_ > 0 && length >= static_cast<std::size_t>(maxLength_))) continue;
        longer += text.substr(start, at - start);
        ++length;
    }
    // Needed although setText clears it too, because changeTo returns early when the text stays
    // the same.
    unfinished_ = 0;
    changeTo(std::move(longer));
}

// The limit waits for the finished word: three Chinese characters may begin as ten letters.
void EditBox::composeText(std::string_view text) {
    const std::size_t finished = text_.size() - unfinished_;
    changeTo(text_.substr(0, finished) + std::string(text));
    // Counted anew, since setText has cleared it and whenChanged may have replaced the text. With
    // 3 finished bytes and "ni" it is 2; if the handler left only 2 bytes, std::min makes it 0
    // instead of wrapping around.
    unfinished_ = text_.size() - std::min(finished, text_.size());
}

void EditBox::eraseBackwards() { changeTo(text_.substr(0, lastCharacter(text_))); }

void EditBox::pressReturn() {
    // Before whenReturned, so that its handler reads the finished text.
    blur();
    if (whenReturned) whenReturned();
}

void EditBox::changeTo(std::string text) {
    if (text == text_) return;
    setText(text);
    // Hands out the local copy, which stays valid when the handler replaces text_.
    if (whenChanged) whenChanged(text);
}

// The end of a long text stays in view, because that is where typing goes on.
void EditBox::showText() {
    std::string shown = text_;
    if (password_) {
        shown.clear();
        // One dot for a character, not for a byte.
        for (std::size_t i = countCharacters(text_); i > 0; --i) shown += "\u2022";
    }
    label_->setText(shown);
    placeholder_->setVisible(text_.empty());
    const float width = text_.empty() ? 0 : label_->contentSize().width;
    const float caretWidth = caret_->contentSize().width;
    // In a window 100 wide, a text of 130 and a caret of 2 give -32, which puts the caret at 98.
    // Short text stays at 0.
    const float left = std::min(0.0f, window_->contentSize().width - width - caretWidth);
    label_->setPosition(left, contentSize().height / 2);
    caret_->setPosition(left + width, contentSize().height / 2);
}
