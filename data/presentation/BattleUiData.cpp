/*
 * Looks up how a colour is shown in battle. All getters go through one search, which reports a
 * colour without a look and returns null, and each getter then chooses its own substitute.
 */
#include "data/presentation/BattleUiData.h"

#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/colors/ColorWheel.h"
#include "data/logging/HvLogger.h"

namespace Havrel {

const BattleUiData::ColorLook* BattleUiData::Find(ColorType color) const {
    // The check has to come first, as the value of the colour is the index into the array.
    if (IsBasicColor(color)) return &Colors[static_cast<std::size_t>(color)];
    HvLogger::LogException(ArgumentOutOfRangeException(
        "color", fmt::format("There is no look for the colour {}.", static_cast<std::uint32_t>(color))));
    return nullptr;
}

std::shared_ptr<const SpriteDataRef> BattleUiData::GetDefaultColorIcon(ColorType color) const {
    const ColorLook* look = Find(color);
    return look ? look->Icon : nullptr;
}

std::shared_ptr<const SpriteDataRef> BattleUiData::GetDefaultUIFrameColorIcon(ColorType color) const {
    const ColorLook* look = Find(color);
    return look ? look->UIFrameIcon : nullptr;
}

Color BattleUiData::GetEnemyColor(ColorType color) const {
    const ColorLook* look = Find(color);
    // The unknown colour has been reported by now, so the caller gets a usable result.
    if (!look) look = Find(ColorType::Red);
    const auto [red, green, blue, alpha] = look->EnemyColor;
    // Bytes become fractions: 255 gives 1, 51 gives 0.2.
    return {red / 255.f, green / 255.f, blue / 255.f, alpha / 255.f};
}

}  // namespace Havrel
