/*
 * Stores premultiplied pixels and filters them with whole numbers. Halving and blurring share one
 * method: Spread widens a pixel so that its four parts can be added at once, and Mean divides the
 * sums and packs them again. Rows lie from the top in memory, and only At turns them over for
 * callers.
 */
#include "engine/textures/Bitmap.h"

#include <algorithm>

#include "core/errors/Errors.h"

namespace Ostrel {

namespace {

using Pixel = Bitmap::Pixel;

/// Gives each of the four parts 16 bits, so that up to 257 pixels are summed in one number.
constexpr std::uint64_t Spread(Pixel pixel) noexcept {
    // Blue stays at bit 0 and red at 16, while green moves to 32 and alpha to 48; Mean collects
    // them from there. 257 * 255 = 65535 just fits into 16 bits.
    return (pixel & 0x00FF00FF) | std::uint64_t{pixel & 0xFF00FF00} << 24;
}

constexpr Pixel Mean(std::uint64_t sum, unsigned count) noexcept {
    // Multiplies by a rounded reciprocal instead of dividing four times: for 4 pixels the factor
    // is 16384, for 3 it is 21845.
    const unsigned factor = (65536 + count / 2) / count;
    const auto part = [&](int shift) {
        return std::min(static_cast<Pixel>(((sum >> shift & 0xFFFF) * factor + 32768) >> 16), 255u);
    };
    return part(0) | part(32) << 8 | part(16) << 16 | part(48) << 24;
}

// Blurs one row (stride 1) or one column (stride of the width) in place. The line is copied first,
// because the window still needs old values that have been overwritten; beyond the ends the edge
// pixel repeats.
void BoxBlur(Pixel* first, int count, int stride, int radius, std::vector<std::uint64_t>& line) {
    line.resize(count);
    for (int i = 0; i < count; ++i)
        line[i] = Spread(first[i * stride]);
    const auto at = [&](int i) { return line[std::clamp(i, 0, count - 1)]; };

    std::uint64_t sum = 0;
    for (int i = -radius; i <= radius; ++i)
        sum += at(i);
    for (int i = 0; i < count; ++i) {
        first[i * stride] = Mean(sum, 2 * radius + 1);
        // Slides the window by one pixel, so the cost doesn't grow with the radius. For 10, 20, 30
        // and radius 1 the sum starts as 10 + 10 + 20 = 40, then becomes 40 - 10 + 30 = 60.
        sum = sum - at(i - radius) + at(i + radius + 1);
    }
}

}  // namespace

Pixel Bitmap::Pack(Color32 color) noexcept {
    const auto part = [&](Pixel value) { return (value * color.A + 127) / 255; };
    return Pixel{color.A} << 24 | part(color.R) << 16 | part(color.G) << 8 | part(color.B);
}

// Doesn't fully undo Pack: 200 at alpha 128 is stored as 100 and comes back as 199. At alpha 0 the
// colour is lost, and there would be a division by zero.
Color32 Bitmap::Unpack(Pixel pixel) noexcept {
    const Pixel alpha = pixel >> 24;
    if (alpha == 0) return {};
    const auto part = [&](int shift) {
        return static_cast<std::uint8_t>(std::min(((pixel >> shift & 0xFF) * 255 + alpha / 2) / alpha, 255u));
    };
    return {part(16), part(8), part(0), static_cast<std::uint8_t>(alpha)};
}

Bitmap::Bitmap(int width, int height, Color fill) : _width(width), _height(height) {
    if (width < 1 || height < 1) throw ArgumentException("A bitmap needs at least one pixel.");
    _pixels.assign(static_cast<std::size_t>(width) * height, Pack(Color32::From(fill)));
}

Color32 Bitmap::At(int x, int y) const {
    if (x < 0 || x >= _width || y < 0 || y >= _height) throw ArgumentException("There is no such pixel.");
    return Unpack(_pixels[(_height - 1 - y) * _width + x]);
}

// At an odd edge the last row or column counts twice: 5 pixels become 3, the third from column 4
// alone.
Bitmap Bitmap::Halved() const {
    Bitmap half((_width + 1) / 2, (_height + 1) / 2);
    Pixel* to = half._pixels.data();
    for (int y = 0; y < _height; y += 2) {
        const Pixel* const upper = &_pixels[y * _width];
        const Pixel* const lower = y + 1 < _height ? upper + _width : upper;
        for (int x = 0; x < _width; x += 2) {
            const int next = std::min(x + 1, _width - 1);
            *to++ = Mean(Spread(upper[x]) + Spread(upper[next]) + Spread(lower[x]) + Spread(lower[next]), 4);
        }
    }
    return half;
}

Bitmap Bitmap::Greyed() const {
    Bitmap grey = *this;
    for (Pixel& pixel : grey._pixels) {
        // The weights add up to 256, hence the shift by 8. The colours are premultiplied, so the
        // grey can't exceed the alpha.
        const Pixel light =
            (77 * (pixel >> 16 & 0xFF) + 150 * (pixel >> 8 & 0xFF) + 29 * (pixel & 0xFF)) >> 8;
        pixel = (pixel & 0xFF000000) | light * 0x010101;
    }
    return grey;
}

// Each box gets a third of the radius, rounded up: 10 gives 4. The cap of 127 keeps the window at
// 255 pixels, within what Spread can sum. A radius of 0 or less leaves that direction alone.
void Bitmap::Blur(int radiusX, int radiusY) {
    // Three boxes in a row come close to a bell.
    const auto box = [](int radius) { return std::clamp((radius + 2) / 3, 0, 127); };
    std::vector<std::uint64_t> line;
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; radiusX > 0 && y < _height; ++y)
            BoxBlur(&_pixels[y * _width], _width, 1, box(radiusX), line);
        for (int x = 0; radiusY > 0 && x < _width; ++x)
            BoxBlur(&_pixels[x], _height, _width, box(radiusY), line);
    }
}

}  // namespace Ostrel
