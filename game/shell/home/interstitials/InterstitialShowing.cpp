/*
 * Keeps the log of what the player did in one interstitial, judges whether a price is out of
 * reach, and hands the turn back to the notices when the popup is done. The log lives in the
 * showing itself, while prices are compared with the resource state at the moment of asking.
 */
#include "game/shell/home/interstitials/InterstitialShowing.h"

#include "game/services/tracking/facades/NowInTicks.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "models/shop/catalog/ShopPriceData.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void InterstitialShowing::AddInteraction(const std::string& id, const std::string& type) {
    for (const Tracked::CrmUserInteraction& earlier : UserInteractions) {
        const auto isSame = [&](const auto& entry) { return entry.second == id; };
        if (earlier.Type == type && std::ranges::any_of(earlier.Data, isSame)) return;
    }
    Tracked::CrmUserInteraction interaction{.Type = type, .AtEpochMs = NowInTicks()};
    // The key is the number of interactions logged before this one: the first is stored under "0",
    // the third under "2".
    interaction.Data.Set(std::to_string(UserInteractions.size()), id);
    UserInteractions.push_back(std::move(interaction));
}

bool InterstitialShowing::IsTooDear(const ShopCostData* cost) {
    // A null cost, or one that names no resource to pay with, is not too dear.
    return cost && cost->CurrencyRessource &&
           !cost->IsAffordable(*RootServices::Get<ResourceModel>()->ResourceState());
}

void InterstitialShowing::Complete(bool isRedirect) const {
    if (!Home) return;
    if (RaiseLocation == GameNoticeLocation::MainHub) Home->OnEnteringMainHub();
    // Either notice shows either kind.
    const auto notices = Home->GetBinding<GameNoticeManager>();
    for (const auto type : {GameNoticeType::Interstitial, GameNoticeType::CharacterOfferInterstitial})
        notices->PopupExecutionComplete(type, false, isRedirect);
}

}  // namespace Havrel
