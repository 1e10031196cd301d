#pragma once

#include "core/events/Handler.h"
#include "core/tasks/Task.h"
#include "data/analytics/ClientContext.h"
#include "game/services/economy/spending/Receipt.h"

namespace Havrel {

class Context;
class IEconomyScreens;
class Spending;
class UpsellModel;
class UpsellsModel;
struct ResourceData;
struct UpsellResourceResponse;

/// The gate before all spending. A player who is short of something is offered it for gems, or gems, or is
/// just told.
class UpsellService final : public Trackable {
public:
    UpsellService(Ref<Context> root, Ref<UpsellsModel> upsells, Ref<ResourceModel> resources,
                  Ref<Spending> spending);

    /// Of several that are short, the first is offered. What the player was about to do doesn't go on when he
    /// buys it. The second half of a double click has never enough: it would pay again.
    bool CheckHasEnough(const AmountsByUid& costs, ClientContext context, std::string_view subContext = {});
    bool CheckHasEnough(std::string_view resourceUid, std::int64_t cost, ClientContext context,
                        std::string_view subContext = {});

    /// For what time would give for nothing: its button often takes the place of one that costs nothing. The
    /// handler runs when the player has agreed to the price.
    void AskForGems(std::string_view titleKey, std::int64_t gems, ClientContext context, Handler<> agreed);

    /// Does nothing for a resource that has no upsell.
    void ShowBuyMoreUpsellPopup(std::string_view resourceUid, ClientContext context,
                                std::string_view subContext = {});
    void ShowInsufficientResourcesPopup(std::string_view resourceUid, std::int64_t resourceCost);

    /// At the price of the moment.
    Task<Receipt> BuyUpsell(const UpsellModel& upsell, ClientContext context);

private:
    Receipt ApplyPurchase(const UpsellResourceResponse& reply, ClientContext context);
    void PostUpsellActions(std::string_view upsellUid);
    void ShowFloatingNotification(std::string text);
    bool IsPressMeant() const;
    Ref<IEconomyScreens> Screens() const;

    const Ref<Context> _root;
    const Ref<UpsellsModel> _upsells;
    const Ref<ResourceModel> _resources;
    const Ref<Spending> _spending;
};

/// "Not enough Gems"
std::string TellShortage(const ResourceData* resource);

}  // namespace Havrel
