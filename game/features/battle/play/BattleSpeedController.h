#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/life/Trackable.h"
#include "game/features/battle-view/hud/IBattleSpeed.h"

namespace Havrel {

class Context;
class IBattleDataWrapper;
struct BattleConfig;

/// How fast a battle plays. It owns the engine's time scale from the moment the board is in until `Finish`.
class BattleSpeedController final : public Trackable, public IBattleSpeed {
public:
    static constexpr float DefaultBattleSpeed = 1;

    struct Access {
        bool IsUnlocked = true;
        bool IsFeatureEnabled = true;
        std::string UnlockRequirementString{};
    };
    static Access IsPlayerHasAccessToBattleSpeed(Context& context);

    BattleSpeedController(const BattleConfig& config, const IBattleDataWrapper& data, Access access);

    bool IsFeatureEnabled() const override { return _access.IsFeatureEnabled; }
    bool IsUnlocked() const override { return _access.IsUnlocked; }
    std::string UnlockRequirementString() const override { return _access.UnlockRequirementString; }
    float GetCurrentBattleSpeed() const noexcept { return LevelOf(_battleSpeedModifiers); }
    float GetCurrentPlayerFacingBattleSpeed() const override {
        return LevelOf(_battleSpeedPlayerFacingModifiers);
    }

    void CycleBattleSpeed() override;
    void OnBoardSpawned();
    /// Off while a dialogue plays.
    void EnableBattleSpeed(bool enable);
    void PauseBattle(bool paused) override;
    /// Time runs as usual from here on, whatever is still asked for.
    void Finish();

private:
    float LevelOf(const std::vector<float>& levels) const noexcept {
        return _currentIndex < levels.size() ? levels[_currentIndex] : DefaultBattleSpeed;
    }
    void SetCurrentBattleSpeed(std::size_t index);
    void Apply() const;

    const std::vector<float> _battleSpeedModifiers;
    const std::vector<float> _battleSpeedPlayerFacingModifiers;
    const std::optional<std::string> _battleSpeedKey;
    Access _access;
    std::size_t _currentIndex = 0;
    bool _isBoardSpawned = false;
    bool _enabled = true;
    bool _isPaused = false;
    bool _isFinished = false;
};

}  // namespace Havrel
