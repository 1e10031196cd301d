/*
 * Runs the shop screen: its row of tabs and the page of the tab that is open. InitializeTabs makes
 * the buttons, SetCurrentTab empties the page and prepares it for a tab, and PopulateTab then
 * fills it over several frames behind a spinner. RefreshTab rebuilds the open tab in plain sight,
 * if wanted with an effect. Both ways of filling share _populateTabRoutine, which is stopped
 * before the page is cleared, so that no old routine adds tiles to a new page.
 */
#include "game/features/shop/views/ShopView.h"

#include "data/features/Features.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/rewards/PvpPromotePopup.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/switches/TabItem.h"
#include "models/notifications/NotificationModel.h"
#include "models/shop/ShopTabModel.h"
#include "models/shop/catalog/ShopTabData.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {
namespace {

// Works on its own copy, so the section's list stays whole. The order of the offers left is kept.
template <class Offer>
std::vector<Offer> Shown(std::vector<Offer> offers) {
    // Not by its id alone, which may stand in several tabs.
    std::erase_if(offers, [](const Offer& offer) { return offer->Data().HideInShop || !offer->Verified; });
    return offers;
}

}  // namespace

void ShopView::Build(Builder<ShopView>& ui) {
    const auto screen = ui.ScreenBetweenBars();
    const auto tabs = screen.Add<TabsComponent>("Tabs");
    ui->_mainTabsComponent = tabs;
    ui->_tabPool.Parent = tabs;
    const auto page = screen.Overlay("Page").Grow();
    ui->_sectionView = page.Add<ShopSectionView>("Sections").Grow();
    ui->_loadingSpinner = page.Spinner().Hidden();
}

void ShopView::OnCreated() {
    _mainTabsComponent->CancelTabUpdateAction();
    _mainTabsComponent->TabButtonPressedAction += Bind<&ShopView::OnTabSelected>(this);
}

Routine ShopView::OnGainFocus() {
    // Before the tabs have been made there is none to select. Later the current one is selected
    // again whenever the view regains focus.
    if (!_tabPool.InUse().empty()) OnTabSelected(_mainTabsComponent->CurrentTabIndex(), true);
    co_yield TrackedView::OnGainFocus();
}

// The place of a tab in the span becomes its index, by which the other methods address it.
// Counting starts at 0, so Clear must come before a second call.
void ShopView::InitializeTabs(std::span<const std::shared_ptr<ShopTabModel>> orderedTabs) {
    for (int index = 0; const auto& tab : orderedTabs) {
        TabItem& button = _tabPool.Get();
        button.GetGameObject()->SetName(tab->Data().Id);
        button.SetText(tab->Data().TitleLocId);
        button.SetButtonEnabled(true);
        _mainTabsComponent->AddNewTabButton(button, nullptr);
        // Comes after the button has been added, because locking finds the tab by its index.
        LockUnlessOpen(index++, *tab);
    }
}

// Concerns just the PvP and guild tabs. If their feature is active, the tab stays open. If it is
// released but not active, the tab is disabled and a press shows a promotion. If it is missing or
// unreleased, the tab is disabled and gets no such popup.
void ShopView::LockUnlessOpen(int index, const ShopTabModel& tab) const {
    const bool isPvp = TypeOf(tab.Data()) == PseudoEnums::ShopTab::PvP;
    if (!isPvp && TypeOf(tab.Data()) != PseudoEnums::ShopTab::Guild) return;
    const auto feature =
        FeatureOf(*_context, isPvp ? PseudoEnums::Feature::Pvp : PseudoEnums::Feature::GuildShop);
    if (feature && Havrel::IsActive(*feature)) return;

    _mainTabsComponent->SetTabEnabledState(index, false);
    if (!feature || !feature->IsReleased) return;
    // The player cannot open the tab to see it, so it is marked as seen here.
    _context->GetBinding<NotificationModel>()->AddSeenTab(tab.Data().Id);
    _mainTabsComponent->OverrideTabDisabledPressAction(
        index, [isPvp, navigation = _context->GetBinding<NavigationManager>()] {
            isPvp ? ShowPvpPromotePopup(*navigation) : ShowGuildShopPromotePopup(*navigation);
        });
}

void ShopView::UpdateTabNotification(int index, const InGameNotification& notification) const {
    _mainTabsComponent->SetNotificationForTab(index, notification);
}

// The old page is cleared first, which also stops its routine. The tab's id has to be set before
// PopulateTab, since Populate reads it. Afterwards the spinner is on and the tiles are hidden,
// until Populate has finished.
void ShopView::SetCurrentTab(int index, const ShopTabModel& tab) {
    ClearCurrentView();
    _tabId = tab.Data().Id;
    _mainTabsComponent->SetCurrentTab(index, true);
    _sectionView->Initialize(tab);
    _sectionView->SetVisibility(false);
}

void ShopView::PopulateTab() {
    _isTabPopulated = true;
    _populateTabRoutine = RuntimeHook::StartCoroutine(Populate());
}

Routine ShopView::Populate() {
    _context->GetBinding<NotificationModel>()->AddSeenTab(_tabId);
    std::vector<std::vector<std::shared_ptr<ShopSaleModel>>> offersBySection;
    std::size_t most = 0;
    // All bundles are placed before the first yield; the other offers are gathered here and placed
    // in the rounds below.
    for (const auto& section : _sectionView->Models()) {
        AddSpecialOffers(*section);
        most = std::max(most, offersBySection.emplace_back(Shown(section->Offers())).size());
    }
    // The sections take turns in the grids that they share.
    for (std::size_t place = 0; place < most; ++place) {
        // One round per frame takes one offer from each section that still has any. With three
        // offers in A and one in B, the rounds are A1 and B1, then A2, then A3.
        for (const auto& offers : offersBySection) {
            if (place < offers.size()) AddResourceOffer(offers[place]);
        }
        co_yield NextFrame;
    }
    // The tiles are revealed together once all are in place.
    _loadingSpinner->SetActive(false);
    _sectionView->SetVisibility(true);
}

// May interrupt Populate, which would leave the spinner on and the tiles hidden, so both are put
// right here. The new tiles then appear one after another.
void ShopView::RefreshTab(bool playVFXRefresh) {
    RuntimeHook::StopCoroutine(_populateTabRoutine);
    _sectionView->Clear();
    _loadingSpinner->SetActive(false);
    _sectionView->SetVisibility(true);
    _populateTabRoutine = RuntimeHook::StartCoroutine(Rebuild(playVFXRefresh));
}

// Waits for the effect first, if there is one. Unlike Populate it goes section by section and
// places one offer per frame.
Routine ShopView::Rebuild(bool playVFXRefresh) {
    if (playVFXRefresh) co_yield _sectionView->PlayVfxRefresh();
    for (const auto& section : _sectionView->Models()) {
        AddSpecialOffers(*section);
        for (const auto& offer : Shown(section->Offers())) {
            AddResourceOffer(offer);
            co_yield NextFrame;
        }
    }
    // Not reached if another refresh or a change of tab stops the routine first.
    TabRefreshComplete();
}

void ShopView::AddSpecialOffers(const ShopSectionModel& section) {
    std::vector<std::string> ids;
    // The ids of all bundles are marked as seen, including those that Shown then filters out.
    for (const auto& bundle : section.Bundles())
        ids.push_back(bundle->Id());
    _context->GetBinding<NotificationModel>()->AddSeenSpecialOffers(ids);

    std::vector<OfferBinding> bundles;
    for (const auto& bundle : Shown(section.Bundles()))
        bundles.push_back(BindingOf(bundle));
    _sectionView->AddBundles(section.Data(), bundles);
}

void ShopView::AddResourceOffer(const std::shared_ptr<ShopSaleModel>& offer) {
    _sectionView->AddOffer(BindingOf(offer));
}

// The offer is copied into both the binding and the callback, so a press still has it. Moving it
// into the binding would leave the callback with an empty pointer.
OfferBinding ShopView::BindingOf(std::shared_ptr<BaseSaleModel> offer) {
    return {offer, _context, {this, [this, offer] { OfferSelected(offer); }}};
}

void ShopView::ClearCurrentView() {
    // Must come first, or the routine could go on adding tiles to the emptied pools.
    RuntimeHook::StopCoroutine(_populateTabRoutine);
    _isTabPopulated = false;
    _sectionView->StopMfxRefresh();
    _sectionView->Clear();
    _loadingSpinner->SetActive(true);
}

// The tab list and the pool both refer to the buttons, so both are emptied.
void ShopView::Clear() {
    ClearCurrentView();
    _mainTabsComponent->ClearTabList();
    _tabPool.Clear();
}

// The context goes before the view does, which the back key still reaches.

void ItemShopView::OnBackOut() {
    if (_context) _context->GetBinding<IBottomBar>()->OnHomeTapped();
}

// Backing out acts as a tap on back, where the item shop acts as a tap on home.
void OfferShopView::OnBackOut() {
    if (_context) _context->GetBinding<IBottomBar>()->OnBackTapped();
}

}  // namespace Havrel
