/*
 * Joins a simulated player to a server in the same process and to the client's models. Each
 * request goes through ask, which signs it, hands it to the Game, and posts a successful reply to
 * the models, where bestTeam and the errands read it. The clock of the server is now_, which moves
 * only by play and returnAt. A real fight reports through Reports, which leads back into ask;
 * chanceIn takes that host away, so its trials leave no trace.
 */
#include "content/balance/Guest.h"

#include <algorithm>
#include <filesystem>

#include "app/MyApp.h"
#include "app/battle/StageType.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/HeroData.h"
#include "app/data/Stages.h"
#include "app/data/TeamStages.h"
#include "app/network/ReplyCodes.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/StageScene/StageFight.h"
#include "app/util/Common.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "core/Json.h"
#include "platform/Codec.h"
#include "platform/host/HostProofs.h"
#include "scene/Director.h"
#include "server/Protocol.h"

namespace {

// The answer begins with this many characters of signature, which ask cuts off before unpacking
// the rest.
constexpr std::size_t replySignature = 32;
// To the picker and back from the result.
constexpr double aroundAFight = 14;

std::string made(const std::string& folder) {
    std::filesystem::create_directories(folder);
    return folder;
}

}  // namespace

// Passes what the battle reports on to the server. Requests that findReport does not know are
// dropped. It keeps a reference to the Guest that owns it, so it must not outlive him.
class Guest::Reports : public ed::BattleHost {
public:
    explicit Reports(Guest& guest) : guest_(guest) {}

    void report(std::string_view request, const Value& parameters) override {
        if (const HttpAction* action = findReport(request)) guest_.ask(*action, parameters);
    }
    double getTeamCurChapterProgress(const Value& stageId) override {
        return teamStages->getTeamCurChapterProgress(getChapterIndexByStageId(stageId.text()));
    }

private:
    Guest& guest_;
};

Guest::Guest(const std::string& folder)
    : client_({.edition = "IOS_ORVEL_XM_EN", .data = made(folder + "client/"), .resources = BALANCE_RESOURCES}),
      reports_(std::make_unique<Reports>(*this)),
      engine_(nullptr),
      // A Friday morning.
      now_(1'800'000'000 / 86400 * 86400 + 10 * 3600) {
    // Order matters: the settings are loaded before the engine takes its tables from them, and
    // registering comes last because it already needs server, models and host. The start time is
    // rounded down to a whole day, 1'799'971'200, plus ten hours.
    MyApp::restart();
    director.replaceAllScenes(std::make_shared<Scene>());
    configureStorage->fromDic(readJsonFile("server/settings.en.json"));
    // The server reads now_ through this lambda at each look at the clock, so the Guest has to
    // stay where he is in memory.
    game_ = std::make_unique<Game>(GameOptions{.data = made(folder + "players"), .clock = [this] { return now_; }});
    engine_.tables = configureStorage->fights();
    engine_.host = reports_.get();
    const std::string account = "guest";
    ask(request::USER_REGISTER, Value::list({Value::list({account, accountToken(account), 1})}));
}

// Defined here and not in the header, because unique_ptr needs the complete Reports to delete it.
Guest::~Guest() = default;

Value Guest::ask(HttpAction action, const HttpParameters& parameters) {
    const std::string name(action.wireName), text = parameters.json();
    const std::string answer = game_->answer({.action = name,
                                              .parameters = text,
                                              .sign = signOf(name, text, sid_),
                                              .sid = sid_,
                                              .number = "",
                                              .address = "http://localhost/"});
    const Value reply = parseJson(gunzip(answer.substr(replySignature)).value_or(""));
    // A refusal returns before session, login time or models are touched, so callers can simply
    // test the result.
    if (reply["code"].whole() != success) return {};
    // The session is empty until the server names one; from then on it is part of each signature.
    if (const Value sid = reply["info"]["sid"]) sid_ = sid.text();
    globle->loginTime = now_;
    notifications.post(NOTI_DATA_UPDATE, reply);
    return reply["info"];
}

void Guest::play(double seconds) {
    // The clock takes whole seconds only, while the sums keep the fraction: a fight of 20.5
    // seconds plus 14 around it moves the clock by 34 and the day by 34.5.
    now_ += static_cast<std::int64_t>(seconds);
    today.seconds += seconds;
    played_ += seconds;
    if (!secondsToFullTeam && heroData->getOwnedHeros().size() >= largestTeam) secondsToFullTeam = played_;
}

HeroIds Guest::bestTeam() const {
    std::vector<Value> heroes = heroData->getOwnedHeros();
    std::ranges::stable_sort(heroes, std::greater(), [](const Value& hero) { return getHeroFP(hero); });
    const auto isFront = [](const Value& hero) { return getHeroPosById(hero["heroId"].text()) == 0; };
    const auto front = std::ranges::find_if(heroes, isFront);
    // Moves the strongest front hero to the first place and keeps the order of the others.
    // Strengths 90 (back), 80 (front), 70 become 80, 90, 70. This happens before the cut to five,
    // so a front hero who is only sixth still gets in.
    if (front != heroes.end()) std::rotate(heroes.begin(), front, front + 1);
    HeroIds team;
    for (const Value& hero : heroes)
        if (team.size() < largestTeam) team.push_back(hero["heroId"].text());
    return team;
}

double Guest::power() const {
    const HeroIds team = bestTeam();
    double power = 0;
    // Strength as a member of this team, whereas bestTeam ranks each hero by himself.
    for (const std::string& id : team) power += getHeroFP(id, team);
    return power;
}

ed::Outcome Guest::fight(ed::Fight fight) {
    const ed::Outcome outcome = playFight(engine_, std::move(fight));
    play(outcome.seconds + aroundAFight);
    ++today.fights;
    today.lost += !outcome.isWon();
    return outcome;
}

double Guest::chanceIn(const std::string& stageId) {
    constexpr int tries = 30;
    int won = 0;
    // Without a host the engine has nobody to report to, so the server learns nothing of these
    // fights. It must be put back afterwards, or later real fights would go unreported.
    engine_.host = nullptr;
    for (int i = 0; i < tries; ++i)
        won += playFight(engine_,
                         makeStageFight({bestTeam(), {}}, stageNpc(stageId, Value::list()), stageId, STAGE_TYPE_NORMAL))
                   .isWon();
    engine_.host = reports_.get();
    return 100.0 * won / tries;
}
