/*
 * Shows a countdown or an elapsed time through a variable of a text. The coroutine works out the
 * time left from the clock on each tick, so late ticks don't add up to an error.
 */
#include "game/ui/widgets/timers/SimpleTimer.h"

#include "data/time/TimeUtil.h"
#include "engine/loop/Coroutine.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"

namespace Havrel {

void SimpleTimer::Build(Builder<SimpleTimer>& ui) {
    // Inactive labels count too, so a hidden one is used instead of adding a pill.
    if (!ui.SceneObject().GetComponentInChildren<Label>(true)) {
        ui.AsRow().On(Surface::Pill).Gap(Space::Tiny).Centered().AlignX(Align::Center);
        ui.Icon("timer", 36).Tint(Theme::Accent);
        ui.Text("${Timer}").FontSize(30);
    }
    ui->_text = Builder(*ui.Get<Label>());
}

void SimpleTimer::StartTimer(std::chrono::milliseconds duration, Handler<> timerEnd) {
    GetGameObject()->SetActive(true);
    // Ends an earlier countdown, whose action then isn't called.
    Dispose();
    _updateCoroutine = StartCoroutine(CountDown(duration.count(), std::move(timerEnd)));
}

Routine SimpleTimer::CountDown(std::int64_t durationMs, Handler<> timerEnd) {
    const std::int64_t startMs = TimeUtil::GetUtcUnixTimestampMs();
    // With 2500ms and ticks of a second, it shows about 2, 1, 0 and 0 seconds, then waits once
    // more before the action. A duration of 0 skips the loop and shows nothing.
    for (std::int64_t left = durationMs; left >= 1;) {
        left = durationMs - TimeUtil::GetElapsedMs(startMs);
        ShowTime(ReadableTimeUtil::MilisecondsToReadable(left));
        co_yield WaitForSeconds(static_cast<float>(TickIntervalInSeconds));
    }
    timerEnd();
}

void SimpleTimer::SetElapsed(std::chrono::milliseconds duration) const {
    ShowTime(ReadableTimeUtil::ToElapsedReadable(duration));
}

bool SimpleTimer::IsRunning() const noexcept { return _updateCoroutine && _updateCoroutine->IsRunning(); }

void SimpleTimer::ShowTime(std::string time) const {
    // Setting the variable doesn't render, hence the next call.
    _text->SetVariable(TimeVariableKey, std::move(time));
    _text->UpdateLocalizedText();
}

}  // namespace Havrel
