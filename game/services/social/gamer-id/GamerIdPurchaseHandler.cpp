/*
 * Reads the price of a rename from `SocialConfig`, compares it with what the player owns, and
 * sends the spending request. The config is looked up at each call, so nothing here goes stale.
 * `OnPaidRenameGamerId` doesn't check the balance itself; that is what `CheckHasEnough` is for,
 * beforehand.
 */
#include "game/services/social/gamer-id/GamerIdPurchaseHandler.h"

#include "data/GamerIdRenameRequest.h"
#include "data/GamerIdRenameResponse.h"
#include "data/SocialConfig.h"
#include "data/database/IDatabaseService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"

namespace Havrel {

int GamerIdPurchaseHandler::GetRenameGamerIdCost() const {
    return _root->GetBinding<IDatabaseService>()->GetConfig<SocialConfig>()->GamerIdRenameCost;
}

std::string GamerIdPurchaseHandler::GetRenameGamerIdResourceUid() const {
    const auto& resource =
        _root->GetBinding<IDatabaseService>()->GetConfig<SocialConfig>()->GamerIdRenameResource;
    return resource ? resource->Uid : "";
}

bool GamerIdPurchaseHandler::CheckHasEnough() const {
    const std::string uid = GetRenameGamerIdResourceUid();
    // Without a resource a rename costs nothing, so the answer is true and the upsell service
    // isn't asked.
    return uid.empty() || _root->GetBinding<UpsellService>()->CheckHasEnough(uid, GetRenameGamerIdCost(),
                                                                             ClientContext::Player);
}

Task<> GamerIdPurchaseHandler::OnPaidRenameGamerId() {
    const auto spending = _root->GetBinding<Spending>();
    // The lambda captures `spending` by value, because the reply comes after this coroutine has
    // been suspended.
    const Receipt receipt = co_await spending->Send(
        GamerIdRenameRequest(),
        [spending](const BaseResponse& reply) { return spending->ApplyReply(reply, ClientContext::Social); });
    // Only a spending that is done is tracked, with the amounts of its receipt.
    if (receipt.IsDone()) _root->GetBinding<ItemActionDi2Analytics>()->SendRenameGamerIdEvent(receipt.Deltas);
}

}  // namespace Havrel
