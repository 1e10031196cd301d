#pragma once

#include <functional>
#include <string>

#include "core/tasks/Task.h"
#include "support/time/DateTime.h"

namespace OvrinNet {

/// The right to use a channel for a while. Another service hands it out: that of the guilds, for a guild's.
struct ChatToken {
    bool IsEmpty() const noexcept { return Id.empty(); }

    /// The channel's.
    std::string Id;
    std::string AccessKey;
    bool CanWrite = false;
    DateTime Expiry;
};

using ChatTokenFetchFunction = std::function<Task<ChatToken>()>;

/// For the channel of the player's guild.
Task<ChatToken> GetGuildChannelToken();

}  // namespace OvrinNet
