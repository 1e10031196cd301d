/*
 * Turns a start and a length into a running countdown. Show starts or stops the ticker along with
 * the visibility of the object, and each tick works out the time left from the current UTC time.
 */
#include "game/features/locator/panels/LocatorCountdown.h"

#include "game/ui/widgets/builder/Builder.h"
#include "models/shop/TimerModel.h"

namespace Havrel {

void LocatorCountdown::Build(Builder<LocatorCountdown>& ui) {
    ui->_timer = ui.With<TimerComponent>().AlignX(Align::Start);
    ui->_ticker = ui;
}

TimerData LocatorCountdown::ScheduleOf(const TimeTable& times) {
    // 7,200,000 ms become 120 minutes; a length too great for 32 bits is capped instead of
    // wrapping.
    return {SaturatingCast<std::int32_t>(static_cast<double>(times.Duration() / TimeUtil::MinutesToMsLong)),
            times.UtcBeginAt()};
}

void LocatorCountdown::Show(const std::optional<TimerData>& timer) const {
    GetGameObject()->SetActive(timer.has_value());
    if (!timer) return _ticker->Stop();
    _ticker->Run([view = Ref(_timer.Get()), model = TimerModel(*timer)] {
        const std::int64_t remaining = model.EndTimestamp() - TimeUtil::GetUtcUnixTimestampMs();
        // Held at zero once the end has passed. The length goes from minutes back to milliseconds
        // to match.
        view->SetTimer(std::max<std::int64_t>(remaining, 0), model.Duration() * TimeUtil::MinutesToMsLong);
    });
}

}  // namespace Havrel
