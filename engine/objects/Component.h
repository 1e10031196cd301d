#pragma once

#include <memory>

#include "core/routines/Routine.h"
#include "engine/objects/Object.h"

namespace Ostrel {

class Coroutine;
class GameObject;
class RectTransform;
class Transform;
struct ComponentType;

/// Behaviour of a scene object. The engine calls the functions below on the main thread while the object is
/// active, those of the frame only while the component is enabled. One that throws is logged, and the frame
/// goes on.
class Component : public Object {
public:
    GameObject* GetGameObject() const noexcept { return _gameObject; }
    Transform* GetTransform() const noexcept;
    /// None on an object that isn't part of an interface.
    RectTransform* GetRectTransform() const noexcept;

    /// The name of its scene object.
    const std::string& Name() const noexcept final;
    void SetName(std::string name) final;

    /// Whether its scene object and all above that are active.
    bool IsActive() const noexcept { return _isActive; }

    /// The component's own switch. Its routines go on while it is off.
    bool IsEnabled() const noexcept { return _isEnabled; }
    void SetEnabled(bool isEnabled);
    bool IsActiveAndEnabled() const noexcept { return _isActive && _isEnabled; }

    /// Runs the routine with the frames, the first step at once, until it ends or this component is destroyed
    /// or no longer active. The handle is empty for an empty routine and when the component isn't active.
    std::shared_ptr<Coroutine> StartCoroutine(Routine routine);

    /// A routine may stop itself: it then runs on to its next wait. An empty handle is ignored.
    void StopCoroutine(const std::shared_ptr<Coroutine>& coroutine);

    /// When it is added to an active object, else once that becomes active. Comes before any other call.
    virtual void OnCreated() {}
    /// Whenever it has become both active and enabled, and whenever that ends, also by its destruction.
    virtual void OnEnabled() {}
    virtual void OnDisabled() {}
    /// Once, before its first update.
    virtual void OnStarted() {}
    /// For each fixed step of game time, zero or more times a frame, before `OnUpdate`.
    virtual void OnFixedUpdate() {}
    virtual void OnUpdate() {}
    /// For what plays animations: after the routines, before the layout.
    virtual void OnAnimate() {}
    /// Once every component has had its `OnUpdate`.
    virtual void OnLateUpdate() {}
    /// A child has come or gone, or the children have changed places.
    virtual void OnChildrenChanged() {}
    /// Its object, or one above it, has another parent now, and so perhaps another canvas.
    virtual void OnParentChanged() {}
    /// The local rectangle of its object has changed.
    virtual void OnRectChanged() {}
    virtual void OnApplicationFocus(bool /*hasFocus*/) {}
    virtual void OnApplicationPause(bool /*isPaused*/) {}
    virtual void OnApplicationQuit() {}
    /// Only for a component that was told `OnCreated`. All that is destroyed together with it is still there.
    virtual void OnDestroyed() {}

protected:
    Component() noexcept = default;
    /// A clone begins its life anew, on an object of its own.
    Component(const Component& original) noexcept : Object(), _isEnabled(original._isEnabled) {}

private:
    friend class Cloning;
    friend class GameObject;
    friend class Lifecycle;

    GameObject* _gameObject = nullptr;
    const ComponentType* _type = nullptr;
    bool _isActive = false;
    bool _isEnabled = true;
    bool _isCreated = false;
    bool _wasToldEnabled = false;
    bool _isStarted = false;
    bool _hasRoutines = false;
};

}  // namespace Ostrel
