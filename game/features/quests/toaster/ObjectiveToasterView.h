/*
 * Declares the banner and the view that holds it. The view owns a single ObjectiveToasterItem and
 * passes it one objective at a time: ShowToaster ends once the card has arrived and can be
 * pressed, and HideToaster once it has gone. How long the card stays in between is up to the
 * caller.
 */
#pragma once

#include <memory>

#include "core/events/Handler.h"
#include "core/routines/Routine.h"
#include "data/QuestType.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/CanvasGroup.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/missions/rewards/RewardTiles.h"
#include "game/ui/navigation/ILandmarkView.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "models/objectives/IObjectiveModel.h"

namespace Havrel {

/// The banner that tells of an objective which can be claimed.
class ObjectiveToasterItem final : public Component {
public:
    static void Build(Builder<ObjectiveToasterItem>& ui);

    /// `Milestone` is the type of an event.
    void Setup(const IObjectiveModel& model, QuestType type, Handler<> buttonAction);
    // Ends when the slide is over and, on appearing, when no finger is left on the screen, so it
    // can take longer than the clip.
    Routine MakeAppear(bool appear);

private:
    Wired<TextComponent> _heading;
    Wired<TextComponent> _description;
    Wired<RewardTiles> _rewardsContainer;
    Wired<Animator> _animator;
    Wired<CanvasGroup> _touches;
    // The card's click is bound to this field in Build, so Setup changes what a press does by
    // assigning it.
    NotCloned<Handler<>> _onButtonPressedAction;
};

/// Lies over the home's screens like the bars, and is empty most of the time.
class ObjectiveToasterView final : public TrackedView, public ILandmarkView {
public:
    static void Build(Builder<ObjectiveToasterView>& ui);

    Routine ShowToaster(std::shared_ptr<const IObjectiveModel> objective, QuestType type,
                        Handler<> buttonAction);
    Routine HideToaster() { return _toaster->MakeAppear(false); }
    // Takes the banner away at once, without the slide. It doesn't stop a routine of ShowToaster
    // or HideToaster that is still running; the caller has to do that first.
    void DeactivateToaster() const { Activate(_toaster, false); }

    bool FullyOccludes() const override { return false; }
    void OnOcclusionStateChanged(bool) override {}
    void OnBackOut() override {}
    Landmark GetLandmark() const override { return Landmark::TopBar; }

private:
    Wired<ObjectiveToasterItem> _toaster;
};

}  // namespace Havrel
