/*
 * Brings up the summary of a summon and sets the bars around it. LoadContext opens the view,
 * connects its events and fills in the portraits. ShowCostAndBars runs once from there and again
 * each time the view reports focus, so cost and bars are renewed on return. _hasBarState tells
 * whether a bottom bar state is still to be popped on disposal.
 */
#include "game/features/summons/summary/GachaSummaryController.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/CurrencyRessource.h"
#include "data/constants/StaticDataUids.h"
#include "game/features/summons/summary/GachaSummaryView.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/services/notifications/local/LocalNotificationController.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/bars/GetGachaTopBarResource.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/boot/PermissionPopups.h"
#include "game/ui/widgets/texts/FontUtil.h"
#include "models/summons/GachaModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "support/collections/Empty.h"

namespace Havrel {

Routine GachaSummaryController::LoadContext() {
    co_yield GoToAndRegisterView<GachaSummaryView>(this);
    GetBinding<HvSoundController>()->Play(Sound::GachaRecapScreenReveal);
    const auto view = GetBinding<GachaSummaryView>();
    view->SummonPressed += {this, [this] { SummonPressed(); }};
    view->GainFocus += Bind<&GachaSummaryController::ShowCostAndBars>(this);
    view->BackOut += {this, [this] { GetBinding<IBottomBar>()->OnBackTapped(); }};
    view->SetPortraits(*GetBinding<IDatabaseService>(), _results);
    // Called directly as well, because the view was entered before the handler above was attached
    // and its first focus may have passed.
    ShowCostAndBars();
    ShowLocalNotificationPermissionIfAvailable();
}

void GachaSummaryController::OnClosePressed() {
    // Cleared before the event, since a listener may dispose of this context, and OnContextDispose
    // would then pop a state that the bar has already taken back.
    _hasBarState = false;
    LeaveSummaryPressed();
}

void GachaSummaryController::OnContextDispose() {
    if (const auto bar = TryGetBinding<IBottomBar>(); bar && _hasBarState) bar->PopBottomBarState(true);
}

void GachaSummaryController::ShowCostAndBars() {
    const auto cost = GachaUtil::GetGachaCost(*this, *GetBinding<GachaModel>()->CurrentGacha);
    GetBinding<GachaSummaryView>()->SetResummonCost(
        FontUtil::GetCostString(cost.Summon10Currency.get(), cost.Summon10Cost));

    const auto topBar = GetBinding<ITopBar>();
    topBar->SetTopBarResources(
        TopBarResourceEnum::None, TopBarResourceEnum::None,
        GachaUtil::GetGachaTopBarResource(cost.Summon10Currency ? OrEmpty(cost.Summon10Currency->Uid) : ""));
    topBar->TogglePortrait(false);
    topBar->ShowBar();
    const auto bottomBar = GetBinding<IBottomBar>();
    // The exchange hands over the old value and sets the flag. The first call thus passes false
    // for IgnoreStack, and a call on a later focus passes true.
    bottomBar->SetBottomBarState({.Layout = ButtonLayout::CloseButton,
                                  .BackAction = Bind<&GachaSummaryController::OnClosePressed>(this),
                                  .IgnoreStack = std::exchange(_hasBarState, true)});
    bottomBar->ShowBar();
}

// Matters only until the main tutorial is completed. "NotifClosed" is triggered at once if the
// permission is already set; otherwise the popup is given the handler for it.
void GachaSummaryController::ShowLocalNotificationPermissionIfAvailable() {
    const auto tutorial = TryGetBinding<ITutorial>();
    if (!tutorial || GetBinding<TutorialModel>()->IsTutorialCompleted(StaticDataUids::Tutorial::FtueMain))
        return;
    const Handler<> goOn(tutorial.Get(), [tutorial] { tutorial->TriggerUniqueStep("NotifClosed"); });
    if (GetBinding<LocalNotificationController>()->IsNotificationPermissionSet()) return goOn();
    ShowLocalNotificationPopup(*this, goOn);
}

}  // namespace Havrel
