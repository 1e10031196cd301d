#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"

namespace OvrinNet::WebServices {

struct RefuseJoinRequest {
    enum class FailureReasonCode { None, InternalError };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "e"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}, {"accountId", accountId}}; }
};

struct RefuseJoinGuildBody {
    static constexpr int GuildJoinRefuseLimit = 50;

    LimitedQueue<std::int64_t> accountIdSenders{GuildJoinRefuseLimit};

    FieldTable Fields() { return {{"accountIdSenders", accountIdSenders}}; }
};

struct RefuseJoinGuildResponse {
    std::vector<RefuseJoinRequest> guildJoinRequests{};

    FieldTable Fields() { return {{"guildJoinRequests", guildJoinRequests}}; }
};

/// Turns away players who have asked. Each has an outcome of his own.
using RefuseJoinGuildRequest = Post<"refuseJoinGuildRequest", RefuseJoinGuildBody, RefuseJoinGuildResponse>;

}  // namespace OvrinNet::WebServices
