#include "content/balance/Days.h"

#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <sstream>
#include <vector>

#include "app/data/ArenaData.h"
#include "app/data/HeroData.h"
#include "app/data/PlayerData.h"
#include "app/data/StageData.h"
#include "app/data/Stages.h"
#include "content/balance/Guest.h"
#include "core/Log.h"
#include "platform/host/HostProofs.h"
#include "server/WallClock.h"

namespace {

// The first word of each column stands above it.
constexpr const char* columns[] = {"level",  "new stages", "next won", "next open", "fights", "minutes", "repeat",
                                   "heroes", "stars",      "ranks",    "arena",     "gold",   "diamonds"};

void buy(Guest& guest, const std::string& product) {
    const std::string pass = "1$" + formatNumber(playerData->getId()) + "$1005$" + product, order = "order-" + product;
    guest.ask(request::PUBLISHER_ORDER, {order, pass, orderProof(order, pass)});
    guest.ask(request::PLAYER_FLUSHDATA);
    guest.ask(request::CASHSHOP_GAIN_FIRSTCASHAWARD);
}

void visit(Guest& guest) {
    claimGifts(guest);
    openChests(guest);
    fightCampaign(guest);
    visitOtherModes(guest);
    shop(guest);
    trainHeroes(guest);
    claimGifts(guest);
    fightCampaign(guest);
}

std::string rowOf(Guest& guest) {
    const Guest::Day& day = guest.today;
    int stars = 0, ranks = 0;
    for (const Value& hero : heroData->getOwnedHeros()) stars += starOf(hero);
    for (const std::string& id : guest.bestTeam()) ranks += rankOf(heroData->getHeroByHeroId(id));
    const std::string& next = stageData->getCurrentNormalStage();
    const bool isOpen = getChapterConf(getChapterIndexByStageId(next))["lvLimit"].whole() <= playerData->getLevel();
    return fmt::format("{} {} {} {} {} {} {} {} {} {} {} {} {}", playerData->getLevel(), day.newStages,
                       guest.chanceIn(next), isOpen ? 100 : 0, day.fights, day.seconds / 60,
                       day.seconds > 0 ? 100 * day.secondsRepeating / day.seconds : 0, heroData->getOwnedHeroNum(),
                       stars, ranks, arenaData->getCurrentRank(), playerData->getGold(), playerData->getDiamond());
}

struct MeanDay {
    std::vector<double> sums = std::vector<double>(std::size(columns));
    int count = 0;
    std::map<std::string, int> obstacles;
};

void add(MeanDay& day, const std::string& line) {
    const std::size_t tab = line.find('\t');
    std::istringstream numbers(line.substr(0, tab));
    for (double& sum : day.sums) {
        double number = 0;
        numbers >> number;
        sum += number;
    }
    ++day.count;
    ++day.obstacles[line.substr(tab + 1)];
}

void print(const std::vector<MeanDay>& days) {
    std::printf("day");
    for (const char* column : columns) std::printf("%11s", column);
    std::puts("  in the way");
    for (std::size_t day = 0; day < days.size(); ++day) {
        if (days[day].count == 0) continue;
        std::printf("%3zu", day + 1);
        for (const double sum : days[day].sums) std::printf("%11.1f", sum / days[day].count);
        const auto most = std::ranges::max_element(days[day].obstacles, {}, [](const auto& one) { return one.second; });
        std::printf("  %s\n", most->first.c_str());
    }
}

}  // namespace

void playAlone(int days, std::string_view who) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    const std::string folder = (std::filesystem::temp_directory_path() / fmt::format("balance-{}/", getpid())).string();
    {
        Guest guest(folder);
        const std::int64_t first = wallClock(guest.now()).day;
        const std::vector<int> hours = who == "seldom" ? std::vector{12, 20} : std::vector{8, 12, 18, 21};
        for (int day = 0; day < days; ++day) {
            for (const int hour : hours) {
                guest.returnAt(timeAt(first + day, hour));
                if (who == "little" && hour == hours.front() && day < 2)
                    buy(guest, day == 0 ? "theatre.diamonds.60" : "theatre.card.small");
                visit(guest);
            }
            const auto most =
                std::ranges::max_element(guest.today.obstacles, {}, [](const auto& one) { return one.second; });
            fmt::print("{}\t{}\n", rowOf(guest), most == guest.today.obstacles.end() ? "" : most->first);
            std::fflush(stdout);
            guest.today = {};
        }
    }
    std::filesystem::remove_all(folder);
}

void playDays(int days, int times, std::string_view who) {
    // The game has one of everything, so each plays in a process of his own.
    const std::string self = std::filesystem::read_symlink("/proc/self/exe").string();
    std::vector<std::FILE*> players;
    for (int i = 0; i < times; ++i)
        players.push_back(popen(fmt::format("{} player {} {}", self, days, who).c_str(), "r"));
    std::vector<MeanDay> means(static_cast<std::size_t>(days));
    for (std::FILE* player : players) {
        char line[512];
        for (std::size_t day = 0; day < means.size() && std::fgets(line, sizeof line, player); ++day) {
            std::string text = line;
            text.pop_back();
            add(means[day], text);
        }
        pclose(player);
    }
    print(means);
}
