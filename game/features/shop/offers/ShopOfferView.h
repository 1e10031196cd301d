#pragma once

#include "game/features/shop/offers/BaseOfferView.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

/// The tile of a small or medium offer of one item.
class ShopOfferView final : public BaseOfferView {
public:
    static void Build(Builder<ShopOfferView>& ui);

private:
    void ShowContent() override;
    void SetDownloadedImage(CdnLoader::Image picture) override;
    void ClearContent() override;
    void ShowBackground(const ResourceData& item) const;

    Wired<RewardComponent> _resourceRewardIcon;
    Wired<TextComponent> _inInventoryText;
    Wired<InGameNotificationBlip> _notificationGearNeeded;
    /// In place of the item's icon.
    CdnLoader::Image _cdnImage;
};

}  // namespace Havrel
