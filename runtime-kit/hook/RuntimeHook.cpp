/*
 * Raises the static events from a hidden engine component that survives scene loads. Initialize
 * creates the component and stores it in instance; its overrides pass an engine call on only while
 * it is enabled and still the one in instance. Actions for the next frame go through two lists:
 * nextFrame collects them, the late update moves them to lastNextFrame, and the following update
 * runs them. Routines are started on the same component and so need Initialize first, whereas
 * handlers and actions can be registered before it.
 */
#include "runtime-kit/hook/RuntimeHook.h"

#include <fmt/core.h>
#include <vector>

#include "engine/log/Debug.h"
#include "engine/loop/Coroutine.h"
#include "engine/objects/GameObject.h"

namespace Brannoc {

// With constinit these are ready before any dynamic initialisation, so a static object in another
// source file can register a handler whatever the order of initialisation.
constinit HookEvent<bool> RuntimeHook::OnApplicationFocused;
constinit HookEvent<bool> RuntimeHook::OnApplicationPaused;
constinit HookEvent<> RuntimeHook::OnApplicationQuits;
constinit HookEvent<> RuntimeHook::OnUpdate;
constinit HookEvent<> RuntimeHook::OnLateUpdate;
constinit HookEvent<> RuntimeHook::OnFixedUpdate;

namespace {

constinit HookEvent<> nextFrame;      // being collected
constinit HookEvent<> lastNextFrame;  // collected in the frame before, to run in this one

void DropAllCallBacks() {
    RuntimeHook::OnUpdate.Clear();
    RuntimeHook::OnLateUpdate.Clear();
    RuntimeHook::OnFixedUpdate.Clear();
    RuntimeHook::OnApplicationQuits.Clear();
    RuntimeHook::OnApplicationFocused.Clear();
    RuntimeHook::OnApplicationPaused.Clear();
    nextFrame.Clear();
    lastNextFrame.Clear();
}

/// Passes the engine's calls on.
class HookComponent final : public Component {
public:
    std::shared_ptr<Coroutine> Start(Routine routine) {
        // A good moment to forget the routines that have ended.
        if (_coroutines.size() == _coroutines.capacity())
            std::erase_if(_coroutines, [](const auto& coroutine) { return !coroutine->IsRunning(); });
        auto coroutine = StartCoroutine(std::move(routine));
        if (coroutine) _coroutines.push_back(coroutine);
        return coroutine;
    }

    void PrintActiveCoroutines() const {
        std::size_t index = 0;
        for (const auto& coroutine : _coroutines) {
            // Ended routines may still be in the list, as Start clears them out only when the
            // vector is full. The index counts running ones alone: with the second of three ended,
            // 0 and 1 are printed.
            if (!coroutine->IsRunning()) continue;
            Debug::Log(fmt::format("Active Coroutine {}. details: \n AvailableInEditorOnly", index++));
        }
        if (index == 0) Debug::Log("No running coroutine");
    }

    bool Enabled = true;

private:
    bool IsTheHook() const noexcept;
    bool Forwards() const noexcept { return Enabled && IsTheHook(); }

    void OnFixedUpdate() override {
        if (Forwards()) RuntimeHook::OnFixedUpdate.Invoke();
    }
    void OnUpdate() override {
        if (Forwards()) RuntimeHook::OnUpdate.Invoke();
        // Asked again, since a handler of OnUpdate may have called Disable or Deinitialize.
        if (Forwards()) lastNextFrame.InvokeOnce();
    }
    void OnLateUpdate() override {
        if (!Forwards()) return;
        RuntimeHook::OnLateUpdate.Invoke();
        // An action added during frame 10, even by a handler of the late update just above, moves
        // over here and runs in the update of frame 11.
        lastNextFrame.TakeOver(nextFrame);
    }
    void OnApplicationFocus(bool hasFocus) override {
        if (Forwards()) RuntimeHook::OnApplicationFocused.Invoke(hasFocus);
    }
    void OnApplicationPause(bool isPaused) override {
        if (Forwards()) RuntimeHook::OnApplicationPaused.Invoke(isPaused);
    }
    void OnApplicationQuit() override {
        if (Forwards()) RuntimeHook::OnApplicationQuits.Invoke();
    }
    // After Deinitialize, instance is empty or already a newer hook, so the late end of the old
    // component leaves alone the handlers registered since.
    void OnDestroyed() override {
        // The engine ends: what the handlers own must not outlast it.
        if (IsTheHook()) DropAllCallBacks();
    }

    std::vector<std::shared_ptr<Coroutine>> _coroutines;
};

constinit Ref<HookComponent> instance;

// One that was replaced lives on to the end of its frame.
bool HookComponent::IsTheHook() const noexcept { return instance == this; }

template <class... Args>
void PrintRegisteredCallBacks(const HookEvent<Args...>& hookEvent, std::string_view eventName) {
    const std::size_t count = hookEvent.RegisteredActionsCount();
    if (count == 0) return;
    Debug::Log(fmt::format("{} has {} events registered: \n{}", eventName, count,
                           hookEvent.PrintRegisteredActions()));
}

}  // namespace

void RuntimeHook::Initialize() {
    if (instance) return;
    GameObject* const object = GameObject::Create("RuntimeHook");
    object->SetHidden(HideFlags::HideAndDontSave);
    object->SurviveSceneLoads();
    instance = object->AddComponent<HookComponent>();
}

void RuntimeHook::Deinitialize() {
    // Logged first, since the next call empties the lists.
    PrintAllRegisteredCallBacks();
    DropAllCallBacks();
    // Emptying instance before Destroy stops the forwarding at once, though the component lives on
    // until the end of the frame.
    if (const auto hook = std::exchange(instance, nullptr)) Destroy(hook->GetGameObject());
}

// Needs instance to be set, and acts on that component alone: one made by a later Initialize
// starts enabled again.
void RuntimeHook::Enable() { instance->Enabled = true; }

void RuntimeHook::Disable() { instance->Enabled = false; }

void RuntimeHook::ExecuteNextFrame(Handler<> action) { nextFrame += std::move(action); }

std::shared_ptr<Coroutine> RuntimeHook::StartCoroutine(Routine routine) {
    if (instance) return instance->Start(std::move(routine));
    // Only for the message, which leaves the name blank for an empty routine.
    const RoutineObject* const object = routine.As<RoutineObject>().get();
    Debug::LogError(
        fmt::format("RuntimeHook is not Initialized yet. Please wait for initialization before "
                    "registering {}",
                    object ? TypeName(typeid(*object)) : ""));
    return nullptr;
}

void RuntimeHook::StopCoroutine(const std::shared_ptr<Coroutine>& coroutine) {
    if (coroutine && instance) instance->StopCoroutine(coroutine);
}

void RuntimeHook::PrintAllRegisteredCallBacks() {
    Debug::Log(">>> Printing the registered callbacks of all runtime hooks");
    PrintRegisteredCallBacks(OnUpdate, "OnUpdate");
    PrintRegisteredCallBacks(OnLateUpdate, "OnLateUpdate");
    PrintRegisteredCallBacks(OnFixedUpdate, "OnFixedUpdate");
    PrintRegisteredCallBacks(OnApplicationQuits, "OnApplicationQuits");
    PrintRegisteredCallBacks(OnApplicationFocused, "OnApplicationFocused");
    PrintRegisteredCallBacks(OnApplicationPaused, "OnApplicationPaused");
    PrintRegisteredCallBacks(nextFrame, "_nextFrame");
    PrintRegisteredCallBacks(lastNextFrame, "_lastNextFrame");
    PrintActiveCoroutines();
    Debug::Log(">>> DONE Printing the registered callbacks of all runtime hooks");
}

void RuntimeHook::PrintActiveCoroutines() {
    if (instance) {
        instance->PrintActiveCoroutines();
    } else {
        Debug::Log("Runtime Hook is not initialized");
    }
}

}  // namespace Brannoc
