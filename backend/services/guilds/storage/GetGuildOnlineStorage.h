#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GetGuildOnlineStorageBody {
    std::string key{};

    FieldTable Fields() { return {{"key", key}}; }
};

struct GetGuildOnlineStorageResponse {
    enum class FailureReasonCode { None, NotInGuild, KeyDoesNotExist };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "g", "k"}; }

    std::string key{};
    std::optional<std::int64_t> contentVersion{};
    LooseMap content{};
    FailureReasonCode failureCodeReason = FailureReasonCode::None;

    FieldTable Fields() {
        return {{"key", key},
                {"contentVersion", contentVersion, Field::Optional},
                {"content", content},
                {"failureCodeReason", failureCodeReason}};
    }
};

/// What the server keeps for the player's guild under one key.
using GetGuildOnlineStorage =
    Get<"guildOnlineStorage", GetGuildOnlineStorageBody, GetGuildOnlineStorageResponse>;

}  // namespace OvrinNet::WebServices
