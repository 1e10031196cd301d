#pragma once

#include "backend/services/guilds/members/GuildRole.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GetGuildRolesBody : NoFields {};

struct GetGuildRolesResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Disk, Scope::User, LoadCondition::OnThrottled};

    std::vector<GuildRole> collectionData{};

    FieldTable Fields() { return {{"collectionData", collectionData}}; }
};

/// All the roles that members can have.
using GetGuildRolesRequest = Get<"guildRoles", GetGuildRolesBody, GetGuildRolesResponse>;

}  // namespace OvrinNet::WebServices
