#pragma once

#include "core/tasks/Task.h"
#include "game/services/economy/spending/Receipt.h"

namespace Havrel {

class Context;
class Spending;
struct CharacterUpgradeOfferEvent;
struct ShopBuyCharacterUpgradeNoProductResponse;
struct ShopState;

/// The packs that are offered for a while after a character has been recruited. Their models are in the offer
/// shop.
class CharacterUpgradeOffers final : public Trackable {
public:
    CharacterUpgradeOffers(Ref<Context> root, Ref<Spending> spending)
        : _root(std::move(root)), _spending(std::move(spending)) {}

    bool IsCharacterUpgradeOfferFeatureEnabled() const;
    /// Also unlocked.
    bool CanUseCharacterUpgradeOffers() const;

    /// Without the feature or its event, the models stay as they are.
    void CreateModels(const ShopState& state);
    /// Does that, and stores the state.
    void UpdateShopState(std::shared_ptr<ShopState> state);

    /// Those of the recruits who haven't had an offer; none while offers can't be used.
    std::vector<std::string> GetCandidates(std::vector<std::string> recruits) const;
    /// For those with four stars or five. The server starts the same ones. Tells whether there were any.
    bool StartOffers(std::span<const std::string> candidates);

    /// The server has to be told which one is about to be bought.
    Task<Receipt> PrepareCharacterUpgrade(std::string characterUid);
    /// Leaves the price to the server.
    Task<Receipt> BuyCharacterUpgrade(std::string characterUid);

    void PreLoadCharacterUpgradeOffersImages() const;

private:
    std::shared_ptr<const CharacterUpgradeOfferEvent> PresentEvent() const;
    Receipt ApplyPurchase(const ShopBuyCharacterUpgradeNoProductResponse& reply,
                          const std::string& characterUid);

    const Ref<Context> _root;
    const Ref<Spending> _spending;
};

}  // namespace Havrel
