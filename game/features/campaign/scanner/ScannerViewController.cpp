/*
 * Runs the scanner on the campaign map: it counts down to the next charge, starts a search when
 * the button is pressed and plays what was found. Search sets the press animation and the server
 * request going side by side, and two flags tell which of them is still under way. Whichever ends
 * last starts the ripples for the node that OnReply has stored. EndSearch then frees the button
 * and restarts the countdown; a search that finds nothing goes there directly. Map events hide and
 * show the view in between.
 */
#include "game/features/campaign/scanner/ScannerViewController.h"

#include <fmt/format.h>
#include <utility>

#include "client-kit/sound/HvSoundController.h"
#include "data/EnergyResource.h"
#include "data/ResourceState.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/sounds/Sound.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "data/time/TimeUtil.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/services/app-core/contexts/Context.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "game/ui/navigation/NavigationManager.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldEvents.h"
#include "models/campaign/ScannerModel.h"
#include "models/resources/ResourceModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

// The context is handed on as a copy rather than moved, because both the base class and _view need
// it.
ScannerViewController::ScannerViewController(Ref<Context> context, Ref<ScannerModel> scannerModel,
                                             Ref<ScannerService> scannerService)
    : MapController(context),
      _scannerModel(std::move(scannerModel)),
      _scannerService(std::move(scannerService)),
      _view(context, "Scanner View is null") {}

// While the view is open another call does nothing, so InitializeView doesn't bind its handlers to
// the same view twice.
Routine ScannerViewController::LoadScannerView() {
    if (!_view.IsOpen() && _scannerService->HasChoiceMissionActivated())
        co_yield _view.Load(Bind<&ScannerViewController::InitializeView>(this));
}

void ScannerViewController::InitializeView() {
    // The charges are brought up to date before the view gets the model and before StartTimer's
    // loop asks whether there are any.
    _scannerService->UpdateScannerCharges();
    ScannerView& view = *_view.View();
    view.Initialize(_scannerModel);
    view.ButtonPressed += Bind<&ScannerViewController::OnButtonPressed>(this);
    view.TimerPressed += Bind<&ScannerView::ToggleTimerToolTip>(&view);
    StartTimer();

    _scannerService->ScannerUpdated += Bind<&ScannerViewController::OnScannerUpdated>(this);
    Hear<PreZoomInCampaignNodeEvent>(&ScannerViewController::HideScannerView);
    Hear<EnterChoiceViewEvent>(&ScannerViewController::HideScannerView);
    Hear<PostZoomOutCampaignNodeEvent>(&ScannerViewController::ShowScannerView);
    Hear<LeaveChoiceViewEvent>(&ScannerViewController::ShowScannerView);
    Hear<ZoomedOutEntryEvent>(&ScannerViewController::PlayUnlockAnimation);
    Hear<SectorUnlockedEvent>(&ScannerViewController::PlayUnlockAnimation);
    Hear<ScannerChargeReadyEvent>(&ScannerViewController::PlayOneChargeRecoveryAnimation);
}

void ScannerViewController::HideScannerView() {
    if (_view.View()) _view.View()->Hide();
}

void ScannerViewController::ShowScannerView() {
    if (_view.View()) _view.View()->Show();
}

void ScannerViewController::PlayUnlockAnimation() {
    // Nothing here records that the animation has played. What ends it is the tutorial: once that
    // is past, neither of the two events that lead here brings it up again.
    if (!_view.View() || !_scannerModel->IsActive() ||
        !Get<TutorialModel>()->IsInOrBeforeTutorial(StaticDataUids::Tutorial::FtueChoiceMissions))
        return;
    Get<HvSoundController>()->Play(Sound::RadarUnlocked);
    _view.View()->PlayTransition(ScannerState::UnlockTransition);
}

void ScannerViewController::PlayOneChargeRecoveryAnimation() {
    if (_view.View()) _view.View()->PlayOneChargeRecoveryAnimation();
}

void ScannerViewController::OnScannerUpdated() const {
    if (_view.View()) _view.View()->UpdateNotificationMark();
}

// Stopping the old coroutine first keeps two countdowns from writing to the view at once. The loop
// ends by itself as soon as there is a charge, so EndSearch has to call this again after a search.
void ScannerViewController::StartTimer() {
    RuntimeHook::StopCoroutine(_timerCoroutine);
    _timerCoroutine = RuntimeHook::StartCoroutine(UpdateTimer());
}

Routine ScannerViewController::UpdateTimer() {
    const auto charge =
        PseudoEnumConverter::GetData(PseudoEnums::Energy::Energy_Scanner, *Get<IDatabaseService>());
    if (!charge) co_return;
    const std::int64_t refillTime = charge->RefillTimeInSeconds * TimeUtil::SecondsToMsLong;
    while (_view.View() && !_scannerModel->HasCharges()) {
        // Read afresh on each pass, so a new timestamp counts from the next tick on. A missing one
        // counts as 0.
        const std::int64_t since =
            Get<ResourceModel>()->ResourceState()->EnergyRefillTimestamps.TryGet(UidOf(*charge)).value_or(0);
        const std::int64_t remaining = refillTime - TimeUtil::GetElapsedMs(since);
        // The last second already shows as 0. With a refill time of 600 seconds, 540 elapsed leave
        // 60000 ms, which is passed on, while 599.5 elapsed leave 500 ms and give 0. An overdue
        // refill, whose remainder is negative, gives 0 too.
        _view.View()->SetTimer(remaining > TimeUtil::SecondsToMsLong ? remaining : 0, refillTime);
        co_yield WaitForSeconds(1);
    }
}

void ScannerViewController::OnButtonPressed() {
    // The order of these checks decides the answer: a pending request swallows the press, a locked
    // scanner tells when it unlocks, and only an active one with a charge searches.
    if (_isSearchingChoiceMissionOnServerSide) return;
    if (!_scannerModel->IsActive()) return ShowWhenItUnlocks();
    if (_scannerModel->HasCharges()) return Forget(Search());
    ShowFloatingText(LocalizationUtil::Localize("IDS_LW_SCAN_WAIT_DESC"));
    _view.View()->PlayTransition(ScannerState::PressDuringCooldown);
}

void ScannerViewController::ShowWhenItUnlocks() const {
    // Sector 3 with mission 5 reads "3-5"; without a required mission it is just "3".
    std::string chapter = std::to_string(_scannerModel->SectorRequiredToUnlock());
    if (const auto mission = _scannerModel->MissionRequiredToUnlock())
        chapter += fmt::format("-{}", *mission);
    ShowFloatingText(LocalizationUtil::SetLocalizationVariable(
        LocalizationUtil::Localize("IDS_LW_SCAN_UNLOCK_TITLE"), "chapterNumber", chapter));
}

Task<> ScannerViewController::Search() {
    Get<HvSoundController>()->Play(Sound::RadarPulseCommon);
    // The button stays off until EndSearch. The server flag alone would not do, since it drops
    // with the reply while the animations may still be playing.
    _view.View()->SetInteractible(false);
    _view.View()->PlayPressAnimation(Bind<&ScannerViewController::OnScannerChargeUsed>(this));
    _isPressAnimationRunning = _isSearchingChoiceMissionOnServerSide = true;

    co_await Get<LivingWorldService>()->ActivateChoiceNodes(CurrentLocation().Uid(),
                                                            Bind<&ScannerViewController::OnReply>(this));
    _isSearchingChoiceMissionOnServerSide = false;
    // OnReply must have run by now, for the node it stores decides here. Without one the search
    // ends at once.
    _discoveredChoiceNodeModel ? ActivateAndDiscoverChoiceNode() : EndSearch();
}

void ScannerViewController::OnReply(const std::string& activatedUid) {
    if (activatedUid.empty()) return ShowFloatingText(LocalizationUtil::Localize("IDS_LW_SCAN_NULL_DESC"));
    // A node of another kind turns into null here. That is logged, and Search then ends as if
    // nothing had been found.
    _discoveredChoiceNodeModel = dynamic_cast<ChoiceNodeModel*>(_world->GetNode(activatedUid));
    if (!_discoveredChoiceNodeModel)
        HvLogger::LogHvError("Choice node id found is incorrect " + activatedUid);
}

void ScannerViewController::OnScannerChargeUsed() {
    _isPressAnimationRunning = false;
    ActivateAndDiscoverChoiceNode();
}

// Called from both sides, and only the later call gets through. If the reply comes first, Search's
// call stops at the running animation and OnScannerChargeUsed makes the one that counts; if the
// animation ends first, it is the other way round.
void ScannerViewController::ActivateAndDiscoverChoiceNode() {
    if (_isPressAnimationRunning || _isSearchingChoiceMissionOnServerSide || !_discoveredChoiceNodeModel ||
        !_view.View())
        return;
    _eventBus->Publish(ChoiceNodeActivatedEvent{_discoveredChoiceNodeModel});
    _view.View()->PlayRarityRipples(Bind<&ScannerViewController::OnRarityRippleOverLandmark>(this),
                                    Bind<&ScannerViewController::OnRarityRippleDone>(this));
}

void ScannerViewController::OnRarityRippleOverLandmark() {
    // The node is taken out before the event is published, so handlers already find none waiting,
    // and a late call of ActivateAndDiscoverChoiceNode does nothing.
    _eventBus->Publish(ChoiceNodeDiscoveryEndedEvent{std::exchange(_discoveredChoiceNodeModel, nullptr)});
    Get<HvSoundController>()->Play(Sound::RadarTitleCommon);
}

void ScannerViewController::OnRarityRippleDone() {
    // The button comes back at once, whereas the tutorial may have to wait for the map to be shown
    // again.
    EndSearch();
    RuntimeHook::StartCoroutine(TellTutorial());
}

// The player may have opened another screen meanwhile. Over that, the pointer would let no touch through.
Routine ScannerViewController::TellTutorial() {
    while (!Get<NavigationManager>()->IsShown(Landmark::LivingWorld))
        co_yield NextFrame;
    if (const auto tutorial = _context->TryGetBinding<ITutorial>()) tutorial->OnAnimationDone();
}

void ScannerViewController::EndSearch() {
    if (!_view.View()) return;
    _view.View()->SetInteractible(true);
    // The search may have used the last charge, and then the countdown has to run again. If
    // charges are left, its loop ends before the first tick.
    StartTimer();
    _view.View()->PlayTransition(_scannerModel->HasCharges() ? ScannerState::FindToReadyTransition
                                                             : ScannerState::FindToCooldownTransiton);
}

}  // namespace Havrel
