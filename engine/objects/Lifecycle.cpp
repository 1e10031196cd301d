/*
 * Keeps the activity and the end of objects in step with what their components are told. A change
 * runs in two passes over the tree: Switch works out the active flags, then Tell makes the
 * callbacks, which may change the tree themselves. Components enabled before their start wait in a
 * queue for StartNew. Destruction marks the tree, switches it off, calls OnDestroyed, ends the
 * objects and parks their memory in the dead lists until FreeDead.
 */
#include "engine/objects/Lifecycle.h"

#include <algorithm>
#include <utility>

#include "engine/loop/Engine.h"
#include "engine/loop/Guarded.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Transform.h"
#include "engine/scenes/Scene.h"

namespace Ostrel {

namespace {

/// Visits a list of which the visitor may remove entries or to which it may add some.
template <class T, class Visit>
void ForEach(const std::vector<std::unique_ptr<T>>& owners, Visit visit) {
    // Goes by index, as an added entry may move the list's storage. If visiting B in A, B, C
    // destroys B, index 1 holds C, so the walk restarts at A.
    for (std::size_t i = 0; i < owners.size();) {
        T* const current = owners[i].get();
        visit(*current);
        // After a removal some may have moved up: begin again, a second visit changes nothing.
        i = i < owners.size() && owners[i].get() == current ? i + 1 : 0;
    }
}

}  // namespace

Lifecycle::Lifecycle() = default;
Lifecycle::~Lifecycle() = default;

void Lifecycle::UpdateActivation(GameObject& object) {
    Switch(object);
    Tell(object);
}

void Lifecycle::UpdateActivation(const Scene& scene) {
    // All trees of the scene are switched before the first callback, so that it finds the flags of
    // other trees up to date too.
    for (const auto& object : scene.Objects())
        Switch(*object);
    ForEach(scene.Objects(), [this](GameObject& object) { Tell(object); });
}

void Lifecycle::UpdateActivation(Component& component) {
    Switch(component);
    Tell(component);
}

void Lifecycle::Switch(GameObject& object) {
    const Transform& transform = *object._transform;
    const bool isAboveActive =
        transform.Parent() ? transform.Parent()->GetGameObject()->IsActive() : object._scene->_isLive;
    const bool isActive = isAboveActive && object._isActiveSelf && !object.IsEnding();
    // What lies below depends on this flag, so an unchanged one leaves the subtree as it is.
    if (object._isActive == isActive) return;
    object._isActive = isActive;
    object._hasSwitched = true;
    for (const auto& component : object._components)
        Switch(*component);
    for (const auto& child : transform.Children())
        Switch(*child);
}

void Lifecycle::Switch(Component& component) {
    component._isActive = component._gameObject->IsActive() && !component.IsEnding();
}

void Lifecycle::Tell(GameObject& object) {
    // Cleared before the callbacks: a change they make sets it anew and is told by its own nested
    // call, and a repeated visit ends here.
    if (!std::exchange(object._hasSwitched, false)) return;
    ForEach(object._components, [this](Component& component) { Tell(component); });
    ForEach(object._transform->Children(), [this](GameObject& child) { Tell(child); });
}

void Lifecycle::Tell(Component& component) {
    if (!component._isActive) {
        if (std::exchange(component._hasRoutines, false)) Engine::Current().Routines.StopAllOf(component);
    } else if (!std::exchange(component._isCreated, true)) {
        for (std::size_t i = 0; i < CallbackCount; ++i) {
            const auto callback = static_cast<Callback>(i);
            if (callback != Callback::Start && component._type->Has(callback))
                Engine::Current().Callbacks[i].Add(component);
        }
        Guarded([&] { component.OnCreated(); });
    }
    TellEnabled(component);
}

void Lifecycle::TellEnabled(Component& component) {
    const bool isEnabled = component.IsActiveAndEnabled();
    // Compares with what was last told and stores the new state before the callback, so that a
    // change made within it is told in turn.
    if (std::exchange(component._wasToldEnabled, isEnabled) == isEnabled) return;
    if (isEnabled && !component._isStarted && component._type->Has(Callback::Start))
        _unstarted.emplace_back(&component);
    Guarded([&] { isEnabled ? component.OnEnabled() : component.OnDisabled(); });
}

void Lifecycle::StartNew() {
    // By index: what an `OnStarted` creates starts as well.
    for (std::size_t i = 0; i < _unstarted.size(); ++i) {
        // Empty if destroyed since. One disabled meanwhile is dropped but keeps _isStarted false,
        // so its next enabling queues it again; one queued twice starts once.
        Component* const component = _unstarted[i].Get();
        if (component && component->IsActiveAndEnabled() && !std::exchange(component->_isStarted, true))
            Guarded([&] { component->OnStarted(); });
    }
    _unstarted.clear();
}

void Lifecycle::Destroy(Object& object) {
    if (object.IsEnding()) return;
    if (auto* whole = dynamic_cast<GameObject*>(&object)) {
        DestroyWhole(*whole);
    } else if (auto* component = dynamic_cast<Component*>(&object)) {
        DestroyAlone(*component);
    } else {
        object.End();
    }
}

void Lifecycle::DestroyWhole(GameObject& object) {
    // The whole tree is marked before the first callback, since Switch turns off what is ending
    // and Destroy ignores it. EndAll waits for the last OnDestroyed, so that references among the
    // dying still work in it.
    MarkDestroyed(object);
    UpdateActivation(object);
    TellDestroyed(object);
    EndAll(object);
    const Transform* const parent = object._transform->Parent();
    _deadObjects.push_back(object._transform->Detach());
    if (parent) parent->GetGameObject()->TellComponents(&Component::OnChildrenChanged);
}

void Lifecycle::DestroyAlone(Component& component) {
    component._life = Object::Life::Ending;
    UpdateActivation(component);
    TellDestroyed(component);
    component.End();
    auto& siblings = component._gameObject->_components;
    const auto own = std::ranges::find(siblings, &component, &std::unique_ptr<Component>::get);
    // Ownership moves out before the erase, which would otherwise free a component that may still
    // be running.
    _deadComponents.push_back(std::move(*own));
    siblings.erase(own);
}

void Lifecycle::MarkDestroyed(GameObject& object) {
    object._life = Object::Life::Ending;
    for (const auto& component : object._components)
        component->_life = Object::Life::Ending;
    for (const auto& child : object._transform->Children())
        MarkDestroyed(*child);
}

void Lifecycle::TellDestroyed(const GameObject& object) {
    ForEach(object._components, [](Component& component) { TellDestroyed(component); });
    ForEach(object._transform->Children(), [](const GameObject& child) { TellDestroyed(child); });
}

void Lifecycle::TellDestroyed(Component& component) {
    // Only a component that got OnCreated hears this, and just once, though ForEach may visit it
    // again.
    if (std::exchange(component._isCreated, false)) Guarded([&] { component.OnDestroyed(); });
}

void Lifecycle::EndAll(GameObject& object) {
    for (const auto& component : object._components)
        component->End();
    for (const auto& child : object._transform->Children())
        EndAll(*child);
    object.End();
}

void Lifecycle::DestroyDoomed() {
    if (_doomed.empty()) return;
    // What is doomed by an `OnDestroyed` goes with the next frame.
    for (const Ref<Object>& object : std::exchange(_doomed, {})) {
        // Empty if it was destroyed in the meantime or is listed twice.
        if (object) Destroy(*object);
    }
}

void Lifecycle::FreeDead() {
    // Taken out first: a destructor may destroy others.
    const auto objects = std::exchange(_deadObjects, {});
    // Locals die in reverse order: single components go before the objects, one of which may be
    // their own.
    const auto components = std::exchange(_deadComponents, {});
}

}  // namespace Ostrel
