/*
 * Ties a HostObject to the engine's loop. The constructor creates a game object with a
 * HostComponent on it, which passes frame updates, quitting and destruction on to the host; the
 * host in turn runs its coroutines on that component.
 */
#include "backend/core/runtime/HostObject.h"

#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/HiddenObject.h"

namespace OvrinNet {

namespace {

class HostComponent final : public Component {
public:
    void OnUpdate() override {
        // The frame time comes in seconds as a double and is rounded to the nearest TimeSpan tick,
        // where a plain cast would cut it off.
        if (Host)
            Host->Updated(std::chrono::round<TimeSpan>(std::chrono::duration<double>(Time::RealFrameTime())));
    }
    void OnApplicationQuit() override {
        if (Host) Host->Quitting();
    }
    void OnDestroyed() override {
        if (Host) Host->Destroyed();
    }

    // Set only after AddComponent has returned, so the callbacks test it first.
    Ref<HostObject> Host;
};

}  // namespace

HostObject::HostObject() {
    GameObject* const object = GameObject::Create("OvrinNet");
    object->SurviveSceneLoads();
    object->AddComponent<HiddenObject>();
    auto* const component = object->AddComponent<HostComponent>();
    component->Host = this;
    _component = component;
}

HostObject::~HostObject() {
    EndLife();
    if (_component) DestroyImmediate(_component->GetGameObject());
}

// Routines run on the component, so without it none can start; StopRoutine then has nothing to
// stop and does nothing.
std::shared_ptr<Coroutine> HostObject::StartRoutine(Routine routine) {
    if (!_component) throw ObjectDisposedException("OstrelPlayerRuntime");
    return _component->StartCoroutine(std::move(routine));
}

void HostObject::StopRoutine(const std::shared_ptr<Coroutine>& routine) {
    if (_component) _component->StopCoroutine(routine);
}

}  // namespace OvrinNet
