#pragma once

#include "data/GetGuildStorageResponse.h"

namespace Havrel {

/// Whether the reply has both of its parts.
inline bool IsValid(const GetGuildStorageResponse& response) noexcept {
    return response.GuildBossStorage && response.GuildState;
}

}  // namespace Havrel
