/*
 * Builds scene objects, puts them into the tree and searches their components. An object is first
 * made whole while inactive, then attached to a parent or a scene, and only then activated, so its
 * components wake up in their place. The searches share untyped helpers that get a cast or a
 * collector for the wanted class from the templates in the header.
 */
#include "engine/objects/GameObject.h"

#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"
#include "engine/objects/Transform.h"
#include "engine/ui/RectTransform.h"

namespace Ostrel {

GameObject::GameObject(std::string name, std::unique_ptr<Transform> transform)
    : _name(std::move(name)), _transform(transform.get()) {
    // The object isn't active yet, so adding the transform wakes nothing. It comes first in
    // `_components`.
    Add(std::move(transform), ComponentTypeOf<Transform>);
}

GameObject::~GameObject() = default;

template <class T>
std::unique_ptr<GameObject> GameObject::Make(std::string name) {
    // `std::make_unique` couldn't reach the private constructor.
    return std::unique_ptr<GameObject>(new GameObject(std::move(name), std::unique_ptr<Transform>(new T)));
}

GameObject* GameObject::Create(std::string name, Transform* parent) {
    return Place(Make<Transform>(std::move(name)), parent, Engine::Current().World.Active());
}

GameObject* GameObject::CreateTemplate(std::string name) {
    return Place(Make<Transform>(std::move(name)), nullptr, Engine::Current().World.Templates());
}

GameObject* GameObject::CreateRect(std::string name, Transform* parent) {
    return Place(Make<RectTransform>(std::move(name)), parent, Engine::Current().World.Active());
}

GameObject* GameObject::CreateRectTemplate(std::string name) {
    return Place(Make<RectTransform>(std::move(name)), nullptr, Engine::Current().World.Templates());
}

GameObject* GameObject::Place(std::unique_ptr<GameObject> object, Transform* parent, Scene& scene) {
    GameObject* const placed = object.get();
    // A parent that is being destroyed gets no new child: the object goes to the top of the given
    // scene instead, and nobody is told of a change.
    if (parent && parent->IsEnding()) parent = nullptr;
    placed->_transform->Attach(std::move(object), parent, &scene);
    placed->_transform->FollowParent();
    // Has to follow the attaching, as whether the object is active depends on those above it.
    Engine::Current().Objects.UpdateActivation(*placed);
    if (parent) parent->GetGameObject()->TellComponents(&Component::OnChildrenChanged);
    return placed;
}

RectTransform* GameObject::GetRectTransform() const noexcept { return _transform->AsRect(); }

void GameObject::TellComponents(void (Component::*callback)()) const {
    // By index: a component may add another.
    for (std::size_t i = 0; i < _components.size(); ++i) {
        Component& component = *_components[i];
        // Asks whether the component has been told `OnEnabled`, not just whether it is switched
        // on, so none hears of a change before that. The reference stays valid if the vector
        // grows, since the component itself doesn't move.
        if (component._wasToldEnabled) Guarded([&] { (component.*callback)(); });
    }
}

void GameObject::SetActive(bool isActive) {
    _isActiveSelf = isActive;
    if (!IsEnding()) Engine::Current().Objects.UpdateActivation(*this);
}

void GameObject::SurviveSceneLoads() {
    if (IsEnding()) return;
    Engine& engine = Engine::Current();
    _transform->SetParent(nullptr);
    if (IsEnding()) return;  // one of its components wouldn't have it
    // Detaching hands over the ownership, which attaching passes to the survivors' scene.
    _transform->Attach(_transform->Detach(), nullptr, &engine.World.Survivors());
    engine.Objects.UpdateActivation(*this);
}

Component* GameObject::Add(std::unique_ptr<Component> component, const ComponentType& type) {
    if (IsEnding()) throw InvalidOperationException(fmt::format("'{}' has been destroyed.", _name));
    Component* const added = component.get();
    added->_gameObject = this;
    added->_type = &type;
    _components.push_back(std::move(component));
    // On an inactive object the component waits until the object becomes active.
    if (_isActive) Engine::Current().Objects.UpdateActivation(*added);
    return added;
}

// The cast turns a `T*` into `void*`, so the caller must cast back to that same T: the address of
// an interface may differ from that of its component.
void* GameObject::Find(Cast cast) const {
    for (const auto& component : _components) {
        if (component->IsDestroyed()) continue;
        if (void* const found = cast(*component)) return found;
    }
    return nullptr;
}

void* GameObject::FindInChildren(Cast cast, bool includeInactive) const {
    // Ends the whole branch, since nothing below an inactive object can be active.
    if (!includeInactive && !_isActive) return nullptr;
    if (void* const found = Find(cast)) return found;
    for (const auto& child : _transform->Children()) {
        if (void* const found = child->FindInChildren(cast, includeInactive)) return found;
    }
    return nullptr;
}

void* GameObject::FindInParent(Cast cast) const {
    if (void* const found = Find(cast)) return found;
    const Transform* const parent = _transform->Parent();
    return parent ? parent->GetGameObject()->FindInParent(cast) : nullptr;
}

void GameObject::Collect(Collector collect, void* found) const {
    for (const auto& component : _components) {
        if (!component->IsDestroyed()) collect(*component, found);
    }
}

// All levels append to the same vector: an object's own components come before those of its
// children.
void GameObject::CollectInChildren(Collector collect, void* found, bool includeInactive) const {
    if (!includeInactive && !_isActive) return;
    Collect(collect, found);
    for (const auto& child : _transform->Children())
        child->CollectInChildren(collect, found, includeInactive);
}

}  // namespace Ostrel
