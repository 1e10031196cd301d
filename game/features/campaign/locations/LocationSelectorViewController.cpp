/*
 * Opens the view of location cards when its event comes in and turns a pressed card into a
 * published choice of location. While the view is up, the bottom bar carries a close button and
 * the top bar is hidden; CloseView brings the top bar back. The switch itself is left to whoever
 * hears the event, and once the location has changed, an open view is closed through the bottom
 * bar.
 */
#include "game/features/campaign/locations/LocationSelectorViewController.h"

#include "data/CinematicData.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/ui/cinematics/CinematicHandler.h"
#include "game/ui/navigation/bars/ButtonLayout.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

LocationSelectorLocationPressedEvent ChoiceOfLocation(const LivingWorldLocationModel& location,
                                                      bool withIntro) {
    const auto& intro = location.Data()->IntroCinematicData;
    // The cinematic is checked before its Uid is read. Without the intro, or without a valid
    // cinematic, the second field is an empty string.
    return {location.Uid(), withIntro && IsValidCinematic(intro.get()) ? OrEmpty(intro->Uid) : std::string()};
}

LocationSelectorViewController::LocationSelectorViewController(Ref<Context> context)
    : MapController(context), _view(context, "LocationSelectorView is null") {
    // With the feature off neither event is heard, so nothing here opens the view.
    if (!IsActive(*context, PseudoEnums::Feature::LocationSelector)) return;
    Hear<LocationSelectorPressedEvent>(&LocationSelectorViewController::OnLocationSelectorPressed);
    Hear<PostLocationChangedEvent>(&LocationSelectorViewController::OnLocationChanged);
}

void LocationSelectorViewController::OnLocationSelectorPressed() {
    _view.Open({this, [this] { _view.View()->StartCoroutine(ShowView()); }});
}

Routine LocationSelectorViewController::ShowView() {
    Get<IBottomBar>()->SetBottomBarState(
        {.Layout = ButtonLayout::CloseButton,
         .BackAction = Bind<&LocationSelectorViewController::CloseView>(this)});
    Get<ITopBar>()->HideBar();
    const Ref<LocationSelectorView> view = _view.View();
    co_yield view->Initialize(_world);
    // Joined only after Initialize has run through, so a press during the set-up doesn't reach
    // LocationPressed.
    view->ButtonPressed += Bind<&LocationSelectorViewController::LocationPressed>(this);
    _eventBus->Publish(EnterLocationSelectorEvent{});
}

void LocationSelectorViewController::LocationPressed(const Ref<LivingWorldLocationModel>& location) {
    if (!_world->IsLocationUnlocked(location->Uid()))
        return ShowFloatingText(LocalizationUtil::Localize("IDS_LOCATE_STATUS_UNLOCK_DESC"));
    _eventBus->Publish(ChoiceOfLocation(*location, location->IsNewlyUnlockable));
}

void LocationSelectorViewController::OnLocationChanged() {
    // Ends in CloseView, which ShowView set as the bar's BackAction.
    if (_view.View()) Get<IBottomBar>()->OnBackTapped();
}

void LocationSelectorViewController::CloseView() {
    _view.Close();
    Get<ITopBar>()->ShowBar();
}

}  // namespace Havrel
