#pragma once

#include <memory>

#include "core/events/Handler.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/ui/missions/rewards/MissionRewardPreview.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"
#include "models/events/MilestoneEventModel.h"

namespace Havrel {

/// One threshold of a milestone event. Once it is claimed it fades away.
class MilestoneEventMilestoneView final : public Component {
public:
    static void Build(Builder<MilestoneEventMilestoneView>& ui);

    /// Both handlers get the threshold's index.
    void Setup(std::shared_ptr<const MilestoneEventModel> model, int milestoneIndex, Handler<int> claim,
               Handler<int> animationEnd);
    void UpdateMilestone();

    int MilestoneIndex() const noexcept { return _milestoneIndex; }
    bool LooksClaimed() const { return _animator->CurrentState().Name == "Claimed"; }

private:
    void OnClaimPressed();
    void HideMilestone() { _animationEnd(int{_milestoneIndex}); }

    Wired<TextComponent> _titleText;
    Wired<NumericProgressBarComponent> _progressBar;
    Wired<MissionRewardPreview> _rewardsPreview;
    Wired<Button> _claimButton;
    Wired<Animator> _animator;

    std::shared_ptr<const MilestoneEventModel> _model;
    int _milestoneIndex = 0;
    NotCloned<Handler<int>> _claim;
    NotCloned<Handler<int>> _animationEnd;
};

/// A row for each threshold that isn't claimed.
class MilestoneEventContent final : public Component {
public:
    static void Build(Builder<MilestoneEventContent>& ui);

    /// The handler gets the index of a threshold.
    void Initialize(std::shared_ptr<const MilestoneEventModel> model, Handler<int> claim);
    /// A row whose claim has failed comes back.
    void UpdateMilestones();

private:
    void AddMilestones();
    void RemoveMilestoneAtIndex(int index);

    Wired<ScrollView> _scrollRect;
    ChildPool<MilestoneEventMilestoneView> _milestoneViews;
    std::shared_ptr<const MilestoneEventModel> _model;
    NotCloned<Handler<int>> _claim;
};

}  // namespace Havrel
