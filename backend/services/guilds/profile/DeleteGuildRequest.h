#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct DeleteGuildBody {
    std::int64_t guildId = 0;

    FieldTable Fields() { return {{"guildId", guildId}}; }
};

struct DeleteGuildResponse {
    enum class FailureReasonCode { None, IsNotAuthorized, IsNotInGuild };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "m", "n"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Disbands a guild.
using DeleteGuildRequest = Post<"deleteGuild", DeleteGuildBody, DeleteGuildResponse>;

}  // namespace OvrinNet::WebServices
