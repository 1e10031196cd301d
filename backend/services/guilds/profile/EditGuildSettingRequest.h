#pragma once

#include "backend/services/guilds/profile/GuildType.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct EditGuildSettingBody {
    GuildType type = GuildType::Open;
    std::int64_t guildId = 0;

    FieldTable Fields() { return {{"type", type}, {"guildId", guildId}}; }
};

struct EditGuildSettingResponse {
    enum class FailureReasonCode { None, IsNotAuthorized, IsNotInGuild, UserNotInGuild };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "m", "n", "g"}; }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Opens or closes a guild. A refusal is no error: the caller reads the reason.
using EditGuildSettingRequest = Post<"editGuildSetting", EditGuildSettingBody, EditGuildSettingResponse>;

}  // namespace OvrinNet::WebServices
