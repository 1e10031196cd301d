#pragma once

#include <vector>

#include "client-kit/navigation/PopupViewBase.h"
#include "game/ui/widgets/rewards/RewardComponent.h"
#include "game/ui/widgets/switches/AnimatedToggle.h"

namespace Havrel {

struct Reward;

/// Stars; for fewer than all of them a few things to tick; then a gift.
class RateAppPopupView final : public PopupViewBase {
public:
    static constexpr int MaxStars = 5;

    struct Actions {
        /// With the stars, and the texts of what has been ticked, in that order.
        Handler<int, std::vector<std::string>> Submit;
        Handler<> Claim;
        Handler<> Later;
    };

    static void Build(Builder<RateAppPopupView>& ui);

    /// Nothing of an earlier showing stays.
    void Initialize(Actions actions);
    /// Null for none.
    void ShowRewards(const Reward* gift) const;

private:
    /// Null for none of them.
    void ShowPanel(const GameObject* panel, std::string_view titleKey, std::string_view descriptionKey) const;
    void OnRatingPressed(int stars);
    void OnRatingSubmitPressed();
    void OnToggleValueChanged(std::size_t index);
    void OnSubmitFeedback() { _actions.Submit(_nbStars, _feedBackList); }
    void OnClaimRewardsPressed() { _actions.Claim(); }
    void OnClosedPressed() { _actions.Later(); }

    Wired<TextComponent> _titleText;
    Wired<TextComponent> _descriptionText;
    Wired<GameObject> _ratingPanel;
    Wired<GameObject> _feedbackPanel;
    Wired<GameObject> _giftPanel;
    std::vector<Wired<Image>> _stars;
    std::vector<Wired<AnimatedToggle>> _feedbackToggles;
    Wired<Button> _ratingSubmitButton;
    Wired<Button> _feedbackSubmitButton;
    Wired<GameObject> _closeButton;
    Wired<RewardComponent> _rewardComponent;

    NotCloned<Actions> _actions;
    std::vector<std::string> _feedBackList;
    int _nbStars = 0;
};

}  // namespace Havrel
