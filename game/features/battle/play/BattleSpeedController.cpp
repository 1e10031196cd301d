/*
 * Turns the player's chosen speed level, the pause and the state of the board into one engine time
 * scale. The constructor restores the stored level, and each later change updates a field and goes
 * through Apply, which works the scale out afresh. Finish sets the scale back and makes Apply do
 * nothing from then on.
 */
#include "game/features/battle/play/BattleSpeedController.h"

#include "data/BattleConfig.h"
#include "data/features/Features.h"
#include "data/logging/HvLogger.h"
#include "engine/application/PlayerSettings.h"
#include "engine/loop/Time.h"
#include "game/features/battle/play/BattleModeKeys.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "models/requirements/RequirementService.h"
#include "models/requirements/RequirementTexts.h"
#include "support/collections/Empty.h"

namespace Havrel {

// Locked and disabled are separate answers: a locked feature may still be enabled, and only then
// is the requirement text worth building. The values are given by position, so they have to follow
// the order of the fields in Access.
BattleSpeedController::Access BattleSpeedController::IsPlayerHasAccessToBattleSpeed(Context& context) {
    const auto feature = FeatureOf(context, PseudoEnums::Feature::BattleSpeed);
    if (!feature) return {.IsFeatureEnabled = false};
    const bool isUnlocked =
        context.GetBinding<RequirementService>()->AreRequirementsMet(feature->Requirements);
    return {isUnlocked, IsActive(*feature),
            isUnlocked ? ""
                       : GetRequirementsLocalization(feature->Requirements,
                                                     *context.GetBinding<IDatabaseService>(), true)};
}

BattleSpeedController::BattleSpeedController(const BattleConfig& config, const IBattleDataWrapper& data,
                                             Access access)
    : _battleSpeedModifiers(OrEmpty(config.BattleSpeedModifiers)),
      _battleSpeedPlayerFacingModifiers(OrEmpty(config.BattleSpeedPlayerFacingModifiers)),
      _battleSpeedKey(GetBattleSpeedKey(data)),
      _access(std::move(access)) {
    // One index reads both lists, so both need levels. A battle without a key, for which no speed
    // can be stored, is switched off in the same way but without the error.
    const bool hasLevels = !_battleSpeedModifiers.empty() && !_battleSpeedPlayerFacingModifiers.empty();
    if (!hasLevels) HvLogger::LogError("The BattleConfig is missing data for the BattleSpeed!");
    _access.IsFeatureEnabled &= hasLevels && _battleSpeedKey;
    // Guards what follows: the key is dereferenced, and size() - 1 would wrap around for an empty
    // list.
    if (!IsFeatureEnabled()) return;

    // A negative one comes out too high, like a level that the design no longer has.
    const auto stored = static_cast<std::size_t>(PlayerSettings::GetInt(*_battleSpeedKey));
    // With three levels a stored 5 becomes 2, and so does a stored -1. The corrected index is
    // written back at once.
    SetCurrentBattleSpeed(std::min(stored, _battleSpeedModifiers.size() - 1));
}

void BattleSpeedController::CycleBattleSpeed() {
    if (!IsFeatureEnabled()) return;
    // Wraps around: with three levels the index goes 0, 1, 2, 0. An enabled feature has at least
    // one level, so the division is never by zero.
    SetCurrentBattleSpeed((_currentIndex + 1) % _battleSpeedModifiers.size());
    Apply();
}

// Needs a key, so callers check IsFeatureEnabled first. It leaves the time scale alone, which lets
// the constructor use it before the board is in.
void BattleSpeedController::SetCurrentBattleSpeed(std::size_t index) {
    _currentIndex = index;
    PlayerSettings::SetInt(*_battleSpeedKey, static_cast<int>(index));
}

void BattleSpeedController::OnBoardSpawned() {
    _isBoardSpawned = true;
    Apply();
}

void BattleSpeedController::EnableBattleSpeed(bool enable) {
    _enabled = enable;
    Apply();
}

void BattleSpeedController::PauseBattle(bool paused) {
    _isPaused = paused;
    Apply();
}

void BattleSpeedController::Finish() {
    // Only the first call resets the scale; a later one, as from a destructor, can't disturb what
    // has been set since.
    if (!std::exchange(_isFinished, true)) Time::SetScale(DefaultBattleSpeed);
}

void BattleSpeedController::Apply() const {
    if (_isFinished) return;
    const bool applies = _enabled && _isBoardSpawned && IsFeatureEnabled();
    // A pause beats everything. At a chosen speed of 2 the scale is 2 in play, 1 while speed is
    // disabled and 0 when paused.
    Time::SetScale(_isPaused ? 0 : applies ? GetCurrentBattleSpeed() : DefaultBattleSpeed);
}

}  // namespace Havrel
