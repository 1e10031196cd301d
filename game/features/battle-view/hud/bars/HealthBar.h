#pragma once

#include "game/features/battle-view/hud/bars/Bar.h"

namespace Havrel {

/// A bar in five segments that also shows its points.
class HealthBar final : public Bar {
public:
    static void Build(Builder<HealthBar>& ui);

    /// From green over yellow to red as it empties.
    bool UseMultiColor = false;

private:
    void SetPercentage(float ratio) override;

    Wired<Label> _textualValue;
};

}  // namespace Havrel
