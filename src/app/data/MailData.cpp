/*
 * Keeps the mail list from the server's replies and posts NOTI_MAIL when one arrives; unread mail
 * is found by its status.
 */
#include "app/data/MailData.h"

#include <algorithm>

#include "app/util/NotifyName.h"

Module<MailData> mailData{"app/data/MailData"};

MailData::MailData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void MailData::fromDic(const Value& reply) {
    const Value mails = reply["info"]["mails"];
    // Replies without mails keep the held list; one with mails replaces it whole.
    if (!mails) return;
    mails_ = mails;
    notifications.post(NOTI_MAIL);
}

bool MailData::hasUnReadMail() const {
    const std::vector<Value> mails = getAllMails();
    return std::any_of(mails.begin(), mails.end(), isUnread);
}

bool isUnread(const Value& mail) { return mail["mail_status"].sameId(0); }
