#pragma once

#include "backend/services/request/Command.h"

namespace OvrinNet::WebServices {

struct LoopTokenRedirectBody {
    std::string loopToken{};

    FieldTable Fields() { return {{"loopToken", loopToken, Field::Secret}}; }
};

struct LoopTokenRedirectResponse {
    std::string token{};
    std::string gameserverFqdn{};

    FieldTable Fields() { return {{"token", token, Field::Secret}, {"gameserverFqdn", gameserverFqdn}}; }
};

/// The game server on which a guild's live session runs, and the token that lets the player in there.
using LoopTokenRedirect =
    Post<"loopTokenRedirect", LoopTokenRedirectBody, LoopTokenRedirectResponse, Routes::Status>;

}  // namespace OvrinNet::WebServices
