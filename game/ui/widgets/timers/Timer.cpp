/*
 * Reports the time left of a timer model once a second, and its end once. `_run` is 0 when idle,
 * otherwise the number of the current run, so a coroutine with an older number stops.
 */
#include "game/ui/widgets/timers/Timer.h"

#include "data/time/TimeUtil.h"
#include "engine/loop/Time.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/shop/TimerModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

void Timer::StartTimer(const Ref<TimerComponent>& view) {
    // While a run goes on, the view isn't added either.
    if (_run != 0) return;
    if (view)
        TimerTick += {view.Get(), [view](std::int64_t remaining, std::int64_t total) {
                          view->SetTimer(remaining, total);
                      }};
    RuntimeHook::StartCoroutine(CountDown(_run = ++_runs));
}

Routine Timer::CountDown(int run) {
    const Ref<Timer> self = this;
    while (self && _run == run) {
        const std::int64_t total = _timerModel->Duration() * TimeUtil::MinutesToMsLong;
        const double remaining = _timerModel->GetMsRemaining(TimeUtil::GetUtcUnixTimestampMs());
        if (remaining <= 0) {
            // Cleared before the events, so that a handler may start the timer again.
            _run = 0;
            TimerTick(0, total);
            // A tick handler may have destroyed the timer.
            if (self) TimerComplete();
            co_return;
        }
        TimerTick(SaturatingCast<std::int64_t>(remaining), total);
        co_yield WaitForRealSeconds(1);
    }
}

}  // namespace Havrel
