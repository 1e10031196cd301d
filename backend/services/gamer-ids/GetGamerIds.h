/*
 * Describes a lookup that sends a list of account ids and gets back a list of entries, each with
 * an alias, an account id and an icon id.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GamerIdEntry {
    std::string validatedGamerId{};
    std::int64_t accountId = 0;
    int accountGamerIdIconId = 0;

    FieldTable Fields() {
        // The account id travels as "collectionWebResourceId", so an entry is matched to a
        // requested id through accountId.
        return {{"validatedGamerId", validatedGamerId},
                {"collectionWebResourceId", accountId},
                {"accountGamerIdIconId", accountGamerIdIconId}};
    }
};

struct GetGamerIdsBody {
    std::vector<std::int64_t> accountIds{};

    FieldTable Fields() { return {{"webResourceIds", accountIds}}; }
};

struct GetGamerIdsResponse {
    std::vector<GamerIdEntry> list{};

    FieldTable Fields() { return {{"collectionData", list}}; }
};

/// The gamer ids of other players.
using GetGamerIds = Get<"cachedAccountGamerIds", GetGamerIdsBody, GetGamerIdsResponse>;

}  // namespace OvrinNet::WebServices
