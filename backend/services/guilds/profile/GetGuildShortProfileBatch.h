#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"

namespace OvrinNet::WebServices {

struct GuildShortProfileBatch {
    std::int64_t guildId = 0;
    std::string guildAlias{};
    std::int64_t guildIconId = 0;
    int nbrMembers = 0;

    FieldTable Fields() {
        return {{"guildId", guildId},
                {"guildAlias", guildAlias},
                {"guildIconId", guildIconId},
                {"nbrMembers", nbrMembers}};
    }
};

struct GuildShortProfileBatchBody {
    static constexpr int ProfileLimit = 100;

    LimitedQueue<std::int64_t> guildIds{ProfileLimit};

    FieldTable Fields() { return {{"guildIds", guildIds}}; }
};

struct GuildShortProfileBatchResponse {
    std::vector<GuildShortProfileBatch> guilds{};

    FieldTable Fields() { return {{"guilds", guilds}}; }
};

/// The names, icons and sizes of some guilds.
using GetGuildShortProfileBatch =
    Get<"guildShortProfileBatch", GuildShortProfileBatchBody, GuildShortProfileBatchResponse>;

}  // namespace OvrinNet::WebServices
