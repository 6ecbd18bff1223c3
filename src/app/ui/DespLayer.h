#pragma once
// Explanations: the window of a feature's rules, and the bubble that shows while an icon is held.

#include "app/ui/Column.h"
#include "app/ui/Window.h"

// Long rules scroll. Panels that show more than texts derive from it and fill a column of their own. The head has the
// colour of the place that is explained: "fights", "guild" or "events".
class DespLayer : public Window {
public:
    DespLayer(std::string_view place, std::string_view tittle, const std::vector<std::string>& paragraphs);

protected:
    // `fill` gets an empty column, as wide as the window has room.
    DespLayer(std::string_view place, std::string_view tittle, const std::function<void(Column& page)>& fill);
};

// The first text is the title; nothing opens without texts. With a parent it goes with it.
void explainRules(std::string_view place, std::vector<std::string> texts, Node* parent = nullptr);

// As large as its bubble; the creator places it and removes it on release.
class ShowDespLayer : public Node {
public:
    explicit ShowDespLayer(std::string_view text);
};
