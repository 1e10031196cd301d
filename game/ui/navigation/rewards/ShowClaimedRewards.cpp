/*
 * Plays the claim sound, then opens the reward popup with what Spending makes of the deltas.
 */
#include "game/ui/navigation/rewards/ShowClaimedRewards.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/presentation/sounds/Sound.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Spending.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/rewards/RewardPopup.h"

namespace Havrel {

// `onClosed` becomes the CloseCallBack alone, so it runs after the confirm button or the cross. No
// BackOutCallback is set, so leaving by the back key tells the caller nothing.
void ShowClaimedRewards(Context& context, const AmountsByUid& deltas, Handler<> onClosed) {
    context.GetBinding<HvSoundController>()->Play(Sound::RewardClaim);
    ShowRewardPopup(*context.GetBinding<NavigationManager>(),
                    {.Title = "IDS_MISSION_REWARDS_TITLE",
                     .Confirm = "IDS_FTUE_CONTINUE_TAP_DESC",
                     .Rewards = context.GetBinding<Spending>()->ToRewards(deltas),
                     .CloseCallBack = std::move(onClosed)});
}

}  // namespace Havrel
