#include "app/ui/CheckButton.h"

#include "app/util/Touches.h"

CheckButton::CheckButton(Images images, std::function<void()> handler)
    : Button(images.on), images_(std::move(images)), handler_(std::move(handler)) {
    showState();
    registerMenuItemClickEvent(this, [this] { setChecked(!checked_); });
}

void CheckButton::setChecked(bool checked) {
    if (checked == checked_) return;
    checked_ = checked;
    showState();
    if (handler_) handler_();
}

void CheckButton::showState() {
    const std::string& plain = checked_ ? images_.on : images_.off;
    const std::string& pressed = checked_ ? images_.on_pressed : images_.off_pressed;
    const std::string& disabled = checked_ ? images_.on_disabled : images_.off_disabled;
    setImages(plain, pressed.empty() ? plain : pressed, disabled.empty() ? plain : disabled);
}
