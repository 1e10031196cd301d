#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"

namespace OvrinNet::WebServices {

struct KickGuildMemberBody {
    static constexpr int KickGuildMemberLimit = 49;

    LimitedQueue<std::int64_t> accountIds{KickGuildMemberLimit};

    FieldTable Fields() { return {{"accountIds", accountIds}}; }
};

struct KickGuildMemberResponse {
    enum class FailureReasonCode { None, IsNotAuthorized };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "m"}; }

    std::vector<std::int64_t> kickedAccountIds{};
    std::vector<std::int64_t> notInGuildAccountIds{};
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() {
        return {{"kickedAccountIds", kickedAccountIds},
                {"notInGuildAccountIds", notInGuildAccountIds},
                {"failureReasonCode", failureReasonCode}};
    }
};

/// Throws members out.
using KickGuildMemberRequest = Post<"kickGuildMember", KickGuildMemberBody, KickGuildMemberResponse>;

}  // namespace OvrinNet::WebServices
