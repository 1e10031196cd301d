#pragma once

#include "core/tasks/Task.h"
#include "data/localization/PlayerText.h"

namespace Havrel {

class SocialManager;
struct MatchmakingState;
struct PvpDefenseLogsState;
struct PvpPlayerProfile;

/// The names of opponents.
namespace PvpGamerIdUtil {

// Fetch those of the real players among them.
Task<> GetGamerIds(SocialManager& social, const MatchmakingState& state);
Task<> GetGamerIds(SocialManager& social, const PvpDefenseLogsState& state);

/// A bot's name, else the gamer id if it has been fetched, else the default name.
PlayerText GetOpponentName(SocialManager& social, const PvpPlayerProfile& opponent);
/// Whether that is more than the default name.
bool HasName(SocialManager& social, const PvpPlayerProfile& opponent);

}  // namespace PvpGamerIdUtil

}  // namespace Havrel
