#pragma once
// Offers touches to the listeners of a scene; Touch.h has the rules.

#include <map>
#include <memory>
#include <vector>

#include "scene/Node.h"

class TouchDispatcher {
public:
    void began(Node& scene, int finger, Vec2 point);
    void moved(int finger, Vec2 point);
    void ended(int finger, Vec2 point);
    void cancelled(int finger);
    static void dropListeners(Node& root);

private:
    struct Candidate {
        Weak<Node> node;
        std::shared_ptr<TouchListener> listener;

        // The node is there, and the listener is still the one that it listens with.
        bool isListening() const { return node && node->listener() == listener.get() && listener->enabled; }
    };
    struct Touch {
        std::vector<Candidate> claimers;
        Vec2 point;
    };

    static void collect(Node& node, Vec2 point, std::vector<Candidate>& inDrawingOrder);

    std::map<int, Touch> touches_;
};
