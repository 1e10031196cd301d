#pragma once

#include "client-kit/navigation/PopupHandlerBase.h"
#include "core/tasks/Task.h"
#include "game/shell/home/interstitials/CharacterUpgradeInterstitialPopupView.h"
#include "game/shell/home/interstitials/InterstitialShowing.h"

namespace Havrel {

/// Sells the packs for new recruits, one purchase at a time, and closes when none is left.
class CharacterUpgradeInterstitialHandler final
    : public PopupHandlerBase<CharacterUpgradeInterstitialPopupView> {
public:
    explicit CharacterUpgradeInterstitialHandler(InterstitialShowing showing)
        : _showing(std::move(showing)) {}

    bool CanBackOut() const override { return true; }
    bool HideInStack() const override { return false; }
    void OnShow() override;
    void OnClose() override;

private:
    struct Shown {
        std::string TriggerId;
        Tracked::UUID StartId;
        std::string ProductKey;
        bool IsBought = false;
    };

    /// Takes the offers that are left, and turns to the nearest.
    void ShowOffers();
    void OnIndexChanged(int previousIndex, int newIndex);
    void OnActionButtonPressed(const std::string& buttonId);
    Task<> Buy(std::string characterUid);

    InterstitialShowing _showing;
    std::shared_ptr<const CharacterUpgradeOfferEvent> _event;
    std::vector<std::shared_ptr<CharacterUpgradeOfferModel>> _upgradeOffers;
    std::size_t _currentOfferIndex = 0;
    /// By the uid of the character.
    OrderedDictionary<std::string, Shown> _trackingMap;
    std::int64_t _actionStartMs = 0;
    bool _purchaseInProgress = false;
    bool _isRedirect = false;
    bool _isClosed = false;
};

}  // namespace Havrel
