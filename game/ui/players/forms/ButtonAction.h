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

}  // namespace Havrel
