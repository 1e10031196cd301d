#pragma once

#include "backend/services/request/Command.h"
#include "backend/services/request/LimitedQueueConverter.h"
#include "backend/services/request/SuccessfulAccounts.h"

namespace OvrinNet::WebServices {

struct GuildInviteEntry {
    enum class FailureReasonCode { None, PendingInvitationLimit, ServerSideError, InvitationExistAlready };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "o", "e", "x"}; }

    std::int64_t accountId = 0;
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"accountId", accountId}, {"failureReasonCode", failureReasonCode}}; }
};

struct GuildInviteBody {
    static constexpr int GuildInvitationLimit = 50;

    LimitedQueue<std::int64_t> accountIds{GuildInvitationLimit};

    FieldTable Fields() { return {{"accountIds", accountIds}}; }
};

struct GuildInviteResponse {
    std::vector<GuildInviteEntry> guildInvitations{};

    std::vector<std::int64_t> SuccessfulInvitations() const { return SuccessfulAccounts(guildInvitations); }

    FieldTable Fields() { return {{"guildInvitations", guildInvitations}}; }
};

/// Invites several players. Each has an outcome of his own.
using SendGuildInviteRequest = Post<"sendGuildInvite", GuildInviteBody, GuildInviteResponse>;

}  // namespace OvrinNet::WebServices
