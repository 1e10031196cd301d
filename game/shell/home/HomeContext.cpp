/*
 * Runs home from creation to disposal: it binds the services, opens the bars, chooses the first
 * place and keeps player progress fresh. The constructor binds services before it registers
 * notices, preloads views and looks up models. LoadContext then either hands over to a tutorial
 * battle at once, or loads bars, features and shaders, starts listening and navigates, in that
 * order. The listeners send resource changes to the level-up check and to the unlocking of titles
 * and portraits. A battle won just before is kept in a field until navigation is done, then used
 * once.
 */
#include "game/shell/home/HomeContext.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/PlayerProfilePortraitData.h"
#include "data/PlayerProfileTitleData.h"
#include "data/ResourceState.h"
#include "data/TutorialGetRequest.h"
#include "data/TutorialGetResponse.h"
#include "data/constants/StaticDataUids.h"
#include "data/time/TimeUtil.h"
#include "engine/loop/Time.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/economy/summons/SummonService.h"
#include "game/services/graphics/shaders/ShaderCollectionManager.h"
#include "game/services/notifications/local/ReminderScheduler.h"
#include "game/shell/home/HomeFeatures.h"
#include "game/shell/home/HomeNavigationController.h"
#include "game/shell/home/badges/InGameNotificationController.h"
#include "game/shell/home/daily-login/DailyLoginGameNotice.h"
#include "game/shell/home/hub/MainHubContext.h"
#include "game/shell/home/hub/MainHubView.h"
#include "game/shell/home/interstitials/InterstitialGameNotice.h"
#include "game/shell/home/invites/FriendInviteController.h"
#include "game/shell/home/level-up/PlayerLevelUpController.h"
#include "game/shell/home/level-up/PlayerLevelUpGameNotice.h"
#include "game/shell/home/level-up/PlayerLevelUpPopupView.h"
#include "game/shell/home/redirection/InGameRedirectionService.h"
#include "game/shell/home/redirection/NavigationCommandController.h"
#include "game/ui/navigation/GoToAndRegisterView.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/players/gamer-id/GamerIdModGameNotice.h"
#include "game/ui/widgets/input/InteractiveButton.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/notifications/IBadges.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/requirements/RequirementService.h"
#include "models/resources/ResourceModel.h"
#include "models/state/PlayerStateService.h"
#include "models/tutorial/ITutorial.h"
#include "models/tutorial/TutorialModel.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {
namespace {

/// Those that the player doesn't have yet, but has earned or been given.
template <class Record>
auto ReadyToUnlock(const ProfileElementInventory<Record>& inventory, Context& home) {
    const auto requirements = home.GetBinding<RequirementService>();
    const auto resources = home.GetBinding<ResourceModel>();
    typename ProfileElementInventory<Record>::Records ready;
    for (const auto& record : inventory.AllExistingElements()) {
        const std::string& uid = OrEmpty(record->Uid);
        if (inventory.Contains(uid)) continue;
        // Two ways lead in: an automatic element whose requirements are met, or a resource of the
        // same uid. One that isn't automatic is ready with an amount of 1 and left out with 0.
        if ((record->UnlockedAutomatically && requirements->AreRequirementsMet(record->Unlocks)) ||
            resources->GetResourceAmount(uid) > 0)
            ready.push_back(record);
    }
    return ready;
}

/// The tutorial hears the answer; this only sees to it that a failure doesn't stand in the next one's way.
Task<> FetchTutorialState(Ref<ServerDispatcher> dispatcher, Ref<TutorialModel> tutorial) {
    struct Running {
        Ref<TutorialModel> Tutorial;
        // Runs when the coroutine's locals are destroyed, after an answer or an exception alike,
        // and clears the flag that GetTutorialState checks.
        ~Running() {
            if (Tutorial) Tutorial->IsGettingStatusRunning = false;
        }
    } const running{tutorial};
    tutorial->IsGettingStatusRunning = true;
    co_await dispatcher->Send(TutorialGetRequest());
}

}  // namespace

HomeContext::HomeContext(Context& root, std::optional<ContextId> goToNextContextIdUponLoading,
                         std::shared_ptr<const BattleModel> wonBattle)
    : AHomeContext(root),
      _goToNextContextIdUponLoading(goToNextContextIdUponLoading),
      _wonBattle(std::move(wonBattle)) {
    std::vector<ServiceDefinition> services{
        ServiceOf<BottomNavigationBarController, Context>().As<IBottomBar>(),
        ServiceOf<TopBarController, Context>().As<ITopBar>(),
        ServiceOf<HomeNavigationController, AHomeContext>().As<IHomeNavigationController>(),
        ServiceOf<NavigationCommandController, Context>().As<INavigationCommandController>(),
        ServiceOf<InGameRedirectionService, Context>(),
        ServiceOf<InGameNotificationController, Context>().As<IBadges>(),
        ServiceOf<ReminderScheduler, Context>(),
        ServiceOf<FriendInviteController, Context>().As<IFriendInvites>(),
    };
    std::ranges::move(HomeFeatures::Services(), std::back_inserter(services));
    // The definitions of home and of its features go in together. The rest of this constructor
    // looks services up, so it has to come after.
    InstantiateInjectAndBind(services);
    RegisterNotices();

    const auto navigation = GetBinding<NavigationManager>();
    navigation->PreloadView<BottomNavigationBarView>();
    navigation->PreloadView<TopBarView>();
    navigation->PreloadView<MainHubView>();
    navigation->PreloadView<PlayerLevelUpPopupView>();
    HomeFeatures::Preload(*navigation);
    // Picks up what became ready before this home was listening; later changes come through
    // Listen.
    UpdateTitleAndPortraitReadyToUnlock();
}

Routine HomeContext::LoadContext() {
    // Its steps lead across the whole map again.
    if (GetBinding<TutorialModel>()->GoBackBeforeBattle())
        GetBinding<LivingWorldModel>()->LastPlayedNode = nullptr;
    // In a start-battle step home only activates the tutorial step and ends: no bars, listeners or
    // navigation. Forget lets the step run on without this routine waiting for it.
    if (BeginsWithBattle()) {
        Forget(GetBinding<ITutorial>()->ActivateCurrentTutorialStep());
        co_return;
    }
    // The reveal's way out is on them.
    co_yield LoadBars();
    const auto ways = GetBinding<HomeNavigationController>();
    co_yield ways->TryGoToPostBattleCharacterReveal();
    co_yield HomeFeatures::Load(this);
    co_yield GetBinding<ShaderCollectionManager>()->LoadCollection("Home");

    GetBinding<InGameRedirectionService>()->ConsumeLastReceivedDeeplink();
    Listen();
    if (!GetBinding<TutorialModel>()->FirstGetDone) GetTutorialState();
    GamerIdModGameNotice::RegisterIfNeeded(*this);
    GetBinding<InGameNotificationController>()->InitViews();
    // Only some of the places where it may open see to that.
    InteractiveButton::ToggleLongPressEnabled(
        !GetBinding<TutorialModel>()->IsInTutorial(StaticDataUids::Tutorial::FtueMain));
    co_yield ways->GoToProperContextUponLoading(_goToNextContextIdUponLoading);

    // The exchange empties the field, so the battle is used once. This comes after navigation
    // because TryUnlockNewLocation does nothing unless the living world is the active place.
    if (const auto battle = std::exchange(_wonBattle, nullptr)) {
        TryUnlockNewLocation();
        GetBinding<FriendInviteController>()->TryOpenFriendInvitePopupAfterBattle(*battle);
    }
    co_yield Context::LoadContext();
}

void HomeContext::RegisterNotices() {
    const auto notices = GetBinding<GameNoticeManager>();
    // Undone in OnContextDispose, so that the manager doesn't keep a home that is gone.
    notices->SetHome(this);
    notices->Register(std::make_shared<PlayerLevelUpGameNotice>());
    notices->Register(std::make_shared<DailyLoginGameNotice>());
    notices->Register(std::make_shared<InterstitialGameNotice>());
    // Captures notices by value, since the lambda is also kept as an event handler after this
    // method returns. It runs once now and again whenever upgrade offers are created.
    const auto offerUpgrades = [notices] {
        notices->Register(std::make_shared<CharacterUpgradeInterstitialGameNotice>());
    };
    offerUpgrades();
    GetBinding<SummonService>()->UpgradeOffersCreated += {this, offerUpgrades};
}

bool HomeContext::BeginsWithBattle() {
    // Stops at the first no, so the model is asked last, with the tutorial service bound and the
    // feature active.
    return HasBinding<ITutorial>() && IsActive(*this, PseudoEnums::Feature::FTUE) &&
           GetBinding<TutorialModel>()->IsInStartBattleStep();
}

Routine HomeContext::LoadBars() {
    co_yield GoToAndRegisterView<BottomNavigationBarView>(this);
    co_yield GoToAndRegisterView<TopBarView>(this);
    // The views are found because GoToAndRegisterView has bound them to this context, so both
    // openings must finish first.
    GetBinding<BottomNavigationBarController>()->SetView(GetBinding<BottomNavigationBarView>());
    GetBinding<TopBarController>()->SetView(GetBinding<TopBarView>());
}

void HomeContext::Listen() {
    GetBinding<ResourceModel>()->ResourcesUpdated +=
        {this, [this](ClientContext context) {
             GetBinding<PlayerLevelUpController>()->CheckPlayerLevelUp(context);
         }};
    GetBinding<LivingWorldService>()->AutoWinTriggered +=
        {this, [this] { GetBinding<PlayerLevelUpController>()->CheckPlayerLevelUp(ClientContext::AutoWin); }};
    // A title or portrait can become ready through a resource amount above zero, so new resource
    // state calls for another look.
    GetBinding<PlayerStateService>()->RegisterUpdateListener<ResourceState>(
        {this, [this](const std::shared_ptr<ResourceState>&) { UpdateTitleAndPortraitReadyToUnlock(); }});
    // The tutorial service is optional here. With it bound, its requests about the bottom bar go
    // straight to the bar.
    if (const auto tutorial = TryGetBinding<ITutorial>()) {
        tutorial->SetBottomBarInteractableAction +=
            Bind<&IBottomBar::SetBottomBarInteractable>(GetBinding<IBottomBar>().Get());
    }
}

void HomeContext::OnContextDispose() {
    // The lookups accept a missing service, so disposal goes on if either isn't bound.
    if (const auto notices = TryGetBinding<GameNoticeManager>()) notices->SetHome(nullptr);
    if (const auto sound = TryGetBinding<HvSoundController>()) sound->StopLayerPlayingSounds("SFX");
}

void HomeContext::OnLoadingViewFinished() {
    // ContextSwitches sets this method as the cover's action when loading is done; home passes it
    // on to the place that is open, if there is one.
    if (const auto current = GetBinding<IHomeNavigationController>()->CurrentContext())
        current->OnLoadingViewFinished();
}

void HomeContext::OnEnteringLivingWorld() {
    // Raised only while the living world is the active place, so a call that comes after moving on
    // has no effect.
    if (GetBinding<IHomeNavigationController>()->IsContextActive(ContextId::LivingWorld))
        GetBinding<GameNoticeManager>()->RaisePopupAtLocation(GameNoticeLocation::LivingWorld);
}

void HomeContext::OnEnteringMainHub() {
    const auto ways = GetBinding<HomeNavigationController>();
    // Under a screen the hub would take that screen's bars from it.
    if (const auto hub = ways->CurrentContext().As<MainHubContext>(); hub && !ways->HasScreens())
        hub->OnEnteringMainHub();
}

void HomeContext::GetTutorialState() {
    constexpr double Pause = 3;
    const auto tutorial = GetBinding<TutorialModel>();
    // Without a tutorial, or with a request still running, nothing is sent and the pause isn't
    // restarted.
    if (!HasBinding<ITutorial>() || !IsActive(*this, PseudoEnums::Feature::FTUE) ||
        tutorial->IsGettingStatusRunning)
        return;
    // The pause counts from the sending, not the answer: after a request at 10 seconds, a call at
    // 12 is dropped and one at 14 goes through if the first has finished.
    if (_lastGetTutorialStateCallTime && !Time::HasCome(*_lastGetTutorialStateCallTime + Pause)) return;
    _lastGetTutorialStateCallTime = Time::Now();
    Forget(FetchTutorialState(GetBinding<ServerDispatcher>(), tutorial));
}

void HomeContext::UpdateTitleAndPortraitReadyToUnlock() {
    const auto player = GetBinding<PlayerInfoModel>();
    // One timestamp for both lists, so titles and portraits found together carry the same moment.
    const std::int64_t now = TimeUtil::GetUtcUnixTimestampMs();
    player->AddNewTitles(ReadyToUnlock(player->TitleInventory, *this), now);
    player->AddNewPortraits(ReadyToUnlock(player->PortraitInventory, *this), now);
}

void HomeContext::ConsumeLastReceivedDeeplink() {
    GetBinding<InGameRedirectionService>()->FollowLastReceivedDeeplink();
}

void HomeContext::TryUnlockNewLocation() {
    if (!GetBinding<IHomeNavigationController>()->IsContextActive(ContextId::LivingWorld)) return;
    // A new location may meet further requirements, so the titles and portraits are checked again.
    if (GetBinding<LivingWorldModel>()->TryUnlockNextLocation()) UpdateTitleAndPortraitReadyToUnlock();
}

}  // namespace Havrel
