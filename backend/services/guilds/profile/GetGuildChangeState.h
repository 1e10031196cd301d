#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GetGuildChangeStateBody : NoFields {};

struct GetGuildChangeStateResponse {
    enum class State { NotFound, Validated, PendingValidation, Refused };
    friend constexpr auto WireTexts(State) { return std::array{"n", "v", "p", "r"}; }

    State Alias = State::NotFound;
    State Description = State::NotFound;

    FieldTable Fields() {
        return {{"currentGuildAliasChangeState", Alias}, {"currentGuildDescriptionChangeState", Description}};
    }
};

/// What the moderation has made of the guild's latest name and description.
using GetGuildChangeState =
    Get<"currentGuildChangeState", GetGuildChangeStateBody, GetGuildChangeStateResponse>;

}  // namespace OvrinNet::WebServices
