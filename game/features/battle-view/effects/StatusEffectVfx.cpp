/*
 * Shows the icon of the first of a status's tags that the config knows, and leaves it empty until
 * the sprite has loaded.
 */
#include "game/features/battle-view/effects/StatusEffectVfx.h"

#include <cstdint>

#include "client-kit/assets/BundledReference.h"
#include "data/SpriteDataRef.h"
#include "data/StatusEffectsInfo.h"
#include "data/status-effects/StatusEffectInfos.h"
#include "engine/textures/Sprite.h"

namespace Havrel {

void StatusEffectVfx::Initialize(const StatusEffect& effect, const StatusEffectConfig& config) {
    Icon->SetSprite(nullptr);
    // Ends the load of an earlier use, so that its sprite can't arrive late and replace the new
    // icon.
    _load.Drop();
    for (const std::int32_t tag : effect.Tags()) {
        if (const StatusEffectsInfo* const info = GetStatusEffectInfoFromTag(config, tag))
            return _load.Start(this, SpriteBundledRef(info->IconSprite),
                               [this](const AssetPtr<Sprite>& sprite) { Icon->SetSprite(sprite); });
    }
}

}  // namespace Havrel
