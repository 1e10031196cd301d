/*
 * Lays out what is drawn over the map and turns presses on it into events for whoever drives the
 * view. `Build` wires the parts, `OnCreated` connects their events, and the setters then fill and
 * toggle them from outside. The auto-win panel has a life of its own beside the overlay: it opens,
 * updates and closes separately, and takes the back button first. Entering, focus and leaving
 * switch multi-touch, which is an option of the whole application.
 */
#include "game/features/campaign/overlay/LivingWorldView.h"

#include "data/FeatureData.h"
#include "data/Mission.h"
#include "data/MissionData.h"
#include "data/database/IDatabaseService.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "engine/application/Application.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/notifications/InGameNotification.h"
#include "runtime-kit/hook/WaitForSecondsEnumerator.h"
#include "support/collections/Empty.h"

namespace Havrel {

void LivingWorldView::Build(Builder<LivingWorldView>& ui) {
    const auto hud = ui.Hud();
    const auto overlay = hud.Area("Overlay").Cover();
    ui->_overlay = overlay;
    overlay.Area("TopShade")
        .Height(560)
        .Pin(Align::Stretch, Align::Start)
        .Backdrop("panel fill=#0A0D20D0,#0A0D2070,#0A0D2000 radius=0");
    overlay.Area("BottomShade")
        .Height(520)
        .Pin(Align::Stretch, Align::End)
        .Backdrop("panel fill=#0A0D2000,#0A0D2090 radius=0");

    const auto titles = overlay.Column("Titles")
                            .On(Surface::Panel)
                            .Pad(Space::Small)
                            .Size(640, 210)
                            .Gap(Space::Tiny)
                            .Pin(Align::Center, Align::Start, {0, -Theme::TopBarHeight - Space::Medium});
    ui->_titles = titles;
    ui->_locationText = titles.Display().FontSize(84).Named("Location");
    // Hidden until `ChangeSector` has a name for it. The anchor is the whole pill, so toggling it
    // takes the text along.
    const auto sector = titles.Pill("Sector").AlignX(Align::Center).Hidden();
    ui->_sectorAnchor = sector;
    ui->_sectorText = sector.Text();

    // Both selector buttons share a corner and start hidden, and differ in their height above the
    // bottom bar. They are 240 high, so a change to that needs a look at the 290 of the second one
    // too.
    const auto corner = [&](const char* name, float height) {
        return overlay.Add<LocationSelectorButton>(name)
            .Height(240)
            .Pin(Align::Start, Align::End, {Space::Medium, Theme::BottomBarHeight + height})
            .Hidden();
    };
    const auto locations = corner("Locations", Space::Medium);
    locations.With<TutorialButton>()->TutorialButtonID = "MapLocations";
    ui->_locationSelectorIcon = locations;
    ui->_pelagorneSelectorIcon = corner("SecondLocation", 290);
    ui->_notificationView = overlay.Add<LivingWorldNotificationView>("Offer").Size(210, 220).Pin(
        Align::End, Align::Start, {-Space::Small, -400});
    // A child of the HUD and not of the overlay, so that `HideView` leaves it alone.
    ui->_autoWinPanel = hud.Add<AutoWinPanel>();
}

void LivingWorldView::Inject(IServiceProvider& services) { Fill(services, _bottomBar, _database); }

void LivingWorldView::OnCreated() {
    // Backing out inside the panel just switches it off, which is also what `CloseAutoWinPanel`
    // and the updates go by.
    _autoWinPanel->Backout += {this, [this] { Activate(_autoWinPanel, false); }};
    _locationSelectorIcon->ClickAction += Bind<&LivingWorldView::OnLocationSelectorButtonPressed>(this);
    _pelagorneSelectorIcon->ClickAction += {this, [this] { PelagornLocationPressed(); }};
}

// The button gets its location before it is shown, so it doesn't appear with an earlier one.
void LivingWorldView::ShowLocationSelectorButton(const LivingWorldLocationModel& location,
                                                 const InGameNotification& notification) const {
    _locationSelectorIcon->Initialize(location);
    _locationSelectorIcon->Show();
    _locationSelectorIcon->ToggleNotification(notification);
}

void LivingWorldView::ShowPelagorneSelectorButton(const LivingWorldLocationModel& location) const {
    _pelagorneSelectorIcon->Initialize(location);
    _pelagorneSelectorIcon->Show();
}

// The feature is looked up at each press, and one that isn't found counts as off. The button then
// goes, but the event is raised in either case, so a listener can't take it as proof that the
// feature is on.
void LivingWorldView::OnLocationSelectorButtonPressed() {
    const auto feature = PseudoEnumConverter::GetData(PseudoEnums::Feature::LocationSelector, *_database);
    if (!feature || !feature->IsEnabled) _locationSelectorIcon->Hide();
    LocationSelectorPressed();
}

// Takes a key, whereas `ChangeSector` passes text that needs no lookup.
void LivingWorldView::SetLocationText(const LivingWorldLocationModel& location) const {
    _locationText->SetLocalizationKey(OrEmpty(location.Data()->LocalizationKey));
}

void LivingWorldView::ChangeSector(std::string_view sectorName) const {
    ToggleSectorText(true);
    _sectorText->SetLocalizedText(std::string(sectorName));
}

void LivingWorldView::ShowAutoWinPanel(const MissionData& mission, MissionDifficulty difficulty,
                                       int autoWinsRemaining, LivingWorldNodeType nodeType) const {
    const auto* const content = mission.ContentByDifficulty.FindObject(difficulty);
    // Leaves a panel that is already open as it was.
    if (!content) return;
    Activate(_autoWinPanel);
    _autoWinPanel->Show(*content, autoWinsRemaining, {}, nodeType);
}

void LivingWorldView::UpdateAutoWinPanelAmount(int autoWinsRemaining,
                                               const AmountsByUid& resourceDeltas) const {
    // The result of an auto-win can arrive after the player has closed the panel, and is dropped
    // then.
    if (_autoWinPanel->IsActive()) _autoWinPanel->UpdatePanelWithRewards(autoWinsRemaining, resourceDeltas);
}

bool LivingWorldView::CloseAutoWinPanel() const {
    // Read before `Close`, since the answer is about the state on entry.
    const bool isOpen = _autoWinPanel->GetGameObject()->IsActiveSelf();
    if (isOpen) _autoWinPanel->Close();
    return isOpen;
}

Routine LivingWorldView::OnEnterView() {
    Application::Options().IsMultiTouchEnabled = true;
    co_yield TrackedView::OnEnterView();
    // Entering counts as done one second after the base class has finished.
    co_yield std::make_shared<WaitForSecondsEnumerator>(1.f);
}

// Not a coroutine itself, so the option and the event take effect at the call, before the returned
// routine is run.
Routine LivingWorldView::OnGainFocus() {
    Application::Options().IsMultiTouchEnabled = true;
    ViewGainedFocus();
    return TrackedView::OnGainFocus();
}

// Losing focus and leaving both switch the option off, so that it doesn't stay on for other
// screens.
Routine LivingWorldView::OnLoseFocus() {
    Application::Options().IsMultiTouchEnabled = false;
    return TrackedView::OnLoseFocus();
}

Routine LivingWorldView::OnLeaveView() {
    Application::Options().IsMultiTouchEnabled = false;
    co_return;
}

// With the panel open, the first press closes it and the second goes home.
void LivingWorldView::OnBackOut() {
    if (!CloseAutoWinPanel()) _bottomBar->OnHomeTapped();
}

}  // namespace Havrel
