/*
 * Draws a list's triangles into a bitmap on the processor, touching only the squares that differ.
 * Those are first filled with the background, then each batch is laid over them from back to
 * front. A triangle is taken row by row: its two edges give the ends of the row, and between them
 * the place in the bitmap and the tint advance by even steps. Colours carry their alpha multiplied
 * in, so one formula serves for covering and for adding light.
 */
#include "engine/drawing/Rasterize.h"

#include <algorithm>
#include <array>

#include "engine/drawing/Changes.h"
#include "engine/drawing/DrawList.h"

namespace Ostrel {

namespace {

using Pixel = Bitmap::Pixel;
using Corner = DrawList::Corner;

// Two of a pixel's four parts are worked on at once, with 8 bits of room above each.
constexpr Pixel EvenParts = 0x00FF00FF;

/// The share of the second is in 256ths.
Pixel Mix(Pixel a, Pixel b, unsigned share) noexcept {
    // A product is at most 255 * 256 = 65280 and stays within its 16 bits, so the two parts don't
    // disturb each other.
    const Pixel even = (a & EvenParts) * (256 - share) + (b & EvenParts) * share;
    const Pixel odd = (a >> 8 & EvenParts) * (256 - share) + (b >> 8 & EvenParts) * share;
    // The odd parts were shifted down before multiplying, so their results already lie in the
    // right bytes.
    return (even >> 8 & EvenParts) | (odd & ~EvenParts);
}

// One is added to the tint so that 255 changes nothing: 200 * 256 >> 8 is 200 again, while a tint
// of 127 gives 100.
Pixel Tinted(Pixel pixel, Pixel tint) noexcept {
    const auto part = [=](int shift) {
        return (pixel >> shift & 0xFF) * ((tint >> shift & 0xFF) + 1) >> 8 << shift;
    };
    return part(0) | part(8) | part(16) | part(24);
}

// An alpha of 0 leaves the back whole, and one of 255 leaves nothing of it. A part of 100 with
// alpha 0 over 200 makes 300; its ninth bit is spread over the byte and gives 255.
Pixel Over(Pixel front, Pixel back) noexcept {
    const Pixel rest = 256 - (front >> 24);
    const auto add = [rest](Pixel a, Pixel b) {
        const Pixel sum = (a & EvenParts) + ((b & EvenParts) * rest >> 8 & EvenParts);
        return (sum | (sum >> 8 & 0x00010001) * 0xFF) & EvenParts;  // added light stops at white
    };
    return add(front, back) | add(front >> 8, back >> 8) << 8;
}

/// Reads a bitmap between its pixels, at places in 65536ths of a pixel.
struct Sampler {
    const Pixel* Pixels;
    int Width;
    int Height;

    Pixel At(int u, int v) const noexcept {
        // At the last column or row the fraction becomes 0, so no neighbour beyond the bitmap is
        // read.
        u = std::clamp(u, 0, (Width - 1) << 16);
        v = std::clamp(v, 0, (Height - 1) << 16);
        const unsigned right = u >> 8 & 0xFF;
        const unsigned down = v >> 8 & 0xFF;
        const Pixel* const upper = Pixels + (v >> 16) * Width + (u >> 16);
        const Pixel* const lower = down ? upper + Width : upper;
        const int next = right != 0;
        // Mixing equal colours gives the same colour, so this merely saves work.
        if (upper[0] == upper[next] && lower[0] == lower[next] && upper[0] == lower[0]) return upper[0];
        return Mix(Mix(upper[0], upper[next], right), Mix(lower[0], lower[next], right), down);
    }
};

/// What changes evenly across a triangle, in 65536ths: the place in the bitmap and the four parts of the
/// tint.
using Values = std::array<int, 6>;

// Where an edge crosses the middle of a row. The values are in the order of `Values`, with the
// tint as blue, green, red and alpha, from the lowest byte of a pixel up.
struct EdgePoint {
    float X;
    std::array<float, 6> Values;
};

class Rasterizer {
public:
    // Without a picture, a single white pixel is read everywhere and the tint alone gives the
    // colour.
    Rasterizer(Bitmap& target, const Changes& changes, const Bitmap* picture) noexcept
        : _target(target),
          _changes(changes),
          _sampler(picture ? Sampler{picture->Pixels().data(), picture->Width(), picture->Height()}
                           : Sampler{&White, 1, 1}) {}

    void Draw(const Corner* corners) noexcept {
        std::array sorted{corners, corners + 1, corners + 2};
        std::ranges::sort(sorted, {}, [](const Corner* corner) { return corner->Position.Y; });
        const auto [top, middle, bottom] = sorted;
        const int end = FirstPixel(bottom->Position.Y, _target.Height());
        for (int row = FirstPixel(top->Position.Y, _target.Height()); row < end; ++row) {
            const auto runs = _changes.RunsAt(row);
            if (runs.empty()) continue;
            const float y = static_cast<float>(row) + 0.5f;
            const EdgePoint a = Along(*top, *bottom, y);
            // The edge from top to bottom spans all rows; the other side changes at the middle
            // corner. An edge without height is never asked, as no row's middle lies between its
            // ends.
            const EdgePoint b = y < middle->Position.Y ? Along(*top, *middle, y) : Along(*middle, *bottom, y);
            for (const Changes::Run& run : runs)
                a.X < b.X ? DrawRow(row, run, a, b) : DrawRow(row, run, b, a);
        }
    }

private:
    static constexpr Pixel White = 0xFFFFFFFF;
    /// Half a pixel, less half a step of the sampler, which rounds down.
    static constexpr float ToMiddle = 0.5f - 0.5f / 256;

    /// The first one whose middle isn't before the place.
    static int FirstPixel(float place, int count) noexcept {
        // A place of 2.5 gives 2, one of 2.6 gives 3. Triangles that share an edge thus neither
        // leave a gap nor draw a pixel twice, as one ends where the other begins.
        return std::clamp(static_cast<int>(std::ceil(place - 0.5f)), 0, count);
    }

    EdgePoint Along(const Corner& from, const Corner& to, float y) const noexcept {
        const float share = InverseLerp(from.Position.Y, to.Position.Y, y);
        const auto mix = [share](float a, float b) { return a + (b - a) * share; };
        // The tint gets 0.5 on top because `TintOf` cuts off fractions. For U at 0.375 in a bitmap
        // 4 wide, the place is about 1.002, which the sampler reads as exactly pixel 1.
        return {mix(from.Position.X, to.Position.X),
                {mix(from.Uv.X, to.Uv.X) * _sampler.Width - ToMiddle,
                 mix(from.Uv.Y, to.Uv.Y) * _sampler.Height - ToMiddle, mix(from.Tint.B, to.Tint.B) + 0.5f,
                 mix(from.Tint.G, to.Tint.G) + 0.5f, mix(from.Tint.R, to.Tint.R) + 0.5f,
                 mix(from.Tint.A, to.Tint.A) + 0.5f}};
    }

    static Pixel TintOf(const Values& at) noexcept {
        const auto part = [&](int i) { return static_cast<Pixel>(at[2 + i] >> 16 & 0xFF) << 8 * i; };
        return part(0) | part(1) | part(2) | part(3);
    }

    void DrawRow(int row, Changes::Run run, const EdgePoint& left, const EdgePoint& right) noexcept {
        const int origin = FirstPixel(left.X, _target.Width());
        const int first = std::max(origin, run.Begin);
        const int end = std::min(FirstPixel(right.X, _target.Width()), run.End);
        if (first >= end) return;

        Values at;
        Values step;
        for (std::size_t i = 0; i < at.size(); ++i) {
            // A row narrower than a pixel holds at most one pixel's middle. Dividing by its tiny
            // width could give steps too large for an int.
            const float slope = (right.Values[i] - left.Values[i]) / std::max(right.X - left.X, 1.f);
            step[i] = static_cast<int>(slope * 65536);
            // From the same pixel whatever the run, or a part that is drawn again would show in its shades.
            at[i] = static_cast<int>((left.Values[i] + slope * (origin + 0.5f - left.X)) * 65536) +
                    step[i] * (first - origin);
        }
        const bool isShaded = (step[2] | step[3] | step[4] | step[5]) != 0;

        const Sampler sampler = _sampler;
        Pixel tint = TintOf(at);
        Pixel* const pixels = _target.Pixels().data() + row * _target.Width();
        for (int x = first; x < end; ++x, at[0] += step[0], at[1] += step[1]) {
            Pixel color = sampler.At(at[0], at[1]);
            if (tint != White) color = Tinted(color, tint);
            // The whole colour is tested, not its alpha, since a colour without alpha still adds
            // light.
            if (color != 0) pixels[x] = color >> 24 == 0xFF ? color : Over(color, pixels[x]);
            if (!isShaded) continue;
            for (std::size_t i = 2; i < at.size(); ++i)
                at[i] += step[i];
            tint = TintOf(at);
        }
    }

    Bitmap& _target;
    const Changes& _changes;
    Sampler _sampler;
};

}  // namespace

// Changes that have seen no picture before report all of it as different.
void Rasterize(const DrawList& list, Bitmap& target) {
    Changes all;
    all.Find(list);
    Rasterize(list, all, target);
}

// The changes must have been found for this very list, and the target must still hold the picture
// they were compared with, because pixels outside the runs stay as they are.
void Rasterize(const DrawList& list, const Changes& changes, Bitmap& target) {
    if (target.Width() != list.Width() || target.Height() != list.Height())
        target = Bitmap(list.Width(), list.Height());
    const Pixel background = Bitmap::Pack(Color32::From(list.Background()));
    // Without this, translucent triangles would be laid over their own former result and grow
    // denser with each picture.
    for (int row = 0; row < target.Height(); ++row) {
        Pixel* const pixels = target.Pixels().data() + row * target.Width();
        for (const Changes::Run& run : changes.RunsAt(row))
            std::fill(pixels + run.Begin, pixels + run.End, background);
    }
    for (const DrawList::Batch& batch : list.Batches()) {
        Rasterizer rasterizer(target, changes, batch.Picture.get());
        for (int i = 0; i < batch.Count; i += 3)
            rasterizer.Draw(&list.Corners()[batch.First + i]);
    }
}

}  // namespace Ostrel
