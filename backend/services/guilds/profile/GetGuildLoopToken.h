#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GuildLoopInfo {
    enum class GuildLoopState { New, Running, Stopped, Starting };
    friend constexpr auto WireTexts(GuildLoopState) { return std::array{"n", "r", "t", "s"}; }

    std::string loopToken{};
    std::string statusToken{};
    GuildLoopState loopState = GuildLoopState::New;

    FieldTable Fields() {
        return {{"loopToken", loopToken, Field::Secret},
                {"statusToken", statusToken, Field::Secret},
                {"loopState", loopState}};
    }
};

struct GetGuildLoopTokenBody : NoFields {};

struct GetGuildLoopTokenResponse {
    enum class FailureReasonCode { None, NotInGuild, NoServerAvailable, InternalError };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "g", "n", "c"}; }

    std::optional<GuildLoopInfo> guildLoopInfo{};
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() {
        return {{"guildLoopInfo", guildLoopInfo, Field::Optional}, {"failureReasonCode", failureReasonCode}};
    }
};

/// The tokens of the guild's live session on a game server.
using GetGuildLoopToken = Get<"guildLoopToken", GetGuildLoopTokenBody, GetGuildLoopTokenResponse>;

}  // namespace OvrinNet::WebServices
