/*
 * Gathers what the battle's rules start from, and answers questions about a battle from its
 * details. PreloadPhases collects the loads of phase transitions and raid boss behaviours, and
 * MakeBattleSetup later reads those behaviours synchronously, so the preload is meant to finish
 * first. The setup combines the launch with a seed, the player's own builds of the heroes and the
 * behaviours. A behaviour that can't be had is logged and left out, and the setup is still
 * returned.
 */
#include "game/features/battle/entry/BattleSetups.h"

#include <fmt/format.h>

#include "client-kit/assets/BundledReference.h"
#include "data/FtueBattleDetails.h"
#include "data/GameObjectDataRef.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/MissionData.h"
#include "data/MissionEventBattleDetails.h"
#include "data/PhaseData.h"
#include "data/PvpBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "data/RaidBossData.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/CrashReporter.h"
#include "game/features/battle-view/feedback/BattleScreen.h"
#include "game/features/battle-view/stage/RaidbossBehaviourData.h"
#include "game/features/battle/entry/BattleSeeds.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/battle-definitions/IBattleDataWrapper.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/characters/ICharacterDataWrapper.h"
#include "models/roster/CharacterUtil.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"

namespace Havrel {

namespace {

// The heroes of a launch needn't be the player's own, as scripted teams show. Only those that the
// roster holds as recruited get an entry here, so a missing uid means that the player doesn't own
// that hero. The helper takes a whole team, hence the span of one.
void AddOwnCharacters(BattleSetup& setup, RosterModel& roster) {
    for (const BattleCharacterBuild& hero : setup.Heroes) {
        const auto own = roster.GetCharacter(hero.Data->Uid());
        if (own && own->IsRecruited())
            setup.OwnCharacters.Set(own->Uid(), GetPlayerBattleCharacterBuilds({&own, 1}).front());
    }
}

// A phase without a raid boss has a null reference and gives null, which both callers take as
// nothing to do.
std::shared_ptr<const RaidBossData> BossOf(const PhaseData& phase, const IDatabaseService& database) {
    return IsReferenceNull(phase.RaidBoss) ? nullptr : GetData<RaidBossData>(phase.RaidBoss, database);
}

// Each check guards the next step, and the message tells which one failed. On failure the map gets
// no entry. The key is the asset's guid and not the boss, so phases that share an asset write the
// same entry.
void LoadRaidbossBehaviour(BattleSetup& setup, const RaidBossData& boss) {
    const auto complain = [](std::string_view what) {
        CrashReporter::Current().Log(fmt::format(
            "[Raidboss] Raidboss behaviour {}. Check Raid Boss Data for empty 'Raid Boss Behaviour' field!",
            what));
    };
    const auto& asset = boss.RaidbossBehaviourData;
    if (!asset || asset->Guid.empty()) return complain("is not set or is not valid");
    const BundledReference<RaidbossBehaviourData> reference(asset);
    if (reference.ReferenceIsNull()) return complain("data found, but reference is empty");
    const auto behaviour = reference.LoadSync();
    if (!behaviour) return complain("not found in the referenced asset");
    setup.RaidbossBehaviours.Set(asset->Guid, behaviour->Kind);
}

// Details of other kinds, such as raids and player battles, have no mission uid here and give
// none.
std::optional<std::string> MissionUidOf(const BattleDetailsBase& details) {
    if (const auto* const map = RecordCast<LivingWorldBattleDetails>(&details)) return map->MissionUid;
    if (const auto* const ftue = RecordCast<FtueBattleDetails>(&details)) return ftue->MissionUid;
    if (const auto* const event = RecordCast<MissionEventBattleDetails>(&details)) return event->MissionUid;
    return std::nullopt;
}

}  // namespace

// The phases are read during the call itself, and the routine returned only waits for the loads
// collected. Phases with neither a transition nor a boss behaviour add nothing.
Routine PreloadPhases(const IBattleDataWrapper& data, const IDatabaseService& database) {
    std::vector<Routine> loads;
    for (const auto& phase : data.PhasesData()) {
        if (phase->OverrideTransition)
            loads.push_back(GameObjectBundledRef(phase->OverrideTransition).Load());
        const auto boss = BossOf(*phase, database);
        if (boss && boss->RaidbossBehaviourData)
            loads.push_back(BundledReference<RaidbossBehaviourData>(boss->RaidbossBehaviourData).Load());
    }
    return Together(std::move(loads));
}

BattleSetup MakeBattleSetup(const BattleLaunch& launch, Context& context) {
    // Each call draws the next number from the shared BattleSeeds, so building a setup a second
    // time for the same launch moves the sequence on. Call it once per battle.
    BattleSetup setup{.Data = launch.Data,
                      .Details = launch.Details,
                      .Heroes = launch.Heroes,
                      .Seed = context.GetBinding<BattleSeeds>()->Next()};
    AddOwnCharacters(setup, *context.GetBinding<RosterModel>());
    for (const auto& phase : setup.Data->PhasesData()) {
        if (const auto boss = BossOf(*phase, *context.GetBinding<IDatabaseService>()))
            LoadRaidbossBehaviour(setup, *boss);
    }
    return setup;
}

// Gives false for details that aren't of the map and for a node that the world doesn't know. Stars
// count per difficulty: a node with 3 stars on one and 0 on another counts as won only on the
// first.
bool HasPreviouslyWonBattle(const BattleDetailsBase& details, Context& context) {
    const auto* const map = RecordCast<LivingWorldBattleDetails>(&details);
    const auto* const node = map ? context.GetBinding<LivingWorldModel>()->GetNode(map->NodeUid) : nullptr;
    return node && node->GetStarsForDifficulty(map->Difficulty) > 0;
}

// Player battles get a fixed name and raids take that of their progression. The rest go through
// their mission's uid and the database, and end as an empty string when either is missing.
std::string GetMissionNameForCrashReports(const BattleDetailsBase& details, Context& context) {
    if (RecordCast<PvpBattleDetails>(&details)) return "pvp";
    if (const auto* const raid = RecordCast<RaidBossBattleDetails>(&details))
        return OrEmpty(raid->RaidBossProgressionData->FriendlyName);
    const auto uid = MissionUidOf(details);
    const auto mission = uid ? context.GetBinding<IDatabaseService>()->Get<MissionData>(*uid) : nullptr;
    return mission ? OrEmpty(mission->FriendlyName) : "";
}

}  // namespace Havrel
