#pragma once

#include "game/ui/widgets/animation/AnimationStateView.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/campaign/CampaignNodeModel.h"

namespace Havrel {

enum class CampaignNodeState { Locked, UnlockTransition, Active, InactiveTransition, Inactive };

/// A chapter's node is out of sight until it opens, bobs while it is the one to play, and then comes to rest.
class CampaignNodeAnimationView final : public AnimationStateView<CampaignNodeModel, CampaignNodeState> {
public:
    static void Build(Builder<CampaignNodeAnimationView>& ui);

private:
    CampaignNodeState GetIdleState() const override;
};

}  // namespace Havrel
