/*
 * Lists the players who applied to the guild and sends the officer's answer for each to the
 * server. The rows are drawn from a copy of the records taken when the window opens. The reply to
 * an agreement takes a fresh copy, while a refusal keeps the old one, so that the refused player
 * stays in view with a mark in place of the buttons.
 */
#include "app/scenes/GuildScene/GuildApplyLayer.h"

#include "app/data/GuildData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/NotifyName.h"

GuildApplyLayer::GuildApplyLayer()
    : Window("GuildApplyView"),
      applicants_(guildData->getApplyRecordData()),
      list_(showCells(
          owner.node("tableViewRect"), "GuildApplyCell", [this] { return static_cast<int>(applicants_.size()); },
          [this](int index, Panel& row) { fill(applicants_[static_cast<std::size_t>(index)], row); })) {
    follow(&GuildApplyLayer::refresh, NOTI_MEMBER);
}

void GuildApplyLayer::refresh() {
    setText("numLabel", formatText("%d/%d", guildData->getMemberData().size(), getMaxMemberAmount()));
    setShown("noApplyLabel", applicants_.empty());
    list_->reloadInPlace();
}

void GuildApplyLayer::fill(const Value& applicant, Panel& row) {
    const std::string id = applicant["id"].text();
    showPlayer(row, applicant, {"heroIcon", "heroLevel", "heroName"});
    row.setShown("menu", !refused_.contains(id));
    row.setShown("hadRefuseAddLabel", refused_.contains(id));
    row.onTap("agreeItem", [this, id] { answer(request::GUILD_AGREE_APPLY, id); });
    row.onTap("refuseItem", [this, id] {
        // Noted before the request goes out, because the callback in answer() tells a refusal from
        // an agreement by this set.
        refused_.insert(id);
        answer(request::GUILD_REFUSE_APPLY, id);
    });
}

void GuildApplyLayer::answer(HttpAction action, const std::string& id) {
    dispatcher.doAction(action, {Value::list({id})}, bind([this, id] {
                            if (!refused_.contains(id)) applicants_ = guildData->getApplyRecordData();
                            refresh();
                        }));
}
