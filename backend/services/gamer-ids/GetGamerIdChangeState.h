/*
 * Describes a query without fields whose answer is a single state, the standing of the player's
 * alias change.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GetGamerIdChangeStateBody : NoFields {};

struct GetGamerIdChangeStateResponse {
    enum class State { NotFound, Validated, PendingValidation, Refused };
    // The texts pair with the states by position. There is no Reset here, unlike in
    // GetGamerIdResponse::State, so the two enums are separate types that need an explicit
    // conversion.
    friend constexpr auto WireTexts(State) { return std::array{"n", "v", "p", "r"}; }

    State currentAccountGamerIdChangeState = State::NotFound;

    FieldTable Fields() { return {{"currentAccountGamerIdChangeState", currentAccountGamerIdChangeState}}; }
};

/// What the moderation has made of the latest alias. `GamerIdInformation` follows it.
class GetGamerIdChangeState final : public Get<"currentAccountGamerIdChangeState", GetGamerIdChangeStateBody,
                                               GetGamerIdChangeStateResponse> {
public:
    using Command::Command;

private:
    void OnResponseReceived() override;
};

}  // namespace OvrinNet::WebServices
