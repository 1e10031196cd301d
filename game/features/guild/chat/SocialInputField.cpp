/*
 * Polls the on-screen keyboard at every update and raises an event when its status or height
 * differs from the last one seen. Without a keyboard the status has no value and the height is 0.
 */
#include "game/features/guild/chat/SocialInputField.h"

#include <algorithm>
#include <fmt/format.h>

#include "core/errors/EnumName.h"
#include "data/logging/HvLogger.h"
#include "engine/application/Screen.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void SocialInputField::OnEnabled() { _keyboard = RootServices::TryGet<IOnScreenKeyboard>(); }

void SocialInputField::OnUpdate() {
    WatchStatus();
    WatchHeight();
}

void SocialInputField::WatchStatus() {
    const auto status = _keyboard ? _keyboard->GetStatus() : std::nullopt;
    // Stores the new status and compares the old one in a single step, so that listeners run once
    // per change.
    if (std::exchange(_status, status) == status) return;
    HvLogger::LogHvInfo(fmt::format("Keyboard status changed to state {}", status ? EnumName(*status) : ""));
    KeyboardStatusChanged(status);
}

void SocialInputField::WatchHeight() {
    const int height = _keyboard ? _keyboard->Height() : 0;
    if (std::exchange(_height, height) == height) return;
    // The casts come before the division, since 800 / 2000 in whole numbers would be 0 instead of
    // 0.4.
    const float ratio =
        std::clamp(static_cast<float>(height) / static_cast<float>(Screen::Height()), 0.f, 1.f);
    HvLogger::LogHvInfo(fmt::format("Keyboard height changed to {}px and {}% of the screen.", height, ratio));
    KeyboardHeightChanged(ratio);
}

}  // namespace Havrel
