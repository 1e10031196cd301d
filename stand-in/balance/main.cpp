// balance CONTENT [PLAYERS]
//
// Plays the campaign and the raids of CONTENT on autoplay, and tells how they go: for players who spend on
// their team all that the missions pay, and for those who spend nothing.

#include <fmt/format.h>

#include "content/reader/GameContent.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/constants/GameConstants.h"
#include "data/logging/CrashReporter.h"
#include "data/raids/RaidTiers.h"
#include "data/time/TimeUtil.h"
#include "models/characters/CharacterDataWrapper.h"
#include "stand-in/balance/Career.h"
#include "stand-in/balance/Rehearsal.h"
#include "support/text/Numbers.h"

namespace StandIn {
namespace {

constexpr int BattlesEach = 20;

/// The rules tell of much that is nothing to a designer, such as a volley after the last enemy has fallen.
struct SilentReporter final : CrashReporter {
    void Log(std::string_view) noexcept override {}
    void SetCustomKey(std::string_view, std::string_view) noexcept override {}
    void LogException(const std::exception_ptr&) noexcept override {}
};

/// Gives the teams that the players had in the second half of the campaign: a guild has members of all kinds.
std::vector<Team> PlayCampaign(const IDatabaseService& design, Careers& careers) {
    fmt::print(
        "                enemy's |  trained                    |  untrained\n"
        "mission  level    power |  power   won  ***   moves   |  power   won  ***   moves\n");
    const std::vector<Team> untrained = careers.Teams();
    std::vector<Team> guild;
    const std::vector<CampaignMission> missions = CampaignMissions(design);
    const CampaignMission* latest = nullptr;
    for (std::size_t index = 0; index < missions.size(); ++index) {
        const CampaignMission& mission = missions[index];
        while (mission.IsOnTheRoad && !careers.MayPlay(mission))
            careers.Win(*latest, GameConstants::MaxMissionStars);
        careers.SpendAll();
        const std::vector<Team> trained = careers.Teams();
        fmt::print("{:<7}  {:>5}    {:>5}", mission.Number, careers.Level(),
                   EnemyPowerOf(design, *mission.Content));
        for (const auto* const teams : {&trained, &untrained}) {
            const Rehearsal result = Rehearse(design, *mission.Content, *teams, BattlesEach);
            fmt::print(" |  {:>5}  {:>3.0f}% {:>3.0f}%  {:>5.0f}  ", PowerOf(teams->front()),
                       100 * result.Won, 100 * result.ThreeStars, result.Moves);
        }
        fmt::print("  {}\n", mission.MissionUid);

        if (index >= missions.size() / 2) guild.insert(guild.end(), trained.begin(), trained.end());
        if (!mission.IsOnTheRoad) continue;
        careers.Win(mission, GameConstants::MaxMissionStars - 1);
        latest = &mission;
    }
    return guild;
}

void PlayRaids(const IDatabaseService& design, std::span<const Team> guild) {
    fmt::print("\nattacks that a raid takes, tier by tier\n");
    for (const auto& raid : design.GetAll<GuildRaidBossProgressionData>()) {
        double sum = 0;
        for (int tier = 0; const auto health = GetTierHealth(*raid, tier, design); ++tier) {
            const double attacks = *health / RehearseRaid(design, raid, tier, guild);
            sum += attacks;
            fmt::print("{:>5.0f}", attacks);
        }
        fmt::print("  = {:>4.0f}  {}\n", sum, *raid->FriendlyName);
    }
}

void Run(const std::filesystem::path& folder, int players) {
    static SilentReporter silence;
    CrashReporter::Install(&silence);
    const GameContent content(folder);
    for (const std::string& problem : content.Problems())
        fmt::print(stderr, "{}\n", problem);
    CharacterDataWrapper::SetConfig(content.Design());
    Careers careers(content, players);
    PlayRaids(content.Design(), PlayCampaign(content.Design(), careers));
}

}  // namespace
}  // namespace StandIn

int main(int count, char** arguments) {
    const auto players = count == 3 ? Brannoc::TryParse<int>(arguments[2]) : 10;
    if (count < 2 || count > 3 || !players || *players < 1) {
        fmt::print(stderr, "Usage: balance CONTENT [PLAYERS]\n");
        return 2;
    }
    try {
        StandIn::Run(arguments[1], *players);
        return 0;
    } catch (const std::exception& failure) {
        fmt::print(stderr, "balance: {}\n", failure.what());
        return 1;
    }
}
