#pragma once

#include "backend/services/guilds/members/GuildRole.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GetGuildRoleBody {
    std::int64_t guildRoleId = 0;

    FieldTable Fields() { return {{"guildRoleId", guildRoleId}}; }
};

struct GetGuildRoleResponse : GuildRole {};

/// One role.
using GetGuildRoleRequest = Get<"guildRoles/{guildRoleId}", GetGuildRoleBody, GetGuildRoleResponse>;

}  // namespace OvrinNet::WebServices
