/*
 * Looks up how a format packs its pixels and works out from that how many bytes a picture takes.
 * Formats missing from the table, such as None, end in the exception.
 */
#include "engine/textures/TextureFormat.h"

#include <fmt/core.h>
#include <utility>

#include "core/errors/Errors.h"

namespace Ostrel {

TextureBlock TextureBlock::Of(TextureFormat format) {
    using enum TextureFormat;
    static constexpr std::pair<TextureFormat, TextureBlock> blocks[] = {
        {Rgba32, {1, 1, 4}},     {PvrtcRgb2, {8, 4, 8}},    {PvrtcRgba2, {8, 4, 8}},  {PvrtcRgb4, {4, 4, 8}},
        {PvrtcRgba4, {4, 4, 8}}, {EtcRgb4, {4, 4, 8}},      {Etc2Rgb, {4, 4, 8}},     {Etc2Rgba1, {4, 4, 8}},
        {Etc2Rgba8, {4, 4, 16}}, {Astc4X4, {4, 4, 16}},     {Astc5X5, {5, 5, 16}},    {Astc6X6, {6, 6, 16}},
        {Astc8X8, {8, 8, 16}},   {Astc10X10, {10, 10, 16}}, {Astc12X12, {12, 12, 16}}};
    for (const auto& [known, block] : blocks) {
        if (known == format) return block;
    }
    throw ArgumentException(fmt::format("There is no texture format {}.", static_cast<int>(format)));
}

// Sides are rounded up to whole blocks: 10 by 10 pixels in Astc4X4 take 3 by 3 blocks of 16 bytes,
// 144 in all. The cast makes the products std::size_t, not int.
std::size_t TextureBlock::BytesFor(int width, int height) const noexcept {
    return static_cast<std::size_t>((width + Width - 1) / Width) * ((height + Height - 1) / Height) * Bytes;
}

}  // namespace Ostrel
