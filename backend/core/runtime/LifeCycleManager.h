#pragma once

#include <memory>

#include "core/events/Event.h"
#include "core/life/Ref.h"

namespace Ostrel {
class PlatformObject;
}

namespace OvrinNet {

class HostObject;

enum class ApplicationState { Active, Visible, Stopped };

/// Whether the player has the application before him. A phone's activity reports that; quitting counts as a
/// stop anywhere. No state is skipped on the way to another.
class LifeCycleManager final : public Trackable {
public:
    explicit LifeCycleManager(Ref<HostObject> host);
    ~LifeCycleManager() override;

    ApplicationState State() const noexcept { return _state; }

    Event<> NewIntent;
    Event<> Start;
    Event<> Resume;
    Event<> Pause;
    Event<> Stop;

private:
    class Receiver;

    void OnStart();
    void OnResume();
    void OnPause();
    void OnStop();
    void Change(ApplicationState from, ApplicationState to, const Event<>& changed);

    ApplicationState _state = ApplicationState::Active;
    std::shared_ptr<PlatformObject> _activity;
};

}  // namespace OvrinNet
