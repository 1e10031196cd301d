#include "game/ui/widgets/timers/Ticker.h"

#include "engine/loop/Time.h"

namespace Havrel {

void Ticker::Run(Handler<> tick) {
    _tick = std::move(tick);
    Tick();
}

void Ticker::OnUpdate() {
    if (_tick && Time::HasCome(_next, Time::RealNow())) Tick();
}

void Ticker::Tick() {
    _next = Time::RealNow() + 1;
    // A copy: the owner may stop it.
    const Handler<> tick = _tick;
    tick();
}

}  // namespace Havrel
