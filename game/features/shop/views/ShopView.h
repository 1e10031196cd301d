#pragma once

#include "client-kit/components/IInjectableComponent.h"
#include "game/features/shop/views/ShopSectionView.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/widgets/switches/TabsComponent.h"

namespace Havrel {

class ShopTabModel;

/// The screen of a shop: a strip of tabs, and the offers of one, which are put in place over several frames.
class ShopView : public TrackedView, public IInjectableComponent {
public:
    static void Build(Builder<ShopView>& ui);

    /// With its index, and whether the player has only come back to it.
    Event<int, bool> TabSelected;
    Event<std::shared_ptr<BaseSaleModel>> OfferSelected;
    Event<> TabRefreshComplete;

    ShopSectionView& SectionView() const { return *_sectionView; }

    void InitializeTabs(std::span<const std::shared_ptr<ShopTabModel>> orderedTabs);
    void UpdateTabNotification(int index, const InGameNotification& notification) const;

    /// Empties the page, and shows the spinner until it has been populated.
    void SetCurrentTab(int index, const ShopTabModel& tab);
    void PopulateTab();
    /// Or on the way there.
    bool IsTabPopulated() const noexcept { return _isTabPopulated; }
    /// Puts the tab's offers in place anew.
    void RefreshTab(bool playVFXRefresh);
    void RefreshSaleViews() const { _sectionView->RefreshSaleViews(); }
    /// For the next controller.
    void Clear();

    void Inject(IServiceProvider& services) override { Fill(services, _context); }
    void OnCreated() override;
    Routine OnGainFocus() override;

protected:
    Ref<Context> _context;

private:
    void OnTabSelected(int index, bool quietInitialize) { TabSelected(index, quietInitialize); }
    void LockUnlessOpen(int index, const ShopTabModel& tab) const;
    void ClearCurrentView();
    Routine Populate();
    Routine Rebuild(bool playVFXRefresh);
    void AddSpecialOffers(const ShopSectionModel& section);
    void AddResourceOffer(const std::shared_ptr<ShopSaleModel>& offer);
    OfferBinding BindingOf(std::shared_ptr<BaseSaleModel> offer);

    Wired<TabsComponent> _mainTabsComponent;
    Wired<GameObject> _loadingSpinner;
    Wired<ShopSectionView> _sectionView;
    ChildPool<TabItem> _tabPool;
    std::string _tabId;
    NotCloned<std::shared_ptr<Coroutine>> _populateTabRoutine;
    bool _isTabPopulated = false;
};

class ItemShopView final : public ShopView {
public:
    void OnBackOut() override;
};

class OfferShopView final : public ShopView {
public:
    void OnBackOut() override;
};

}  // namespace Havrel
