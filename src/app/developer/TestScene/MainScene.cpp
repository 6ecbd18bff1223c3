/*
 * Shows rich text and picture blending, and offers further touch and table trials. The constructor
 * builds only the texts and the two boxes; createTestScene, addTableView and createTableView2 each
 * add their own nodes when called and need no order among themselves. Small helpers supply the
 * sample text, the logging listeners and the table sources. Results of touches appear in the log.
 */
#include "app/developer/TestScene/MainScene.h"

#include "app/ui/RichText.h"
#include "app/util/Display.h"

namespace developer {

namespace {

constexpr Color white, red{255, 0, 0}, yellow{255, 255, 0};

std::vector<RichElement> richSample() {
    const auto text = [](const char* content, Color color) {
        return RichElement{.type = RichElement::Text, .content = content, .color = color};
    };
    // The callback keeps only the pointer, so it has to be given a string literal or other text
    // that lives on. The same holds for logTouches and cells.
    const auto tapped = [](const char* what) { return [what] { trace(what); }; };
    std::vector<RichElement> sample{text("恭喜玩家", white), text("[精灵皮靴]", red), text("获得", white)};
    // Index 1 is the bracketed name, the one text in the sample that answers a tap.
    sample[1].callback = tapped("userinfo");
    for (const auto& [picture, amount] :
         {std::pair{"goldicon_small", "15000"}, {"task_rmb_icon_2", "5000"}, {"task_vit_icon_2", "100"}}) {
        sample.push_back({.type = RichElement::Pic, .content = picture, .callback = tapped("itemInfo")});
        sample.push_back(text(amount, yellow));
    }
    sample.push_back({.type = RichElement::Item, .content = "item/372"});
    sample.push_back(text("100", yellow));
    return sample;
}

// Logs the touches that it takes.
void logTouches(Node& node, const char* touched, const char* over) {
    const auto line = [touched](Vec2) { trace(touched); };
    registerTouchLayerEvent(&node, true, {.began = line, .moved = line, .ended = [over](Vec2) { trace(over); }});
    auto* listener = node.listener();
    // This replaces the handler registered above, so it must come after the registration. That one
    // returns nothing, while this one returns false for a touch outside the node and so refuses
    // it.
    listener->began = [&node, line](Vec2 point) {
        if (!checkCollision(&node, point)) return false;
        line(point);
        return true;
    };
    // A cancelled touch logs the same line as an ended one, unless the caller replaces it
    // afterwards.
    listener->cancelled = listener->ended;
}

// Every cell has the same size. The row index is appended to the touched text, so "cell touched 2:
// " gives "cell touched 2: 0" for the first cell.
TableView::Source cells(int count, Size size, std::function<void(int, Node&)> fill, const char* touched) {
    TableView::Source source;
    source.count = [count] { return count; };
    source.sizeOf = [size](int) { return size; };
    source.fill = std::move(fill);
    source.tapped = [touched](int index) { trace(std::string(touched) + std::to_string(index)); };
    return source;
}

// The sprite is made only to be measured and never joins the scene.
Size greySize() { return Sprite("grayBg.png").contentSize(); }

// Moved by half its own size, a sprite anchored in its middle has its lower left corner at the
// parent's origin.
Sprite* addGrey(Node& place) {
    Sprite* grey = place.add<Sprite>("grayBg.png");
    grey->setPosition(grey->contentSize().width / 2, grey->contentSize().height / 2);
    return grey;
}

}  // namespace

MainScene::MainScene() {
    setName("MainScene");
    registerTouchLayerEvent(addColor(*this, {0, 0, 0}, director.designSize()), true);
    float bottom = director.center().y;
    for (int line = 0; line < 2; ++line) {
        RichText* text = add<RichText>(RichText::Line);
        // The height is read after the data is set, since the second line is placed on top of the
        // first by it.
        text->createWithData(richSample());
        text->setPosition(0, bottom);
        bottom += text->getSize().height;
    }
    // The box 200 lower multiplies with what lies behind it; the other keeps the default blending
    // for comparison.
    for (const float below : {200.0f, 0.0f}) {
        Sprite* box = add<Sprite>("test/box.jpg");
        box->setPosition(director.center() + Vec2{300, -below});
        if (below > 0) box->setBlend(Blend::Multiply);
    }
}

void MainScene::createTestScene() {
    Node* below = addColor(*this, yellow, {400, 400}, director.center());
    logTouches(*below, "点击parent", "-------------------");
    // Shifted by 100 each way, the two squares of 400 share an area of 300 by 300, where both
    // could take a touch.
    Node* above = addColor(*this, {255, 0, 255}, {400, 400}, director.center() + Vec2{-100, 100});
    logTouches(*above, "点击子layer", "-------------------");
    Sprite* arrow = above->add<Sprite>("backbtn.png");
    arrow->setPosition(100, 100);
    logTouches(*arrow, "点击sprite", "clicked!!");
    // Has to follow logTouches, which sets cancelled to the "clicked!!" handler.
    arrow->listener()->cancelled = [](Vec2) { trace("sprite touch cancelled"); };
    addTextButton(*above, "clear", {50, 50}, [] { trace("button"); });
}

void MainScene::addTableView() {
    const Vec2 place{100, director.center().y};
    const Size size{600, 396}, grey = greySize();
    NineSlice* ground = add<NineSlice>("grayBg.png");
    ground->setContentSize(size);
    ground->setAnchor({0, 0});
    ground->setPosition(place);
    // Each row of the vertical table holds a horizontal table inside its grey picture. That inner
    // table has one empty cell of 1 by 1, so it serves for touches and shows nothing. The size is
    // captured by value because rows are filled through the stored source.
    const auto fill = [grey](int, Node& row) {
        addTable(*addGrey(row), grey, {},
                 cells(
                     1, {1, 1}, [](int, Node&) {}, "cell touched 2: "),
                 TableView::Direction::Horizontal);
    };
    addTable(*this, size, place, cells(6, {grey.width * 6 * retina, grey.height * retina}, fill, "cell touched 1: "));
}

void MainScene::createTableView2() {
    const Size grey = greySize(), size{grey.width * 6, grey.height};
    addColor(*this, white, size, {100, 100});
    const auto fill = [](int, Node& cell) {
        // The button goes in before the picture, which therefore lies over it.
        addTextButton(cell, "btn", {40, 20}, [] { trace("btn"); })->setScale(retina);
        addGrey(cell);
    };
    addTable(*this, size, {100, 100}, cells(6, {grey.width * retina, grey.height * retina}, fill, "cell touched 2: "),
             TableView::Direction::Horizontal);
}

}  // namespace developer
