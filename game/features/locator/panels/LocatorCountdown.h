#pragma once

#include "data/live-events/TimeTable.h"
#include "data/time/TimerData.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

/// How long a source lasts. It counts while its panel is shown.
class LocatorCountdown final : public Component {
public:
    static void Build(Builder<LocatorCountdown>& ui);

    /// In whole minutes.
    static TimerData ScheduleOf(const TimeTable& times);

    /// Without one it hides.
    void Show(const std::optional<TimerData>& timer) const;

private:
    Wired<TimerComponent> _timer;
    Wired<Ticker> _ticker;
};

}  // namespace Havrel
