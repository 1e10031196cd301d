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

    enum class Care {
        Exact,
        /// What is on its way waits until it has come half a pixel further, or to rest.
        Rough
    };

    /// Compares with what was drawn of the lists before. All of the first picture differs, and of one with
    /// another size.
    void Find(const DrawList& list, Care care = Care::Exact);
    /// The next picture counts as the first.
    void Forget() noexcept { _drawn.clear(); }

    bool AreNone() const noexcept { return _runs.empty(); }
    /// Those that a row of pixels runs through.
    std::span<const Run> RunsAt(int row) const noexcept {
        const std::size_t* const start = &_starts[static_cast<std::size_t>(row / Side)];
        return std::span(_runs).subspan(start[0], start[1] - start[0]);
    }

private:
    /// What touches a square, boiled down to numbers.
    struct Square {
        std::uint64_t Exact;
        std::uint64_t Rough;
    };

    void Describe(const DrawList& list);
    void Compare(int width, Care care);

    int _columns = 0;
    int _rows = 0;
    std::vector<Square> _squares;
    std::vector<Square> _former;
    std::vector<Square> _drawn;
    std::vector<Run> _runs;
    std::vector<std::size_t> _starts{0};  // in `_runs`, for each row of squares and behind the last
    /// Pictures are told apart by their addresses, which nothing else may get in the meantime.
    std::vector<std::shared_ptr<const Bitmap>> _pictures;
};

}  // namespace Ostrel
