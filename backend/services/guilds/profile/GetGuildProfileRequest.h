#pragma once

#include <algorithm>

#include "backend/services/guilds/profile/AliasInformation.h"
#include "backend/services/guilds/profile/GuildType.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct AccountIdGuildRoleId {
    std::int64_t accountId = 0;
    std::int64_t guildRoleId = 0;

    FieldTable Fields() { return {{"accountId", accountId}, {"guildRoleId", guildRoleId}}; }
};

struct GuildProfileBody {
    std::optional<std::int64_t> guildId{};
    std::optional<std::string> guildAlias{};

    FieldTable Fields() {
        return {{"guildId", guildId, Field::Optional}, {"guildAlias", guildAlias, Field::Optional}};
    }
};

struct GuildProfileResponse {
    std::optional<std::int64_t> guildId{};
    GuildType type = GuildType::Open;
    bool isJoinRequestPending = false;
    std::string guildAlias{};
    std::string guildDescription{};
    std::int64_t guildIconId = 0;
    std::optional<AliasInformation> aliasInformation{};
    std::vector<std::int64_t> membersAccountIds{};
    std::int64_t guildMasterAccountId = 0;
    std::int64_t creationDateTimeInMillis = 0;
    std::string guildLocationCode{};
    std::vector<AccountIdGuildRoleId> accountIdGuildRoleIds{};

    const AccountIdGuildRoleId* GuildRoleIdForAccountId(std::int64_t accountId) const {
        const auto role =
            std::ranges::find(accountIdGuildRoleIds, accountId, &AccountIdGuildRoleId::accountId);
        return role == accountIdGuildRoleIds.end() ? nullptr : &*role;
    }

    FieldTable Fields() {
        return {{"guildId", guildId, Field::Optional},
                {"type", type},
                {"isJoinRequestPending", isJoinRequestPending},
                {"guildAlias", guildAlias},
                {"guildDescription", guildDescription},
                {"guildIconId", guildIconId},
                {"aliasInformation", aliasInformation, Field::Optional},
                {"membersAccountIds", membersAccountIds},
                {"guildMasterAccountId", guildMasterAccountId},
                {"creationDateTimeInMillis", creationDateTimeInMillis},
                {"guildLocationCode", guildLocationCode},
                {"accountIdGuildRoleIds", accountIdGuildRoleIds}};
    }
};

/// All that is public of one guild, found by its id or by its exact name.
using GetGuildProfileRequest = Get<"guildProfile", GuildProfileBody, GuildProfileResponse>;

}  // namespace OvrinNet::WebServices
