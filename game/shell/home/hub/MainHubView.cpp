/*
 * Lays out the offer badges and the inventory button over the town, and holds the scene once
 * AddScene has created it. Badges start hidden and are shown or reset from outside. When another
 * screen covers the hub, badges and town are switched off together, while the view itself stays.
 */
#include "game/shell/home/hub/MainHubView.h"

#include "client-kit/components/MonoInjector.h"
#include "game/shell/home/hub/MainHubScene.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/modals/ModalPopupHandlers.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void MainHubView::Build(Builder<MainHubView>& ui) {
    ui->Music = Music::MenuBackgroundMusicLayer1;
    const auto offers = ui.Object("Offers");
    ui->_offers = offers;
    const auto row = offers.Hud().Row("Badges").Pad(Space::Medium, 0).Gap(Space::Small);
    row.Pin(Align::Stretch, Align::Start, {0, -Theme::TopBarHeight - Space::Small});

    const auto daily = row.Add<OfferBadge>("DailyOffer").OnClick(&MainHubView::DailyOfferPressed).Hidden();
    ui->_dailyOfferBadge = daily;
    // Keeps the daily offer at the start of the row and pushes the live offers and the inventory
    // button to its end.
    row.Spacer();
    for (std::size_t slot = 0; slot < MaxNbLiveopsOffers; ++slot) {
        ui->_liveopsOfferBadges.emplace_back() = row.Add<OfferBadge>("Offer" + std::to_string(slot + 1))
                                                     .OnClick(&MainHubView::LiveOpsOfferPressed, slot)
                                                     .Hidden();
    }
    // Bound to the member and not to a fixed action, so SetInventoryAction can replace what the
    // button does.
    ui->_inventoryButton =
        row.IconButton("Inventory", "archive").AlignY(Align::Start).OnClick(&MainHubView::_inventoryAction);
}

void MainHubView::SetInventoryAction(Handler<> action) {
    // The action has to be tested before it is moved from on the next line.
    _inventoryButton->SetActive(static_cast<bool>(action));
    _inventoryAction = std::move(action);
}

Ref<MainHubScene> MainHubView::AddScene(IServiceProvider& services, const MainHubScene& sceneTemplate) {
    _offers->SetActive(true);
    return _scene = MonoInjector::Instantiate(services, &sceneTemplate, GetTransform());
}

void MainHubView::ResetOfferBadges() const {
    _dailyOfferBadge->Setup("IDS_HOME_OFFERS_BTN", {}, {});
    _dailyOfferBadge->Show(false);
    for (const auto& badge : _liveopsOfferBadges)
        badge->Reset();
}

void MainHubView::Inject(IServiceProvider& services) { Fill(services, _navigation, _notices); }

Routine MainHubView::OnGainFocus() {
    // This method is no coroutine itself, so the notices are told at the call, before the returned
    // routine takes its first step.
    _notices->OnUncovered();
    return TrackedView::OnGainFocus();
}

void MainHubView::OnOcclusionStateChanged(bool isOccluded) {
    _offers->SetActive(!isOccluded);
    // The view can be covered before AddScene has run, when there is no town to hide.
    if (_scene) _scene->ShowTown(!isOccluded);
}

void MainHubView::OnBackOut() { ShowQuitGameModal(*_navigation); }

}  // namespace Havrel
