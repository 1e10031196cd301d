/*
 * Answers online option reads on the client itself, with a task made from a ready result, so
 * callers can await it as usual.
 */
#pragma once

#include <string>

#include "backend/game-server/commands/OnlineOptionsCommands.h"
#include "core/tasks/Task.h"

namespace Havrel::MockServerDispatcher {

inline constexpr const char* MockCdnUrl = "http://localhost/cdn";

/// Knows the content server's address, and no other option.
inline Task<OvrinNet::OnlineOptionsReadResponse> ReadOnlineOption(
    const OvrinNet::OnlineOptionsReadRequest& request) {
    OvrinNet::OnlineOptionsReadResponse response;
    response.Key = request.Key;
    // An unknown key doesn't fail: the caller gets this sentence as the option's value, under the
    // key it asked for.
    response.Value =
        request.Key == "HV_CDNTARGET"
            ? MockCdnUrl
            : "Cannot fetch online options in mock, you can set a default value in the mock code";
    return FromResult(std::move(response));
}

}  // namespace Havrel::MockServerDispatcher
