#pragma once

#include <memory>

#include "core/events/Event.h"
#include "core/routines/Routine.h"
#include "support/time/TimeSpan.h"

namespace Ostrel {
class Component;
class Coroutine;
}  // namespace Ostrel

namespace OvrinNet {

/// The backend's place in the engine: one hidden object that outlasts all scenes, tells of frames and of the
/// application's end, and runs routines. Its routines stop when it goes.
class HostObject final : public Trackable {
public:
    HostObject();
    ~HostObject() override;

    /// With the real time that the frame took.
    Event<TimeSpan> Updated;
    Event<> Quitting;
    /// Somebody else destroys the object, as the engine does at its end.
    Event<> Destroyed;

    /// Takes the first step at once.
    std::shared_ptr<Coroutine> StartRoutine(Routine routine);
    void StopRoutine(const std::shared_ptr<Coroutine>& routine);

private:
    Ref<Component> _component;
};

}  // namespace OvrinNet
