// balance CONTENT [PLAYERS [EVENINGS]]
//
// Has players live with CONTENT for so many evenings, on autoplay, and tells how far they come and how hard
// each battle is for them when they come to it.

#include <algorithm>
#include <fmt/format.h>

#include "content/reader/GameContent.h"
#include "core/tasks/ForEachInParallel.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/MissionData.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/CrashReporter.h"
#include "data/raids/RaidTiers.h"
#include "data/time/TimeUtil.h"
#include "models/characters/CharacterDataWrapper.h"
#include "stand-in/balance/Career.h"
#include "support/text/Numbers.h"
#include "support/time/WallClock.h"

namespace StandIn {
namespace {

constexpr int BattlesEach = 20;
// In milliseconds, like the days that Live adds to it. Since it is fixed, the simulated dates do
// not depend on the day of the run.
constexpr std::int64_t FirstEvening = 1'700'000'000'000;

/// The rules tell of much that is nothing to a designer, such as a volley after the last enemy has fallen.
struct SilentReporter final : CrashReporter {
    void Log(std::string_view) noexcept override {}
    void SetCustomKey(std::string_view, std::string_view) noexcept override {}
    void LogException(const std::exception_ptr&) noexcept override {}
};

using Lives = std::vector<std::unique_ptr<Life>>;

// The lives go side by side: an evening is played in all of them before the date moves on, as they
// share the one simulated date. Within an evening, a parallel task plays the life at its own index
// and no other.
Lives Live(const GameContent& content, int players, int evenings) {
    Lives lives;
    for (int seed = 1; seed <= players; ++seed)
        lives.push_back(std::make_unique<Life>(content, seed));
    for (int evening = 0; evening < evenings; ++evening) {
        SimulatedDate::Set(FirstEvening + evening * TimeUtil::DaysToMsLong);
        ForEachInParallel(lives.size(), [&](std::size_t index) { lives[index]->Career.PlayEvening(); });
    }
    return lives;
}

/// Of what `read` makes of each.
double Average(const auto& all, const auto& read) {
    // Sums as double, so `read` may return whole numbers. An empty list gives 0 instead of a
    // division by zero.
    double sum = 0;
    for (const auto& each : all)
        sum += read(each);
    return all.empty() ? 0 : sum / static_cast<double>(all.size());
}

void TellOfEvenings(const Lives& lives) {
    fmt::print("evening  level  power  missions  battles  lost  minutes\n");
    // Takes the number of evenings from the first life, so there must be one. The index fits the
    // others too, as Live has them play equally many.
    for (std::size_t index = 0; index < lives.front()->Career.Evenings().size(); ++index) {
        const auto average = [&](const auto& read) {
            return Average(lives, [&](const auto& life) { return read(life->Career.Evenings()[index]); });
        };
        fmt::print("{:>7}  {:>5.1f}  {:>5.0f}  {:>8.1f}  {:>7.1f}  {:>4.1f}  {:>7.0f}\n", index + 1,
                   average([](const auto& evening) { return evening.Level; }),
                   average([](const auto& evening) { return PowerOf(evening.Team); }),
                   average([](const auto& evening) { return evening.MissionsWon; }),
                   average([](const auto& evening) { return evening.Battles; }),
                   average([](const auto& evening) { return evening.Defeats; }),
                   average([](const auto& evening) { return evening.Minutes; }));
    }
}

/// A mission as those players found it who have come to it.
void TellOfMission(const IDatabaseService& design, const Lives& lives, const std::string& uid,
                   std::string_view number, const Team& untrained) {
    // Filled in step, so the same index is the same player in both. The trials point into the
    // lives, which have to outlast them.
    std::vector<const Career::Trial*> trials;
    std::vector<Team> teams;
    for (const auto& life : lives) {
        if (const Career::Trial* const trial = life->Career.Trials().Find(uid)) {
            trials.push_back(trial);
            teams.push_back(trial->Team);
        }
    }
    // What follows needs at least one trial, for front() and for the maximum.
    if (trials.empty()) return fmt::print("{:<7}  nobody has come to it{:>62}  {}\n", number, "", uid);

    const auto data = GetNeededData<MissionData>(DataReference(uid), design);
    const Mission& mission = *data->ContentByDifficulty[MissionDifficulty::Normal];
    // One difficulty, that of the first player, serves the trained teams and the untrained one, so
    // both win rates are against the same enemies.
    const ChoiceDifficulty difficulty = trials.front()->Difficulty;
    const Rehearsal battles = Rehearse(design, mission, teams, BattlesEach, difficulty);
    const Rehearsal hard = Rehearse(design, mission, {&untrained, 1}, BattlesEach, difficulty);
    fmt::print("{:<7}  {:>4.1f}  {:>5.1f}  {:>6} {:>6.0f}  {:>3.0f}% {:>3.0f}%  {:>5.0f}  {:>8.0f}%", number,
               Average(trials, [](const auto* trial) { return trial->Evening; }),
               Average(trials, [](const auto* trial) { return trial->Level; }), EnemyPowerOf(design, mission),
               Average(teams, PowerOf), 100 * battles.Won, 100 * battles.ThreeStars, battles.Moves,
               100 * hard.Won);
    const int evenings = static_cast<int>(lives.front()->Career.Evenings().size());
    // Evenings from coming to winning. One who came on evening 3 and won on 5 has waited 2; one
    // who came on 3 and has not won after 35 has waited 32 so far.
    const auto wait = [&](const auto* trial) {
        return (trial->Won > 0 ? trial->WonOnEvening : evenings) - trial->Evening;
    };
    // Has to come before the erasing below, which drops those who are still waiting.
    const int longest = wait(std::ranges::max(trials, {}, wait));
    // From here on the averages are of winners. If there are none, they print as 0, by 0 of the
    // lives.
    std::erase_if(trials, [](const auto* trial) { return trial->Won == 0; });
    fmt::print("  {:>4.1f}  {:>7}  {:>7.1f} by {}/{}  {}\n",
               Average(trials, [](const auto* trial) { return trial->DefeatsBefore; }), longest,
               Average(trials, [](const auto* trial) { return trial->WonOnEvening; }), trials.size(),
               lives.size(), uid);
}

void TellOfMissions(const IDatabaseService& design, const Lives& lives, const Team& untrained) {
    fmt::print(
        "\n         when they         power of      their battles    untrained  lost  longest     won\n"
        "mission  come  level   enemy   team   won  ***  moves        won  before     wait  evening\n");
    // Campaign missions go in first, so they lead the table even if nobody has come to them.
    // Whatever else the players have tried follows as "event"; TryAdd leaves the number of a
    // campaign mission as it is.
    OrderedDictionary<std::string, std::string> numbers;
    for (const CampaignMission& mission : CampaignMissions(design))
        numbers.Set(mission.MissionUid, mission.Number);
    for (const auto& life : lives) {
        for (const auto& [uid, trial] : life->Career.Trials())
            numbers.TryAdd(uid, "event");
    }
    for (const auto& [uid, number] : numbers)
        TellOfMission(design, lives, uid, number, untrained);
}

/// A guild has members of all kinds.
std::vector<Team> Guild(const Lives& lives) {
    // Three teams from each life, a third and two thirds of the way and at the end: of 35
    // evenings, those at index 11, 22 and 34. There must be at least one evening, or size() - 1
    // would wrap around.
    std::vector<Team> guild;
    for (const auto& life : lives) {
        const auto& evenings = life->Career.Evenings();
        for (const std::size_t part : {1, 2, 3})
            guild.push_back(evenings[(evenings.size() - 1) * part / 3].Team);
    }
    return guild;
}

void TellOfRaids(const IDatabaseService& design, std::span<const Team> guild) {
    fmt::print("\nattacks that a raid takes, tier by tier\n");
    for (const auto& raid : design.GetAll<GuildRaidBossProgressionData>()) {
        double sum = 0;
        for (int tier = 0; const auto health = GetTierHealth(*raid, tier, design); ++tier) {
            // Stays a fraction, since surplus damage goes on to later tiers: 1,000,000 health at
            // 400,000 an attack is 2.5 attacks. The sum adds these fractions, so it can differ
            // from that of the rounded figures in the row.
            const double attacks = *health / RehearseRaid(design, raid, tier, guild);
            sum += attacks;
            fmt::print("{:>5.0f}", attacks);
        }
        fmt::print("  = {:>4.0f}  {}\n", sum, *raid->FriendlyName);
    }
}

void Run(const std::filesystem::path& folder, int players, int evenings) {
    // Static, so that the address given to Install stays valid after this function returns.
    static SilentReporter silence;
    CrashReporter::Install(&silence);
    const SimulatedDate date(FirstEvening);
    const GameContent content(folder);
    for (const std::string& problem : content.Problems())
        fmt::print(stderr, "{}\n", problem);
    CharacterDataWrapper::SetConfig(content.Design());

    // A life that has played no evening, so this is the team that a player starts with. Live
    // begins its seeds at 1 and leaves 0 to this one.
    const Team untrained = Life(content, 0).Career.Team();
    const Lives lives = Live(content, players, evenings);
    TellOfEvenings(lives);
    TellOfMissions(content.Design(), lives, untrained);
    TellOfRaids(content.Design(), Guild(lives));
}

}  // namespace
}  // namespace StandIn

int main(int count, char** arguments) {
    // A missing argument gives the usual number. One that cannot be parsed gives 0, which the
    // check below refuses along with too few or too many arguments.
    const auto number = [&](int at, int usual) {
        return at < count ? Brannoc::TryParse<int>(arguments[at]).value_or(0) : usual;
    };
    const int players = number(2, 8);
    const int evenings = number(3, 35);
    if (count < 2 || count > 4 || players < 1 || evenings < 1) {
        fmt::print(stderr, "Usage: balance CONTENT [PLAYERS [EVENINGS]]\n");
        return 2;
    }
    try {
        StandIn::Run(arguments[1], players, evenings);
        return 0;
    } catch (const std::exception& failure) {
        fmt::print(stderr, "balance: {}\n", failure.what());
        return 1;
    }
}
