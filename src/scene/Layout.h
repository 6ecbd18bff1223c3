#pragma once
// Layout files: one ".ccbi" a screen, JSON that a person can read and edit; content/layouts/README.md
// has the format. Each load gives new nodes.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Log.h"
#include "scene/Node.h"

class Timelines;

// The nodes that a layout names, for the screen that owns it.
class Owner {
public:
    void bind(std::string_view name, Node* node);
    Node* node(std::string_view name) const;
    bool has(std::string_view name) const { return node(name) != nullptr; }
    // Nothing when the layout has no such node or one of another kind.
    template <class T = Node>
    T* get(std::string_view name) const {
        return dynamic_cast<T*>(node(name));
    }

private:
    std::vector<std::pair<std::string, Weak<Node>>> nodes_;
};

struct Layout {
    std::shared_ptr<Node> root;
    Owner owner;
    std::shared_ptr<Timelines> timelines;
};

// The ending may be left out. A missing or damaged file reports a fault and gives an empty root.
// Every label's text goes through `translate` once.
Layout readLayout(std::string_view name, float scale = 1);

// Set by the game: turns a key into the text of the running language.
using Translate = std::string (*)(std::string_view key);
void setLayoutTranslation(Translate translate);

// Plays a named timeline of the layout.
class Timelines {
public:
    void play(std::string_view name, std::function<void()> done = {});
    void stop();
    bool has(std::string_view name) const;

private:
    friend class LayoutReader;
    struct Sequence;
    Weak<Node> root_;
    std::vector<std::shared_ptr<Sequence>> sequences_;
    RunningAction running_;
};
