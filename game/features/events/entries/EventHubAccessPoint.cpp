/*
 * Builds the tile and runs its countdown: each tick compares the clock with the end, and feeds the
 * timer until no time is left.
 */
#include "game/features/events/entries/EventHubAccessPoint.h"

#include "data/time/TimeUtil.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void EventHubAccessPoint::Build(Builder<EventHubAccessPoint>& ui) {
    // Bound to the field, not to its value, so an action that is set after Build is still the one
    // that runs.
    ui.AsColumn().On(Surface::Card).Size(320, 260).Gap(Space::Tiny).OnClick(&EventHubAccessPoint::_pressed);
    ui->_eventImage = ui.Picture().Grow();
    ui->_timer = ui.Add<TimerComponent>("Timer");
    ui->_notification = ui.Add<InGameNotificationBlip>();
    ui->_ticker = ui;
}

void EventHubAccessPoint::SetAccessPoint(std::shared_ptr<const Sprite> image, std::int64_t startTimestamp,
                                         std::int64_t endTimestamp) {
    _eventImage->SetSprite(std::move(image));
    _ticker->Run({this, [=, this] {
                      const std::int64_t remaining = endTimestamp - TimeUtil::GetUtcUnixTimestampMs();
                      // With a start of 1000, an end of 11000 and the clock at 5000, the timer
                      // gets 6000 of 10000.
                      if (remaining > 0) return _timer->SetTimer(remaining, endTimestamp - startTimestamp);
                      // Stopped first, so a handler that sets the tile up anew keeps its new
                      // countdown.
                      _ticker->Stop();
                      EventExpired();
                  }});
}

}  // namespace Havrel
