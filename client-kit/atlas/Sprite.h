#pragma once

#include <memory>
#include <string>

#include "core/events/Event.h"
#include "engine/textures/Sprite.h"
#include "engine/textures/Texture.h"

namespace Brannoc::DynamicSpriteAtlas {

/// One source texture in an `Atlas`.
class Sprite {
public:
    using TexturePtr = std::shared_ptr<const Texture>;

    Sprite(TexturePtr source, TexturePtr secondary, TexturePtr packedSecondary)
        : Name(source->Name()),
          SourceTexture(std::move(source)),
          SecondaryTexture(std::move(secondary)),
          _packedSecondary(std::move(packedSecondary)) {}

    /// None until a repack has placed it.
    const std::shared_ptr<const Ostrel::Sprite>& PackedSprite() const noexcept { return _packedSprite; }
    /// The whole texture; its region is that of the packed sprite.
    const TexturePtr& PackedSecondary() const noexcept { return _packedSecondary; }

    const std::string Name;
    const TexturePtr SourceTexture;
    const TexturePtr SecondaryTexture;

    Event<Sprite&> OnSpriteUpdated;

private:
    friend class Atlas;

    std::shared_ptr<const Ostrel::Sprite> _packedSprite;
    TexturePtr _packedSecondary;
};

}  // namespace Brannoc::DynamicSpriteAtlas
