/*
 * Shows one mail and settles it with the server. The attachments are parsed once into items_, and
 * the text column, the limit check and the effect after the request all work from that list. The
 * button runs receive(), which goes on to send() directly, or by way of a warning window when
 * surplus() finds amounts over a limit.
 */
#include "app/scenes/MailScene/MailBoxLayer.h"

#include "app/data/ItemData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/ShopScene/AnnounceOverLayer.h"
#include "app/ui/Column.h"
#include "app/ui/GetEffectLayer.h"
#include "app/util/Common.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"
#include "core/Json.h"

namespace {

bool isNotice(const Value& mail) { return mail["mail_type"].sameId(3) || mail["mail_type"].sameId(7); }

}  // namespace

MailBoxLayer::MailBoxLayer(Value mail)
    : Window("MailBoxLayer"),
      mail_(std::move(mail)),
      isNotice_(isNotice(mail_)),
      items_(readItems(parseJson(mail_["items"].text()))) {
    setText("tittle", mail_["title"].text());
    setText("receiveIabel", LocalizedString(isNotice_ ? "public.ok" : "mail.receive"));
    onTap("receiveItem", &MailBoxLayer::receive);
    closeOnTapOutside();
    showContent();
}

void MailBoxLayer::showContent() {
    Node* place = owner.node("tableViewRect");
    const auto column = std::make_shared<Column>(place->contentSize().width);
    column->putText(withLineBreaks(mail_["content"].text()), plainText(20), ink);
    column->skip(10);
    column->putText(mail_["sender"].text(), titleText(20), ink, Align::Right);
    if (!items_.empty()) {
        column->skip(14);
        column->put(std::make_shared<Sprite>("dialog_line.png"));
        column->skip(8);
        column->putText(LocalizedString("mail.attachment"), titleText(20), ink);
        for (const Reward& item : items_) column->put(createRewardRow(item, place->contentSize().width));
    }
    showColumn(place, column);
}

void MailBoxLayer::closeItemHandler() { isNotice_ ? receive() : close(); }

AwardList MailBoxLayer::surplus() const {
    AwardList over;
    for (const Reward& item : items_) {
        // An item without a limit gives an empty optional and is never in excess. With 95 in the
        // bag, 10 attached and a limit of 99, all is 105 and 6 go into the list.
        const std::optional<int> most = getItemNumLimit(item.itemId);
        const double all = getItemNum(item.itemId) + item.amount;
        if (most && all > *most) over.push_back({item.itemId, all - *most});
    }
    return over;
}

void MailBoxLayer::receive() {
    AwardList over = surplus();
    if (over.empty()) return send();
    openWindow<AnnounceOverLayer>(std::move(over), bind([this] { send(); }));
}

void MailBoxLayer::send() {
    close();
    // The callback holds its own copy of the attachments, because the window is closed before the
    // reply comes and items_ may be gone with it.
    dispatcher.doAction(isNotice_ ? request::MAIL_READ : request::MAIL_GETAWARD, {mail_["id"]}, [items = items_] {
        if (!items.empty()) createDropEffectLayer(items);
    });
}
