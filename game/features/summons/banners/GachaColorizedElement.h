#pragma once

#include "data/ColorType.h"
#include "data/live-events/rewards/GachaEvent.h"
#include "engine/objects/Component.h"

namespace Havrel {

/// Tints the image of its object with the colour of a banner.
class GachaColorizedElement final : public Component {
public:
    /// All on and below the object, also inactive ones.
    static void SetColors(const GameObject& root, GachaColor color);

    /// Leaves its transparency.
    void SetColor(GachaColor color) const;
};

GachaColor GetEquivalentColor(ColorType color) noexcept;

}  // namespace Havrel
