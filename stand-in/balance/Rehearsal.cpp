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
Result Average(const IDatabaseService& design, const BattleSetup& setup, std::span<const Team> teams,
               int battlesEach, Result (*read)(const BattleModel& battle)) {
    constexpr int MostSteps = 400;  // a battle that goes on for longer is lost
    std::vector<Result> sums(teams.size());
    ForEachInParallel(teams.size(), [&](std::size_t team) {
        const auto ownDesign = std::make_shared<BattleDesign>(design);
        for (int number = 0; number < battlesEach; ++number) {
            BattleSetup own = setup;
            own.Heroes = teams[team];
            own.Seed = static_cast<std::int32_t>(team) * battlesEach + number;
            BattleController battle(ownDesign, std::move(own));
            battle.Start();
            battle.SetAutoPlayEnabled(true);
            for (int step = 0; step < MostSteps && battle.AutoplayStep(); ++step) {
            }
            sums[team] += read(*battle.Model());
        }
    });
    Result sum{};
    for (const Result& each : sums)
        sum += each;
    return sum / static_cast<double>(teams.size() * battlesEach);
}

/// The teams with the heroes whom the battle lends.
std::vector<Team> WithGuests(std::span<const Team> teams, const BattleDataWrapper& battle,
                             const IDatabaseService& design) {
    std::vector<Team> all(teams.begin(), teams.end());
    for (const DataReference& reference : battle.BattleRestrictions()) {
        const auto& slots = GetNeededData<BattleRestriction>(reference, design)->SlotRestrictions;
        for (std::size_t slot = 0; slot < slots.size(); ++slot) {
            const auto guest = slots[slot]->Character;
            if (!guest) continue;
            for (auto& team : all)
                team.at(slot) = {CharacterDataWrapper::CreateCharacterDataWrapper(design, *guest->Character),
                                 {.Level = guest->Level,
                                  .PowerMoveAbilityLevel = guest->PowerMoveAbilityLevel,
                                  .PassiveAbilityLevel = guest->PassiveAbilityLevel,
                                  .GearTier = guest->GearTier}};
        }
    }
    return all;
}

}  // namespace

Rehearsal& Rehearsal::operator+=(const Rehearsal& other) {
    Won += other.Won;
    ThreeStars += other.ThreeStars;
    Moves += other.Moves;
    return *this;
}

Rehearsal Rehearsal::operator/(double count) const {
    return {Won / count, ThreeStars / count, Moves / count};
}

int PowerOf(const Team& team) {
    int power = 0;
    for (const BattleCharacterBuild& hero : team)
        power += hero.Data->GetPowerRating(hero.Strength, hero.EquippedGears);
    return power;
}

int EnemyPowerOf(const IDatabaseService& design, const Mission& mission) {
    return BattleDataWrapper(GetNeededData<BattleData>(mission.BattleId, design), design,
                             BattleType::Campaign)
        .GetEnemyTeamPowerRating(GetMissionEnemyStrength(mission));
}

Rehearsal Rehearse(const IDatabaseService& design, const Mission& mission, std::span<const Team> teams,
                   int battlesEach) {
    PreBattlePayload payload;
    TakeMissionDefaults(payload, mission);
    const auto details = std::make_shared<LivingWorldBattleDetails>();
    TakeDefaults(*details, payload);
    const auto battle = std::make_shared<BattleDataWrapper>(
        GetNeededData<BattleData>(mission.BattleId, design), design, BattleType::Campaign);
    return Average<Rehearsal>(
        design, {.Data = battle, .Details = details}, WithGuests(teams, *battle, design), battlesEach,
        [](const BattleModel& played) {
            const int stars = played.BattleResults ? StarsFor(*played.BattleResults) : 0;
            return Rehearsal{stars > 0 ? 1.0 : 0.0, stars == GameConstants::MaxMissionStars ? 1.0 : 0.0,
                             static_cast<double>(played.BattleReportPayload->NbTileMovesExecuted)};
        });
}

double RehearseRaid(const IDatabaseService& design,
                    const std::shared_ptr<const GuildRaidBossProgressionData>& raid, int tier,
                    std::span<const Team> teams) {
    const auto boss = std::make_shared<GuildRaidBossDataWrapper>(
        raid, tier, GetTierHealth(*raid, tier, design).value_or(0), design);
    return Average<double>(design, {.Data = boss, .Details = std::make_shared<RaidBossBattleDetails>()},
                           teams, 2, [](const BattleModel& played) {
                               double damage = 0;
                               for (const auto& [phase, dealt] : played.DamagePerRaidBossTier)
                                   damage += dealt;
                               return damage;
                           });
}

}  // namespace StandIn
