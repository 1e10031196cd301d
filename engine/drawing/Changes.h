#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/textures/Bitmap.h"

namespace Ostrel {

class DrawList;

/// Finds out where a picture differs from the one before, so that only that has to be drawn. It looks at
/// squares: one differs unless the very same triangles touch it.
class Changes {
public:
    /// Of a square, in pixels.
    static constexpr int Side = 32;

    /// Squares side by side, from the first pixel to behind the last.
    struct Run {
        int Begin;
        int End;
    };

    /// Compares with the list of the last call. All of the first picture differs, and of one with another
    /// size.
    void Find(const DrawList& list);
    /// The next picture counts as the first.
    void Forget() noexcept { _squares.clear(); }

    bool AreNone() const noexcept { return _runs.empty(); }
    /// Those that a row of pixels runs through.
    std::span<const Run> RunsAt(int row) const noexcept {
        const std::size_t* const start = &_starts[static_cast<std::size_t>(row / Side)];
        return std::span(_runs).subspan(start[0], start[1] - start[0]);
    }

private:
    void Describe(const DrawList& list);
    void Compare(int width);

    int _columns = 0;
    int _rows = 0;
    /// What touches each square, boiled down to a number.
    std::vector<std::uint64_t> _squares;
    std::vector<std::uint64_t> _former;
    std::vector<Run> _runs;
    std::vector<std::size_t> _starts{0};  // in `_runs`, for each row of squares and behind the last
    /// Pictures are told apart by their addresses, which nothing else may get in the meantime.
    std::vector<std::shared_ptr<const Bitmap>> _pictures;
};

}  // namespace Ostrel
