#pragma once

#include "backend/services/guilds/profile/GuildType.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct ActiveGuild {
    std::int64_t guildId = 0;
    std::string guildAlias{};
    std::int64_t guildIconId = 0;
    int nbrMembers = 0;
    GuildType type = GuildType::Open;
    std::int64_t guildCreationDateMillis = 0;

    FieldTable Fields() {
        return {{"guildId", guildId},
                {"guildAlias", guildAlias},
                {"guildIconId", guildIconId},
                {"nbrMembers", nbrMembers},
                {"type", type},
                {"guildCreationDateMillis", guildCreationDateMillis}};
    }
};

struct BrowseActiveGuildBody : NoFields {};

struct BrowseActiveGuildResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Session, Scope::User, LoadCondition::OnThrottled};

    std::vector<ActiveGuild> guilds{};

    FieldTable Fields() { return {{"guilds", guilds}}; }
};

/// Guilds whose members have played lately.
using BrowseActiveGuildRequest = Get<"browseActiveGuild", BrowseActiveGuildBody, BrowseActiveGuildResponse>;

}  // namespace OvrinNet::WebServices
