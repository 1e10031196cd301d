#pragma once

#include "backend/sfc/messages/SfcRequest.h"

// What every kind of game server understands and pushes.

namespace OvrinNet {

struct KeepAliveResponse : SfcResponse {};

struct KeepAliveRequest : SfcRequest<KeepAliveResponse> {
    KeepAliveRequest() : SfcRequest({.Id = "c.zv", .RequiresLogin = false, .CanBeRateLimited = false}) {}
};

/// When a command may be sent next.
struct CommandInfo {
    FieldTable Fields() { return {{"k", Key}, {"nt", NextCallTime}}; }

    std::string Key;
    std::int64_t NextCallTime = 0;
};

struct RateLimiterResponse : SfcResponse {
    FieldTable Parameters() override { return {{"l", Limits}}; }

    std::vector<CommandInfo> Limits;
};

struct RateLimiterRequest : SfcRequest<RateLimiterResponse> {
    RateLimiterRequest() : SfcRequest({.Id = "c.r", .RequiresLogin = false}) {}
};

struct GameUpdateToken {
    static constexpr std::string_view Id = "c.gtk";
    FieldTable Fields() { return {{"tk", Token, Field::Secret}, {"s", SequenceId}}; }

    std::string Token;
    std::int64_t SequenceId = 0;
};

/// Another device has taken the account.
struct BumpResponse {
    static constexpr std::string_view Id = "c.ab";
    FieldTable Fields() { return {}; }
};

struct KickResponse {
    static constexpr std::string_view Id = "c.ak";
    FieldTable Fields() { return {}; }
};

/// The service by which the player signed in no longer vouches for him.
struct ThirdPartyBumpResponse {
    static constexpr std::string_view Id = "c.af";
    FieldTable Fields() { return {}; }
};

}  // namespace OvrinNet
