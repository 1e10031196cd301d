#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/life/Ref.h"

namespace Havrel {

class IDatabaseService;
class RosterCharacterModel;
class RosterModel;
struct PlayerProfilePortraitData;
struct PlayerProfileTitleData;
struct PvpDefenseLogPayload;
struct PvpDefenseLogsState;
struct PvpPlayerProfile;

/// A character at the end of a battle.
struct PvpLogCharacter {
    std::shared_ptr<RosterCharacterModel> Character;
    int CurrentHealth = 0;
    int MaxHealth = 0;
};

/// An attack on the player's defence. Characters whose health isn't told, or whom the design doesn't know,
/// are left out.
struct PvpDefenseLogData {
    PvpDefenseLogData(const PvpDefenseLogPayload& payload, const RosterModel& defenders,
                      const Ref<const IDatabaseService>& database);

    std::shared_ptr<const PvpPlayerProfile> AttackerProfile;
    std::shared_ptr<const PlayerProfilePortraitData> AttakerPortrait;  // may be null
    std::shared_ptr<const PlayerProfileTitleData> AttackerTitle;       // may be null
    bool IsVictory;
    std::int64_t AttackTime;
    std::string CreditsUid;
    int CreditsAmount;
    std::vector<PvpLogCharacter> AttackerCharacters;
    std::int64_t AttackTeamPower = 0;
    std::vector<PvpLogCharacter> DefenderCharacters;
    std::int64_t DefenseTeamPower = 0;
};

struct PvpDefenseLogModel {
    /// The log doesn't tell the defenders' gear, so theirs is the player's present one, unless they have come
    /// to another tier since.
    PvpDefenseLogModel(const PvpDefenseLogsState& state, const RosterModel& defenders,
                       const Ref<const IDatabaseService>& database);

    /// The oldest first.
    std::vector<PvpDefenseLogData> DefenseLogs;
};

}  // namespace Havrel
