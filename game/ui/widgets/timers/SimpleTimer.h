#pragma once

#include <chrono>
#include <cstdint>

#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// Counts down by itself, by the date: the time in which the game is paused counts too.
class SimpleTimer : public Component {
public:
    /// Takes the text of its node, which holds the variable; else it is a pill that shows the time alone.
    static void Build(Builder<SimpleTimer>& ui);

    std::int64_t TickIntervalInSeconds = 1;
    std::string TimeVariableKey = "Timer";

    /// The action runs one tick after the time has run out.
    void StartTimer(std::chrono::milliseconds duration, Handler<> timerEnd = {});
    void SetElapsed(std::chrono::milliseconds duration) const;
    bool IsRunning() const noexcept;
    void Dispose() { StopCoroutine(_updateCoroutine); }

private:
    Routine CountDown(std::int64_t durationMs, Handler<> timerEnd);
    void ShowTime(std::string time) const;

    Wired<TextComponent> _text;
    NotCloned<std::shared_ptr<Coroutine>> _updateCoroutine;
};

}  // namespace Havrel
