#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"

namespace OvrinNet::WebServices {

struct RemoveGuildMemberBody {
    static constexpr int RemoveGuildMemberLimit = 49;

    LimitedQueue<std::int64_t> accountIds{RemoveGuildMemberLimit};

    FieldTable Fields() { return {{"accountIds", accountIds}}; }
};

struct RemoveGuildMemberResponse {
    enum class FailureReasonCode { None, IsNotAuthorized };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "m"}; }

    std::vector<std::int64_t> kickedAccountIds{};
    std::vector<std::int64_t> notRemovedAccountIds{};
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() {
        return {{"kickedAccountIds", kickedAccountIds},
                {"notRemovedAccountIds", notRemovedAccountIds},
                {"failureReasonCode", failureReasonCode}};
    }
};

/// Throws members out, as far as the player's role allows it.
using RemoveGuildMemberRequest = Post<"removeGuildMember", RemoveGuildMemberBody, RemoveGuildMemberResponse>;

}  // namespace OvrinNet::WebServices
