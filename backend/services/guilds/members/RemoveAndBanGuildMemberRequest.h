#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"

namespace OvrinNet::WebServices {

struct RemoveAndBanGuildMemberBody {
    static constexpr int RemoveGuildMemberLimit = 49;

    LimitedQueue<std::int64_t> accountIds{RemoveGuildMemberLimit};

    FieldTable Fields() { return {{"accountIds", accountIds}}; }
};

struct RemoveAndBanGuildMemberResponse {
    enum class FailureReasonCode { None, IsNotAuthorized };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "m"}; }

    std::vector<std::int64_t> removedAndBannedAccountIds{};
    std::vector<std::int64_t> notRemovedAndBannedAccountIds{};
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() {
        return {{"removedAndBannedAccountIds", removedAndBannedAccountIds},
                {"notRemovedAndBannedAccountIds", notRemovedAndBannedAccountIds},
                {"failureReasonCode", failureReasonCode}};
    }
};

/// Throws members out and keeps them from coming back.
using RemoveAndBanGuildMemberRequest =
    Post<"removeAndBanGuildMember", RemoveAndBanGuildMemberBody, RemoveAndBanGuildMemberResponse>;

}  // namespace OvrinNet::WebServices
