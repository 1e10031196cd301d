#pragma once

#include <cstdint>

#include "engine/ui/layout/ContentSizeFitter.h"

namespace Havrel {

/// A fitter whose changes reach the fitters right above it, one more with each frame.
class ReverseContentSizeFitter : public ContentSizeFitter {
public:
    void Fit(Axis axis) override;
    void OnDisabled() override;

private:
    Routine RebuildUpwards();

    bool _isExecuting = false;
    std::int64_t _lastFrameExecuted = -1;
};

}  // namespace Havrel
