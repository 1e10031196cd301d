/*
 * Finds the object that a track changes, either by a path below the player or by a numbered mark.
 * The mark is a component put on the template's object, so a clone carries the same number and a
 * clip can serve them all.
 */
#include "engine/animation/AnimationTarget.h"

#include "engine/objects/Transform.h"

namespace Ostrel {

namespace {

/// Stands on an object that clips name, and is cloned with it.
class AnimationMark final : public Component {
public:
    std::uint64_t Number = 0;
};

// Depth first, and the object itself before its children.
GameObject* FindMarked(GameObject& object, std::uint64_t number) {
    const auto* const mark = object.GetComponent<AnimationMark>();
    if (mark && mark->Number == number) return &object;
    for (const auto& child : object.GetTransform()->Children()) {
        if (GameObject* const found = FindMarked(*child, number)) return found;
    }
    return nullptr;
}

}  // namespace

AnimationTarget::AnimationTarget(GameObject* object) {
    static std::uint64_t marks = 0;
    ThrowIfNull(object, "object");
    auto* mark = object->GetComponent<AnimationMark>();
    // An existing mark is reused, so targets made from the same object compare equal. Numbers
    // start at 1, because 0 tells Find to go by the path.
    if (!mark) (mark = object->AddComponent<AnimationMark>())->Number = ++marks;
    _mark = mark->Number;
}

GameObject* AnimationTarget::Find(GameObject& player) const {
    if (_mark == 0) {
        const Transform* const found =
            _path.empty() ? player.GetTransform() : player.GetTransform()->Find(_path);
        return found ? found->GetGameObject() : nullptr;
    }
    // The nearest one is of the player's own clone.
    for (const Transform* above = player.GetTransform(); above; above = above->Parent()) {
        if (GameObject* const found = FindMarked(*above->GetGameObject(), _mark)) return found;
    }
    return nullptr;
}

}  // namespace Ostrel
