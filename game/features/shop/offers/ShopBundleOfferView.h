#pragma once

#include "game/features/shop/offers/BaseOfferView.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

/// The tile of a bundle, or of a large offer.
class ShopBundleOfferView final : public BaseOfferView {
public:
    static void Build(Builder<ShopBundleOfferView>& ui);

private:
    void ShowContent() override;
    void SetDownloadedImage(CdnLoader::Image picture) override;
    void ClearContent() override;
    void ShowRewards(std::size_t most) const;
    void SetOfferRemainingText() const;

    std::vector<Wired<RewardComponent>> _rewardComponents;
    Wired<Image> _rarityFrame;
    Wired<Image> _bgImage;
    Wired<TextComponent> _offerSubtitle;
    Wired<TimerComponent> _timerComponent;
};

}  // namespace Havrel
