#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct AccountCredentialInfosEntry {
    std::int64_t accountId = 0;
    OrderedDictionary<std::string, std::string> credentialInfoKeyToValue{};

    FieldTable Fields() {
        return {{"collectionWebResourceId", accountId},
                {"credentialInfoKeyToValue", credentialInfoKeyToValue}};
    }
};

struct AccountCredentialInfosBody {
    std::vector<std::int64_t> accountIds{};
    std::vector<std::string> infoKeys{};

    FieldTable Fields() { return {{"accountIds", accountIds}, {"infoKeys", infoKeys}}; }
};

struct AccountCredentialInfosResponse {
    std::vector<AccountCredentialInfosEntry> credentialInfo{};

    FieldTable Fields() { return {{"collectionData", credentialInfo}}; }
};

/// Which of some kinds of credential other accounts have.
using AccountCredentialInfosRequest =
    Get<"accountCredentialInfos", AccountCredentialInfosBody, AccountCredentialInfosResponse>;

}  // namespace OvrinNet::WebServices
