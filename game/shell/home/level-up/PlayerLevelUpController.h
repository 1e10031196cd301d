#pragma once

#include <optional>

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/Context.h"

namespace Havrel {

struct PlayerLevelUpResponse;

/// Claims the levels that the player's experience has reached, one for each popup. It belongs to the root,
/// since an answer may come when a battle has begun; it asks only while there is a home.
class PlayerLevelUpController final : public Trackable {
public:
    explicit PlayerLevelUpController(Ref<Context> root);

    /// `context` is the name of a `ClientContext`.
    void CheckPlayerLevelUp(const std::string& context);
    /// Of the level index that is due.
    std::optional<int> LevelUpPopupNeeded() const;

private:
    Task<> SendLevelUp(int newLevelIndex, std::string context);
    void OnLeveledUp(const PlayerLevelUpResponse& reply);
    void UnblockTutorial() const;

    const Ref<Context> _root;
    bool _playerLevelUpRequestInProgress = false;
};

}  // namespace Havrel
