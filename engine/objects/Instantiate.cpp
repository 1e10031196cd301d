#include "engine/objects/Instantiate.h"

#include <fmt/core.h>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Linked.h"
#include "engine/objects/Transform.h"

namespace Ostrel {

class Cloning {
public:
    explicit Cloning(const GameObject& original) : _outer(std::exchange(Current, this)) {
        _clone = Clone(original);
        for (const auto& [link, follow] : _links)
            follow(link);
    }
    Cloning(const Cloning&) = delete;
    ~Cloning() { Current = _outer; }

    std::unique_ptr<GameObject> Take() { return std::move(_clone); }

    static GameObject* Place(std::unique_ptr<GameObject> clone, Transform* parent) {
        clone->SetName(clone->Name() + "(Clone)");
        return GameObject::Place(std::move(clone), parent, Engine::Current().World.Active());
    }

    Trackable* CloneOf(const Trackable* original) const {
        const auto found = _clones.find(original);
        return found == _clones.end() ? nullptr : found->second;
    }

    void WhenDone(void* link, void (*follow)(void* link)) { _links.emplace_back(link, follow); }

    static inline Cloning* Current = nullptr;

private:
    std::unique_ptr<GameObject> Clone(const GameObject& original) {
        std::unique_ptr<GameObject> clone(new GameObject(original.Name()));
        clone->_isActiveSelf = original._isActiveSelf;
        clone->_hideFlags = original._hideFlags;
        clone->_transform->_localPosition = original._transform->_localPosition;
        clone->_transform->_localRotation = original._transform->_localRotation;
        clone->_transform->_localScale = original._transform->_localScale;
        _clones.emplace(&original, clone.get());
        _clones.emplace(original._transform, clone->_transform);
        for (const auto& component : original._components) {
            if (component.get() != original._transform && !component->IsEnding()) Clone(*component, *clone);
        }
        for (const auto& child : original._transform->Children()) {
            if (child->IsEnding()) continue;
            auto childClone = Clone(*child);
            Transform* const transform = childClone->_transform;
            transform->Attach(std::move(childClone), clone->_transform, nullptr);
        }
        return clone;
    }

    void Clone(const Component& original, GameObject& clone) {
        const ComponentType& type = *original._type;
        if (!type.Clone) {
            throw InvalidOperationException(
                fmt::format("'{}' can't be cloned: it has a {}, which can't be copied.", original.Name(),
                            TypeName(typeid(original))));
        }
        _clones.emplace(&original, clone.Add(type.Clone(original), type));
    }

    Cloning* const _outer;
    std::unique_ptr<GameObject> _clone;
    std::unordered_map<const Trackable*, Trackable*> _clones;
    std::vector<std::pair<void*, void (*)(void*)>> _links;
};

GameObject* Instantiate(const GameObject* original, Transform* parent) {
    ThrowIfNull(original, "original");
    auto clone = Cloning(*original).Take();
    return Cloning::Place(std::move(clone), parent);
}

Component* Detail::InstantiateWith(const Component* original, Transform* parent) {
    ThrowIfNull(original, "original");
    std::unique_ptr<GameObject> clone;
    Component* component;
    {
        Cloning cloning(*original->GetGameObject());
        component = static_cast<Component*>(cloning.CloneOf(original));
        clone = cloning.Take();
    }
    Cloning::Place(std::move(clone), parent);
    return component;
}

void Detail::WhenCloned(void* link, void (*follow)(void* link)) {
    if (Cloning::Current) Cloning::Current->WhenDone(link, follow);
}

Trackable* Detail::CloneOf(const Trackable* original) {
    return Cloning::Current ? Cloning::Current->CloneOf(original) : nullptr;
}

}  // namespace Ostrel
