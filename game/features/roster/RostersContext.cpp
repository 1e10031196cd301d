/*
 * Runs the roster as a context of the home: it loads the view, sets the bars, binds a controller
 * to the character page and picks the first tab. The stronghold page gets its controller only
 * while the arena feature is active; otherwise its tab is disabled and the characters are shown.
 * When the context is disposed, the filters are taken out of the roster model, which other screens
 * read too.
 */
#include "game/features/roster/RostersContext.h"

#include "data/TutorialViewEnum.h"
#include "data/features/Features.h"
#include "game/features/roster/CharacterRosterController.h"
#include "game/features/roster/RostersView.h"
#include "game/features/strongholds/list/StrongholdRosterController.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/rewards/PvpPromotePopup.h"
#include "models/notifications/IBadges.h"
#include "models/roster/RosterModel.h"
#include "models/tutorial/ITutorial.h"

namespace Havrel {

void RostersContext::Preload(NavigationManager& navigation) { navigation.PreloadView<RostersView>(); }

Routine RostersContext::LoadContext() {
    // The steps after this yield get the view from the bindings, so they have to wait until it is
    // registered.
    co_yield GoToAndRegisterView<RostersView>(this);
    if (const auto tutorial = TryGetBinding<ITutorial>()) tutorial->OnEnterView(TutorialViewEnum::RosterView);
    GetBinding<ITopBar>()->HideBar();
    const auto bar = GetBinding<IBottomBar>();
    bar->SetBottomBarState(
        {.BackAction = Bind<&IBottomBar::GoToMainHub>(bar.Get()), .ForcedTab = ContextId::Roster});
    GetBinding<NavigationTrackingService>()->UpdateOrAddTrigger({NavigationTrigger::Roster});

    const auto view = GetBinding<RostersView>();
    view->BackPressed += {this, [bar] { bar->OnHomeTapped(); }};
    // Made before InitializeTabs sets a tab, so that a controller that listens to the page doesn't
    // miss its ViewEntered.
    CreateAndBind<CharacterRosterController>(this, view->CharactersRosterTab);
    InitializeTabs(*view);
    // Badges are optional; without them the tab just gets no count.
    if (const auto badges = TryGetBinding<IBadges>())
        badges->Follow({this, [=] {
                            view->Tabs->SetNotificationForTab(RostersView::Characters,
                                                              badges->Count(Badge::Roster));
                        }});
    ExecuteControllerCommands();
}

void RostersContext::ExecuteControllerCommands() {
    // Does nothing while the controller isn't bound, as before LoadContext has got to it.
    if (const auto characters = TryGetBinding<CharacterRosterController>())
        characters->ExecuteControllerCommands();
}

void RostersContext::OnContextDispose() {
    const auto roster = TryGetBinding<RosterModel>();
    if (!roster) return;
    // The character screen steps through the list, and elsewhere nothing would say what it leaves out.
    roster->FilteredTags.clear();
    // Comes after the clearing, so that the model filters with no tags left.
    roster->FilterCharacters();
}

void RostersContext::InitializeTabs(RostersView& view) {
    const auto arena = FeatureOf(*this, PseudoEnums::Feature::Pvp);
    const bool hasStrongholds = arena && IsActive(*arena);
    view.Tabs->SetTabEnabledState(RostersView::Strongholds, hasStrongholds);
    if (hasStrongholds) {
        // There are three cases. An active arena gets the controller, one that isn't released
        // answers a press on the disabled tab with a popup, and one that is missing, or released
        // but inactive, leaves the tab plainly disabled.
        CreateAndBind<StrongholdRosterController>(this, view.StrongholdRosterTab);
    } else if (arena && !arena->IsReleased) {
        view.Tabs->OverrideTabDisabledPressAction(
            RostersView::Strongholds,
            {this, [this] { ShowPvpPromotePopup(*GetBinding<NavigationManager>(), this); }});
    }
    // The exchange reads the wish and puts Characters back, so it holds for one visit. A wish for
    // Strongholds without an active arena opens Characters and is spent all the same.
    const int wanted =
        std::exchange(GetBinding<RosterModel>()->TabToFocusOnContextSwitch, RostersView::Characters);
    view.Tabs->SetCurrentTab(hasStrongholds && wanted == RostersView::Strongholds ? wanted
                                                                                  : RostersView::Characters);
}

std::span<const TemplateRow> RosterTemplates() {
    // Static, so that the span still points to living rows after the return.
    static constexpr TemplateRow rows[] = {{"views/roster", "RostersView", Built<RostersView>}};
    return rows;
}

}  // namespace Havrel
