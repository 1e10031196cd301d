#pragma once

#include "engine/objects/Component.h"
#include "engine/text/Label.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Frames a second, draw calls and memory, in a line over all screens.
class PerformanceHUD final : public Component {
public:
    static void Build(Builder<PerformanceHUD>& ui);
    /// Shows one, or takes away the one that is shown.
    static void Toggle();

    void OnUpdate() override;

private:
    Wired<Label> _figures;
    double _seconds = 0;
    int _frames = 0;
};

}  // namespace Havrel
