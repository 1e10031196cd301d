#pragma once

#include <cstdint>
#include <memory>

#include "core/events/Event.h"
#include "core/life/Ref.h"
#include "core/routines/Routine.h"

namespace Havrel {

class TimerComponent;
class TimerModel;

/// Counts a model's time down, once in each real second.
class Timer final : public Trackable {
public:
    explicit Timer(std::shared_ptr<const TimerModel> model) : _timerModel(std::move(model)) {}

    /// With the milliseconds that are left, and those of the whole. The last has 0.
    Event<std::int64_t, std::int64_t> TimerTick;
    Event<> TimerComplete;

    /// Does nothing while it runs, not even to the view.
    void StartTimer(const Ref<TimerComponent>& view = nullptr);
    void StopTimer() noexcept { _run = 0; }

private:
    Routine CountDown(int run);

    const std::shared_ptr<const TimerModel> _timerModel;
    int _runs = 0;
    /// 0 while it stands.
    int _run = 0;
};

}  // namespace Havrel
