#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Object.h"

namespace Ostrel {

class Component;
class GameObject;
class Scene;

/// Tells components when their life begins and ends, and keeps the memory of destroyed objects to the end of
/// the frame: they may still be at work further up the stack.
class Lifecycle {
public:
    Lifecycle();
    ~Lifecycle();

    /// After a change to the object's own switch, its parent or its scene. All that lies below it changes
    /// over before the first component hears of it: an `OnCreated` may use the others already.
    void UpdateActivation(GameObject& object);
    void UpdateActivation(const Scene& scene);
    void UpdateActivation(Component& component);
    /// After a change to the component's own switch.
    void TellEnabled(Component& component);
    /// Calls `OnStarted` of those that have been enabled for the first time.
    void StartNew();

    void DestroyLater(const Ref<Object>& object) { _doomed.push_back(object); }
    void Destroy(Object& object);

    /// The end of the frame.
    void DestroyDoomed();
    bool HasDead() const noexcept { return !_deadObjects.empty() || !_deadComponents.empty(); }
    void FreeDead();

private:
    static void Switch(GameObject& object);
    static void Switch(Component& component);
    void Tell(GameObject& object);
    void Tell(Component& component);
    void DestroyWhole(GameObject& object);
    void DestroyAlone(Component& component);
    static void MarkDestroyed(GameObject& object);
    static void TellDestroyed(const GameObject& object);
    static void TellDestroyed(Component& component);
    static void EndAll(GameObject& object);

    std::vector<Ref<Component>> _unstarted;
    std::vector<Ref<Object>> _doomed;
    std::vector<std::unique_ptr<GameObject>> _deadObjects;
    std::vector<std::unique_ptr<Component>> _deadComponents;
};

}  // namespace Ostrel
