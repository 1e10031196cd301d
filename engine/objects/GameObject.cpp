#include "engine/objects/GameObject.h"

#include <fmt/core.h>

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"
#include "engine/objects/Transform.h"

namespace Ostrel {

GameObject::GameObject(std::string name) : _name(std::move(name)) {
    std::unique_ptr<Transform> transform(new Transform);
    _transform = transform.get();
    Add(std::move(transform), ComponentTypeOf<Transform>);
}

GameObject::~GameObject() = default;

GameObject* GameObject::Create(std::string name, Transform* parent) {
    return Place(std::unique_ptr<GameObject>(new GameObject(std::move(name))), parent,
                 Engine::Current().World.Active());
}

GameObject* GameObject::CreateTemplate(std::string name) {
    return Place(std::unique_ptr<GameObject>(new GameObject(std::move(name))), nullptr,
                 Engine::Current().World.Templates());
}

GameObject* GameObject::Place(std::unique_ptr<GameObject> object, Transform* parent, Scene& scene) {
    GameObject* const placed = object.get();
    if (parent && parent->IsEnding()) parent = nullptr;
    placed->_transform->Attach(std::move(object), parent, &scene);
    Engine::Current().Objects.UpdateActivation(*placed);
    return placed;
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
    _transform->Attach(_transform->Detach(), nullptr, &engine.World.Survivors());
    engine.Objects.UpdateActivation(*this);
}

Component* GameObject::Add(std::unique_ptr<Component> component, const ComponentType& type) {
    if (IsEnding()) throw InvalidOperationException(fmt::format("'{}' has been destroyed.", _name));
    Component* const added = component.get();
    added->_gameObject = this;
    added->_type = &type;
    _components.push_back(std::move(component));
    if (_isActive) Engine::Current().Objects.UpdateActivation(*added);
    return added;
}

void* GameObject::Find(Cast cast) const {
    for (const auto& component : _components) {
        if (component->IsDestroyed()) continue;
        if (void* const found = cast(*component)) return found;
    }
    return nullptr;
}

void* GameObject::FindInChildren(Cast cast, bool includeInactive) const {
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

void GameObject::CollectInChildren(Collector collect, void* found, bool includeInactive) const {
    if (!includeInactive && !_isActive) return;
    Collect(collect, found);
    for (const auto& child : _transform->Children())
        child->CollectInChildren(collect, found, includeInactive);
}

}  // namespace Ostrel
