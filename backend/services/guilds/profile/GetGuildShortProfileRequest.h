#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"

namespace OvrinNet::WebServices {

struct GuildShortProfile {
    std::int64_t guildId = 0;
    std::int64_t accountId = 0;
    std::string guildAlias{};
    std::int64_t guildIconId = 0;
    std::int64_t guildRoleId = 0;
    bool isGuildMaster = false;

    FieldTable Fields() {
        return {{"guildId", guildId},         {"accountId", accountId},     {"guildAlias", guildAlias},
                {"guildIconId", guildIconId}, {"guildRoleId", guildRoleId}, {"isGuildMaster", isGuildMaster}};
    }
};

struct GuildShortProfileBody {
    static constexpr int GuildShortProfileLimit = 100;

    LimitedQueue<std::int64_t> accountIds{GuildShortProfileLimit};

    FieldTable Fields() { return {{"accountIds", accountIds}}; }
};

struct GuildShortProfileResponse {
    std::vector<GuildShortProfile> guilds{};

    FieldTable Fields() { return {{"guilds", guilds}}; }
};

/// The guilds of some players.
using GetGuildShortProfileRequest =
    Get<"guildShortProfile", GuildShortProfileBody, GuildShortProfileResponse>;

}  // namespace OvrinNet::WebServices
