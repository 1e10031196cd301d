#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct QuitJoinGuildBody {
    std::optional<std::int64_t> guildId{};
    std::optional<std::string> exactGuildAlias{};

    FieldTable Fields() {
        return {{"guildId", guildId, Field::Optional}, {"exactGuildAlias", exactGuildAlias, Field::Optional}};
    }
};

struct QuitJoinGuildResponse {
    enum class FailureReasonCode {
        None,
        IsGuildMaster,
        GuildNotFound,
        JoinLimit,
        GuildIsFull,
        ConcurrentAccess,
        ClosedGuild,
        Banned
    };
    friend constexpr auto WireTexts(FailureReasonCode) {
        return std::array{"None", "m", "n", "j", "h", "f", "u", "b"};
    }

    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"failureReasonCode", failureReasonCode}}; }
};

/// Leaves the player's guild, if he has one, for an open one, named by either its id or its name.
using QuitJoinGuildRequest = Post<"quitJoinGuild", QuitJoinGuildBody, QuitJoinGuildResponse>;

}  // namespace OvrinNet::WebServices
