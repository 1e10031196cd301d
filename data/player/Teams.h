#pragma once

#include <memory>
#include <string_view>

#include "core/Namespaces.h"

namespace Havrel {

struct FactionTeamsState;
struct TeamState;
struct TeamsState;

/// How many slots hold a character.
int GetMemberCount(const TeamState& team) noexcept;
bool IsCharacterInTeam(const TeamState& team, std::string_view uid) noexcept;

/// The team that the player has selected for a faction. There has to be one.
const std::shared_ptr<TeamState>& GetCurrentTeamForFaction(const TeamsState& teams,
                                                           std::string_view factionUid);

/// Copies that can be edited while the originals stay as they are.
std::shared_ptr<TeamState> GetCopy(const TeamState& team);
std::shared_ptr<FactionTeamsState> GetCopy(const FactionTeamsState& teams);
std::shared_ptr<TeamsState> GetCopy(const TeamsState& teams);

}  // namespace Havrel
