#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/Color.h"
#include "engine/textures/TextureFormat.h"

namespace Ostrel {

/// Blocks that make no sense come out magenta. Fails when there are too few.
std::vector<Color32> DecodeAstc(std::span<const std::uint8_t> blocks, int width, int height,
                                TextureFormat format);

/// For whoever publishes images; the game itself only reads them.
std::vector<std::uint8_t> EncodeAstc(std::span<const Color32> pixels, int width, int height,
                                     TextureFormat format);

}  // namespace Ostrel
