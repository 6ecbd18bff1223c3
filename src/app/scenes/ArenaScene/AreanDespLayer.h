#pragma once
// The rules of the arena, and what places earn each evening. Both arenas pay by one table: the better of the player's
// places counts.

#include <string>
#include <vector>

#include "app/ui/DespLayer.h"
#include "core/Value.h"

class AreanDespLayer : public DespLayer {
public:
    AreanDespLayer();

protected:
    struct Rules {
        const char* tittle;
        std::vector<std::string> lines;
        // What stands for a kind of reward that a place does not earn.
        const char* none = "";
    };
    explicit AreanDespLayer(const Rules& rules);
};
