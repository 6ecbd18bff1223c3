#pragma once
// The wide town behind the hub's buttons. It follows the finger sideways, the far layers more slowly than the
// near one, and glides on after a flick.

#include "app/ui/Panel.h"

class Landscape {
public:
    // Of the hub's layout. Both live as long as the scene.
    explicit Landscape(Panel& layout);

    // Scrolls until this node of the front layer stands in the middle, or as near to it as the town reaches. Other
    // nodes stay where they are.
    void moveTo(const Node* place);

private:
    struct Layer {
        Node* node;
        // Its part of the way that the front layer goes.
        float part;
    };

    bool begin(Vec2 finger);
    void move(Vec2 finger);
    void end(Vec2 finger);
    void stop();
    void shift(float way, double seconds, Action (*bend)(Action));
    float frontX() const { return layers_[0].node->position().x; }

    Layer layers_[3];
    bool isHeld_ = false;
    float touchX_ = 0, lastX_ = 0, lastStep_ = 0;
    // A flick counts from where and when the finger last turned back.
    float flickX_ = 0;
    double flickTime_ = 0;
};
