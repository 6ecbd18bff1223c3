/*
 * Gives a page its own bars and, on closing, clears the record of the open page that all menus
 * share.
 */
#include "app/scenes/MainScene/MenuPage.h"

#include "app/util/Globle.h"

const TabLook MenuPage::tabLook{"classbtn.png", "classbtnselected.png", tab_normal_color, tab_pressed_color};

MenuPage::MenuPage(std::string_view layout) : Window(layout), menu(addBars(*this)) {}

void MenuPage::closeItemHandler() {
    PopMenuLayer::exit();
    close();
}
