#pragma once

#include <memory>
#include <span>
#include <string>

#include "core/events/Handler.h"
#include "data/live-events/RewardObject.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Component.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "game/ui/missions/rewards/RewardTiles.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "models/objectives/QuestModel.h"

namespace Havrel {

/// What all rows of quests show: the description, the progress, and the rewards of the current threshold.
class BaseQuestItemView : public Component {
public:
    /// The action gets the quest's id.
    void Initialize(std::shared_ptr<QuestModel> quest, Handler<std::string> buttonAction);
    void UpdateQuestItem();

protected:
    /// Makes the root a card with all that, and a button for each state that has one.
    static void BuildRow(const Builder<BaseQuestItemView>& ui);

    /// Of the current threshold; none without one.
    std::span<const RewardObject> Rewards() const;
    virtual void SetRewards();
    virtual void SetProgress();

    std::shared_ptr<QuestModel> Quest;
    Wired<NumericProgressBarComponent> NumericProgressBar;
    Wired<RewardTiles> RewardsContainer;

private:
    void OnButtonPressed();

    Wired<TextComponent> _description;
    Wired<Animator> _animator;
    Wired<TutorialButton> _claimMarker;
    Wired<TutorialButton> _goMarker;
    NotCloned<Handler<std::string>> _onQuestButtonAction;
};

/// A row of a list. It has room for one tile, which is a chest where there are several rewards.
class ListQuestItemView final : public BaseQuestItemView {
public:
    static void Build(Builder<ListQuestItemView>& ui);

private:
    void SetRewards() override;

    Wired<RewardComponent> _multipleRewards;
};

/// A master quest as a row, whose bar swells when it has gained.
class MasterQuestItemView final : public BaseQuestItemView {
public:
    static void Build(Builder<MasterQuestItemView>& ui);

private:
    void SetProgress() override;

    Wired<ClipPlayer> _masterQuestProgressAnimation;
    int _currentProgress = 0;
};

}  // namespace Havrel
