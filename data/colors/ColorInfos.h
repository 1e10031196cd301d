#pragma once

#include "data/CharacterStatType.h"
#include "data/ColorType.h"
#include "engine/math/Color.h"

namespace Havrel {

struct ColorConfig;
struct ColorInfo;
struct ColorStruct;

Color GetOstrelColor(const ColorStruct& color) noexcept;
ColorStruct ToColorStruct(const Color& color);

/// How a colour is shown. It has to be in the configuration.
const ColorInfo& GetColorInfo(const ColorConfig& config, ColorType color);

/// The colour that attacks with the stat, or null.
const ColorInfo* GetColorInfo(const ColorConfig& config, CharacterStatType attackStat) noexcept;
/// The same, with blue for a stat that no colour attacks with.
ColorType GetColorType(const ColorConfig& config, CharacterStatType attackStat) noexcept;

}  // namespace Havrel
