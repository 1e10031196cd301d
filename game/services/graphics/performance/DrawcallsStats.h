/*
 * Keeps running figures for draw calls per frame, so no frame has to be stored.
 */
#pragma once

#include <algorithm>
#include <cstdint>

#include "core/Namespaces.h"

namespace Havrel {

/// Of the frames that were added; all 0 without any.
class DrawcallsStats {
public:
    void AddFrame(int count) noexcept {
        // The first frame sets the minimum, which would otherwise stay at its initial 0. Frames of
        // 30, 10 and 20 give 10, 30 and an average of 60 / 3 = 20.
        _min = _framesCount == 0 ? count : std::min(count, _min);
        _max = std::max(count, _max);
        _drawcallTotal += count;
        ++_framesCount;
    }

    float Min() const noexcept { return static_cast<float>(_min); }
    float Max() const noexcept { return static_cast<float>(_max); }
    float Avg() const noexcept {
        return _framesCount == 0 ? 0 : static_cast<float>(_drawcallTotal) / static_cast<float>(_framesCount);
    }

private:
    int _min = 0;
    int _max = 0;
    std::int64_t _drawcallTotal = 0;
    std::int64_t _framesCount = 0;
};

}  // namespace Havrel
