/*
 * Keeps each player's mailbox: sends mails, lists them, marks announcements as read and hands out
 * what is attached to the others. Each box holds the list, newest first, and the last id given,
 * and sendMail puts new mails at its front. Claiming takes a mail out of the list, reading only
 * changes its status, and after either the whole list is told again. Gains that found no room come
 * back as a mail too, through the same sendMail.
 */
#include "server/requests/Mail.h"

#include "core/Json.h"
#include "server/requests/Families.h"

namespace {

// The type of every mail sent here. As isReadOnly does not count it among announcements, such
// mails can be claimed but not marked as read.
constexpr const char* operatorsReward = "5";

// Announcements are read and stay; everything else is claimed and gone.
bool isReadOnly(const Value& mail) { return mail["mail_type"].sameId(3) || mail["mail_type"].sameId(7); }

constexpr const char* parcel = "fullBag";

// The newest first; absent before the first one.
Value mailsOf(const Player& player) { return player.part("mail")["mails"]; }

// Gives the place in the list, not the id. It holds only until the list changes, so callers use it
// at once.
std::size_t findMail(const Call& call) {
    const std::string id = call.text(0);
    const std::vector<Value> mails = mailsOf(call.player).rows();
    for (std::size_t i = 0; i < mails.size(); ++i) {
        if (mails[i]["id"].sameId(id)) return i;
    }
    throw Refused{unknownThing};
}

void claim(Call& call) {
    const std::size_t place = findMail(call);
    Value mails = mailsOf(call.player);
    const Value mail = mails.at(place);
    require(!isReadOnly(mail), unknownThing);
    // Attachments are stored as JSON text, as sendMail wrote them, and are turned back into {id:
    // count} here.
    call.gain(parseJson(mail["items"].text()));
    mails.removeAt(place);
    tellMails(call);
}

void read(Call& call) {
    Value mail = mailsOf(call.player).at(findMail(call));
    require(isReadOnly(mail), unknownThing);
    mail.set("mail_status", "1");
    tellMails(call);
}

// What a player was given and has no room for waits in one parcel, which grows.
void sendWhatDidNotFit(Call& call) {
    if (call.unfitting().empty()) return;
    // Works on a copy, since the old parcel's content is added to it and the call's own record
    // should stay as it is.
    Value content = call.unfitting().copy(), mails = mailsOf(call.player);
    for (std::size_t i = 0; i < mails.size(); ++i) {
        if (!mails.at(i)["name"].sameId(parcel)) continue;
        for (const auto& [id, count] : parseJson(mails.at(i)["items"].text()).entries())
            content.set(id, content[id].integer() + count.integer());
        // The old parcel goes before the new one is sent. If it held 3 of an item and 2 more did
        // not fit, the new one holds 5; left in place, it would give the 3 twice. Since each
        // parcel takes in the last, one is all there can be.
        mails.removeAt(i);
        break;
    }
    sendMail(call.game, call.player.id(), parcel, content, call.now);
    tellMails(call);
}

}  // namespace

void tellMails(Call& call) {
    Value told = Value::table();
    // Keys are places in the list, so the newest mail is "0".
    mailsOf(call.player).eachItem([&](const Value& mail) { told.set(std::to_string(told.size()), mail); });
    call.info.set("mails", told);
}

void sendMail(Game& game, std::string_view playerId, const std::string& name, const Value& attached, std::int64_t now) {
    if (!game.documents.look("player", playerId)) return;
    const Player receiver = game.player(playerId);
    Value box = receiver.part("mail");
    // Counts on from the last id and not from the length of the list, so the id of a claimed mail
    // is not given out again.
    const std::int64_t id = box["last"].integer() + 1;
    box.set("last", id);
    std::vector<Value> mails = mailsOf(receiver).rows();
    mails.insert(mails.begin(), Value::table({{"id", std::to_string(id)},
                                              {"name", name},
                                              {"title", game.text("server.mail." + name + ".title")},
                                              {"sender", game.text("server.mail.sender")},
                                              {"content", game.text("server.mail." + name + ".content")},
                                              {"send_time", now},
                                              {"mail_status", "0"},
                                              {"mail_type", operatorsReward},
                                              {"items", attached.empty() ? "" : toJson(attached)}}));
    box.set("mails", Value::list(std::move(mails)));
}

Family mail() {
    return {.requests = {{request::MAIL_GETAWARD, claim},
                         {request::MAIL_READ, read},
                         {request::MAIL_GETALLMAILS, tellMails}},
            .tellState = tellMails,
            .follow = sendWhatDidNotFit};
}
