/*
 * Turns a signed request into a packed reply, and sees that its changes are stored whole or not at
 * all. answer checks the signature and holds the lock while reply works; reply lets settleDue
 * catch up with the time, then runs handle and commits, or rolls back and sends another code. A
 * commit may drop records from memory, so settleDue and handle fetch theirs again after one.
 */
#include "server/Game.h"

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <stdexcept>

#include "core/Json.h"
#include "core/Log.h"
#include "platform/Codec.h"
#include "platform/Files.h"
#include "server/Answers.h"
#include "server/Call.h"
#include "server/Protocol.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Guild.h"
#include "server/requests/Residents.h"

namespace {

std::string readResource(const std::string& name) {
    std::optional<std::string> text = files.read(name);
    if (!text) throw std::runtime_error("missing " + name);
    return *std::move(text);
}

// info goes in as it is, so it must be JSON already.
std::string envelope(int code, std::string_view info) {
    return "{\"code\":" + std::to_string(code) + ",\"info\":" + std::string(info) + "}";
}

std::filesystem::path preparedFolder(const std::string& folder) {
    // Takes the error in place of an exception; a folder that cannot be used shows when the
    // database is opened in it.
    std::error_code fault;
    std::filesystem::create_directories(folder, fault);
    return folder;
}

// The clock of the server and the beginning of its day, which every reply tells.
void tellTime(Value info, std::int64_t now) {
    const std::time_t time = now;
    std::tm day{};
    localtime_r(&time, &day);
    info.set("serverTime", now);
    // tm counts years from 1900 and months from 0, so 126 and 0 become 2026 and 1.
    const Value date = Value::table({{"year", day.tm_year + 1900}, {"month", day.tm_mon + 1}, {"day", day.tm_mday}});
    info.set("serverBegin", Value::table({{"date", date}, {"ts", timeAt(wallClock(now).day, 0)}}));
}

std::string randomSecret() {
    std::random_device source;
    std::string secret;
    // Padding with zeros keeps each part at eight digits, so the secret has 32 whatever the
    // numbers.
    for (int i = 0; i < 4; ++i) secret += formatText("%08x", source());
    return secret;
}

// beginSession stores this and signedInPlayer compares with it, so a change here would end the
// sessions already stored.
std::string digestOf(std::string_view secret) { return md5("session" + std::string(secret)); }

// Of who registered after the copy was written, the account may be all that is left. It shall not lead to the next
// newcomer, who would get the same number, but let its owner begin anew, and take his old name again.
void forgetLostPlayers(Game& game) {
    Documents& documents = game.documents;
    Value counter = documents.open("counter", "players");
    for (const char* kind : {"account", "name"}) {
        // The byte 0xff occurs in no UTF-8 text, so such keys all stand before it. The list holds
        // copies, so clearing records inside the loop does not disturb it.
        for (const std::string& key : documents.keysBefore(kind, "\xff")) {
            const Value player = documents.look(kind, key)["player"];
            if (!player || isResident(game, player) || documents.holds("player", player.text())) continue;
            // With last at 40 and a lost player 43, last becomes 43; a lost player 38 leaves it at
            // 40.
            counter.set("last", std::max(counter["last"].integer(), player.integer()));
            documents.open(kind, key).clear();
        }
    }
}

}  // namespace

Game::Game(const GameOptions& options)
    : tables(parseJson(readResource("server/settings." + options.language + ".json"))),
      documents(preparedFolder(options.data) / "players.db"),
      giftCodes(parseJson(readResource("server/codes.json"))),
      goods(parseJson(readResource("server/goods.json"))),
      residents(parseJson(readResource("server/residents." + options.language + ".json"))),
      sessionKey_(randomSecret()),
      clock_(options.clock ? options.clock : [] { return static_cast<std::int64_t>(std::time(nullptr)); }),
      texts_(parseJson(readResource("texts/" + options.language + ".json"))),
      // Large and the same for everybody, so it is packed once.
      configuration_(packReply(envelope(200, readResource("server/settings." + options.language + ".json")))) {
    time_.restore(documents.look("town", "clock")["time"]);
    if (!documents.look("mended", "records")) return;
    forgetLostPlayers(*this);
    reuniteGuilds(*this, time_.at(clock_()));
    // The mark goes in the same commit as the repairs. If the process ends before that, the mark
    // is still there and the next start repairs again.
    documents.open("mended", "records").clear();
    documents.commit();
}

std::string Game::text(std::string_view key) const { return texts_[key].text(key); }

// For an unknown id this opens an empty record, which Documents::close drops again if it stays
// empty.
Player Game::player(std::string_view id) { return {documents.open("player", id), tables}; }

std::string Game::beginSession(const Player& player, const std::string& number) {
    // With a number the secret is computed, so a repeated log-in gets the same one while this
    // process runs; sessionKey_ is new at each start.
    const std::string secret = number.empty() ? randomSecret() : md5(sessionKey_ + player.id() + " " + number);
    // Replaces the digest of the session before, whose id is then refused with loggedInElsewhere.
    player.part("session").set("digest", digestOf(secret));
    return player.id() + "." + secret;
}

std::string Game::answer(const Request& request) {
    if (request.sign != signOf(request.action, request.parameters, request.sid))
        return packReply(envelope(notLoggedIn, "{}"));
    if (request.action == request::GET_SETTING.wireName) return configuration_;
    std::string json;
    {
        std::lock_guard lock(mutex_);
        json = reply(request);
    }
    // Packing goes on beside the next request.
    return packReply(json);
}

// Moment by moment. What happens at one is stored together with the mark that it did, so it happens once, whatever
// breaks; a moment that fails is tried again.
void Game::settleDue(std::int64_t now) {
    // Both start at 0, so the first request goes on. So does one after the clock was set back
    // before settledAt_, or after a moment failed, because nextDue_ then still lies at or before
    // now.
    if (settledAt_ <= now && now < nextDue_) return;
    const auto settled = [&] {
        Value clock = documents.open("town", "clock");
        // Towns of earlier versions have one mark.
        const Value last = clock["settled"].integer(now);
        // Without spans, one of no length is made at the old mark, or at now for a new town, which
        // so has no past to catch up on.
        if (!clock.has("spans")) clock.set("spans", Value::list({Value::table({{"from", last}, {"to", last}})}));
        return SettledTime(clock["spans"]);
    };
    try {
        settled().goOnAt(now);
        documents.open("town", "clock").set("time", time_.kept());
        const std::int64_t before = settled().end();
        documents.commit();
        // With the end at 100, moments due at 200, 300 and 500, and now at 350, this settles 200
        // and 300, each in its own commit, and leaves nextDue_ at 500.
        while ((nextDue_ = nextDue(tables, settled().end())) <= now) {
            if (!settled().holds(nextDue_)) settle(*this, nextDue_);
            settled().endAt(nextDue_);
            documents.commit();
        }
        settledAt_ = now;
        if (settled().end() != before) documents.database().keepCopy();
    } catch (const std::exception& fault) {
        // Takes back only the failing moment; those before it are committed.
        documents.rollBack();
        trace("what was due is put off", nextDue_, fault.what());
    } catch (const Refused& refused) {
        documents.rollBack();
        trace("what was due is put off", nextDue_, refused.code);
    }
}

std::string Game::reply(const Request& request) {
    Call call(*this, parseJson(request.parameters), time_.at(clock_()));
    // Commits before the handler runs, so a refused request does not undo it.
    settleDue(call.now);
    call.address = request.address;
    call.number = request.number;
    int code = 200;
    try {
        handle(request, call);
        // Inside the try, so a failure to store sends cannotStore and not the handler's answer.
        documents.commit();
    } catch (const Refused& refused) {
        documents.rollBack();
        code = refused.code;
        call.info = refused.info;
    } catch (const std::exception& fault) {
        documents.rollBack();
        trace("request failed", request.action, fault.what());
        code = cannotStore;
        call.info = Value::table();
    }
    tellTime(call.info, call.now);
    return envelope(code, toJson(call.info));
}

void Game::handle(const Request& request, Call& call) {
    const RequestHandler* handler = findHandler(request.action);
    require(handler, unknownThing);
    // These handlers run without session, arrival, follow-up or kept answer.
    if (handler->asker == Asker::Anybody) return handler->answer(call);

    const std::string id = signedInPlayer(request.sid);
    // What time brings stays, whatever becomes of the request, and is no reason to keep an answer.
    if (player(id).arriveAt(call.now)) documents.commit();

    call.player = player(id);
    const std::string number = request.number.empty() ? "" : request.number + " " + request.action;
    // A repeat gets the answer kept earlier and does not reach the handler, so nothing is paid or
    // gained twice.
    if (!number.empty() && answerAgain(call, number)) return;
    handler->answer(call);
    followUp(call);
    // Comes before changed is asked, or an empty part left behind could pass for a change.
    call.player.dropEmptyParts();
    // Stored by the same commit as the changes, so neither is there without the other. A request
    // that changed nothing can simply run again.
    if (!number.empty() && documents.changed()) keepAnswer(call, number);
}

std::string Game::signedInPlayer(const std::string& sid) {
    // Undoes what beginSession joined: "7.ab12" gives player 7 and secret ab12.
    const std::size_t dot = sid.find('.');
    require(dot != std::string::npos, notLoggedIn);
    const std::string id = sid.substr(0, dot);
    const Player signedIn = player(id);
    require(signedIn.exists(), notLoggedIn);
    require(signedIn.part("session")["digest"].text() == digestOf(sid.substr(dot + 1)), loggedInElsewhere);
    return id;
}
