/*
 * Builds two kinds of explanation: a window whose scrolling column is filled by a callback, and a
 * bubble cut to the size of its text. The constructor that takes paragraphs is itself such a
 * filler, handed on to the one that takes a callback.
 */
#include "app/ui/DespLayer.h"

#include <algorithm>

#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/TextStyles.h"

DespLayer::DespLayer(std::string_view place, std::string_view tittle, const std::vector<std::string>& paragraphs)
    : DespLayer(place, tittle, [&](Column& page) {
          // The delegated constructor runs this at once, so the paragraphs may be captured by
          // reference.
          for (const std::string& paragraph : paragraphs) {
              page.putText(withLineBreaks(paragraph), plainText(20), ink);
              page.skip(12);
          }
      }) {}

DespLayer::DespLayer(std::string_view place, std::string_view tittle, const std::function<void(Column& page)>& fill)
    : Window("DespLayer") {
    // The place is part of both picture names: "guild" needs ribbon_guild.png and hem_guild.png.
    setImage("ribbon", formatText("ribbon_%s.png", place));
    setImage("cloth", formatText("hem_%s.png", place));
    setText("despTittle", tittle);
    Node* list = owner.node("tableViewRect");
    const auto page = std::make_shared<Column>(list->contentSize().width);
    fill(*page);
    showColumn(list, page);
}

void explainRules(std::string_view place, std::vector<std::string> texts, Node* parent) {
    if (texts.empty()) return;
    const std::string title = texts.front();
    // The title leaves the list, so a single text opens a window without paragraphs.
    texts.erase(texts.begin());
    const auto window = std::make_shared<DespLayer>(place, title, texts);
    parent ? parent->addChild(window) : showWindow(window);
}

ShowDespLayer::ShowDespLayer(std::string_view text) {
    constexpr float padding = 20, widest = 320;
    // Shows itself to touches without taking them from the icon below.
    registerTouchLayerEvent(this);
    setScale(retina);
    TextStyle style = bodyText(18);
    // Measured unwrapped first: short words keep their own width, longer ones wrap at 320. Words
    // of 100 by 20 give a bubble of 140 by 60.
    if (textSize(text, style).width >= widest) style.box = {widest, 0};
    style.align = Align::Left;
    const auto label = std::make_shared<Label>(text, style);
    const Size words = label->contentSize();
    setContentSize({words.width + 2 * padding, words.height + 2 * padding});

    NineSlice* bubble = add<NineSlice>("bubble.png");
    bubble->setAnchor({0, 0});
    bubble->setContentSize(contentSize());
    label->setAnchor({0, 0});
    label->setPosition(padding, padding);
    addChild(label);
}
