#pragma once

#include <optional>

#include "core/tasks/Task.h"
#include "data/analytics/ClientContext.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

struct PlayerLevelUpResponse;

/// Claims the levels that the player's experience has reached, one for each popup, when their notice has its
/// turn. It belongs to the root, since an answer may come when a battle has begun: the next home shows it.
class PlayerLevelUpController final : public Trackable {
public:
    explicit PlayerLevelUpController(Ref<Context> root) : _root(std::move(root)) {}

    /// Gives the notice its turn, if a level is due.
    void CheckPlayerLevelUp(ClientContext context);
    /// Until its popup has been closed. After a refusal not before something else has happened.
    bool IsLevelUpDue() const { return ClaimedLevel || (!_wasRefused && LevelUpPopupNeeded()); }
    bool WasRefused() const noexcept { return _wasRefused; }
    /// Not while the server is being asked.
    bool MayLevelUp() const { return ClaimedLevel || (!_isClaiming && IsLevelUpDue()); }
    Task<> ClaimLevel();

    /// That its popup has still to show.
    std::optional<int> ClaimedLevel;

private:
    /// The level index that is due.
    std::optional<int> LevelUpPopupNeeded() const;
    void OnLeveledUp(const PlayerLevelUpResponse& reply);
    void UnblockTutorial() const;

    const Ref<Context> _root;
    ClientContext _context = ClientContext::Player;
    bool _isClaiming = false;
    bool _wasRefused = false;
};

}  // namespace Havrel
