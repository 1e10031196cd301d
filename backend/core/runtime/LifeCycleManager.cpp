/*
 * Turns the activity's callbacks and the host's quitting into one state, and raises an event for
 * each change. The proxy passes a method name to the receiver, which picks the handler, and the
 * handlers move the state through Change. OnResume and OnStop first make up for the step before
 * their own, so listeners hear of the state in between.
 */
#include "backend/core/runtime/LifeCycleManager.h"

#include "backend/core/runtime/HostObject.h"
#include "engine/application/Application.h"
#include "engine/application/PlatformObject.h"
#include "engine/log/Debug.h"

namespace OvrinNet {

class LifeCycleManager::Receiver final : public PlatformObject {
public:
    explicit Receiver(Ref<LifeCycleManager> manager) : _manager(std::move(manager)) {}

    Value Call(std::string_view method, const std::vector<Value>&) override {
        if (!_manager) return {};
        if (method == "onNewIntent") _manager->NewIntent();
        if (method == "onStart") _manager->OnStart();
        if (method == "onResume") _manager->OnResume();
        if (method == "onPause") _manager->OnPause();
        if (method == "onStop") _manager->OnStop();
        return {};
    }

private:
    const Ref<LifeCycleManager> _manager;
};

LifeCycleManager::LifeCycleManager(Ref<HostObject> host) {
    host->Quitting += Bind<&LifeCycleManager::OnStop>(this);

    const auto classes = Application::Classes();
    if (classes) _activity = Application::CurrentActivity();
    // Without an activity the state stays Active until the host quits; then Pause and Stop follow
    // each other.
    if (!_activity) return;
    const auto proxy = classes->New("com.ovrin.ovrinnet.framework.implementation.ActivityCallbackProxy",
                                    {std::make_shared<Receiver>(this)});
    _activity->Call("setActivityCallback", {proxy});
}

LifeCycleManager::~LifeCycleManager() {
    try {
        if (_activity) _activity->Call("setActivityCallback", {PlatformObject::Value()});
    } catch (...) {
        Debug::LogException(std::current_exception());
    }
}

void LifeCycleManager::OnStart() { Change(ApplicationState::Stopped, ApplicationState::Visible, Start); }

void LifeCycleManager::OnResume() {
    OnStart();
    Change(ApplicationState::Visible, ApplicationState::Active, Resume);
}

void LifeCycleManager::OnPause() { Change(ApplicationState::Active, ApplicationState::Visible, Pause); }

void LifeCycleManager::OnStop() {
    OnPause();
    Change(ApplicationState::Visible, ApplicationState::Stopped, Stop);
}

void LifeCycleManager::Change(ApplicationState from, ApplicationState to, const Event<>& changed) {
    // A repeated or late callback changes nothing: onResume while Active finds neither Stopped nor
    // Visible and raises no event.
    if (_state != from) return;
    // Set before the event, so that a listener that asks for State gets the new one.
    _state = to;
    changed();
}

}  // namespace OvrinNet
