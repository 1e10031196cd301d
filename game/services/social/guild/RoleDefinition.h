#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "backend/services/guilds/members/GuildRole.h"
#include "game/services/social/common/WebOutcome.h"

namespace Havrel {

using WebServices::GuildPermission;
using WebServices::GuildRole;
using GuildRoles = std::vector<GuildRole>;

/// The ranks of a guild. A smaller order is a higher rank.
namespace RoleDefinition {

inline constexpr std::string_view GuildMaster = "MASTER";
inline constexpr std::string_view Member = "MEMBER";

const GuildRole& DefaultGuildMaster();
const GuildRole& DefaultMember();
const GuildRole& DefaultColeader();
/// For as long as the server hasn't named any.
GuildRoles DefaultRoles();

// Without such a role, these give the default one.
const GuildRole& GetGuildMasterRole(const GuildRoles& roles);
const GuildRole& GetMemberRole(const GuildRoles& roles);
const GuildRole& GetRoleFromId(const GuildRoles& roles, std::int64_t roleId,
                               const GuildRole& otherwise = DefaultMember());

// The next rank, or null. Nobody is promoted to master.
const GuildRole* GetPromotedRole(const GuildRoles& roles, const GuildRole& fromRole);
const GuildRole* GetDemotedRole(const GuildRoles& roles, const GuildRole& fromRole);

/// As the player reads it.
std::string NameOf(const GuildRole& role);

}  // namespace RoleDefinition

}  // namespace Havrel
