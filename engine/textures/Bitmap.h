#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/Color.h"

namespace Ostrel {

/// Pixels as they are painted and drawn: rows from the top, each pixel 0xAARRGGBB with the alpha multiplied
/// into the colour, so that filtering leaves no dark fringes.
class Bitmap {
public:
    using Pixel = std::uint32_t;

    static Pixel Pack(Color32 color) noexcept;
    static Color32 Unpack(Pixel pixel) noexcept;

    Bitmap(int width, int height, Color fill = Color::Clear());

    int Width() const noexcept { return _width; }
    int Height() const noexcept { return _height; }

    std::span<Pixel> Pixels() noexcept { return _pixels; }
    std::span<const Pixel> Pixels() const noexcept { return _pixels; }

    /// Counted from the lower left, as everywhere outside this class.
    Color32 At(int x, int y) const;

    /// Half as wide and high, but at least one pixel.
    Bitmap Halved() const;
    Bitmap Greyed() const;
    void Blur(int radiusX, int radiusY);

private:
    int _width;
    int _height;
    std::vector<Pixel> _pixels;
};

}  // namespace Ostrel
