#pragma once

#include "game/ui/navigation/modals/QuestionPopup.h"
#include "game/ui/widgets/rewards/RewardsContentComponent.h"
#include "runtime-kit/injection/IServiceProvider.h"

namespace Havrel {

class NavigationManager;

struct RewardPopupInfo {
    // Keys
    std::string Title;
    std::string Confirm;
    std::vector<Reward> Rewards;
    /// For both its buttons, but not for the back key.
    Handler<> CloseCallBack;
    /// For any other way in which it closes.
    Handler<> BackOutCallback;
};

/// What the player has just been given.
class RewardPopupView final : public QuestionPopupView {
public:
    static void Build(Builder<RewardPopupView>& ui);

    void Show(const RewardPopupInfo& info);

private:
    Routine DoLeaveView() override;

    Wired<TextComponent> _titleText;
    Wired<TextComponent> _confirmText;
    Wired<RewardsContentComponent> _rewardsContent;
};

void ShowRewardPopup(NavigationManager& navigation, RewardPopupInfo info,
                     Ref<IServiceProvider> injector = nullptr);

}  // namespace Havrel
