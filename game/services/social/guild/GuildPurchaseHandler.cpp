/*
 * Reads the prices of founding and renaming from the social config at each call, checks them
 * against what the player has, and sends the payment through Spending. The check and the payment
 * are separate steps: Pay doesn't call CheckHasEnough.
 */
#include "game/services/social/guild/GuildPurchaseHandler.h"

#include "data/GuildEditCreateRequest.h"
#include "data/GuildEditCreateResponse.h"
#include "data/SocialConfig.h"
#include "data/database/IDatabaseService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"

namespace Havrel {
namespace {

// A missing resource becomes an empty id and a missing cost 0. No resource with a cost of 50 gives
// an empty id and 50, which CheckHasEnough lets pass.
GuildPurchaseHandler::Price PriceOf(const std::optional<DataReference>& resource, std::optional<int> cost) {
    return {resource ? resource->Uid : "", cost.value_or(0)};
}

}  // namespace

GuildPurchaseHandler::Price GuildPurchaseHandler::CreationPrice() const {
    const auto config = _root->GetBinding<IDatabaseService>()->GetConfig<SocialConfig>();
    return PriceOf(config->GuildCreationResource, config->GuildCreationCost);
}

GuildPurchaseHandler::Price GuildPurchaseHandler::RenamePrice() const {
    const auto config = _root->GetBinding<IDatabaseService>()->GetConfig<SocialConfig>();
    return PriceOf(config->GuildRenameResource, config->GuildRenameCost);
}

bool GuildPurchaseHandler::CheckHasEnough(const Price& price) const {
    // The empty id is tested first, so the upsell service isn't asked about a price without a
    // resource.
    return price.ResourceUid.empty() || _root->GetBinding<UpsellService>()->CheckHasEnough(
                                            price.ResourceUid, price.Cost, ClientContext::Guild);
}

Task<> GuildPurchaseHandler::Pay(bool nameChanged) {
    GuildEditCreateRequest request;
    request.NameChanged = nameChanged;
    // Exactly one of the two flags is set, which tells founding from renaming.
    request.Create = !nameChanged;
    const std::string subject = nameChanged ? "rename_guild" : "create_guild";
    const auto spending = _root->GetBinding<Spending>();
    const auto apply = [spending](const BaseResponse& reply) {
        return spending->ApplyReply(reply, ClientContext::Guild);
    };
    const Receipt receipt = co_await spending->Send(request, apply);
    // Only a finished payment is tracked, with the deltas of its receipt.
    if (receipt.IsDone())
        _root->GetBinding<ItemActionDi2Analytics>()->SendCreateOrRenameGuildEvent(subject, receipt.Deltas);
}

}  // namespace Havrel
