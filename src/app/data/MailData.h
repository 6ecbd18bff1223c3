#pragma once
// The player's mail, as the server last sent it.

#include <vector>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class MailData {
public:
    MailData();

    // In the order in which players see them.
    std::vector<Value> getAllMails() const { return mails_.rows(); }
    bool hasUnReadMail() const;

private:
    void fromDic(const Value& reply);

    Value mails_ = Value::table();
    Subscription replies_;
};

extern Module<MailData> mailData;

bool isUnread(const Value& mail);
