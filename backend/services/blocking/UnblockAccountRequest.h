#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct UnblockAccountBody {
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"accountId", accountId}}; }
};

struct UnblockAccountResponse {
    static constexpr bool NullablePayloadData = true;

    enum class FailureReasonCode { None, NotInBlockedList };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "n"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Takes a player off the block list.
using UnblockAccountRequest = Post<"unblockAccount", UnblockAccountBody, UnblockAccountResponse>;

}  // namespace OvrinNet::WebServices
