#pragma once

#include <utility>

#include "game/ui/widgets/basic/ButtonComponent.h"

namespace Havrel {

/// In place of what it did before, since `SetButtonCallback` only adds and these views are filled again and
/// again.
inline void SetAction(ButtonComponent& button, Handler<> action) {
    button.RemoveCallbacks();
    if (action) button.SetButtonCallback(std::move(action));
}

/// The same for a button that shows only while it has something to do.
inline void OfferAction(ButtonComponent& button, Handler<> action) {
    button.GetGameObject()->SetActive(static_cast<bool>(action));
    SetAction(button, std::move(action));
}

}  // namespace Havrel
