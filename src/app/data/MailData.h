#pragma once
// The player's mail, as the server last sent it.

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class MailData {
public:
    MailData();

    // Keyed by "0", "1", ... in the order in which players see them.
    const Value& getAllMails() const { return mails_; }
    bool hasUnReadMail() const;

private:
    void fromDic(const Value& reply);

    Value mails_ = Value::table();
    Subscription replies_;
};

extern Module<MailData> mailData;

bool isUnread(const Value& mail);
