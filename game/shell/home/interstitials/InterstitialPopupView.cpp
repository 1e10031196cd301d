/*
 * Fills the popup of a message or a sale. Show stores the model and its offers, draws the pictures
 * and the timer, then leaves the tabs to OnPurchaseSuccess, which is also what redraws them after
 * a purchase. Choosing a tab goes through OnTabSelected, which sets the selected offer, fills the
 * product part and tells the listeners.
 */
#include "game/shell/home/interstitials/InterstitialPopupView.h"

#include "data/localization/LocalizationUtil.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/shop/BaseSaleModel.h"
#include "models/shop/interstitials/InterstitialModel.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

// The name follows the localized title, so it changes with the language: "Starter Pack" gives
// "tab_button_starter_pack".
std::string TabNameOf(const BaseSaleModel& offer) {
    std::string title = ToLower(LocalizationUtil::Localize(offer.Data().TitleLocKey));
    std::ranges::replace(title, ' ', '_');
    return "tab_button_" + title;
}

}  // namespace

void InterstitialPopupView::Build(Builder<InterstitialPopupView>& ui) {
    const auto dialog = BuildFrame({ui, ui.Self()});
    const auto tabs = dialog.Add<TabsComponent>("Tabs");
    ui->_tabsComponent = tabs;
    ui->_tabs.Parent = tabs;
    const auto product = dialog.Add<InterstitialProductView>("Product");
    // The button belongs to the product view, but its press is handled here, so that it goes out
    // through ActionPressed.
    product.Find("Action").OnClick(&InterstitialPopupView::OnActionPressed);
    ui->_product = product;
}

void InterstitialPopupView::OnCreated() {
    _tabsComponent->TabUpdateAction += Bind<&InterstitialPopupView::OnTabSelected>(this);
    _product->ResourcePressed += {this, [this](const std::string& id) { RewardPressed(id); }};
}

void InterstitialPopupView::Show(std::shared_ptr<const InterstitialModel> model, std::vector<Offer> offers) {
    _model = std::move(model);
    _offers = std::move(offers);
    const InterstitialContentObject& content = _model->Content();
    _title->SetLocalizationKey(content.TitleLoc);
    const std::int64_t remaining = _model->GetTimeRemaining();
    // A remaining time of zero hides the timer.
    Activate(_timer, remaining != 0);
    if (remaining != 0) _timer->SetTimer(remaining, _model->GetMaxTime());
    LoadImage(*_keyImage, content.KeyImageLink);
    LoadImage(*_backgroundImage, content.BackgroundImageLink);
    LoadImage(*_backgroundGradientImage, content.BackgroundPatternImageLink);
    OnPurchaseSuccess();
}

// Also does the first fill, called from Show. The tabs are rebuilt from nothing, as their indices
// must match _offers after the sold ones are gone.
void InterstitialPopupView::OnPurchaseSuccess() {
    std::erase_if(_offers, [](const Offer& offer) { return offer->IsSoldOut(); });
    _tabsComponent->ClearTabList();
    _tabs.Clear();
    // A single offer needs no tabs to choose from, but its tab is still made, because selecting it
    // is what fills the product.
    Activate(_tabsComponent, _offers.size() > 1);
    for (const Offer& offer : _offers) {
        TabItem& tab = _tabs.Get();
        tab.GetGameObject()->SetName(TabNameOf(*offer));
        tab.SetText(offer->Data().TitleLocKey);
        _tabsComponent->AddNewTabButton(tab, nullptr);
    }
    // Comes back through OnTabSelected, so after a purchase the first remaining offer is selected.
    if (!_offers.empty()) return _tabsComponent->SetCurrentTab(0);
    // A message, or a sale with everything sold: no tab will be selected, so the product is filled
    // here without an offer.
    _selected = nullptr;
    _product->Init(_model->Content(), nullptr);
}

void InterstitialPopupView::OnTabSelected(int index) {
    _selected = _offers.at(static_cast<std::size_t>(index));
    _product->Init(_model->Content(), _selected.get());
    TabChanged(TabNameOf(*_selected));
}

Routine InterstitialPopupView::DoLeaveView() {
    TabChanged.Clear();
    RewardPressed.Clear();
    return InterstitialPopupViewBase::DoLeaveView();
}

}  // namespace Havrel
