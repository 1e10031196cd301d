#pragma once

#include <chrono>
#include <string>

#include "stand-in/world/Call.h"

namespace StandIn {

/// What a token says. It carries that itself, signed with a secret of the world, so none has to be kept.
struct Token {
    /// The token of a session, by which the other servers know who asks.
    static constexpr std::string_view Session = "session";

    bool HasExpired(const Call& call) const noexcept { return call.Now >= ExpiresAt; }

    std::int64_t AccountId = 0;
    /// What it is good for within its purpose: a channel, say.
    std::string Subject;
    std::int64_t ExpiresAt = 0;
};

std::string SignToken(Call& call, std::string_view purpose, const Token& token);

/// None unless this world has made it, for this purpose. It may have expired.
std::optional<Token> ReadToken(Call& call, std::string_view purpose, std::string_view text);

}  // namespace StandIn
