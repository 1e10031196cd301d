/*
 * Encodes which colour beats which in two switches, and maps a colour to its attack stat. The
 * switches are inverses: `Red` is strong against `Green`, so `Green` is weak against `Red`. A
 * change to one therefore needs the matching change in the other.
 */
#include "data/colors/ColorWheel.h"

#include <fmt/format.h>

#include "core/errors/Errors.h"
#include "data/logging/HvLogger.h"
#include "data/stats/CharacterStats.h"

namespace Havrel {

ColorType GetWeakColor(ColorType color) noexcept {
    switch (color) {
        case ColorType::Blue:
            return ColorType::Green;
        case ColorType::Green:
            return ColorType::Red;
        case ColorType::Red:
            return ColorType::Blue;
        // Purple and yellow stand outside the circle of three, and each is the other's answer in
        // both functions.
        case ColorType::Purple:
            return ColorType::Yellow;
        case ColorType::Yellow:
            return ColorType::Purple;
        default:
            return ColorType::NoColor;
    }
}

ColorType GetStrongColor(ColorType color) noexcept {
    switch (color) {
        case ColorType::Blue:
            return ColorType::Red;
        case ColorType::Green:
            return ColorType::Blue;
        case ColorType::Red:
            return ColorType::Green;
        case ColorType::Purple:
            return ColorType::Yellow;
        case ColorType::Yellow:
            return ColorType::Purple;
        default:
            return ColorType::NoColor;
    }
}

CharacterStatType GetColorCharacterStatType(ColorType color) {
    if (const auto stat = TryGetAttackStat(color)) return *stat;
    // The exception is built only to be logged and isn't thrown, so the call goes on to the
    // fallback.
    HvLogger::LogException(ArgumentOutOfRangeException(
        "colorType",
        fmt::format("ColorType {} doesn't have a corresponding CharacterStatType", ToString(color))));
    return CharacterStatType::RedAttack;
}

}  // namespace Havrel
