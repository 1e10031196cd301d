#pragma once

#include "backend/services/guilds/profile/GuildType.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct CreateGuildBody {
    std::string guildAlias{};
    std::string guildDescription{};
    std::int64_t guildIconId = 0;
    std::optional<std::string> guildLocationCode{};
    std::optional<GuildType> type{};

    FieldTable Fields() {
        return {{"guildAlias", guildAlias},
                {"guildDescription", guildDescription},
                {"guildIconId", guildIconId},
                {"guildLocationCode", guildLocationCode, Field::Optional},
                {"type", type, Field::Optional}};
    }
};

struct CreateGuildResponse {
    enum class FailureReasonCode {
        None,
        GuildAliasAlreadyExist,
        AliasContainsUnallowedCharacter,
        DescriptionContainsUnallowedCharacter,
        PlayerAlreadyInAGuild,
        CountryCodeIsNotAllowed
    };
    friend constexpr auto WireTexts(FailureReasonCode) { return std::array{"None", "a", "c", "d", "g", "l"}; }

    std::int64_t guildId = 0;
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() { return {{"guildId", guildId}, {"failureReasonCode", failureReasonCode}}; }
};

/// Founds a guild, with the player as its master.
using CreateGuildRequest = Post<"createGuild", CreateGuildBody, CreateGuildResponse>;

}  // namespace OvrinNet::WebServices
