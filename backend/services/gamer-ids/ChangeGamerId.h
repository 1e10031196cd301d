/*
 * Describes the "changeAccountGamerId" POST, which sends a new alias and perhaps an icon. Two
 * hooks keep GamerIdInformation in step: one before the answer, one with the id and state that the
 * answer brings.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct ChangeGamerIdBody {
    static constexpr std::int16_t MaxGamerIdChanges = 4;

    std::string alias{};
    // When absent, the icon now shown stays as it is.
    std::optional<int> accountGamerIdIconId{};

    FieldTable Fields() {
        return {{"alias", alias}, {"accountGamerIdIconId", accountGamerIdIconId, Field::Optional}};
    }
};

struct ChangeGamerIdResponse {
    enum class State {
        Created,
        Updated,
        TooManyChanges,
        Burnt,
        Forbidden,
        OtherChangePending,
        TooManyAliasRefused
    };
    // Position links text and state, so OtherChangePending is "a". The response handler also
    // relies on Created being first and TooManyAliasRefused last.
    friend constexpr auto WireTexts(State) { return std::array{"c", "u", "t", "b", "f", "a", "d"}; }

    std::string gamerId{};
    State result = State::Created;

    FieldTable Fields() { return {{"gamerId", gamerId}, {"result", result}}; }
};

/// Renames the player. `GamerIdInformation` shows the alias at once, whatever comes of it.
class ChangeGamerId final : public Post<"changeAccountGamerId", ChangeGamerIdBody, ChangeGamerIdResponse> {
public:
    using Command::Command;

private:
    void OnSending() override;
    void OnResponseReceived() override;
};

}  // namespace OvrinNet::WebServices
