#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct SendGuildInviteByGamerIdBody {
    std::string gamerId{};

    FieldTable Fields() { return {{"gamerId", gamerId}}; }
};

struct SendGuildInviteByGamerIdResponse {
    enum class FailureReasonCode {
        None,
        OtherPlayerLimit,
        NotInGuild,
        AlreadyExist,
        GamerIdNotFound,
        BadGamerId
    };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "o", "e", "x", "b", "f"}; }

    std::int64_t accountId = 0;
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"accountId", accountId}, {"failureReasonCode", failureReasonCode}}; }
};

/// Invites the player of that name.
using SendGuildInviteByGamerId =
    Post<"sendGuildInviteByGamerId", SendGuildInviteByGamerIdBody, SendGuildInviteByGamerIdResponse>;

}  // namespace OvrinNet::WebServices
