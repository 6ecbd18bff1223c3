#include "app/scenes/MailScene/MailLayer.h"

#include "app/data/MailData.h"
#include "app/scenes/MailScene/MailBoxLayer.h"
#include "app/ui/Lists.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"
#include "scene/Label.h"

namespace {

struct RowLook {
    const char *icon, *cell, *title;
};
constexpr RowLook unread{"mailbox_maillist_letter_icon.png", "maillist_cell_bg.png", "maillist_name_bg.png"};
constexpr RowLook opened{"mailbox_maillist_letter_open_icon.png", "equip_sale_bg.png", "equipupgrade_equipname_bg.png"};

}  // namespace

MailLayer::MailLayer() : Window("MailLayer") {
    TableView::Source source;
    source.count = [] { return static_cast<int>(mailData->getAllMails().size()); };
    source.sizeOf = [size = readLayout("MailTableViewCell").root->contentSize()](int) { return size; };
    source.fill = [this](int index, Node& row) { fillRow(index, row); };
    TableView* list = showList(owner.node("tableViewRect"), std::move(source));
    observe(NOTI_MAIL, [list] { list->reloadInPlace(); });
}

void MailLayer::fillRow(int index, Node& row) {
    const Value mail = mailData->getAllMails()[std::to_string(index)];
    const RowLook& look = isUnread(mail) ? unread : opened;
    Layout cell = readLayout("MailTableViewCell");
    const auto write = [&](const char* label, const std::string& text) { cell.owner.get<Label>(label)->setText(text); };
    write("mailTittle", mail["title"].text());
    write("sender", mail["sender"].text());
    write("date", DateUtil::formatTimeNoSecond(mail["send_time"].integer()));
    cell.owner.get<Sprite>("mailIcon")->setImage(look.icon);
    cell.owner.get<NineSlice>("contentBg")->setImage(look.cell);
    cell.owner.get<NineSlice>("titleBg")->setImage(look.title);
    registerCellTouchedWithScaleEvent(cell.owner.node("contentBg"), [this, mail](Vec2) { add<MailBoxLayer>(mail); });
    row.addChild(std::move(cell.root));
}
