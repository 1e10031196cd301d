#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"
#include "data/OpponentDifficulty.h"

namespace Havrel {

class IDatabaseService;
class RosterCharacterModel;
struct BattleEnemyData;
struct PlayerProfilePortraitData;
struct PlayerProfileTitleData;
struct PvpConfig;
struct PvpLeagueData;
struct PvpPlayerProfile;

/// An opponent that matchmaking offers.
struct MatchedOpponentModel {
    /// Characters that the design doesn't know are left out.
    MatchedOpponentModel(std::shared_ptr<const Havrel::PvpPlayerProfile> profile, int playerTrophy,
                         const Ref<const IDatabaseService>& database);

    static OpponentDifficulty GetOpponentDifficulty(int playerTrophies, int opponentTrophies,
                                                    const PvpConfig& config) noexcept;
    /// For a win.
    static int GetTrophyRewarded(int playerTrophies, int opponentTrophies, const PvpConfig& config) noexcept;
    /// Null when the design doesn't know the character.
    static std::shared_ptr<RosterCharacterModel> CreateRosterCharacter(
        const BattleEnemyData& enemy, std::vector<bool> gearsEquipped,
        const Ref<const IDatabaseService>& database);

    std::shared_ptr<const Havrel::PvpPlayerProfile> PvpPlayerProfile;
    std::int64_t OpponentAccountId;
    std::string OpponentBotName;
    std::string OpponentGuildName;
    int OpponentLevel;
    int OpponentTrophyNumber;
    // Any of these three may be null.
    std::shared_ptr<const PlayerProfileTitleData> OpponentTitle;
    std::shared_ptr<const PlayerProfilePortraitData> OpponentPortrait;
    std::shared_ptr<const PvpLeagueData> OpponentLeague;
    int OpponentTier;
    int TrophyRewarded;

    // The team, in three lists of the same order
    std::vector<std::shared_ptr<RosterCharacterModel>> OpponentCharacterModels;
    std::vector<std::shared_ptr<const BattleEnemyData>> OpponentEnemyModels;
    std::vector<std::vector<bool>> GearsEquippedPerCharacters;
    int OpponentTeamPowerScore = 0;
};

}  // namespace Havrel
