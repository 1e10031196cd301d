#pragma once

#include <cstddef>

#include "core/Namespaces.h"

namespace Ostrel {

/// How the bytes of a texture hold its pixels. Stored files hold these numbers.
enum class TextureFormat {
    None = 0,
    Rgba32 = 4,
    PvrtcRgb2 = 30,
    PvrtcRgba2 = 31,
    PvrtcRgb4 = 32,
    PvrtcRgba4 = 33,
    EtcRgb4 = 34,
    Etc2Rgb = 45,
    Etc2Rgba1 = 46,
    Etc2Rgba8 = 47,
    Astc4X4 = 48,
    Astc5X5 = 49,
    Astc6X6 = 50,
    Astc8X8 = 51,
    Astc10X10 = 52,
    Astc12X12 = 53
};

/// Every format packs blocks of so many pixels into so many bytes.
struct TextureBlock {
    int Width;
    int Height;
    int Bytes;

    /// Fails for a format that isn't known.
    static TextureBlock Of(TextureFormat format);

    std::size_t BytesFor(int width, int height) const noexcept;
};

constexpr bool IsAstc(TextureFormat format) noexcept {
    return format >= TextureFormat::Astc4X4 && format <= TextureFormat::Astc12X12;
}

}  // namespace Ostrel
