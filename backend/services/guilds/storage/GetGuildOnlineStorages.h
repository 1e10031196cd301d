#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GuildOnlineStorageData {
    std::string key{};
    std::int64_t contentVersion = 0;
    LooseMap content{};

    FieldTable Fields() { return {{"key", key}, {"contentVersion", contentVersion}, {"content", content}}; }
};

struct GuildOnlineCollectionData {
    std::int64_t guildId = 0;
    std::vector<GuildOnlineStorageData> storages{};

    FieldTable Fields() { return {{"collectionWebResourceId", guildId}, {"storages", storages}}; }
};

struct GetGuildOnlineStoragesBody {
    std::vector<std::int64_t> guildIdList{};
    std::vector<std::string> keyList{};

    FieldTable Fields() { return {{"guildId", guildIdList}, {"key", keyList}}; }
};

struct GetGuildOnlineStoragesResponse {
    std::vector<GuildOnlineCollectionData> collectionData{};

    FieldTable Fields() { return {{"collectionData", collectionData}}; }
};

/// What the server keeps for some guilds under some keys.
using GetGuildOnlineStorages =
    Get<"guildOnlineStorages", GetGuildOnlineStoragesBody, GetGuildOnlineStoragesResponse>;

}  // namespace OvrinNet::WebServices
