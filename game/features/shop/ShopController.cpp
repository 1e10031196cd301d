/*
 * Drives an open shop: it orders the tabs, shows one, runs its refresh timer and passes purchases
 * to ShopService. A choice of tab, whether from the view, GoToTab or ReturnToTab, ends in ShowTab,
 * which sets _activeTab, and the timer, the refresh button and the sale views follow that tab. A
 * refresh waits for the service, and the player may change tabs meanwhile, so Refresh compares the
 * tab again afterwards. A new ShopState restarts the timer and redraws the sales.
 */
#include "game/features/shop/ShopController.h"

#include <fmt/ranges.h>

#include "data/ShopState.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/shop/popups/ConfirmPurchasePopup.h"
#include "game/features/shop/views/ShopView.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "models/shop/ShopTabModel.h"
#include "models/shop/catalog/ShopTabData.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/tasks/Forget.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

constexpr std::string_view BuyRefreshLoc = "IDS_GLOBAL_REFRESH_BTN";

// What the top bar shows for this type of tab even if no offer asks for it.
std::vector<PseudoEnums::CurrencyType> UsualCurrenciesOf(PseudoEnums::ShopTab tab) {
    using enum PseudoEnums::CurrencyType;
    switch (tab) {
        case PseudoEnums::ShopTab::Guild:
            return {SC_Guild};
        case PseudoEnums::ShopTab::Gems:
        case PseudoEnums::ShopTab::ItemDaily:
            return {SC_Credits, HC_Gems};
        case PseudoEnums::ShopTab::PvP:
            return {SC_PvP};
        case PseudoEnums::ShopTab::Upgrades:
            return {SC_BasicToken, SC_EliteToken};
        default:
            return {HC_Gems};
    }
}

/// What is paid with in the tab. First come those that others of its type don't take.
std::vector<std::string> CurrenciesOf(const ShopTabModel& tab) {
    std::vector<std::string> usual;
    for (const auto currency : UsualCurrenciesOf(TypeOf(tab.Data())))
        usual.emplace_back(PseudoEnumConverter::GetUid(currency));

    std::vector<std::string> uids;
    // Skips a missing currency, an empty uid and one that is in either list already, so that none
    // is added twice.
    const auto add = [&](const std::shared_ptr<const ResourceData>& currency) {
        const std::string uid = currency ? OrEmpty(currency->Uid) : "";
        if (!uid.empty() && std::ranges::count(usual, uid) + std::ranges::count(uids, uid) == 0)
            uids.push_back(uid);
    };
    for (const auto& [id, section] : tab.GetAvailableSections()) {
        for (const auto& offer : section->GetAllSales()) {
            for (const ShopCostData& cost : offer->Data().Price.PossibleCosts())
                add(cost.CurrencyRessource);
        }
    }
    // The refresh is paid for as well, perhaps in a currency that no offer takes.
    add(tab.GetRefreshCost().first);
    // If a Gems tab has offers for credits and for some currency X, the result is X, credits,
    // gems: credits are usual there and so weren't added above.
    std::ranges::move(usual, std::back_inserter(uids));
    return uids;
}

// A tab without a timer is not due, and one with exactly 0 ms left is.
bool IsDue(const ShopTabModel& tab) {
    return tab.TimerModel() && tab.TimerModel()->GetMsRemaining(TimeUtil::GetUtcUnixTimestampMs()) <= 0;
}

}  // namespace

// The shop is fetched through the member, as the parameter has been moved from by then; _context
// must therefore be declared before _shop.
ShopController::ShopController(Ref<Context> context, Ref<ShopView> view, std::shared_ptr<ShopModel> model)
    : _context(std::move(context)),
      _view(std::move(view)),
      _shop(_context->GetBinding<ShopService>()),
      _model(std::move(model)) {
    _view->TabSelected += Bind<&ShopController::OnTabViewSelected>(this);
    _view->OfferSelected += Bind<&ShopController::OnOfferSelected>(this);
    _view->TabRefreshComplete += Bind<&ShopController::RemoveTabCurrentlyRefreshing>(this);
    _context->GetBinding<PlayerStateService>()->RegisterUpdateListener<ShopState>(
        Bind<&ShopController::OnShopStateChanged>(this));
    // The constructor doesn't call ShowTabs itself but hands it over here, after the view's
    // handlers are in place.
    _context->GetBinding<FimbrelService>()->Follow(Bind<&ShopController::ShowTabs>(this));
    _context->GetBinding<NavigationTrackingService>()->UpdateOrAddTrigger(
        BaseNavigationTrigger::ForShop(ShopSubTrigger::NoPurchase));
}

void ShopController::ShowTabs() {
    _orderedTabs.clear();
    for (const auto& [id, tab] : _model->AvailableTabs)
        _orderedTabs.push_back(tab);
    // Lower priorities come first, and tabs of equal priority keep their order from AvailableTabs.
    std::ranges::stable_sort(_orderedTabs, {}, [](const Tab& tab) { return tab->Data().Priority; });
    _view->Clear();
    _view->InitializeTabs(_orderedTabs);
    // The tab that was open may have gone with its event.
    const bool wasOpen = _activeTab != nullptr;
    // With the entry cleared, EntryIndex takes the default tab instead of looking for one that is
    // gone.
    if (wasOpen && !IndexOf(_activeTab->Data().Id)) _model->EntryInfo = {};
    // The first showing counts as a move and is sent to the analytics; a later rebuild of the tabs
    // is quiet.
    OnTabViewSelected(EntryIndex(), wasOpen);
    for (const Tab& tab : _orderedTabs)
        UpdateTabNotifications(*tab);
}

void ShopController::Dispose() {
    // The timer writes to a countdown that belongs to the view, so it goes before the view is
    // cleared.
    _refreshTimer.reset();
    if (_view) _view->Clear();
}

std::optional<int> ShopController::IndexOf(std::string_view tabId) const {
    const auto found = std::ranges::find(_orderedTabs, tabId,
                                         [](const Tab& tab) -> std::string_view { return tab->Data().Id; });
    return found == _orderedTabs.end() ? std::nullopt
                                       : std::optional(static_cast<int>(found - _orderedTabs.begin()));
}

int ShopController::EntryIndex() const {
    const std::string& id =
        _model->EntryInfo.TabId.empty() ? _model->DefaultTabId() : _model->EntryInfo.TabId;
    if (const auto index = IndexOf(id)) return *index;
    std::vector<std::string_view> ids;
    for (const Tab& tab : _orderedTabs)
        ids.push_back(tab->Data().Id);
    HvLogger::LogHvError(
        fmt::format("Could not find Shop tab named '{}'. Current tab list contains the following: {}.", id,
                    fmt::join(ids, ", ")));
    // Falls back on the first tab. If there are no tabs, 0 is out of range as well, and
    // OnTabViewSelected turns it down.
    return 0;
}

// Goes straight to ShowTab, so EntryInfo stays as the opener wrote it and no move event is sent.
// An empty id means the default tab.
void ShopController::GoToTab(std::string tabId) {
    if (tabId.empty()) tabId = _model->DefaultTabId();
    const auto index = IndexOf(tabId);
    if (!index) return HvLogger::LogHvError("Cannot find tabModel with Id " + tabId);
    ShowTab(*index);
}

bool ShopController::ReturnToTab(std::string_view tabId) {
    const auto index = IndexOf(tabId);
    // False means that there is nothing to return to, and OfferShopContext then leaves the shop.
    if (!index || tabId == CurrentTabId()) return false;
    OnTabViewSelected(*index, false);
    return true;
}

std::string ShopController::CurrentTabId() const { return _activeTab ? _activeTab->Data().Id : ""; }

void ShopController::OnTabViewSelected(int index, bool quietInitialize) {
    if (index >= std::ssize(_orderedTabs))
        return HvLogger::LogHvError(
            fmt::format("Cannot select tab {} because tab count is {}", index, _orderedTabs.size()));
    // ShowTab answers false if the tab was open already; that is no move, so the entry and the
    // analytics are left alone.
    if (!ShowTab(index)) return;

    // Replaced as a whole, so that no section of the former tab remains. The section is read from
    // the view after ShowTab; a tab that is due may have none there yet, and the id then stays
    // empty.
    _model->EntryInfo = {.TabId = _activeTab->Data().Id};
    if (const auto& sections = _view->SectionView().Models(); !sections.empty())
        _model->EntryInfo.SectionId = sections.front()->Data().Id;
    if (!quietInitialize) _context->GetBinding<GameInteractionDi2Analytics>()->SendShopMoveEvent(*_model);
}

// Returns whether another tab was opened. The index must lie within _orderedTabs, which the
// callers look up or compare with the count beforehand.
bool ShopController::ShowTab(int index) {
    const Tab tab = _orderedTabs[static_cast<std::size_t>(index)];
    const auto topBar = _context->GetBinding<ITopBar>();
    // Set before the check for the open tab, so that choosing it again brings its currencies back
    // to the top bar too.
    topBar->SetTopBarResources(CurrenciesOf(*tab));
    topBar->TogglePortrait(false);
    if (tab == _activeTab) {
        RefreshSaleViews();
        return false;
    }

    _activeTab = tab;
    // The flag spoke for the tab just left. If it stayed set, Refresh would return at once, and a
    // new tab that is due would not be filled.
    _isCurrentlyRefreshing = false;
    _view->SetCurrentTab(index, *tab);
    // Offers that have run out aren't shown first: Refresh fills the tab once the service has
    // answered, whether or not it succeeded.
    if (IsDue(*tab)) {
        Forget(Refresh(false, false));
    } else {
        _view->PopulateTab();
    }
    StartTabTimer();
    return true;
}

void ShopController::RefreshSaleViews() {
    if (!_activeTab) return;
    _view->RefreshSaleViews();
    ShowRefreshCost();
    UpdateTabNotifications(*_activeTab);
}

void ShopController::UpdateTabNotifications(const ShopTabModel& tab) const {
    // One badge passes through the offers of all available sections, so the tab's mark stands for
    // them together.
    InGameNotification badge;
    for (const auto& [id, section] : tab.GetAvailableSections()) {
        for (const Offer& offer : section->GetAllSales())
            offer->UpdateNotificationCount(
                badge, _shop->GetShopOfferState(offer->DirectoryInfo(), offer->Id()).get());
    }
    _view->UpdateTabNotification(*IndexOf(tab.Data().Id), badge);
}

void ShopController::OnShopStateChanged(const std::shared_ptr<ShopState>&) {
    // Also after a refresh that an earlier visit has asked for.
    if (_activeTab && !IsDue(*_activeTab)) StartTabTimer();
    RefreshSaleViews();
}

void ShopController::StartTabTimer() {
    _refreshTimer.reset();
    TimerComponent& countdown = _view->SectionView().Timer();
    if (!_activeTab->TimerModel()) return countdown.HideAndReset();

    countdown.Show();
    ShowRefreshCost();
    // The pointer aims at the timer model but shares ownership of the tab, so the tab lives at
    // least as long as the countdown that reads it.
    _refreshTimer.emplace(std::shared_ptr<const TimerModel>(_activeTab, &*_activeTab->TimerModel()));
    // One that is over already is being refreshed, or has just failed to be.
    if (!IsDue(*_activeTab))
        _refreshTimer->TimerComplete += Bind<&ShopController::OnCurrentRefreshTimerEnd>(this);
    _refreshTimer->StartTimer(&countdown);
}

void ShopController::ShowRefreshCost() {
    TimerComponent& countdown = _view->SectionView().Timer();
    const auto [currency, amount] = _activeTab->GetRefreshCost();
    // Without a price there is no button, and the tab is refreshed by its timer alone.
    if (!currency || amount == 0) return countdown.ShowButton(false);
    countdown.SetButtonAction(Bind<&ShopController::OnRefreshTimerSelected>(this));
    countdown.SetButtonLocKey(
        fmt::format("{} {}", BuyRefreshLoc, FontUtil::GetCostString(currency.get(), amount)));
}

void ShopController::OnRefreshTimerSelected() {
    if (_isCurrentlyRefreshing) return;
    const ShopTabData& tab = _activeTab->Data();
    // Has to come before ShopRefreshTimer is dereferenced below.
    if (!tab.IsRefreshable())
        return HvLogger::LogHvWarning("Trying to refresh a tab w/o valid Refresh data! TabId: " + tab.Id);
    // A tab that asks for no confirmation is refreshed at the first press.
    if (!tab.ShopRefreshTimer->Cost.IsConfirmPurchase()) return Forget(Refresh(true, true));

    const auto [currency, amount] = _activeTab->GetRefreshCost();
    if (!currency || amount == 0) return;
    // The controller may be gone when the player answers, so the handler tests its Ref before it
    // calls back.
    ShowShopPurchasePopup(*_context->GetBinding<NavigationManager>(),
                          {tab.LastEventTrackingId, tab.Id, std::string(BuyRefreshLoc), currency, amount,
                           [self = Ref(this)](const auto& shown) {
                               if (self) self->OnRefreshConfirmed(shown);
                           }});
}

void ShopController::OnRefreshConfirmed(const ConfirmPurchasePopupInfo& shown) {
    // The price may have changed while the question was open. Shown 50 and now 100, the pairs
    // differ, and the player is asked again with 100 instead of paying it unasked.
    const bool isAsShown = _activeTab->GetRefreshCost() == std::pair(shown.CostType, shown.CostAmount);
    isAsShown ? Forget(Refresh(true, true)) : OnRefreshTimerSelected();
}

// Not a purchase, as the time has simply run out, but played with the effect because the tab is in
// view.
void ShopController::OnCurrentRefreshTimerEnd() { Forget(Refresh(false, true)); }

Task<> ShopController::Refresh(bool isPurchase, bool playsEffect) {
    // Sets the flag and reads its old value in one step: a second call returns here while the
    // first one still waits.
    if (std::exchange(_isCurrentlyRefreshing, true)) co_return;
    const Tab tab = _activeTab;
    const Receipt receipt = co_await _shop->BuyTabRefresh(*tab, isPurchase);
    // The player has moved on. The view and the flag now belong to another tab, so just the badge
    // of the refreshed one is brought up to date.
    if (tab != _activeTab) co_return UpdateTabNotifications(*tab);

    // The tab was due when it was opened and is still empty, so it is filled even if the refresh
    // failed.
    if (!_view->IsTabPopulated()) {
        _isCurrentlyRefreshing = false;
        _view->PopulateTab();
    } else if (receipt.IsDone()) {
        // The flag stays set on this way. The view reports the end with TabRefreshComplete, which
        // calls RemoveTabCurrentlyRefreshing.
        _view->RefreshTab(playsEffect);
    } else {
        // The old offers stay after a failure, and the flag is cleared so that the player can try
        // again.
        _isCurrentlyRefreshing = false;
    }
}

void ShopController::OnOfferSelected(const Offer& offer) { KeepPressed(Buy(offer)); }

// The offer is taken by value, as the coroutine goes on after the reference given to
// OnOfferSelected may have ended.
Task<> ShopController::Buy(Offer offer) {
    // Cancelled when he backs out.
    const Task<> agreement = [&] {
        // The callback holds a copy of the source, so it can still complete the awaited task after
        // this scope has ended.
        const TaskCompletionSource<> agreed;
        _shop->ConfirmPurchase(offer, [agreed] { agreed.SetResult(); });
        return agreed.Task();
    }();
    // Awaited by itself, so that BuyOffer isn't called before the player has agreed.
    co_await agreement;
    co_await _shop->BuyOffer(*offer);
}

}  // namespace Havrel
