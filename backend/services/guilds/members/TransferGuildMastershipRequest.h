#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct TransferGuildMastershipBody {
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"accountId", accountId}}; }
};

struct TransferGuildMastershipResponse {
    static constexpr bool NullablePayloadData = true;

    enum class FailureReasonCode { None, PlayerNotInGuild, IsNotAuthorized, IsCallerAccountId };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "g", "m", "e"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Makes another member the master of the guild.
using TransferGuildMastershipRequest =
    Post<"transferMastership", TransferGuildMastershipBody, TransferGuildMastershipResponse>;

}  // namespace OvrinNet::WebServices
