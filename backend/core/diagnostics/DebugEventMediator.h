#pragma once

#include "backend/core/diagnostics/DebugEvent.h"
#include "core/events/Event.h"
#include "core/tasks/Task.h"

namespace OvrinNet {

/// Hands what the network layers do to debugging tools, on the main thread. What a tool throws is dropped.
class DebugEventMediator final : public Trackable {
public:
    /// Waits until the last event has been heard.
    ~DebugEventMediator() override;

    /// Raised at once.
    Event<DebugEvent> Synchronous;
    /// Raised on the thread pool, for one event after the other.
    Event<DebugEvent> Asynchronous;

    /// Ask before making an event: most of the time nobody is.
    bool IsListening() const { return Synchronous.Count() + Asynchronous.Count() > 0; }

    void Post(const Guid& identity, TimeSpan delta, DebugEvent::Kind what);

private:
    Task<> _delivered = CompletedTask();
};

}  // namespace OvrinNet
