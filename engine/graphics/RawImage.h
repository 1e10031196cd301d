#pragma once

#include "engine/graphics/Graphic.h"

namespace Ostrel {

/// Stretches a whole texture over its rectangle, such as one that a video plays into. Without one it shows
/// that of its material.
class RawImage : public Graphic {
public:
    const std::shared_ptr<const Texture>& GetTexture() const noexcept { return _texture; }
    void SetTexture(std::shared_ptr<const Texture> texture) noexcept { _texture = std::move(texture); }

    const Texture* MainTexture() const override { return _texture.get(); }

private:
    std::shared_ptr<const Texture> _texture;
};

}  // namespace Ostrel
