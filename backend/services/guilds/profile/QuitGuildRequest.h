#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct QuitGuildBody : NoFields {};

struct QuitGuildResponse {
    static constexpr bool NullablePayloadData = true;

    enum class FailureReasonCode { None, IsNotAuthorized, IsNotInGuild };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "m", "n"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Leaves the player's guild.
using QuitGuildRequest = Post<"quitGuild", QuitGuildBody, QuitGuildResponse>;

}  // namespace OvrinNet::WebServices
