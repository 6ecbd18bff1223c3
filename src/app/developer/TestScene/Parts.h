/*
 * Helpers that create a node, add it to a parent, place it and return it. The parent owns the
 * result, so the returned pointer is good only while the node stays in the tree.
 */
#pragma once
// What the test scenes are put together from.

#include "app/util/Globle.h"
#include "app/util/Touches.h"
#include "core/Log.h"
#include "scene/Director.h"
#include "scene/Label.h"
#include "scene/Sprite.h"
#include "scene/TableView.h"

namespace developer {

inline Label* addLabel(Node& parent, std::string_view text, Vec2 place, float size = 32, Color color = {0, 0, 0}) {
    TextStyle style;
    style.font = font_type_dfpy;
    style.size = size;
    Label* label = parent.add<Label>(text, style);
    label->setColor(color);
    label->setPosition(place);
    return label;
}

// The label is named after its text, and the point of the click is dropped.
inline Label* addTextButton(Node& parent, std::string_view text, Vec2 place, std::function<void()> click) {
    Label* label = addLabel(parent, text, place);
    label->setName(text);
    registerClickEvent(label, [click = std::move(click)](Vec2) { click(); });
    return label;
}

inline ColorNode* addColor(Node& parent, Color color, Size size, Vec2 place = {}) {
    ColorNode* layer = parent.add<ColorNode>(color, size);
    layer->setPosition(place);
    return layer;
}

// The source is moved into the table and used after this call, so its callbacks must own or
// outlive whatever they touch. Reload comes last, once the table has its place.
inline TableView* addTable(Node& parent, Size size, Vec2 place, TableView::Source source,
                           TableView::Direction direction = TableView::Direction::Vertical) {
    TableView* table = parent.add<TableView>(size, std::move(source), direction);
    table->setPosition(place);
    table->reload();
    return table;
}

// On a phone the back key ends the application, from half a second after the entrance on.
class KeyScene : public Scene {
public:
    void onEnter() override;
    void onBackKey() override;

private:
    // Set on entrance. A scene that overrides onEnter has to call KeyScene's, or the half second
    // is counted from a stale time.
    double enteredAt_ = 0;
};

}  // namespace developer
