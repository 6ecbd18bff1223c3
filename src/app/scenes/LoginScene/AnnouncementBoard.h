#pragma once
// What the operators have to say before the log-in: a title, paragraphs and a closing line, each in its colour.

#include "app/ui/Window.h"
#include "core/Value.h"

class AnnoubcementBoard : public Window {
public:
    explicit AnnoubcementBoard(const Value& notice);

private:
    void showAnnounceContent(const Value& notice);
};
