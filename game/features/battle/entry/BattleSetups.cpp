#include "game/features/battle/entry/BattleSetups.h"

#include "client-kit/assets/BundledReference.h"
#include "data/CharacterState.h"
#include "data/FtueBattleDetails.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/MissionData.h"
#include "data/MissionEventBattleDetails.h"
#include "data/PhaseData.h"
#include "data/PvpBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "data/RaidBossData.h"
#include "data/RosterState.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/database/DataExtensionMethods.h"
#include "game/features/battle-view/stage/RaidbossBehaviourData.h"
#include "game/features/battle/entry/BattleSeeds.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/characters/TeamPower.h"
#include "models/state/PlayerStateService.h"

namespace Havrel {

namespace {

void RaiseToRosterLevels(BattleCharacterBuild& hero, const RosterState& roster) {
    const CharacterState* const own = roster.CharacterStates.FindObject(hero.Data->Uid());
    if (!own ||
        hero.Data->GetPowerRating(hero.Strength, hero.EquippedGears) >= GetPowerRating(*hero.Data, *own))
        return;
    hero.Strength.Level = own->Level;
    hero.Strength.PowerMoveAbilityLevel = own->PowerMoveAbilityLevel;
    hero.Strength.PassiveAbilityLevel = own->PassiveAbilityLevel;
}

void LoadRaidbossBehaviours(BattleSetup& setup, const IDatabaseService& database) {
    for (const auto& phase : setup.Data->PhasesData()) {
        if (IsReferenceNull(phase->RaidBoss)) continue;
        const auto boss = GetData<RaidBossData>(phase->RaidBoss, database);
        if (!boss || !boss->RaidbossBehaviourData) continue;
        if (const auto behaviour =
                BundledReference<RaidbossBehaviourData>(boss->RaidbossBehaviourData).LoadSync())
            setup.RaidbossBehaviours.Set(boss->RaidbossBehaviourData->Guid, behaviour->Kind);
    }
}

std::optional<std::string> MissionUidOf(const BattleDetailsBase& details) {
    if (const auto* const map = RecordCast<LivingWorldBattleDetails>(&details)) return map->MissionUid;
    if (const auto* const ftue = RecordCast<FtueBattleDetails>(&details)) return ftue->MissionUid;
    if (const auto* const event = RecordCast<MissionEventBattleDetails>(&details)) return event->MissionUid;
    return std::nullopt;
}

}  // namespace

BattleSetup MakeBattleSetup(const BattleLaunch& launch, Context& context) {
    BattleSetup setup{.Data = launch.Data,
                      .Details = launch.Details,
                      .Heroes = launch.Heroes,
                      .Seed = context.GetBinding<BattleSeeds>()->Next()};
    if (const auto roster = context.GetBinding<PlayerStateService>()->Get<RosterState>()) {
        for (BattleCharacterBuild& hero : setup.Heroes)
            RaiseToRosterLevels(hero, *roster);
    }
    LoadRaidbossBehaviours(setup, *context.GetBinding<IDatabaseService>());
    return setup;
}

bool HasPreviouslyWonBattle(const BattleDetailsBase& details, Context& context) {
    const auto* const map = RecordCast<LivingWorldBattleDetails>(&details);
    const auto* const node = map ? context.GetBinding<LivingWorldModel>()->GetNode(map->NodeUid) : nullptr;
    return node && node->GetStarsForDifficulty(map->Difficulty) > 0;
}

std::string GetMissionNameForCrashReports(const BattleDetailsBase& details, Context& context) {
    if (RecordCast<PvpBattleDetails>(&details)) return "pvp";
    if (const auto* const raid = RecordCast<RaidBossBattleDetails>(&details))
        return OrEmpty(raid->RaidBossProgressionData->FriendlyName);
    const auto uid = MissionUidOf(details);
    const auto mission = uid ? context.GetBinding<IDatabaseService>()->Get<MissionData>(*uid) : nullptr;
    return mission ? OrEmpty(mission->FriendlyName) : "";
}

}  // namespace Havrel
