/*
 * Converts the payloads that offer battles into the details of those battles, and maps details to
 * the game mode they belong to. Each `MakeBattleDetails` overload first takes the shared defaults
 * through `TakeDefaults` and then fills in what its own kind adds. Where a payload has no battle,
 * faction or location of its own, the overload supplies a fixed or newly made one, or leaves the
 * field as it was constructed.
 */
#include "data/battles/BattleDetails.h"

#include "data/FtueBattleDetails.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/LivingWorldBattleDetails.h"
#include "data/LocationData.h"
#include "data/MissionEventBattleDetails.h"
#include "data/PvpBattleDetails.h"
#include "data/PvpPlayerProfile.h"
#include "data/RaidBossBattleDetails.h"
#include "data/battles/PreBattlePayload.h"
#include "data/database/DataExtensionMethods.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "serialization/records/RecordCast.h"
#include "support/bytes/Guid.h"

namespace Havrel {

GameModeSubTrigger GetGameModeNavigationTrigger(const BattleDetailsBase& details) noexcept {
    if (Is<LivingWorldBattleDetails>(details)) return GameModeSubTrigger::Campaign;
    if (Is<RaidBossBattleDetails>(details)) return GameModeSubTrigger::Guild;
    if (const auto* event = RecordCast<MissionEventBattleDetails>(&details)) {
        // Event details serve two modes, so the event type decides; whatever isn't a challenge
        // event counts as a character event.
        return event->EventType == MissionEventType::ChallengeEvent ? GameModeSubTrigger::ChallengeEvent
                                                                    : GameModeSubTrigger::CharacterEvent;
    }
    // Details that match none of the kinds above have no mode of their own here.
    return GameModeSubTrigger::Any;
}

// Shared by all overloads, so a new default belongs here and in both base types. The sprite
// override and the locator flag of the payload aren't carried over.
void TakeDefaults(BattleDetailsBase& details, const PreBattlePayload& payload) {
    details.DefaultEnemyLevel = payload.DefaultEnemyLevel;
    details.DefaultEnemyGearTier = payload.DefaultEnemyGearTier;
    details.DefaultEnemyPowerMoveAbilityLevel = payload.DefaultEnemyPowerMoveAbilityLevel;
    details.DefaultEnemyPassiveAbilityLevel = payload.DefaultEnemyPassiveAbilitylevel;
    // The payload's modifiers are taken over unchanged as multipliers; nothing is added or scaled.
    details.DefaultEnemyHpMultiplier = payload.DefaultEnemyHpModifier;
    details.DefaultEnemyAttackMultiplier = payload.DefaultEnemyAttackModifier;
    details.DefaultEnemyDefenseMultiplier = payload.DefaultEnemyDefenseModifier;
    details.BattleCost = payload.BattleCost;
    details.BattleCostResourceUid = payload.BattleCostResource;
}

FtueBattleDetails MakeBattleDetails(const FtuePrebattlePayload& payload) {
    FtueBattleDetails details;
    TakeDefaults(details, payload);
    details.BattleUid = ToReference(payload.BattleUid);
    details.FactionUid = ToReference(payload.FactionUid);
    details.LocationUid = ToReference(payload.LocationUid);
    details.MissionUid = payload.MissionUid;
    details.Difficulty = payload.Difficulty;
    return details;
}

// The payload names no location, so `LocationUid` keeps its initial value. The payload's
// `MissionName` isn't passed on either.
MissionEventBattleDetails MakeBattleDetails(const MissionEventPreBattlePayload& payload) {
    MissionEventBattleDetails details;
    TakeDefaults(details, payload);
    details.BattleUid = ToReference(payload.BattleUid);
    details.FactionUid = ToReference(payload.FactionUid);
    details.EventUid = payload.EventId;
    details.MissionUid = payload.MissionUid;
    details.Difficulty = payload.Difficulty;
    details.MissionIndex = payload.MissionIndex;
    details.EventType = payload.EventType;
    details.EventStartTime = payload.EventStartTime;
    return details;
}

RaidBossBattleDetails MakeBattleDetails(const RaidPrebattlePayload& payload) {
    RaidBossBattleDetails details;
    TakeDefaults(details, payload);
    // Checked before the first use, since the battle takes its identifier from the progression
    // data.
    ThrowIfNull(payload.RaidBossProgressionData, "RaidBossProgressionData");
    details.BattleUid = ToReference(payload.RaidBossProgressionData->Uid.value_or(""));
    // The raid payload carries neither faction nor location, so both are fixed here for every raid
    // battle.
    details.FactionUid = ToReference(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral));
    details.LocationUid = ToReference(PseudoEnumConverter::GetUid(PseudoEnums::Location::Verrowick));
    details.RaidBossProgressionData = payload.RaidBossProgressionData;
    details.TierIndex = payload.TierIndex;
    details.CurrentTierHealthLeft = payload.CurrentTierHealthLeft;
    details.EventTrackingId = payload.EventTrackingId;
    return details;
}

PvpBattleDetails MakeBattleDetails(const PvPPreBattlePayload& payload,
                                   std::shared_ptr<const PvpPlayerProfile> opponent) {
    PvpBattleDetails details;
    TakeDefaults(details, payload);
    // No designed battle stands behind a PvP match, so it gets a new identifier. Two calls with
    // the same payload therefore give details with different battles.
    details.BattleUid = DataReference(Guid::New().ToString());
    details.FactionUid = ToReference(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Neutral));
    // The location is optional; without one the field keeps its initial value.
    if (payload.Location) details.LocationUid = ToReference(payload.Location->Uid.value_or(""));
    details.OpponentCharacters = payload.OpponentCharacters;
    // The opponent comes from the separate profile, not from the name, title or league fields in
    // the payload.
    details.OpponentProfile = std::move(opponent);
    return details;
}

}  // namespace Havrel
