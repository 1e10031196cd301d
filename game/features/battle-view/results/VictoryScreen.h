#pragma once

#include "data/LivingWorldNodeType.h"
#include "engine/animation/ClipPlayer.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

class BattleModel;
class IDatabaseService;
class TutorialModel;
struct BattleEndResponse;

/// The stars that a battle has earned, and its rewards one after the other.
class VictoryScreen final : public Component {
public:
    using Multiplier =
        std::function<int(LivingWorldNodeType, std::string_view resourceUid, bool isFirstTime)>;
    static constexpr int MostStars = 3;

    static void Build(Builder<VictoryScreen>& ui);

    Event<> ReplayButtonPressed;
    Event<> ContinueButtonPressed;
    Event<> AnimationDoneAction;

    /// Without a response of a known kind it shows neither stars nor rewards.
    void Init(const BattleModel& battle, const BattleEndResponse* response, Ref<TutorialModel> tutorial,
              const Multiplier& multiplier);
    /// For the tutorial, which keeps them off while it has something to say.
    void SetButtonsInteractable() const;

private:
    void AddReward(const IDatabaseService& database, std::string_view uid, std::int64_t amount,
                   RewardMarks marks);
    Routine ShowStars(int count);
    Routine DoShowRewards();
    bool IsInMainFtue() const;
    void ReleaseButtons() const;
    void OnAnimationDone();

    Wired<Button> _replayBtn;
    Wired<Button> _continueBtn;
    Wired<TextComponent> _replayButtonText;
    Wired<TextComponent> _description;
    Wired<RectTransform> _rewardsGrid;
    Wired<GameObject> _starsObject;
    std::vector<Linked<GameObject>> _stars;

    std::vector<Ref<RewardComponent>> _rewardComponents;
    Ref<TutorialModel> _tutorialModel;
    bool _hasEntered = false;
    bool _isShowingRewards = false;
};

}  // namespace Havrel
