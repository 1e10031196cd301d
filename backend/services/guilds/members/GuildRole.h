#pragma once

#include "backend/services/guilds/members/GuildPermission.h"
#include "backend/values/Values.h"

namespace OvrinNet::WebServices {

/// What the members of one rank may do.
struct GuildRole {
    std::int64_t guildRoleId = 0;
    std::vector<GuildPermission> permissions{};
    std::string roleName{};
    int roleHierarchyOrder = 0;

    FieldTable Fields() {
        return {{"collectionWebResourceId", guildRoleId},
                {"permissions", permissions},
                {"roleName", roleName},
                {"roleHierarchyOrder", roleHierarchyOrder}};
    }
};

}  // namespace OvrinNet::WebServices
