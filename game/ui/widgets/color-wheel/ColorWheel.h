#pragma once

#include <vector>

#include "data/ColorType.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/color-wheel/ColorStats.h"

namespace Havrel {

struct ColorConfig;

/// How an attack is spread over the colours: a ring with the largest share first and the leading gem in its
/// middle, beside the five values.
class ColorWheel final : public Component {
public:
    static void Build(Builder<ColorWheel>& ui);

    void Setup(const ColorConfig& colorConfig, ColorType characterColor, const AttackByColor& attacks) const;
    /// The slices follow the base values.
    void SetupWithStats(const ColorConfig& colorConfig, ColorType characterColor,
                        const ModifiedAttackByColor& attacks) const;
    void SetEmpty() const;

private:
    void SetupColorWheelPortions(const ColorConfig& colorConfig, ColorType characterColor,
                                 const AttackByColor& attacks) const;
    void ShowSlices(std::size_t count) const;

    Wired<ImageComponent> _colorWheelGem;
    Wired<Image> _colorWheelGemGlow;
    // One of each for a slice. It is filled from the top to its end, and lies behind the slices before it.
    std::vector<Wired<Image>> _colorWheelRadar;
    std::vector<Wired<Image>> _colorWheelPortions;
    std::vector<Wired<Image>> _colorWheelEndIndicators;
    Wired<ColorStats> _values;
};

}  // namespace Havrel
