#pragma once
// Explanations: the window of a feature's rules, and the bubble that shows while an icon is held.

#include "app/ui/Window.h"

// Derived windows fill the body: a text, or a table at the place of "tableViewRect".
class DespLayer : public Window {
public:
    DespLayer();

protected:
    void setTittle(std::string_view text) { setText("despTittle", text); }
    void setDesp(std::string_view text) { setText("desp", text); }
    Node* getTableViewRect() const { return owner.node("tableViewRect"); }
};

// As large as its bubble; the creator places it and removes it on release.
class ShowDespLayer : public Node {
public:
    explicit ShowDespLayer(std::string_view text);
};
