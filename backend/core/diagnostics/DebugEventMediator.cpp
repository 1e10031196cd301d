#include "backend/core/diagnostics/DebugEventMediator.h"

#include "support/time/WallClock.h"

namespace OvrinNet {

namespace {

void Raise(const Event<DebugEvent>& listeners, const DebugEvent& event) noexcept {
    try {
        listeners(event);
    } catch (...) {
        // A tool's fault must not change what it watches.
    }
}

}  // namespace

DebugEventMediator::~DebugEventMediator() { _delivered.State()->Wait(); }

void DebugEventMediator::Post(const Guid& identity, TimeSpan delta, DebugEvent::Kind what) {
    DebugEvent event{WallClock::Now(), identity, std::chrono::duration_cast<std::chrono::milliseconds>(delta),
                     std::move(what)};
    Raise(Synchronous, event);
    if (Asynchronous.Count() == 0) return;
    _delivered =
        ContinueWith(_delivered, [this, event = std::move(event)](Task<>) { Raise(Asynchronous, event); });
}

}  // namespace OvrinNet
