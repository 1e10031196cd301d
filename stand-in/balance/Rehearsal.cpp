/*
 * Fights battles on autoplay without an account, to measure how teams fare. SetUp turns a mission
 * and a team into a BattleSetup, Autoplay plays it to its end or to a step limit, and Average
 * repeats this for several teams in parallel and takes the mean of what is read from each battle.
 * Rehearse and RehearseRaid supply the setup and the reading. Career uses SetUp and Autoplay for
 * its single battles.
 */
#include "stand-in/balance/Rehearsal.h"

#include "battle/rules/BattleController.h"
#include "battle/rules/BattleDesign.h"
#include "core/tasks/ForEachInParallel.h"
#include "data/BattleData.h"
#include "data/BattleReportPayload.h"
#include "data/BattleRestriction.h"
#include "data/GuestCharacter.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/Mission.h"
#include "data/RaidBossBattleDetails.h"
#include "data/SlotRestriction.h"
#include "data/battles/BattleDetails.h"
#include "data/battles/PreBattlePayload.h"
#include "data/constants/GameConstants.h"
#include "data/database/DataExtensionMethods.h"
#include "data/raids/RaidTiers.h"
#include "models/battle-definitions/BattleDataWrapper.h"
#include "models/battle-definitions/GuildRaidBossDataWrapper.h"
#include "models/battle-definitions/MissionStrength.h"
#include "models/battle-definitions/TakeMissionDefaults.h"
#include "models/battle/BattleModel.h"
#include "models/characters/CharacterDataWrapper.h"
#include "stand-in/battles/MissionBattles.h"

namespace StandIn {
namespace {

/// Has each team fight, and gives the average of what `read` makes of the battles.
template <class Result>
Result Average(const IDatabaseService& design, std::span<const Team> teams, int battlesEach,
               const auto& setUp, Result (*read)(const BattleModel& battle)) {
    // One sum for each team, so the parallel fights share no total and need no lock. Adding them
    // up afterwards in a fixed order keeps the rounding independent of which finished first.
    std::vector<Result> sums(teams.size());
    ForEachInParallel(teams.size(), [&](std::size_t team) {
        const auto ownDesign = std::make_shared<BattleDesign>(design);
        BattleSetup setup = setUp(teams[team]);
        for (int number = 0; number < battlesEach; ++number) {
            // Gives each battle a seed of its own, and the same ones at the next call: with 10
            // battles each, team 0 has 0 to 9 and team 2 has 20 to 29.
            setup.Seed = static_cast<std::int32_t>(team) * battlesEach + number;
            sums[team] += read(*Autoplay(ownDesign, setup));
        }
    });
    Result sum{};
    for (const Result& each : sums)
        sum += each;
    // Needs at least one team and one battle, as it divides by their product.
    return sum / static_cast<double>(teams.size() * battlesEach);
}

/// Puts the heroes whom the battle lends into their slots.
void AddGuests(Team& team, const BattleDataWrapper& battle, const IDatabaseService& design) {
    for (const DataReference& reference : battle.BattleRestrictions()) {
        const auto& slots = GetNeededData<BattleRestriction>(reference, design)->SlotRestrictions;
        for (std::size_t slot = 0; slot < slots.size(); ++slot) {
            const auto guest = slots[slot]->Character;
            if (!guest) continue;
            // The guest replaces whoever stood there and brings his own levels, so the team must
            // have that slot.
            team.at(slot) = {CharacterDataWrapper::CreateCharacterDataWrapper(design, *guest->Character),
                             {.Level = guest->Level,
                              .PowerMoveAbilityLevel = guest->PowerMoveAbilityLevel,
                              .PassiveAbilityLevel = guest->PassiveAbilityLevel,
                              .GearTier = guest->GearTier}};
        }
    }
}

}  // namespace

BattleSetup SetUp(const IDatabaseService& design, const Mission& mission, const Team& team,
                  ChoiceDifficulty difficulty) {
    PreBattlePayload payload;
    // The defaults come first, as the strength for a difficulty is then set on top of them and
    // details takes the outcome. Without a difficulty that step is skipped.
    TakeMissionDefaults(payload, mission);
    if (difficulty) FollowPlayersStrength(payload, mission, *difficulty);
    const auto details = std::make_shared<LivingWorldBattleDetails>();
    TakeDefaults(*details, payload);
    const auto battle = std::make_shared<BattleDataWrapper>(
        GetNeededData<BattleData>(mission.BattleId, design), design, BattleType::Campaign);
    BattleSetup setup{.Data = battle, .Details = details, .Heroes = team};
    // Works on the setup's copy, so the caller's team stays without guests.
    AddGuests(setup.Heroes, *battle, design);
    return setup;
}

std::shared_ptr<const BattleModel> Autoplay(const std::shared_ptr<BattleDesign>& design, BattleSetup setup) {
    constexpr int MostSteps = 400;
    BattleController battle(design, std::move(setup));
    battle.Start();
    battle.SetAutoPlayEnabled(true);
    // AutoplayStep tells whether to go on. After 400 steps the battle is broken off and may have
    // no BattleResults, which callers have to expect.
    for (int step = 0; step < MostSteps && battle.AutoplayStep(); ++step) {
    }
    return battle.Model();
}

Rehearsal& Rehearsal::operator+=(const Rehearsal& other) {
    Won += other.Won;
    ThreeStars += other.ThreeStars;
    Moves += other.Moves;
    return *this;
}

// Turns sums into shares: 7 wins in 10 battles become 0.7.
Rehearsal Rehearsal::operator/(double count) const {
    return {Won / count, ThreeStars / count, Moves / count};
}

int PowerOf(const Team& team) {
    int power = 0;
    for (const BattleCharacterBuild& hero : team)
        power += hero.Data->GetPowerRating(hero.Strength, hero.EquippedGears);
    return power;
}

// Goes by the mission's own strength and takes no ChoiceDifficulty, so it doesn't show enemies
// that follow the player's.
int EnemyPowerOf(const IDatabaseService& design, const Mission& mission) {
    return BattleDataWrapper(GetNeededData<BattleData>(mission.BattleId, design), design,
                             BattleType::Campaign)
        .GetEnemyTeamPowerRating(GetMissionEnemyStrength(mission));
}

Rehearsal Rehearse(const IDatabaseService& design, const Mission& mission, std::span<const Team> teams,
                   int battlesEach, ChoiceDifficulty difficulty) {
    const auto setUp = [&](const Team& team) { return SetUp(design, mission, team, difficulty); };
    // Wins and full stars are read as 1 or 0, so that their averages are shares. A battle without
    // results has 0 stars and counts as lost.
    return Average<Rehearsal>(design, teams, battlesEach, setUp, [](const BattleModel& played) {
        const int stars = played.BattleResults ? StarsFor(*played.BattleResults) : 0;
        return Rehearsal{stars > 0 ? 1.0 : 0.0, stars == GameConstants::MaxMissionStars ? 1.0 : 0.0,
                         static_cast<double>(played.BattleReportPayload->NbTileMovesExecuted)};
    });
}

double RehearseRaid(const IDatabaseService& design,
                    const std::shared_ptr<const GuildRaidBossProgressionData>& raid, int tier,
                    std::span<const Team> teams) {
    // The parallel battles share this one boss, while each team gets details of its own.
    const auto boss = std::make_shared<GuildRaidBossDataWrapper>(
        raid, tier, GetTierHealth(*raid, tier, design).value_or(0), design);
    const auto setUp = [&](const Team& team) {
        return BattleSetup{
            .Data = boss, .Details = std::make_shared<RaidBossBattleDetails>(), .Heroes = team};
    };
    // Each team fights twice. The damage of a battle is summed over all its entries, so a fight
    // that reaches several tiers counts in full.
    return Average<double>(design, teams, 2, setUp, [](const BattleModel& played) {
        double damage = 0;
        for (const auto& [phase, dealt] : played.DamagePerRaidBossTier)
            damage += dealt;
        return damage;
    });
}

}  // namespace StandIn
