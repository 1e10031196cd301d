/*
 * Splits the changes of one skipped mission into two item actions, then sends the episode. The
 * rewards go before the episode because it carries their event id.
 */
#include "game/services/tracking/battles/BattleAutoWinTracker.h"

#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "support/text/LetterCase.h"

namespace Havrel {

void BattleAutoWinTracker::SendAutoWinTrackerEvent(ItemActionDi2Analytics& itemActions,
                                                   UpiGameplayEpisodeDi2Analytics& episodes,
                                                   GameplayEpisode episode, int nbOfAutoWinUsed,
                                                   int nbOfAutoWinLeft, const AmountsByUid& deltas) {
    AmountsByUid spent;
    AmountsByUid gained;
    // Only a loss of campaign energy is the fee: energy -10 goes to `spent`, while credits +500,
    // or a gain of energy, go to `gained`.
    for (const auto& [uid, delta] : deltas) {
        const bool isFee =
            delta < 0 && uid == PseudoEnumConverter::GetUid(PseudoEnums::Energy::Energy_Campaign);
        (isFee ? spent : gained).Add(uid, delta);
    }
    itemActions.SendSpendEnergyAutowinEvent(episode.BattleType, spent);
    episode.ItemAction =
        itemActions.SendRewardsAutowinEvent(episode.BattleType, ToLower(episode.BattleId), gained);
    episodes.SendAutowinEvent(episode, nbOfAutoWinUsed, nbOfAutoWinLeft);
}

}  // namespace Havrel
