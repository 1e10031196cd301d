#pragma once

#include "core/tasks/Task.h"
#include "game/services/app-core/contexts/IDisposable.h"
#include "game/ui/widgets/timers/Timer.h"

namespace Havrel {

class BaseSaleModel;
class Context;
class ShopModel;
class ShopService;
class ShopTabModel;
class ShopView;
struct ConfirmPurchasePopupInfo;
struct ShopState;

/// Runs one shop's screen: which tab is shown, when it is refreshed, and what a tap on an offer does.
class ShopController final : public Trackable, public IDisposable {
public:
    /// Shows the model's entry tab.
    ShopController(Ref<Context> context, Ref<ShopView> view, std::shared_ptr<ShopModel> model);

    /// Without an id, to the default one.
    void GoToTab(std::string tabId);
    /// False when it is shown already, or has gone with its event.
    bool ReturnToTab(std::string_view tabId);
    std::string CurrentTabId() const;
    /// The prices and badges of the tab that is shown.
    void RefreshSaleViews();

    void Dispose() override;

private:
    using Tab = std::shared_ptr<ShopTabModel>;
    using Offer = std::shared_ptr<BaseSaleModel>;

    void ShowTabs();
    std::optional<int> IndexOf(std::string_view tabId) const;
    int EntryIndex() const;
    void OnTabViewSelected(int index, bool quietInitialize);
    bool ShowTab(int index);
    void UpdateTabNotifications(const ShopTabModel& tab) const;
    void OnShopStateChanged(const std::shared_ptr<ShopState>& state);

    void StartTabTimer();
    void ShowRefreshCost();
    void OnRefreshTimerSelected();
    void OnRefreshConfirmed(const ConfirmPurchasePopupInfo& shown);
    void OnCurrentRefreshTimerEnd();
    Task<> Refresh(bool isPurchase, bool playsEffect);
    void RemoveTabCurrentlyRefreshing() { _isCurrentlyRefreshing = false; }

    void OnOfferSelected(const Offer& offer);
    Task<> Buy(Offer offer);

    const Ref<Context> _context;
    const Ref<ShopView> _view;
    const Ref<ShopService> _shop;
    const std::shared_ptr<ShopModel> _model;
    std::vector<Tab> _orderedTabs;
    Tab _activeTab;
    std::optional<Timer> _refreshTimer;
    /// From the request until the new offers are in place.
    bool _isCurrentlyRefreshing = false;
};

}  // namespace Havrel
