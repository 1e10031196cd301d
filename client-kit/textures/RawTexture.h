#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/textures/Texture.h"

namespace Brannoc {

/// The containers' formats bear the engine's numbers.
using PvrTextureFormat = TextureFormat;

/// A texture as a file has it. Nothing of it has been checked.
struct RawTexture {
    static RawTexture Of(const Texture& texture);

    /// Fails for a size or format that no texture can have, and for too little data.
    std::shared_ptr<Texture> Create(bool mipChain, bool linear, std::string name) const;

    std::uint32_t Width = 0;
    std::uint32_t Height = 0;
    PvrTextureFormat Format = PvrTextureFormat::None;
    std::string Data;
};

}  // namespace Brannoc
