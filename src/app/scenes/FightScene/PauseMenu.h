#pragma once

#include "app/ui/Panel.h"

namespace ed {

class BattleScene;

// Go on or give up. The fight stands still while it is open.
class PauseMenu : public Panel {
public:
    // One, however often it is asked for.
    static void open(BattleScene& scene);

    explicit PauseMenu(BattleScene& scene);

private:
    void resume();

    BattleScene& scene_;
    Node* buttons_;
};

}  // namespace ed
