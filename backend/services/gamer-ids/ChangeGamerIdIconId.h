/*
 * Describes the "changeAccountGamerIdIconId" POST, which sends an icon id and gets back whether it
 * was found. Its only hook runs on sending, so the result isn't carried into GamerIdInformation.
 */
#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct ChangeGamerIdIconIdBody {
    int accountGamerIdIconId = 0;

    FieldTable Fields() { return {{"accountGamerIdIconId", accountGamerIdIconId}}; }
};

struct ChangeGamerIdIconIdResponse {
    enum class State { NotFound, Updated };
    // Same order as the enumerators: NotFound is "n", Updated is "u".
    friend constexpr auto WireTexts(State) { return std::array{"n", "u"}; }

    State result = State::NotFound;

    FieldTable Fields() { return {{"result", result}}; }
};

/// Changes the player's icon. `GamerIdInformation` shows it at once, whatever comes of it.
class ChangeGamerIdIconId final
    : public Post<"changeAccountGamerIdIconId", ChangeGamerIdIconIdBody, ChangeGamerIdIconIdResponse> {
public:
    using Command::Command;

private:
    void OnSending() override;
};

}  // namespace OvrinNet::WebServices
