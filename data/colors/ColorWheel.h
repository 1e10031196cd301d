#pragma once

#include "data/CharacterStatType.h"
#include "data/ColorType.h"

// How the colours of gems and characters stand to each other: red beats green, green beats blue, blue beats
// red, and purple and yellow beat each other.

namespace Havrel {

/// The five colours that gems and characters have.
constexpr bool IsBasicColor(ColorType color) noexcept { return color < ColorType::NoColor; }

/// The colour that this one hits weakly; `NoColor` for no basic colour.
ColorType GetWeakColor(ColorType color) noexcept;
/// The colour that this one hits strongly; `NoColor` for no basic colour.
ColorType GetStrongColor(ColorType color) noexcept;

/// The attack stat of the colour. Anything but a basic colour is reported and gives `RedAttack`.
CharacterStatType GetColorCharacterStatType(ColorType color);

}  // namespace Havrel
