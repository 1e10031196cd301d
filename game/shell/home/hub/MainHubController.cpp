/*
 * Puts the player's roster, feature gates, badges and current event onto the town, and turns taps
 * there into navigation. The constructor subscribes and dresses the scene; Begin must follow, as
 * it starts the intro or skips it. Both ways lead through the scene's IntroAnimationEnd event to
 * the notices and the tutorial pointer. While _isIntroPlaying is set, resuming the game and
 * returning to the hub do nothing here. Rows of Buildings match the scene's access points by
 * index, which doubles as the AccessPoint value.
 */
#include "game/shell/home/hub/MainHubController.h"

#include "data/CharacterData.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/logging/HvLogger.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/shell/home/hub/MainHubModel.h"
#include "game/shell/home/hub/ShowcaseCharacters.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/bars/IBottomBar.h"
#include "game/ui/navigation/bars/ITopBar.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/widgets/canvas/CanvasManager.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/roster/RosterModel.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

// The subscription to IntroAnimationEnd has to exist before Begin, which raises that event at once
// when there is no intro. A missing hub event is logged and the rest still works: the featured
// character and the billboard stay hidden, and SetupButtons sets no banners.
MainHubController::MainHubController(Ref<Context> context, Ref<MainHubScene> scene,
                                     std::shared_ptr<const MainHubEvent> hubEvent)
    : _context(std::move(context)), _scene(std::move(scene)), _event(std::move(hubEvent)) {
    _scene->AccessPointPressed += Bind<&MainHubController::OnAccessPointPressed>(this);
    _scene->IntroAnimationEnd += Bind<&MainHubController::OnIntroAnimationEnd>(this);
    _context->GetBinding<IBadges>()->Follow(Bind<&MainHubController::UpdateNotificationBlips>(this));
    _context->GetBinding<PlayerInfoModel>()->PublicInfoUpdated +=
        Bind<&MainHubController::SetupButtons>(this);
    RuntimeHook::OnApplicationPaused += Bind<&MainHubController::OnPaused>(this);
    SetupShowcase();
    _event ? DressForEvent() : HvLogger::LogError("No active MainHubEvent set in the Liveops Calendar.");
}

// With a single character only the left side is filled, and uids[1] stays empty, which
// GoToCharacterManagement ignores when the right spot is tapped. The handler copies uids, as the
// local array is gone by then.
void MainHubController::SetupShowcase() {
    std::array<std::string, 2> uids;
    const auto characters = GetShowcaseCharacters(*_context->GetBinding<RosterModel>());
    for (std::size_t side = 0; side < characters.size(); ++side) {
        uids[side] = characters[side]->Uid();
        _scene->SetShowcaseCharacter(static_cast<ShowcaseSide>(side), *characters[side]->Data());
    }
    _scene->ShowcaseCharacterPressed += {this, [this, uids](ShowcaseSide side) {
                                             GoToCharacterManagement(uids[static_cast<std::size_t>(side)]);
                                         }};
}

void MainHubController::DressForEvent() {
    if (const auto featured = _event->FeaturedCharacter.GetData(*_context->GetBinding<IDatabaseService>())) {
        _scene->SetFeaturedCharacter(*featured, _event->FeaturedCharacterLocalizationKey,
                                     _event->ActivateCharacterUpArrow);
        _scene->FeatureCharacterButtonPressed +=
            {this, [this, featured] { GoToCharacterManagement(UidOf(*featured)); }};
    }
    // Gates the billboard alone; the featured character above is shown whether or not this feature
    // is open.
    if (!CheckFeature(*_context, PseudoEnums::Feature::EventHub)) return;
    const bool isSmall = !_event->EventSmallImage.empty();
    _scene->SetEventsImage(isSmall ? _event->EventSmallImage : _event->EventLargeImage, isSmall,
                           "Failed to load event image for event: " + _event->Name +
                               ". Validate that image exists at path: {}.");
}

void MainHubController::Begin() {
    // The flag is cleared in the model as it is read, so a later controller that shares the model
    // gets false and skips the intro.
    _isIntroPlaying = std::exchange(_context->GetBinding<MainHubModel>()->NeedToPlayIntroAnimation, false);
    // Skipping still runs the scene's end step, which sets up the camera and raises the event that
    // OnIntroAnimationEnd listens to.
    _isIntroPlaying ? _scene->PlayIntroAnimation() : _scene->OnIntroAnimationEnd();
}

void MainHubController::OnIntroAnimationEnd() {
    _isIntroPlaying = false;
    _context->GetBinding<GameNoticeManager>()->RaisePopupAtLocation(GameNoticeLocation::MainHub);
    HandleMainHubEnter();
}

// Who wakes the game on a new day comes to town, too.
void MainHubController::OnPaused(bool isPaused) const {
    // During the intro nothing is raised, because OnIntroAnimationEnd raises the same location
    // once it is over.
    if (!isPaused && !_isIntroPlaying)
        _context->GetBinding<GameNoticeManager>()->RaisePopupAtLocation(GameNoticeLocation::MainHub);
}

void MainHubController::OnEnteringMainHub() {
    _context->GetBinding<CanvasManager>()->SetMainCamera(&_scene->Camera());
    SetupButtons();

    _context->GetBinding<ITopBar>()->ShowUsual(true);
    const auto bottomBar = _context->GetBinding<IBottomBar>();
    bottomBar->ShowBar();
    bottomBar->ClearBottomBarStack(false);
    bottomBar->SetBottomBarState({.ForcedTab = ContextId::MainHub});
}

void MainHubController::SetupButtons() const {
    for (std::size_t index = 0; index < Buildings.size(); ++index) {
        const Building& building = Buildings[index];
        const MainHubAccessPoint& point = _scene->GetHubAccessPoint(static_cast<AccessPoint>(index));
        // A closed building that shows no lock stays tappable, and the tap is then judged by
        // RefusalOf. One with ShowsLock takes no taps and gets an empty banner.
        const bool isOpen = !building.ShowsLock || CheckFeature(*_context, building.Feature);
        point.SetInteractable(isOpen);
        // A locked one has no news.
        if (_event && building.BannerKey)
            point.SetLiveOpsBanner(isOpen ? (*_event).*building.BannerKey : std::string());
    }
}

void MainHubController::UpdateNotificationBlips() const {
    const auto badges = _context->GetBinding<IBadges>();
    for (std::size_t index = 0; index < Buildings.size(); ++index) {
        const Building& building = Buildings[index];
        if (building.Badge && CheckFeature(*_context, building.Feature))
            _scene->GetHubAccessPoint(static_cast<AccessPoint>(index))
                .SetUpNotification(badges->Count(*building.Badge));
    }
    // Unlike the other buildings, the scanner exists for the player only while LivingWorld has
    // notifications, so the whole object is switched and not just its blip.
    _scene->GetHubAccessPoint(AccessPoint::Scanner)
        .GetGameObject()
        ->SetActive(badges->Count(Badge::LivingWorld).HasNotifications());
}

void MainHubController::OnAccessPointPressed(AccessPoint point) const {
    const Building& building = Buildings.at(static_cast<std::size_t>(point));
    if (auto refusal = RefusalOf(building, *_context)) {
        return _context->GetBinding<FloatingNotificationController>()->OnAddNotification(
            {.Text = std::move(*refusal)});
    }
    const auto ways = _context->GetBinding<IHomeNavigationController>();
    if (const auto* const id = std::get_if<ContextId>(&building.Destination)) return ways->SwitchContext(*id);
    ways->GoTo(std::get<HomeScreen>(building.Destination));
}

void MainHubController::GoToCharacterManagement(const std::string& characterUid) const {
    if (!characterUid.empty())
        _context->GetBinding<IHomeNavigationController>()->GoToCharacterManagement(characterUid);
}

void MainHubController::HandleMainHubEnter() {
    const auto model = _context->GetBinding<TutorialModel>();
    // Without a tutorial service the pointing is skipped, but the drag lock at the end is still
    // brought up to date.
    const auto tutorial = _context->TryGetBinding<ITutorial>();
    // The player may have opened something by now.
    if (tutorial && _context->GetBinding<NavigationManager>()->IsShown(Landmark::MainHub)) {
        if (model->IsAtStep(StaticDataUids::Tutorial::FtueMain, StaticDataUids::Tutorial::FtueMainQuestEnter))
            PointAt(AccessPoint::Quest);
        if (model->IsAtStep(StaticDataUids::Tutorial::FtueBattlePass,
                            StaticDataUids::Tutorial::FtueBattlePassEnter))
            PointAt(AccessPoint::BattlePass);
        // This step scrolls the town first and so takes several frames. The coroutine yields
        // before doing any work, so its pointing comes after OnEnterView below, while the two
        // steps above point before it.
        if (model->IsAtStep(StaticDataUids::Tutorial::FtuePvp, StaticDataUids::Tutorial::FtuePvpMainHubEnter))
            RuntimeHook::StartCoroutine(FocusAndPointAt(AccessPoint::Pvp));
        tutorial->OnEnterView(TutorialViewEnum::MainHubView);
    }
    // Stands outside the condition so that a finished tutorial also releases the drag.
    _scene->CameraController().LockDrag(model->IsInTutorial());
}

// Needs a bound ITutorial. The position is a snapshot in screen pixels and is out of date as soon
// as the camera moves.
void MainHubController::PointAt(AccessPoint point) const {
    const Vector2 place = _scene->GetHubObjectScreenSpacePosition(point);
    _context->GetBinding<ITutorial>()->ForceRepositionDynamicElement(place.X, place.Y);
}

Routine MainHubController::FocusAndPointAt(AccessPoint point) {
    co_yield NextFrame;
    _scene->FocusHubObject(point);
    // The screen position depends on the camera, so it is read a frame after the focus was
    // requested.
    co_yield NextFrame;
    PointAt(point);
}

}  // namespace Havrel
