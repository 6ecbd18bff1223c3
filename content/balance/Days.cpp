/*
 * Plays a number of days with simulated players and prints the mean of each day. playDays runs its
 * own executable once for each player and reads the pipes, while playAlone moves one Guest from
 * visit to visit and writes one line of JSON a day, the form that the pipes are read in. MeanDay
 * adds up these lines by day, and print divides the sums. The models such as playerData and
 * heroData are global to the process, so the helpers read them directly and rely on the Guest
 * having filled them. Whatever is counted in guest.today must be read before it is cleared at the
 * end of the day.
 */
#include "content/balance/Days.h"

#include <fmt/format.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <vector>

#include "app/data/ArenaData.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/HeroData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/PlayerData.h"
#include "app/data/StageData.h"
#include "app/data/Stages.h"
#include "content/balance/Guest.h"
#include "core/Format.h"
#include "core/Json.h"
#include "platform/host/HostProofs.h"
#include "server/WallClock.h"

namespace {

// The proof is taken over exactly the two strings that are sent, so order and pass have to be
// built before it. For a player id formatted as 7, the small card gives the pass
// "1$7$1005$theatre.card.small" and the order "order-theatre.card.small". The order holds no
// counter: buying one product twice would send the same order again, and spendLittle buys each
// product once.
void buy(Guest& guest, const std::string& product) {
    const std::string pass = "1$" + formatNumber(playerData->getId()) + "$1005$" + product, order = "order-" + product;
    guest.ask(request::PUBLISHER_ORDER, {order, pass, orderProof(order, pass)});
    guest.ask(request::PLAYER_FLUSHDATA);
    guest.ask(request::CASHSHOP_GAIN_FIRSTCASHAWARD);
}

// Six dollars, and each day a part of what they bring for more fights.
void spendLittle(Guest& guest, int day) {
    // Days count from 0: the diamonds on day 0, the card on day 1, and nothing is bought from day
    // 2 on.
    if (day < 2) buy(guest, day == 0 ? "theatre.diamonds.60" : "theatre.card.small");
    if (day > 0) guest.ask(request::GET_STRENGTH_WITH_DIAMOND);
}

// The order matters. Gifts and chests come before shopping and training, which use what they
// bring, and the shop comes before the training that wears its parts. Gifts and campaign have a
// second turn because the fights may have completed missions, and the trained heroes may now win
// where they lost before.
void visit(Guest& guest) {
    claimGifts(guest);
    claimEventGifts(guest);
    openChests(guest);
    fightCampaign(guest);
    visitOtherModes(guest);
    shop(guest);
    trainHeroes(guest);
    claimGifts(guest);
    fightCampaign(guest);
}

// What players are glad to have more of than the day before.
std::vector<int> achievements() {
    // Each entry has to grow when things get better, and the stars have to stay first, since
    // figuresOf takes them with front().
    int stars = 0, ranks = 0, features = 0;
    for (const Value& hero : heroData->getOwnedHeros()) stars += starOf(hero), ranks += rankOf(hero);
    for (const auto& [feature, rule] : config("levelGuide_open").entries()) features += isFuncOpen(feature);
    // A better arena rank is a smaller number, hence the minus: going from 120 to 95 becomes -120
    // to -95, which is a gain.
    return {stars, ranks, features, -arenaData->getHighestRank()};
}

bool isMoreIn(const std::vector<int>& now, const std::vector<int>& before) {
    // True as soon as one entry has grown, even if another has shrunk: {10, 4, 7, -50} after {10,
    // 5, 6, -50} counts because 7 > 6. Equal lists give false.
    return !std::ranges::equal(now, before, std::less_equal());
}

// A whole of zero gives 0 instead of a division by zero. A day without arena fights therefore
// enters the mean as 0 per cent.
double percent(double part, double whole) { return whole > 0 ? 100 * part / whole : 0; }

// Figures by the name of their column. Those in per cent are shares of the players; "next won", "arena %" and "peak %"
// are victories.
Value figuresOf(Guest& guest, const std::vector<int>& yesterday) {
    // Has to run before playAlone clears guest.today, and with the achievements of the evening
    // before, or "news %" would compare the day with itself.
    const Guest::Day& day = guest.today;
    const std::string& next = stageData->getCurrentNormalStage();
    const bool isOpen = getChapterConf(getChapterIndexByStageId(next))["lvLimit"].whole() <= playerData->getLevel();
    // Trial fights, which neither move the clock nor count as fights of the day. With 30 tries,
    // the "fair %" below covers 9 to 21 victories, both ends included.
    const double chance = guest.chanceIn(next);
    int ranks = 0;
    for (const std::string& id : guest.bestTeam()) ranks += rankOf(heroData->getHeroByHeroId(id));
    // The yes-or-no columns hold 100 or 0, so that their mean over the players is directly a
    // percentage: 3 of 4 players with news give 75.
    return Value::table({{"level", playerData->getLevel()},
                         {"stages", day.newStages},
                         {"news %", day.newStages > 0 || isMoreIn(achievements(), yesterday) ? 100 : 0},
                         {"next won", chance},
                         {"open %", isOpen ? 100 : 0},
                         {"fair %", isOpen && chance >= 30 && chance <= 70 ? 100 : 0},
                         {"fights", day.fights},
                         {"minutes", day.seconds / 60},
                         {"repeat %", percent(day.secondsRepeating, day.seconds)},
                         {"heroes", heroData->getOwnedHeroNum()},
                         {"stars", achievements().front()},
                         {"ranks", ranks},
                         {"arena", arenaData->getCurrentRank()},
                         {"arena %", percent(day.arena.won, day.arena.fought)},
                         {"peak %", percent(day.peakArena.won, day.peakArena.fought)},
                         {"gold", playerData->getGold()},
                         {"diamonds", playerData->getDiamond()}});
}

Value dayOf(Guest& guest, const std::vector<int>& before) {
    const std::map<std::string, int>& obstacles = guest.today.obstacles;
    // Among equally frequent obstacles the first by name wins, as the map is sorted and
    // max_element keeps the first. On a day without obstacles there is no element, and the empty
    // text is sent instead.
    const auto most = std::ranges::max_element(obstacles, {}, [](const auto& one) { return one.second; });
    return Value::table({{"figures", figuresOf(guest, before)},
                         {"obstacle", most == obstacles.end() ? "" : most->first},
                         {"minutesToFullTeam", guest.secondsToFullTeam.value_or(1e9) / 60}});
}

// One day, summed over the players. The sums stay undivided until print, so players can be added
// one after the other.
struct MeanDay {
    // In the order of the columns.
    std::vector<std::pair<std::string, double>> sums;
    // How many players told of this day. It can be less than the number started, if one of them
    // ended early, and is therefore the divisor.
    int count = 0;
    std::map<std::string, int> obstacles;

    void add(const Value& day) {
        const auto figures = day["figures"].entries();
        // The first player creates the columns with sums of zero. Later ones are added by position
        // and not by name, so the days of all players must have the same columns in the same
        // order.
        sums.resize(figures.size());
        for (std::size_t i = 0; i < figures.size(); ++i)
            sums[i] = {figures[i].first, sums[i].second + figures[i].second.number()};
        ++count;
        // A day without an obstacle is counted too, under the empty text. So the map has an entry
        // whenever count is above 0, and print relies on that.
        ++obstacles[day["obstacle"].text()];
    }
};

// Needs at least one day, because the heading is taken from the columns of the first.
void print(const std::vector<MeanDay>& days) {
    std::printf("day");
    for (const auto& [column, sum] : days.front().sums) std::printf("%9s", column.c_str());
    std::puts("  in the way");
    for (std::size_t day = 0; day < days.size(); ++day) {
        // Without this a day that nobody told of would divide by zero, and the search for the
        // commonest obstacle below would have no element to read.
        if (days[day].count == 0) continue;
        std::printf("%3zu", day + 1);
        for (const auto& [column, sum] : days[day].sums) std::printf("%9.1f", sum / days[day].count);
        const auto most = std::ranges::max_element(days[day].obstacles, {}, [](const auto& one) { return one.second; });
        std::printf("  %s\n", most->first.c_str());
    }
}

}  // namespace

void playAlone(int days, std::string_view who) {
    // Set before the Guest starts the client, because SDL reads these names when its video and
    // audio start. With them it needs neither screen nor sound device.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    // The process id keeps players who run side by side out of each other's files.
    const std::string folder = (std::filesystem::temp_directory_path() / fmt::format("balance-{}/", getpid())).string();
    {
        // Lives in a block of its own, so that client and server are destroyed before their folder
        // is removed.
        Guest guest(folder);
        const std::int64_t first = wallClock(guest.now()).day;
        // Any name but "seldom" gets the four visits; "little" differs only by its purchases.
        const std::vector<int> hours = who == "seldom" ? std::vector{12, 20} : std::vector{8, 12, 18, 21};
        std::vector<int> before = achievements();
        for (int day = 0; day < days; ++day) {
            for (const int hour : hours) {
                // The clock never goes back. If a visit lasted beyond the next hour in the list,
                // the following one starts at once instead of on the hour.
                guest.returnAt(timeAt(first + day, hour));
                // Once a day, ahead of the first visit, so that what was bought can be used in it.
                if (who == "little" && hour == hours.front()) spendLittle(guest, day);
                visit(guest);
            }
            // Order matters: the line needs the achievements of the day before and the counts of
            // today, and only then are both replaced.
            std::puts(toJson(dayOf(guest, before)).c_str());
            // Into a pipe, stdout is buffered in blocks; flushing hands each finished day to the
            // reader at once, and it is not lost should the player break off later.
            std::fflush(stdout);
            before = achievements();
            guest.today = {};
        }
    }
    std::filesystem::remove_all(folder);
}

void playDays(int days, int times, std::string_view who) {
    // The game has one of everything, so each plays in a process of his own.
    const std::string self = std::filesystem::read_symlink("/proc/self/exe").string();
    // All are started before the first is read, so they play at the same time. Reading them in
    // turn afterwards only makes the later ones wait if their pipes fill up.
    std::vector<std::FILE*> players;
    for (int i = 0; i < times; ++i)
        players.push_back(popen(fmt::format("{} player {} {}", self, days, who).c_str(), "r"));
    std::vector<MeanDay> means(static_cast<std::size_t>(days));
    double latest = 0;
    for (std::FILE* player : players) {
        char line[1024];
        // Ends after the expected days or when the player has closed his pipe. The n-th line is
        // taken as the n-th day, so each day must be one line that fits in the buffer, and players
        // may print nothing else to stdout.
        for (std::size_t day = 0; day < means.size() && std::fgets(line, sizeof line, player); ++day) {
            const Value told = parseJson(line);
            means[day].add(told);
            latest = std::max(latest, told["minutesToFullTeam"].number());
        }
        // Also waits until the process has ended.
        pclose(player);
    }
    print(means);
    std::printf("Everybody had five heroes after %.0f minutes of play.\n", latest);
}
