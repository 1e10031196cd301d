/*
 * Finds out which parts of a picture must be drawn again. The picture is cut into squares, and
 * each gets an exact and a rough number, mixed from the triangles whose bounds touch it. Compare
 * sets these against what was last drawn and joins differing neighbours in a row into runs. The
 * current squares, those of the call before and those last drawn live on between calls, so the
 * result depends on the pictures seen earlier.
 */
#include "engine/drawing/Changes.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <string_view>

#include "engine/drawing/DrawList.h"

namespace Ostrel {

namespace {

// The order of calls matters, as it does for triangles that overlap. The shift brings high bits
// down, since a multiplication only carries upwards.
std::uint64_t Mix(std::uint64_t number, std::uint64_t next) noexcept {
    const std::uint64_t mixed = (number ^ next) * 0x9E3779B97F4A7C15;
    return mixed ^ mixed >> 32;
}

// Hashes the raw bytes, so a Corner must have no padding.
std::uint64_t NumberOf(std::span<const DrawList::Corner, 3> triangle) {
    const auto bytes = std::as_bytes(triangle);
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

/// Its place counts once, so that all of it changes at the same time.
std::uint64_t RoughNumberOf(std::span<const DrawList::Corner, 3> triangle, Vector2 low) {
    // At two steps to the pixel, 10.0 and 10.2 both round to 20, while 10.3 gives 21.
    constexpr float StepsInAPixel = 2;
    constexpr float StepsInATexture = 512;
    // Drops the low three bits of each channel: 200 and 207 count as the same, 208 doesn't.
    constexpr std::uint32_t TintBits = 0xF8F8F8F8;
    std::uint64_t number = 0;
    const auto add = [&number](Vector2 place, float steps) {
        const auto round = [steps](float value) {
            return static_cast<std::uint32_t>(std::lround(value * steps));
        };
        number = Mix(number, std::uint64_t{round(place.X)} << 32 | round(place.Y));
    };
    add(low, StepsInAPixel);
    for (const auto& [position, tint, uv] : triangle) {
        add(position - low, StepsInAPixel);
        add(uv, StepsInATexture);
        number = Mix(number, std::bit_cast<std::uint32_t>(tint) & TintBits);
    }
    return number;
}

}  // namespace

void Changes::Find(const DrawList& list, Care care) {
    _columns = (list.Width() + Side - 1) / Side;
    _rows = (list.Height() + Side - 1) / Side;
    // Has to come before Describe, which overwrites _squares.
    _squares.swap(_former);
    Describe(list);
    Compare(list.Width(), care);
}

void Changes::Describe(const DrawList& list) {
    const Color32 background = Color32::From(list.Background());
    // With the size, so that pictures of two sizes have no square in common.
    const std::uint64_t blank = Mix(Bitmap::Pack(background), Mix(list.Width(), list.Height()));
    _squares.assign(static_cast<std::size_t>(_columns * _rows), {blank, blank});
    const auto batches = list.Batches();
    _pictures.clear();
    const auto squareAt = [](float place, int count) {
        // What lies outside the picture counts for the squares at its edge, which costs at most
        // some needless drawing.
        return std::clamp(static_cast<int>(place) / Side, 0, count - 1);
    };
    for (const DrawList::Batch& batch : batches) {
        // Held until the next call: only the address goes into the numbers, and that of a freed
        // picture could be given to a new one.
        _pictures.push_back(batch.Picture);
        const auto picture = reinterpret_cast<std::uintptr_t>(batch.Picture.get());
        for (int i = 0; i < batch.Count; i += 3) {
            const auto triangle = list.Corners().subspan(batch.First + i).first<3>();
            const auto [a, b, c] =
                std::array{triangle[0].Position, triangle[1].Position, triangle[2].Position};
            const Vector2 low = Min(Min(a, b), c);
            const Vector2 high = Max(Max(a, b), c);
            const std::uint64_t exact = Mix(NumberOf(triangle), picture);
            const std::uint64_t rough = Mix(RoughNumberOf(triangle, low), picture);
            for (int row = squareAt(low.Y, _rows); row <= squareAt(high.Y, _rows); ++row) {
                for (int column = squareAt(low.X, _columns); column <= squareAt(high.X, _columns); ++column) {
                    Square& square = _squares[static_cast<std::size_t>(row * _columns + column)];
                    square = {Mix(square.Exact, exact), Mix(square.Rough, rough)};
                }
            }
        }
    }
}

void Changes::Compare(int width, Care care) {
    const bool isFirst = _drawn.size() != _squares.size();
    _drawn.resize(_squares.size());
    _runs.clear();
    _starts.clear();
    std::size_t square = 0;
    for (int row = 0; row < _rows; ++row) {
        _starts.push_back(_runs.size());
        bool goesOn = false;
        for (int column = 0; column < _columns; ++column, ++square) {
            const Square& now = _squares[square];
            Square& drawn = _drawn[square];
            // Puts off a small change while the square is still changing. If A is drawn and B
            // follows with the same rough number, B waits; when the next call finds B again, the
            // square has come to rest and is drawn exactly.
            const bool waits = care == Care::Rough && now.Rough == drawn.Rough &&
                               _former.size() == _squares.size() && now.Exact != _former[square].Exact;
            const bool differs = isFirst || (now.Exact != drawn.Exact && !waits);
            // Left alone while a change waits, so that slow drift adds up against what was really
            // drawn.
            if (differs) drawn = now;
            // With a Side of 32 and a width of 100, changed squares 1 to 3 make one run from 32 to
            // 100.
            if (differs && !goesOn) _runs.push_back({column * Side, 0});
            if (differs) _runs.back().End = std::min((column + 1) * Side, width);
            goesOn = differs;
        }
    }
    // Closes the last row: the runs of a row go from its own start up to that of the next, and a
    // row without changes has both equal.
    _starts.push_back(_runs.size());
}

}  // namespace Ostrel
