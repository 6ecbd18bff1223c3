#include "app/scenes/MainScene/MenuPage.h"

#include "app/scenes/MainScene/TittleMenuLayer.h"

MenuPage::MenuPage(std::string_view layout)
    : Window(layout), menu((add<TittleMenuLayer>(), add<PopMenuLayer>(true, false))) {
    joinWindowCollection();
}

void MenuPage::closeItemHandler() {
    PopMenuLayer::exit();
    close();
}
