#pragma once

#include "client-kit/assets/LatestLoad.h"
#include "data/StatusEffectConfig.h"
#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "engine/rendering/SpriteRenderer.h"
#include "models/battle/abilities/StatusEffect.h"

namespace Havrel {

/// The icon of a status that floats up from a character.
class StatusEffectVfx final : public Component {
public:
    Wired<SpriteRenderer> Icon;

    /// The icon stays empty unless it can be loaded.
    void Initialize(const StatusEffect& effect, const StatusEffectConfig& config);

private:
    LatestLoad _load;
};

}  // namespace Havrel
