#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The place of one star, which is empty until it is shown.
class CampaignStar final : public Component {
public:
    static void Build(Builder<CampaignStar>& ui);

    void ResetView() const;
    void Show() const;
    /// The flourish of one that is new.
    void PlayAnim() const;

private:
    Wired<GameObject> _glowImage;
    Wired<GameObject> _fillImage;
    Wired<ClipPlayer> _mfx;
    Wired<GameObject> _mfxObject;
};

}  // namespace Havrel
