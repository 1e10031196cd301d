/*
 * Carries what the screen before a battle needs to know, in one base with the shared enemy
 * defaults and cost, and one derived struct for each feature. The payloads are plain data: the
 * feature fills them, and `MakeBattleDetails` later turns them into the details of the battle.
 * Design data is held through shared pointers to const, so payloads share it without changing it.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/DataReference.h"
#include "data/MissionDifficulty.h"
#include "data/MissionEventType.h"

namespace Havrel {

// Declarations are enough, because a `shared_ptr` member doesn't need the complete type.
struct BattleEnemyData;
struct GuildRaidBossProgressionData;
struct LocationData;
struct PlayerProfilePortraitData;
struct PlayerProfileTitleData;
struct PvpLeagueData;
struct SpriteDataRef;

/// What a feature that offers a battle tells the screen before it. Each feature has its own kind.
struct PreBattlePayload {
    // Lets a payload be destroyed through a pointer to the base, and makes the type polymorphic.
    virtual ~PreBattlePayload() = default;

    // For enemies that have none of their own
    int DefaultEnemyLevel = 0;
    int DefaultEnemyGearTier = 0;
    int DefaultEnemyPowerMoveAbilityLevel = 0;
    int DefaultEnemyPassiveAbilitylevel = 0;
    // These three become the enemy multipliers of the battle as they are. They start at 0, not at
    // a neutral 1, so the feature has to set them.
    double DefaultEnemyHpModifier = 0;
    double DefaultEnemyAttackModifier = 0;
    double DefaultEnemyDefenseModifier = 0;

    int BattleCost = 0;
    std::optional<DataReference> BattleCostResource;
    std::string CostResourceSpriteOverride;  // shown instead of the icon of the resource
    bool IsFromLocator = false;
};

struct FtuePrebattlePayload : PreBattlePayload {
    std::string MissionUid;
    std::string BattleUid;
    std::string FactionUid;
    std::string LocationUid;
    MissionDifficulty Difficulty{};
};

// Unlike the first-battle payload above, this one has no location. `EventId` ends up as `EventUid`
// in the details.
struct MissionEventPreBattlePayload : PreBattlePayload {
    std::string EventId;
    std::string MissionUid;
    std::string BattleUid;
    std::string FactionUid;
    int MissionIndex = 0;
    MissionDifficulty Difficulty{};
    std::string MissionName;
    MissionEventType EventType{};
    std::int64_t EventStartTime = 0;
};

struct RaidPrebattlePayload : PreBattlePayload {
    // Must be set before details are made from the payload, which throws on null; the battle's
    // identifier comes from it.
    std::shared_ptr<const GuildRaidBossProgressionData> RaidBossProgressionData;
    int TierIndex = 0;
    int CurrentTierHealthLeft = 0;
    std::string EventTrackingId;
};

struct PvPPreBattlePayload : PreBattlePayload {
    std::int64_t OpponentAccountId = 0;
    std::string OpponentBotName;
    std::shared_ptr<const PlayerProfileTitleData> OpponentTitle;
    std::shared_ptr<const PlayerProfilePortraitData> OpponentPortrait;
    std::string OpponentGuildName;
    int OpponentLevel = 0;
    int OpponentTrophyNumber = 0;
    int OpponentTier = 0;
    std::shared_ptr<const PvpLeagueData> OpponentLeague;
    // May be null; the battle details then get no location from here.
    std::shared_ptr<const LocationData> Location;
    std::shared_ptr<const SpriteDataRef> Background;
    std::vector<std::shared_ptr<const BattleEnemyData>> OpponentCharacters;
    // The outer index is the opponent, the inner one the slot: `[1][0]` tells whether the second
    // opponent has gear in the first slot.
    std::vector<std::vector<bool>> GearsEquippedPerCharacter;  // of each opponent, by slot
};

}  // namespace Havrel
