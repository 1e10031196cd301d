#pragma once

#include <memory>

#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "engine/text/Label.h"
#include "engine/textures/Sprite.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

/// How many gems of its weak colour have hit the boss in this turn, and how many stun it.
class RaidBossStunCounter final : public Component {
public:
    static void Build(Builder<RaidBossStunCounter>& ui);

    void SetupRaidBossStunCounter(std::shared_ptr<const Sprite> gem, int nbOfTilesToStun);
    void Set(int value);
    void Reset() { Set(0); }
    void Increment() { Set(_currentValue + 1); }

private:
    Wired<Label> _counterText;
    Wired<Image> _gemIcon;
    int _currentValue = 0;
    int _nbOfHitsRequiredToStun = 0;
};

}  // namespace Havrel
