#pragma once

#include <array>

#include "engine/ui/Axis.h"
#include "engine/ui/layout/LayoutComponent.h"

namespace Ostrel {

enum class FitMode { Unconstrained, MinSize, PreferredSize };

/// Gives an object that no group sizes the size that it asks for.
class ContentSizeFitter : public LayoutComponent {
public:
    FitMode Mode(Axis axis) const noexcept { return _modes[IndexOf(axis)]; }
    void SetMode(Axis axis, FitMode mode) { Change(_modes[IndexOf(axis)], mode); }

    /// Called by `Layout`.
    virtual void Fit(Axis axis);

private:
    std::array<FitMode, 2> _modes{};
};

}  // namespace Ostrel
