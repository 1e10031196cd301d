#pragma once

#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/text/Label.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/campaign/CampaignNodeProgressionModel.h"

namespace Havrel {

/// A goal on a chapter's bar: its reward above, its stars below.
class CampaignProgressBarGoalView final : public Component {
public:
    static void Build(Builder<CampaignProgressBarGoalView>& ui);

    void Init(const CampaignNodeProgressionModel::Goal& goal, bool claimed);
    void SetClaimed(bool claimed);
    /// Only until it is claimed.
    void PlayClaimAnimation() const;

private:
    Wired<Label> _starAmount;
    Wired<Label> _rewardAmount;
    Wired<ImageComponent> _rewardIcon;
    Wired<ClipPlayer> _claimAnimation;
    Wired<GameObject> _checkmark;
    bool _claimed = false;
};

}  // namespace Havrel
