#pragma once
// Layout files: one ".ccbi" a screen. content/layouts/README.md has the format that people write; what
// is read here is the same with nested layouts, styles and repetitions written out. Each load gives
// new nodes.

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Log.h"
#include "scene/Node.h"

// The nodes that a layout names, for the screen that owns it.
class Owner {
public:
    void bind(std::string_view name, Node* node);
    // Throws when the layout could not be read: its screen does not open, and the game goes on without it.
    Node* node(std::string_view name) const;
    bool has(std::string_view name) const { return find(name) != nullptr; }
    // Nothing when the layout has no such node or one of another kind.
    template <class T = Node>
    T* get(std::string_view name) const {
        return dynamic_cast<T*>(node(name));
    }

private:
    friend struct Layout readLayout(std::string_view name, float scale);
    Node* find(std::string_view name) const;

    std::vector<std::pair<std::string, Weak<Node>>> nodes_;
    bool isUnreadable_ = false;
};

// The movements that a layout describes. Those marked "autoplay" run from the start.
class Timelines {
public:
    // A name that the layout lacks moves nothing; `done` is called all the same.
    void play(std::string_view name, std::function<void()> done = {});
    void stop();
    bool has(std::string_view name) const;
    // What a key frame calls.
    void on(std::string_view call, std::function<void()> handler);

private:
    friend class LayoutReader;
    struct Track {
        Weak<Node> node;
        Action action;
    };
    struct Sequence {
        std::string name;
        std::vector<Track> tracks;
        bool loops = false;
    };
    void start(const Sequence& sequence);
    void reach(const std::string& call) const;

    Weak<Node> root_;
    std::vector<Sequence> sequences_;
    std::vector<std::pair<std::string, std::function<void()>>> handlers_;
    std::vector<RunningAction> running_;
};

struct Layout {
    std::shared_ptr<Node> root;
    Owner owner;
    std::shared_ptr<Timelines> timelines;
};

// The ending may be left out. Without a whole file of this name the root is empty, and a fault is reported.
// Every label's text goes through the translation once.
//
// With a scale other than 1 positions come out scaled. Nodes that only hold others keep the scale 1,
// so that screens may pop them in and out; pictures, texts and empty places carry the scale
// themselves, and their content size stays as the layout has it.
Layout readLayout(std::string_view name, float scale = 1);
// Makes its pictures and animations ready beside the game's loop, for whoever reads it soon.
void loadPicturesAhead(std::string_view layout);

// Set by the game: turns a key into the text of the running language.
using Translate = std::string (*)(std::string_view key);
void setLayoutTranslation(Translate translate);
