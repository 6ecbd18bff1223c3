#pragma once
// One letter. What lies in it is claimed here; a notice is read by closing it.

#include "app/ui/GetItemLayer.h"
#include "app/ui/Window.h"
#include "core/Value.h"

class MailBoxLayer : public Window {
public:
    explicit MailBoxLayer(Value mail);

protected:
    void closeItemHandler() override;

private:
    void showContent();
    void receive();
    void send();
    // What would not fit into the player's bag.
    AwardList surplus() const;

    const Value mail_;
    const bool isNotice_;
    const AwardList items_;
};
