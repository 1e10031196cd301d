#include "backend/services/blocking/BlockAccountRequest.h"
#include "backend/services/blocking/GetBlockedAccountsRequest.h"
#include "backend/services/blocking/UnblockAccountRequest.h"
#include "backend/services/rules/CommandRules.h"

namespace OvrinNet::WebServices {

void AddBlockingRules(CommandRules& rules) {
    rules.CheckAccountId<BlockAccountBody, UnblockAccountBody>();
    rules.Refusals<UnblockAccountResponse>({{UnblockAccountResponse::FailureReasonCode::NotInBlockedList,
                                             "Account Id was not in the caller's blocked list."}});

    rules.Updates<BlockAccountRequest, BlockedAccountsResponse>(
        [](BlockedAccountsResponse& blocked, const BlockAccountBody& body) {
            blocked.accountIds.push_back(body.accountId);
            return true;
        });
    rules.Updates<UnblockAccountRequest, BlockedAccountsResponse>(
        [](BlockedAccountsResponse& blocked, const UnblockAccountBody& body) {
            const auto first = std::ranges::find(blocked.accountIds, body.accountId);
            if (first == blocked.accountIds.end()) return false;
            blocked.accountIds.erase(first);
            return true;
        });
}

}  // namespace OvrinNet::WebServices
