#pragma once

#include <string>

namespace Havrel {

/// The speed of a battle, as far as its screen shows and changes it.
class IBattleSpeed {
public:
    virtual bool IsFeatureEnabled() const = 0;
    virtual bool IsUnlocked() const = 0;
    virtual std::string UnlockRequirementString() const = 0;
    virtual float GetCurrentPlayerFacingBattleSpeed() const = 0;
    virtual void CycleBattleSpeed() = 0;
    virtual void PauseBattle(bool paused) = 0;

protected:
    ~IBattleSpeed() = default;
};

}  // namespace Havrel
