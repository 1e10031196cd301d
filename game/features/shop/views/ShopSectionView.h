#pragma once

#include "game/features/shop/offers/ShopBundleOfferView.h"
#include "game/features/shop/offers/ShopOfferView.h"
#include "game/ui/widgets/carousels/CarouselComponent.h"
#include "game/ui/widgets/lists/ChildPool.h"

namespace Havrel {

class ShopSectionModel;
class ShopTabModel;
struct ShopSectionData;

/// As high as a bundle's tile, with room for its tag. That of a featured section stands out.
class BundleCarousel final : public CarouselComponent {
public:
    static void Build(Builder<BundleCarousel>& ui);

    void SetFeatured(bool isFeatured) const { _featuredLook->SetActive(isFeatured); }

private:
    Wired<GameObject> _featuredLook;
};

/// The page of a tab: its countdown, its bundles, and its offers by their sizes.
class ShopSectionView final : public Component {
public:
    static void Build(Builder<ShopSectionView>& ui);

    TimerComponent& Timer() const { return *_timerComponent; }
    /// The sections that are available.
    const std::vector<std::shared_ptr<ShopSectionModel>>& Models() const noexcept { return _sectionModels; }

    void Initialize(const ShopTabModel& tab);
    void AddOffer(const OfferBinding& offer);
    /// In a carousel of their own, unless the section is stacked.
    void AddBundles(const ShopSectionData& section, std::span<const OfferBinding> bundles);
    void RefreshSaleViews() const;
    /// Takes all tiles back.
    void Clear();
    /// Of the tiles.
    void SetVisibility(bool isVisible) const;

    /// Until the new offers are to appear, or the effect has been cut short.
    Routine PlayVfxRefresh();
    void StopMfxRefresh() const { Activate(_vfxRefreshAnim, false); }

private:
    void RefreshOffers() { _isRefreshAnimationEventTriggered = true; }

    Wired<TimerComponent> _timerComponent;
    Wired<ScrollView> _list;
    Wired<ClipPlayer> _vfxRefreshAnim;
    std::vector<std::shared_ptr<ShopSectionModel>> _sectionModels;
    ChildPool<BundleCarousel> _carousels;
    ChildPool<ShopBundleOfferView> _bundles;
    ChildPool<ShopBundleOfferView> _largeOffers;
    ChildPool<ShopOfferView> _mediumOffers;
    ChildPool<ShopOfferView> _smallOffers;
    bool _isRefreshAnimationEventTriggered = false;
};

}  // namespace Havrel
