#pragma once

#include "backend/services/guilds/profile/RandomGuild.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct BrowseGuildBody {
    bool fullGuild = false;

    FieldTable Fields() { return {{"fullGuild", fullGuild}}; }
};

struct BrowseGuildResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Session, Scope::User, LoadCondition::OnThrottled};

    std::vector<RandomGuild> guilds{};

    FieldTable Fields() { return {{"guilds", guilds}}; }
};

/// A list of guilds, with or without those that are full.
using BrowseGuildRequest = Get<"browseGuild", BrowseGuildBody, BrowseGuildResponse>;

}  // namespace OvrinNet::WebServices
