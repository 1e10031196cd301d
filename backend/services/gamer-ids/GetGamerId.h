/*
 * Describes the query for the player's own alias, icon and number of alias changes left. The body
 * adds no fields, and the response is declared cacheable on disk within the scope of one user.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct GetGamerIdBody : NoFields {};

struct GetGamerIdResponse {
    static constexpr CacheBehavior Cacheable{Persistence::Disk, Scope::User, LoadCondition::OnThrottled};

    enum class State { NotFound, Validated, PendingValidation, Refused, Reset };
    // The texts follow the order of the enumerators, so Refused pairs with "r" and Reset with "c".
    // A new state needs its text at the same place.
    friend constexpr auto WireTexts(State) { return std::array{"n", "v", "p", "r", "c"}; }

    std::int64_t collectionWebResourceId = 0;
    State latestAliasChangeStatus = State::NotFound;
    std::int16_t nbUpdateRemaining = 0;
    std::string validatedGamerId{};
    std::int64_t accountGamerIdIconId = 0;

    FieldTable Fields() {
        return {{"collectionWebResourceId", collectionWebResourceId},
                {"latestAliasChangeStatus", latestAliasChangeStatus},
                {"nbUpdateRemaining", nbUpdateRemaining},
                {"validatedGamerId", validatedGamerId},
                {"accountGamerIdIconId", accountGamerIdIconId}};
    }
};

/// The player's own gamer id. `GamerIdInformation` takes it over.
class GetGamerId final : public Get<"accountGamerId", GetGamerIdBody, GetGamerIdResponse> {
public:
    using Command::Command;

private:
    void OnResponseReceived() override;
};

}  // namespace OvrinNet::WebServices
