#pragma once

#include <cstdint>
#include <vector>

#include "core/life/Trackable.h"
#include "core/tasks/Task.h"
#include "game/services/social/common/RecentAnswers.h"

namespace Havrel {

class SocialManager;

/// Fetches the levels, portraits and teams of other players, and hands them to their records.
class SharedProfiles final : public Trackable {
public:
    explicit SharedProfiles(SocialManager& social) : _social(social) {}

    /// When it fails, the players keep what they have.
    Task<> GetSharedProfiles(std::vector<std::int64_t> accountIds, bool forceGet);

private:
    SocialManager& _social;
    RecentAnswers _recent;
};

}  // namespace Havrel
