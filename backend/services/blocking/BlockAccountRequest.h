#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct BlockAccountBody {
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"accountId", accountId}}; }
};

struct BlockAccountResponse {
    static constexpr bool NullablePayloadData = true;

    enum class FailureReasonCode { None };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Puts a player on the block list.
using BlockAccountRequest = Post<"blockAccount", BlockAccountBody, BlockAccountResponse>;

}  // namespace OvrinNet::WebServices
