#pragma once

#include "engine/objects/Component.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A share by which a stat rises or falls: "+25 %". It hides when there is none.
class StatBonus final : public Component {
public:
    static void Build(Builder<StatBonus>& ui);

    void Show(double bonusAmount, bool isPositive) const;

private:
    Wired<TextComponent> _value;
};

}  // namespace Havrel
