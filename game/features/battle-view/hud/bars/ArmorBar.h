#pragma once

#include "game/features/battle-view/hud/bars/Bar.h"

namespace Havrel {

/// A bar that is only there while it holds something.
class ArmorBar final : public Bar {
public:
    static void Build(Builder<ArmorBar>& ui);

private:
    void CheckBeforeFillAnimation(bool falls) override;
    void CheckAfterFillAnimation() override;
    void OnShattered();

    Wired<ClipPlayer> _appearance;
};

}  // namespace Havrel
