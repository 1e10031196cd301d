#pragma once

#include <string_view>
#include <utility>

#include "data/CharacterStatType.h"
#include "engine/math/Vector3.h"

// What several parts of the game share and no design record holds.

namespace Havrel::GameConstants {

// Players and their characters
inline constexpr int MaxPlayerLevel = 50;
inline constexpr int CommonStarRating = 3;
inline constexpr int EpicStarRating = 4;
inline constexpr int LegendaryStarRating = 5;
inline constexpr int MaxStarTiers = 5;
inline constexpr int MinTrainLevel = 3;
inline constexpr int GearSlotsNumber = 6;
inline constexpr int MaxGearComponentPerRow = 4;
inline constexpr int MaxTags = 10;

// Abilities
inline constexpr int LockedAbilityLevel = 0;
inline constexpr int UnlockedAbilityLevel = 1;
inline constexpr int MaxPowerMoveAbilityLevel = 7;
inline constexpr int MaxPassiveAbilityLevel = 5;

// Strongholds
inline constexpr int MaxStrongholdStarTiers = 7;
inline constexpr int MaxStrongholdStarRanks = 5;
inline constexpr int MinStrongholdLevelUpLevel = 3;

// Teams
inline constexpr int MaxCharactersInTeam = 5;
inline constexpr int MaxTeamSlotsPerFaction = 5;
inline constexpr int MaxBattleItems = 4;
inline constexpr int FtueBattleItemAmount = 3;

// The board and the enemies behind it
inline constexpr int GridRows = 5;
inline constexpr int GridColumns = 7;
inline constexpr int NumEnemyRows = 3;
inline constexpr int NumEnemyColumns = 7;
inline constexpr int MaxEnemySpan = 3;
inline constexpr int MaxStartingRowForAnEnemy = 5;

// A character whose speed is at most this counts as that fast
inline constexpr int VeryFastSpeedThreshold = 6;
inline constexpr int FastSpeedThreshold = 9;
inline constexpr int AverageSpeedThreshold = 12;
inline constexpr int SlowSpeedThreshold = 15;
inline constexpr int VerySlowSpeedThreshold = 18;
inline constexpr std::pair<int, std::string_view> SpeedTagNameMap[] = {
    {VeryFastSpeedThreshold, "IDS_CHAR_TOOL_VFAST_TITLE"}, {FastSpeedThreshold, "IDS_CHAR_TOOL_FAST_TITLE"},
    {AverageSpeedThreshold, "IDS_CHAR_TOOL_AVG_TITLE"},    {SlowSpeedThreshold, "IDS_CHAR_TOOL_SLOW_TITLE"},
    {VerySlowSpeedThreshold, "IDS_CHAR_TOOL_VSLOW_TITLE"},
};

// Stats, in the order in which they are computed
inline constexpr CharacterStatType AttackStatTypes[] = {
    CharacterStatType::BlueAttack,   CharacterStatType::RedAttack,    CharacterStatType::GreenAttack,
    CharacterStatType::YellowAttack, CharacterStatType::PurpleAttack,
};
inline constexpr CharacterStatType MainStatTypes[] = {
    CharacterStatType::BlueAttack,   CharacterStatType::RedAttack,    CharacterStatType::GreenAttack,
    CharacterStatType::YellowAttack, CharacterStatType::PurpleAttack, CharacterStatType::Defense,
    CharacterStatType::Health,
};

// Status effects that views have room for
inline constexpr int MaxStatusEffectsShownPortrait = 4;
inline constexpr int MaxStatusEffectsShownFirstRow = 7;
inline constexpr int MaxStatusEffectsShownSecondRow = 5;
inline constexpr int MaxStatusEffectsShownThirdRow = 2;

// Missions, raids and matches between players
inline constexpr int MaxMissionStars = 3;
inline constexpr int RaidBossesMaxTiers = 10;
inline constexpr int RaidBossesInvalidTier = -1;
inline constexpr int PvpMinionsFirstWaveIndex = 0;
inline constexpr int PvpMinionsSecondWaveIndex = 1;
inline constexpr int CurrentSeasonId = 0;
inline constexpr int PreviousSeasonId = -1;
inline constexpr int InvalidSeasonId = -2;
inline constexpr int InvalidLeaderboardId = -1;

// Shares of its health at which the boss of the tutorial brings up synergies
inline constexpr float EpicMorvokhSynergyThreshold = 0.5f;
inline constexpr float EpicMorvokhSynergyFailsafeThreshold = 0.25f;

// Views
inline constexpr std::string_view OverLoadingPopupLayer =
    "over-loading-popups";                                        // in front of the loading screen
inline constexpr Vector3 PooledPosition{-10000, -10000, -10000};  // of objects that wait in a pool

}  // namespace Havrel::GameConstants
