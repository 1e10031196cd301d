/*
 * Declares a chapter's node on the map, which joins two parts: a counter with number and stars,
 * and an animation view that plays the states. Both transitions go through PlayAnimationState,
 * which refreshes the counter as well. Model is empty until Initialize, and the refreshes depend
 * on it.
 */
#pragma once

#include "core/events/Handler.h"
#include "game/features/campaign/map/nodes/CampaignNodeAnimationView.h"
#include "game/features/campaign/map/nodes/LivingWorldNodeCountText.h"
#include "game/features/campaign/map/nodes/MapNode.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

class CampaignNodeModel;

/// The way into a sector's chapter.
class CampaignNode final : public MapNode {
public:
    static CampaignNode* Make(Prop root);

    Ref<CampaignNodeModel> Model;

    void Initialize(Ref<CampaignNodeModel> model);
    void UpdateAnimationStateAndVisuals() const;
    void UpdateVisuals() const;
    // The empty handler means that no caller hears when the unlocking ends.
    void PlayUnlockTransition() const { PlayAnimationState(CampaignNodeState::UnlockTransition, {}); }
    void PlayInactiveTransition(Handler<> callback) const {
        PlayAnimationState(CampaignNodeState::InactiveTransition, std::move(callback));
    }

private:
    void PlayAnimationState(CampaignNodeState state, Handler<> callback) const;

    Wired<LivingWorldNodeCountText> _battleCount;
    Wired<CampaignNodeAnimationView> _animationView;
};

}  // namespace Havrel
