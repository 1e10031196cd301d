#pragma once

#include <string_view>

#include "game/ui/widgets/basic/TextComponent.h"

namespace Havrel {

/// Without a key the line is hidden, and takes no room.
inline void SetWarning(TextComponent& line, std::string_view key) {
    if (!key.empty()) line.SetLocalizationKey(key);
    line.GetGameObject()->SetActive(!key.empty());
}

}  // namespace Havrel
