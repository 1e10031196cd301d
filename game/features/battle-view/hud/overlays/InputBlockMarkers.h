#pragma once

#include "engine/animation/ClipPlayer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Answers touches that can do nothing just now.
class InputBlockMarkers final : public Component {
public:
    static constexpr int MaxFingerInputBlock = 3;

    static void Build(Builder<InputBlockMarkers>& ui);

    /// In pixels. Nothing happens while all markers are showing.
    void ShowInputBlockedAtPosition(Vector2 position) const;

private:
    std::vector<Linked<ClipPlayer>> _markers;
};

}  // namespace Havrel
