/*
 * Describes the acceptance of several join requests at once. The body lists the accounts, and the
 * response holds one record per account, without a code for the request as a whole.
 */
#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"

namespace OvrinNet::WebServices {

struct AcceptJoinRequest {
    enum class FailureReasonCode { None, AlreadyInGuild, GuildFull, RequestNotFound, InternalError };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "g", "h", "r", "e"}; }

    // None means that this account was let in, whatever became of the others, so go through all
    // the records.
    FailureReasonCode failureReasonCode = FailureReasonCode::None;
    std::int64_t accountId = 0;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}, {"accountId", accountId}}; }
};

struct AcceptJoinGuildBody {
    static constexpr int GuildJoinAcceptLimit = 50;

    // The limit of 50 is handed over on construction, so every body starts with it and callers
    // need not set it.
    LimitedQueue<std::int64_t> accountIdSenders{GuildJoinAcceptLimit};

    FieldTable Fields() { return {{"accountIdSenders", accountIdSenders}}; }
};

struct AcceptJoinGuildResponse {
    std::vector<AcceptJoinRequest> guildJoinRequests{};

    FieldTable Fields() { return {{"guildJoinRequests", guildJoinRequests}}; }
};

/// Lets in players who have asked. Each has an outcome of his own.
using AcceptJoinGuildRequest = Post<"acceptJoinGuildRequest", AcceptJoinGuildBody, AcceptJoinGuildResponse>;

}  // namespace OvrinNet::WebServices
