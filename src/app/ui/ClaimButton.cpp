#include "app/ui/ClaimButton.h"

#include "scene/Sprite.h"

void showClaim(Panel& row, std::string_view button, Claim state, std::function<void()> tapped) {
    constexpr double pause = 1;
    if (row.owner.has("canReceiveCellBg")) {
        row.setShown("canReceiveCellBg", state == Claim::Ready);
        row.setShown("cellBg", state != Claim::Ready);
        row.setImage("cellBg", state == Claim::Done ? "ticket_done.png" : "ticket.png");
    }
    if (state == Claim::Done) return void(row.put(button, std::make_shared<Sprite>("act_levelup_awarded.png")));
    row.clear(button);
    row.setImage(button, state == Claim::Ready ? "elitetoggle-s.png" : "elitetoggle-s-enabled.png");
    row.onTap(button, std::move(tapped), state == Claim::Ready ? pause : 0);
}
