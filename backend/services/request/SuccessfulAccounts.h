#pragma once

#include <cstdint>
#include <vector>

namespace OvrinNet::WebServices {

/// Of a list of outcomes for single players, those players for whom nothing has failed.
template <class Entry>
std::vector<std::int64_t> SuccessfulAccounts(const std::vector<Entry>& entries) {
    std::vector<std::int64_t> accounts;
    for (const Entry& entry : entries) {
        if (entry.failureReasonCode == Entry::FailureReasonCode::None) accounts.push_back(entry.accountId);
    }
    return accounts;
}

}  // namespace OvrinNet::WebServices
