#pragma once

#include <cstdint>

#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/text/Label.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A countdown for a node's sign, with a ring that empties.
class LivingWorldNodeTimer final : public Component {
public:
    static void Build(Builder<LivingWorldNodeTimer>& ui);

    void SetTimer(std::int64_t msRemaining, std::int64_t msMax) const;

private:
    Wired<Label> _timerText;
    Wired<Image> _timerRadial;
};

}  // namespace Havrel
