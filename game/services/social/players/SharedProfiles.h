#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/life/Trackable.h"
#include "core/tasks/Task.h"
#include "game/services/social/common/SmartCache.h"

namespace Havrel {

class SocialManager;
struct PlayerPublicInfo;

/// Fetches the levels, portraits and teams of other players, and hands them to their records.
class SharedProfiles final : public Trackable {
public:
    static constexpr std::size_t MaximumCacheSize = 500;

    explicit SharedProfiles(SocialManager& social) : _social(social) {}

    /// When it fails, the players keep what they have.
    Task<> GetSharedProfiles(std::vector<std::int64_t> accountIds, bool forceGet);

private:
    SocialManager& _social;
    SmartCache<std::int64_t, std::shared_ptr<const PlayerPublicInfo>> _profileCache{MaximumCacheSize};
};

}  // namespace Havrel
