#pragma once

#include "data/rewards/Reward.h"
#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/rewards/RewardsContentComponent.h"

namespace Havrel {

class NavigationManager;

/// What has come of a gift link: its rewards, or why there are none.
class RedeemablePopupView final : public QuestionPopupView {
public:
    static void Build(Builder<RedeemablePopupView>& ui);

    void InitializeView(std::string_view status, std::vector<Reward> rewards) const;

private:
    Routine DoLeaveView() override;

    Wired<TextComponent> _titleText;
    Wired<TextComponent> _subtitleText;
    Wired<RewardsContentComponent> _rewards;
    Wired<GameObject> _successState;
    Wired<GameObject> _failureState;
};

/// It only tells: the caller has applied the reply. The status is the server's letter.
void ShowRedeemablePopup(NavigationManager& navigation, std::vector<Reward> rewards, std::string status);

}  // namespace Havrel
