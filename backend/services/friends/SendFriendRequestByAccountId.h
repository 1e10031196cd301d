/*
 * Describes the "sendFriendRequestByAccountId" POST, which sends a bounded list of ids and gets
 * back an entry with a failure code for each account it reports on. The friend rules read the
 * successful ids to add pending entries to the friends list.
 */
#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"
#include "backend/services/request/SuccessfulAccounts.h"

namespace OvrinNet::WebServices {

struct FriendRequestByAccountIdEntry {
    enum class FailureReasonCode {
        None,
        OtherPlayerLimit,
        CallerLimit,
        OtherPlayerDecline,
        FailedToCompleteOnServer
    };
    // Keep this in the enumerators' order: CallerLimit is third in both, hence "m".
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "o", "m", "d", "f"}; }

    std::int64_t accountId = 0;
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"accountId", accountId}, {"failureReasonCode", failureReasonCode}}; }
};

struct SendFriendRequestByAccountIdBody {
    static constexpr int AccountIdLimit = 25;

    // The capacity equals the bound that the friend rules check, 25 ids.
    LimitedQueue<std::int64_t> accountIds{AccountIdLimit};

    FieldTable Fields() { return {{"accountIds", accountIds}}; }
};

struct SendFriendRequestByAccountIdResponse {
    std::vector<FriendRequestByAccountIdEntry> friendRequests{};

    // Reduces the entries to bare ids, the form in which AddPending takes them.
    std::vector<std::int64_t> SuccessfulFriends() const { return SuccessfulAccounts(friendRequests); }

    FieldTable Fields() { return {{"friendRequests", friendRequests}}; }
};

/// Asks several players to be friends. Each has an outcome of his own.
using SendFriendRequestByAccountId = Post<"sendFriendRequestByAccountId", SendFriendRequestByAccountIdBody,
                                          SendFriendRequestByAccountIdResponse>;

}  // namespace OvrinNet::WebServices
