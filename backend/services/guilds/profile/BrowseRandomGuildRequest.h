#pragma once

#include "backend/services/guilds/profile/RandomGuild.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct BrowseRandomGuildBody : NoFields {};

struct BrowseRandomGuildResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Session, Scope::User, LoadCondition::OnThrottled};

    std::vector<RandomGuild> guilds{};

    FieldTable Fields() { return {{"guilds", guilds}}; }
};

/// Guilds picked at random.
using BrowseRandomGuildRequest = Get<"browseRandomGuild", BrowseRandomGuildBody, BrowseRandomGuildResponse>;

}  // namespace OvrinNet::WebServices
