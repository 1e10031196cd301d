#pragma once

#include "core/events/Event.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Image.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/text/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"

namespace Havrel {

// What the header of a view needs, without the builder itself.

template <class T>
class Builder;

/// Switches the object of a member on or off, unless the template has left the member out.
template <class T>
void Activate(const Ref<T>& member, bool isActive = true) {
    if (!member) return;
    if constexpr (std::same_as<T, GameObject>) {
        member->SetActive(isActive);
    } else {
        member->GetGameObject()->SetActive(isActive);
    }
}

}  // namespace Havrel
