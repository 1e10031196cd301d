#pragma once

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/textures/RenderTexture.h"

namespace Havrel {

/// Gives a pass a texture of a share of the target's size. It is made anew only when that changes.
inline void FitWorkTexture(std::shared_ptr<RenderTexture>& texture, const RenderTextureDescriptor& target,
                           float scale) {
    const auto scaled = [scale](int size) {
        return std::max(static_cast<int>(std::nearbyint(static_cast<float>(size) * scale)), 1);
    };
    const RenderTextureDescriptor wanted{scaled(target.Width), scaled(target.Height)};
    if (!texture || texture->Descriptor() != wanted) texture = std::make_shared<RenderTexture>(wanted);
}

}  // namespace Havrel
