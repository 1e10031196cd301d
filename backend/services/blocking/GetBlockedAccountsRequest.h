#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct BlockedAccountsBody : NoFields {};

struct BlockedAccountsResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Disk, Scope::User, LoadCondition::OnThrottled};

    std::vector<std::int64_t> accountIds{};

    FieldTable Fields() { return {{"blockedAccountIds", accountIds}}; }
};

/// The block list.
using GetBlockedAccountsRequest = Get<"blockedAccountsList", BlockedAccountsBody, BlockedAccountsResponse>;

}  // namespace OvrinNet::WebServices
