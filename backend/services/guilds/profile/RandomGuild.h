#pragma once

#include "backend/services/guilds/profile/GuildType.h"
#include "backend/values/Values.h"

namespace OvrinNet::WebServices {

/// A guild as the lists of guilds show it.
struct RandomGuild {
    std::int64_t guildId = 0;
    std::string guildAlias{};
    std::int64_t guildIconId = 0;
    int nbrMembers = 0;
    GuildType type = GuildType::Open;

    FieldTable Fields() {
        return {{"guildId", guildId},
                {"guildAlias", guildAlias},
                {"guildIconId", guildIconId},
                {"nbrMembers", nbrMembers},
                {"type", type}};
    }
};

}  // namespace OvrinNet::WebServices
