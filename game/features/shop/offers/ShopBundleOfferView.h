/*
 * Extends the common offer tile with several rewards, a rarity frame and an info button, whose
 * press goes out as an event carrying the offer.
 */
#pragma once

#include "game/features/shop/offers/BaseOfferView.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

/// The tile of a bundle, or of a large offer.
class ShopBundleOfferView final : public BaseOfferView {
public:
    static void Build(Builder<ShopBundleOfferView>& ui);

    /// Whoever listens also shows the button.
    Event<const BaseSaleModel*> InfoButtonPressed;
    void ShowInfoButton(bool isVisible) const { _infoButton->SetActive(isVisible); }

private:
    void ShowContent() override;
    void SetDownloadedImage(CdnLoader::Image picture) override;
    void ClearContent() override;
    void ShowRewards(std::size_t most) const;
    void SetOfferRemainingText() const;
    // Reads the offer at the moment of the press, so it needs a bound tile.
    void OnInfoPressed() { InfoButtonPressed(&Offer()); }

    // Made once by `Build`; slots without a reward are hidden, not removed.
    std::vector<Wired<RewardComponent>> _rewardComponents;
    Wired<Image> _rarityFrame;
    Wired<Image> _bgImage;
    Wired<TextComponent> _offerSubtitle;
    Wired<TimerComponent> _timerComponent;
    Wired<GameObject> _infoButton;
};

}  // namespace Havrel
