/*
 * Copies an object with all that is below it and points the copy's links at the new objects. While
 * a `Cloning` lives it is `Current`, and through the `Detail` functions the members being copied
 * can register with it. The tree is copied first, then the links are followed, and last the clone
 * is placed in the active scene, which is when its components can wake up. A trial run stops
 * before that and only lists wired members without a target in the template.
 */
#include "engine/objects/Instantiate.h"

#include <fmt/core.h>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/errors/Errors.h"
#include "engine/loop/Engine.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Linked.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Transform.h"
#include "engine/objects/Wired.h"

namespace Ostrel {

class Cloning {
public:
    // Remembers the outer cloning, so that one started while a component is being copied gives way
    // to it again at the end.
    explicit Cloning(const GameObject& original, bool isTrial = false)
        : _outer(std::exchange(Current, this)), _isTrial(isTrial) {
        try {
            _clone = Clone(original);
        } catch (...) {
            // The destructor doesn't run when the constructor throws, so `Current` has to be
            // restored here.
            Current = _outer;
            throw;
        }
        // Only now are all clones known. A link from the first child to the second couldn't be
        // resolved while the first was being copied.
        for (const auto& [link, follow] : _links)
            follow(link);
    }
    Cloning(const Cloning&) = delete;
    ~Cloning() { Current = _outer; }

    std::unique_ptr<GameObject> Take() { return std::move(_clone); }

    static GameObject* Place(std::unique_ptr<GameObject> clone, Transform* parent,
                             const Placement* placement) {
        clone->SetName(clone->Name() + "(Clone)");
        const bool isActive = clone->_isActiveSelf;
        // Kept off until position and rotation are set, so that no component wakes up in the wrong
        // place. Its own switch then returns to what the original had: a clone of one that was off
        // stays off.
        if (placement) clone->_isActiveSelf = false;
        GameObject* const placed =
            GameObject::Place(std::move(clone), parent, Engine::Current().World.Active());
        if (placement) {
            placed->_transform->SetPosition(placement->Position);
            placed->_transform->SetRotation(placement->Rotation);
            placed->SetActive(isActive);
        }
        return placed;
    }

    Trackable* CloneOf(const Trackable* original) const {
        const auto found = _clones.find(original);
        return found == _clones.end() ? nullptr : found->second;
    }

    void WhenDone(void* link, void (*follow)(void* link)) { _links.emplace_back(link, follow); }

    void Require(const Trackable* target, const std::type_info& type) {
        // Only noted here, as the target may be copied later. The count restarts with each
        // component and is raised before use, so its third call is reported as member 3.
        if (_isTrial) _wires.push_back({_copied, ++_wiresOfCopied, target, &type});
    }

    std::vector<std::string> Faults() const {
        std::vector<std::string> faults;
        for (const Wire& wire : _wires) {
            // An unset target has no clone either, so it lands here too and is told apart in the
            // message.
            if (CloneOf(wire.Target)) continue;
            faults.push_back(fmt::format("Wired member {} of the {} on '{}', a {}, {}.", wire.Position,
                                         ShortTypeName(typeid(*wire.Owner)), wire.Owner->Name(),
                                         ShortTypeName(*wire.Type),
                                         wire.Target ? "lies outside the template" : "isn't set"));
        }
        return faults;
    }

    static inline Cloning* Current = nullptr;

private:
    struct Wire {
        const Component* Owner;
        int Position;
        const Trackable* Target;
        const std::type_info* Type;
    };

    std::unique_ptr<GameObject> Clone(const GameObject& original) {
        std::unique_ptr<GameObject> clone(new GameObject(original.Name(), original._transform->Clone()));
        clone->_isActiveSelf = original._isActiveSelf;
        clone->_hideFlags = original._hideFlags;
        clone->_layer = original._layer;
        clone->_tag = original._tag;
        // Objects and transforms are entered as well as components, so links to any of them can be
        // followed.
        _clones.emplace(&original, clone.get());
        _clones.emplace(original._transform, clone->_transform);
        for (const auto& component : original._components) {
            // The transform was already copied with the object. What is being destroyed is left
            // out and gets no entry in `_clones`.
            if (component.get() != original._transform && !component->IsEnding()) Clone(*component, *clone);
        }
        for (const auto& child : original._transform->Children()) {
            if (child->IsEnding()) continue;
            auto childClone = Clone(*child);
            Transform* const transform = childClone->_transform;
            // No scene is given, since only an object at the top keeps one.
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
        // Set before the copying below, during which the wired members report and are counted for
        // this component.
        _copied = &original;
        _wiresOfCopied = 0;
        _clones.emplace(&original, clone.Add(type.Clone(original), type));
    }

    Cloning* const _outer;
    const bool _isTrial;
    const Component* _copied = nullptr;
    int _wiresOfCopied = 0;
    std::vector<Wire> _wires;
    std::unique_ptr<GameObject> _clone;
    std::unordered_map<const Trackable*, Trackable*> _clones;
    std::vector<std::pair<void*, void (*)(void*)>> _links;
};

bool Detail::IsCloning() noexcept { return Cloning::Current != nullptr; }

GameObject* Instantiate(const GameObject* original, Transform* parent) {
    ThrowIfNull(original, "original");
    // The temporary `Cloning` ends with this statement, so `Current` is restored before placing
    // wakes the components. What they do then is no longer taken for part of the copying.
    auto clone = Cloning(*original).Take();
    return Cloning::Place(std::move(clone), parent, nullptr);
}

GameObject* Instantiate(const GameObject* original, const Placement& placement, Transform* parent) {
    ThrowIfNull(original, "original");
    auto clone = Cloning(*original).Take();
    return Cloning::Place(std::move(clone), parent, &placement);
}

std::vector<std::string> CheckTemplate(const GameObject& original) {
    // The trial clone is never placed and is destroyed with the `Cloning`.
    return Cloning(original, true).Faults();
}

Component* Detail::InstantiateWith(const Component* original, Transform* parent, const Placement* placement) {
    ThrowIfNull(original, "original");
    std::unique_ptr<GameObject> clone;
    Component* component;
    {
        // The block ends the cloning before the clone is placed. The component is looked up inside
        // it, because the table of clones goes with it; the pointer stays good, as the clone moves
        // only by its owner.
        Cloning cloning(*original->GetGameObject());
        component = static_cast<Component*>(cloning.CloneOf(original));
        clone = cloning.Take();
    }
    Cloning::Place(std::move(clone), parent, placement);
    return component;
}

void Detail::WhenCloned(void* link, void (*follow)(void* link)) {
    // Outside a cloning there is nothing to follow, and the call is ignored.
    if (Cloning::Current) Cloning::Current->WhenDone(link, follow);
}

void Detail::RequireInTemplate(const Trackable* target, const std::type_info& type) {
    if (Cloning::Current) Cloning::Current->Require(target, type);
}

Trackable* Detail::CloneOf(const Trackable* original) {
    return Cloning::Current ? Cloning::Current->CloneOf(original) : nullptr;
}

}  // namespace Ostrel
