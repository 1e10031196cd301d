#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/ComponentType.h"
#include "engine/objects/Layer.h"
#include "engine/objects/Object.h"

namespace Ostrel {

class RectTransform;
class Scene;
class Transform;

enum class HideFlags {
    None = 0,
    /// Not shown in the scene's hierarchy, not edited, never saved, and kept when unused assets are freed.
    HideAndDontSave = 61
};

/// An object of a scene: a name, a place in the scene's tree, and components that give it its behaviour. Its
/// scene owns it, together with its children.
class GameObject final : public Object {
public:
    /// Makes an active object below the parent, else at the top of the active scene.
    static GameObject* Create(std::string name, Transform* parent = nullptr);

    /// Makes an object that `Instantiate` clones. Neither it nor anything below it is ever active.
    static GameObject* CreateTemplate(std::string name);

    /// The same for objects of an interface, whose transform is a rectangle.
    static GameObject* CreateRect(std::string name, Transform* parent = nullptr);
    static GameObject* CreateRectTemplate(std::string name);

    ~GameObject() override;

    const std::string& Name() const noexcept override { return _name; }
    void SetName(std::string name) override { _name = std::move(name); }

    Transform* GetTransform() const noexcept { return _transform; }
    /// None unless it was made with one.
    RectTransform* GetRectTransform() const noexcept;

    Layer GetLayer() const noexcept { return _layer; }
    void SetLayer(Layer layer) noexcept { _layer = layer; }

    const std::string& Tag() const noexcept { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }

    /// Whether it was itself switched on, and whether all above it are as well.
    bool IsActiveSelf() const noexcept { return _isActiveSelf; }
    bool IsActive() const noexcept { return _isActive; }
    void SetActive(bool isActive);

    HideFlags Hidden() const noexcept { return _hideFlags; }
    void SetHidden(HideFlags flags) noexcept { _hideFlags = flags; }

    /// Keeps the object, which then stands at the top, when its scene is replaced by another.
    void SurviveSceneLoads();

    template <std::derived_from<Component> T>
    T* AddComponent() {
        return static_cast<T*>(Add(std::make_unique<T>(), ComponentTypeOf<T>));
    }

    /// In the order in which they were added, the transform first.
    const std::vector<std::unique_ptr<Component>>& Components() const noexcept { return _components; }

    /// Calls a function of each component that is active and enabled.
    void TellComponents(void (Component::*callback)()) const;

    /// The first component that is a T, or none. T may also be an interface that components implement.
    template <class T>
    T* GetComponent() const {
        return static_cast<T*>(Find(&As<T>));
    }
    /// Looks on the object itself first, then on those below it, depth first. Inactive ones don't count
    /// unless asked for.
    template <class T>
    T* GetComponentInChildren(bool includeInactive = false) const {
        return static_cast<T*>(FindInChildren(&As<T>, includeInactive));
    }
    /// Looks on the object itself first, then on those above it.
    template <class T>
    T* GetComponentInParent() const {
        return static_cast<T*>(FindInParent(&As<T>));
    }

    template <class T>
    std::vector<T*> GetComponents() const {
        std::vector<T*> found;
        Collect(&AddAs<T>, &found);
        return found;
    }
    template <class T>
    std::vector<T*> GetComponentsInChildren(bool includeInactive = false) const {
        std::vector<T*> found;
        CollectInChildren(&AddAs<T>, &found, includeInactive);
        return found;
    }

private:
    friend class Cloning;
    friend class Transform;
    friend class Lifecycle;

    using Cast = void* (*)(Component& component);
    using Collector = void (*)(Component& component, void* found);

    template <class T>
    static void* As(Component& component) {
        return dynamic_cast<T*>(&component);
    }
    template <class T>
    static void AddAs(Component& component, void* found) {
        if (T* match = dynamic_cast<T*>(&component)) static_cast<std::vector<T*>*>(found)->push_back(match);
    }

    GameObject(std::string name, std::unique_ptr<Transform> transform);

    template <class T>
    static std::unique_ptr<GameObject> Make(std::string name);
    static GameObject* Place(std::unique_ptr<GameObject> object, Transform* parent, Scene& scene);
    Component* Add(std::unique_ptr<Component> component, const ComponentType& type);
    void* Find(Cast cast) const;
    void* FindInChildren(Cast cast, bool includeInactive) const;
    void* FindInParent(Cast cast) const;
    void Collect(Collector collect, void* found) const;
    void CollectInChildren(Collector collect, void* found, bool includeInactive) const;

    std::string _name;
    std::string _tag;
    std::vector<std::unique_ptr<Component>> _components;
    Transform* _transform = nullptr;
    Scene* _scene = nullptr;  // of one that stands at the top
    HideFlags _hideFlags = HideFlags::None;
    Layer _layer = Layer::Default;
    bool _isActiveSelf = true;
    bool _isActive = false;
    bool _hasSwitched = false;  // and its components have yet to hear of it
};

}  // namespace Ostrel
