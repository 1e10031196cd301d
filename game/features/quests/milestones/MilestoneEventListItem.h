#pragma once

#include <memory>

#include "core/events/Handler.h"
#include "data/live-events/objectives/TaskObject.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/controls/Button.h"
#include "game/services/hub-events/HubEventKinds.h"
#include "game/ui/missions/rewards/RewardTiles.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/progress/DottedNumericProgressBarComponent.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

class MilestoneEventModel;

/// What the buttons of a milestone event do.
struct MilestoneActions {
    using Subject = std::shared_ptr<MilestoneHubEvent>;

    /// With the index of the threshold.
    Handler<Subject, int> Claim;
    Handler<Subject> GoTo;
    Handler<Subject> ScoringRules;
};

/// A milestone event on the quests screen: the threshold that is next, and the way through all of them.
class MilestoneEventListItem final : public Component {
public:
    static void Build(Builder<MilestoneEventListItem>& ui);

    void Setup(std::shared_ptr<MilestoneHubEvent> event, MilestoneActions actions);
    /// Moves on to the first threshold that isn't claimed, or else to the last.
    void UpdateMilestone();
    /// Until it is next updated.
    void DisableClaimButton() const { _claimButton->SetInteractable(false); }

    const MilestoneEventModel& Model() const noexcept { return _event->Model(); }

private:
    void ShowThreshold(int index);
    void SetupRewards(const ObjectiveThresholdObject& threshold) const;
    void SetMilestoneState() const;
    void SetTimer() const;
    void OnClaimPressed();
    void OnGoToPressed() { _actions.GoTo(std::shared_ptr(_event)); }
    void OnScoringRulesPressed() { _actions.ScoringRules(_event); }

    Wired<TextComponent> _titleText;
    Wired<TextComponent> _descriptionText;
    Wired<Image> _milestoneImage;
    Wired<NumericProgressBarComponent> _thresholdProgressBar;
    Wired<DottedNumericProgressBarComponent> _milestoneProgressBar;
    Wired<Button> _claimButton;
    Wired<RewardTiles> _rewardsPreview;
    Wired<Animator> _animator;
    Wired<TimerComponent> _timer;
    Wired<Ticker> _ticker;

    std::shared_ptr<MilestoneHubEvent> _event;
    NotCloned<MilestoneActions> _actions;
    int _milestoneIndex = 0;
};

}  // namespace Havrel
