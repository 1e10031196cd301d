#pragma once

#include "backend/services/guilds/profile/AliasInformation.h"
#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct EditGuildBody {
    std::int64_t guildId = 0;
    std::string guildAlias{};
    std::string guildDescription{};
    std::int64_t guildIconId = 0;
    std::optional<std::string> guildLocationCode{};

    FieldTable Fields() {
        return {{"guildId", guildId},
                {"guildAlias", guildAlias},
                {"guildDescription", guildDescription},
                {"guildIconId", guildIconId},
                {"guildLocationCode", guildLocationCode, Field::Optional}};
    }
};

struct EditGuildResponse {
    enum class FailureReasonCode {
        None,
        NoUpdateRemaining,
        IsNotAuthorized,
        LastAliasPending,
        AliasAlreadyExists,
        AliasUnallowedCharacter,
        DescriptionUnallowedCharacter,
        InvalidCountryCode,
        TooManyChangesRefused
    };
    friend constexpr auto WireTexts(FailureReasonCode) {
        return std::array{"None", "o", "m", "p", "a", "c", "d", "l", "e"};
    }

    std::optional<AliasInformation> aliasInformation{};
    FailureReasonCode failureReasonCode = FailureReasonCode::None;

    FieldTable Fields() {
        return {{"aliasInformation", aliasInformation, Field::Optional},
                {"failureReasonCode", failureReasonCode}};
    }
};

/// Changes a guild's name, description, icon and location.
using EditGuildRequest = Post<"editGuild", EditGuildBody, EditGuildResponse>;

}  // namespace OvrinNet::WebServices
