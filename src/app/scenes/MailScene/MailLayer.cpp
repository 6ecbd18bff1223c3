/*
 * Lists the mails in a table and opens the one that is tapped. The window keeps no list of its
 * own: the row count and fill() ask mailData each time, and NOTI_MAIL makes the table reload in
 * place, so rows follow the model.
 */
#include "app/scenes/MailScene/MailLayer.h"

#include <algorithm>

#include "app/data/MailData.h"
#include "app/scenes/MailScene/MailBoxLayer.h"
#include "app/ui/Lists.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"

namespace {

struct RowLook {
    const char *icon, *cell, *title;
};
constexpr RowLook unread{"mailbox_maillist_letter_icon.png", "maillist_cell_bg.png", "maillist_name_bg.png"};
constexpr RowLook opened{"mailbox_maillist_letter_open_icon.png", "equip_sale_bg.png", "equipupgrade_equipname_bg.png"};

}  // namespace

MailLayer::MailLayer() : Window("MailLayer") {
    shortenToRows("MailTableViewCell", std::max(fewRows, mailData->getAllMails().size()));
    TableView* list = showCells(
        owner.node("tableViewRect"), "MailTableViewCell",
        [] { return static_cast<int>(mailData->getAllMails().size()); },
        [this](int index, Panel& cell) { fill(index, cell); });
    follow([list] { list->reloadInPlace(); }, NOTI_MAIL);
}

void MailLayer::fill(int index, Panel& cell) {
    // Held by value, since the tap handler keeps the mail its row was drawn with. An index kept
    // instead could mean another letter once the list has changed.
    const Value mail = mailData->getAllMails()[static_cast<std::size_t>(index)];
    const RowLook& look = isUnread(mail) ? unread : opened;
    cell.setText("mailTittle", mail["title"].text());
    cell.setText("sender", mail["sender"].text());
    cell.setText("date", DateUtil::formatTime(mail["send_time"].integer()));
    cell.setImage("mailIcon", look.icon);
    cell.setImage("contentBg", look.cell);
    cell.setImage("titleBg", look.title);
    cell.onTap([this, mail] { add<MailBoxLayer>(mail); });
}
