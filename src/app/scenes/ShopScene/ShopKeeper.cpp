/*
 * Shows the keeper's lines in a bubble that fits the text, stays for two seconds and fades within
 * one more.
 */
#include "app/scenes/ShopScene/ShopKeeper.h"

#include "app/data/ShopData.h"

namespace {

constexpr double secondsToRead = 2, secondsToFade = 1;
constexpr Size margin{40, 30};
// Of the bubble, towards the keeper.
constexpr float tail = 16;

}  // namespace

ShopKeeper::ShopKeeper(Panel& shop, std::string_view table, std::function<void()> tapped)
    : table_(table), bubble_(shop.owner.node("despSprite")), words_(shop.owner.get<Label>("despLabel")) {
    bubble_->setVisible(false);
    shop.onTap("head", std::move(tapped));
}

void ShopKeeper::say(std::string_view situation) {
    const std::string line = getShopTalkDesp(table_, situation);
    // A fade left from the line before would go on dimming the new one, so it ends before the
    // opacity returns to 255.
    fading_.stop();
    bubble_->setVisible(!line.empty());
    words_->setText(line);
    const Size size = words_->contentSize();
    // Measured after the text is set: a text of 200 by 40 gives a bubble of 240 by 86, with the
    // text at (120, 51).
    bubble_->setContentSize({size.width + margin.width, size.height + margin.height + tail});
    words_->setPosition(bubble_->contentSize().width / 2, (bubble_->contentSize().height + tail) / 2);
    bubble_->setOpacity(255);
    fading_ = bubble_->run(sequence(delay(secondsToRead), fadeOut(secondsToFade)));
}
