#pragma once

#include "app/ui/Window.h"
#include "core/Value.h"

// An arena fight that somebody told of in the chat. It is shown from his side, whoever watches.
class PlaybackShareInfoLayer : public Window {
public:
    // {`left`, `right`, `result`, `seed`} as the server has them, and the `sharer`'s id.
    explicit PlaybackShareInfoLayer(const Value& fight);
};
