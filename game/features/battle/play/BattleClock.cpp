/*
 * Counts the battle's time limit down by frame time, while the elapsed seconds come from the
 * system's UTC clock since Start. The two are independent: when the rules stop the clock or a
 * pause halts it, only the elapsed time is passed on, and it goes on growing.
 */
#include "game/features/battle/play/BattleClock.h"

#include "battle/rules/BattleController.h"
#include "data/PvpBattleDetails.h"
#include "data/time/TimeUtil.h"
#include "engine/loop/Time.h"
#include "game/features/battle-view/hud/BattleView.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "models/battle/BattleModel.h"

namespace Havrel {

void BattleClock::Start() { _battle.Model()->BattleStartTimestamp = TimeUtil::GetUtcUnixTimestampSeconds(); }

void BattleClock::Update() {
    BattleModel& model = *_battle.Model();
    const std::int64_t elapsed = TimeUtil::GetUtcUnixTimestampSeconds() - model.BattleStartTimestamp;
    const bool isHalted = model.BattlePaused && !RecordCast<PvpBattleDetails>(model.BattleDetails.get());
    if (!_battle.IsClockRunning() || isHalted) return _battle.SetClock(elapsed);

    const float remaining = model.TimeRemainingInSeconds - Time::FrameTime();
    const bool isRunningOut = remaining <= RunningOutSeconds;
    // The view takes milliseconds and never sees less than zero: 12.5 seconds left are passed as
    // 12500.
    _view.Header().UpdateTimeLeft(static_cast<std::int64_t>(std::max(remaining, 0.f) * 1000), isRunningOut);
    // The flag is cleared the first time that 30 seconds or less remain, so the warning sounds
    // once per clock.
    if (isRunningOut && std::exchange(_canPlayTimeRunningOutSfx, false))
        PlayHudSound(Sound::BattleLossConditionNear);

    _battle.SetClock(elapsed, remaining);
    if (remaining < 0) {
        // Playback has to get to the outcome.
        _view.HidePauseMenu();
        model.BattlePaused = false;
    }
}

}  // namespace Havrel
