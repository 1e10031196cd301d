/*
 * Builds the graphs of steps that a Bootstrapper runs, one for start-up and one for relogin. A
 * step names with DependsOn what it waits for and with Fulfills what it makes available, so
 * dependencies rather than the order of lines decide when it can begin. Login leads to the session
 * and that to the player's state; state, databases, texts and live events together lead to the
 * models, and these to analytics and the home screen. Both graphs share CommonLoginStep. The work
 * itself is done by the step functions and by services of the root.
 */
#include "app/start-up/BootSteps.h"

#include "app/start-up/steps/Basics.h"
#include "app/start-up/steps/Home.h"
#include "app/start-up/steps/Models.h"
#include "app/start-up/steps/Outside.h"
#include "app/start-up/steps/Session.h"
#include "app/start-up/steps/Social.h"
#include "app/start-up/steps/Splash.h"
#include "app/tracking/Di2AnalyticsService.h"
#include "game/features/support-desk/SupportDeskController.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/databases/DatabaseService.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "game/services/app-core/texts/LocalizationHelper.h"
#include "game/services/economy/objectives/ObjectiveService.h"
#include "game/services/graphics/shaders/ShadersData.h"
#include "game/services/graphics/tier/GraphicsTierController.h"
#include "game/services/pvp/PvPService.h"
#include "game/services/social/SocialManager.h"
#include "game/ui/navigation/NavigationManager.h"
#include "runtime-kit/boot/BootstrapperBuilder.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel::BootSteps {
namespace {

using enum Dependencies;
using Builder = Bootstrapper::Builder<Dependencies>;

constexpr StartOn Main = StartOn::MainThread;

/// A step that is one call of a service of the root.
template <class Service, class Result>
auto Call(Result (Service::*operation)()) {
    // The service is looked up when the step runs and not when the graph is built, so a graph can
    // be built before its services are there.
    return [operation] { return (*RootServices::Get<Service>().*operation)(); };
}

// The group waits for no dependency and can begin at once, but its members run one after another.
// Language, system texts and navigation each fulfil a dependency of their own, so login, which
// needs the language, is not tied to the assets loaded at the end.
void IndependentSteps(Builder& steps) {
    const auto group = steps.Sequential("IndependentSteps");
    group.Add("InitializeLanguage", Call(&LocalizationHelper::InitializeLanguage))
        .Fulfills(LanguageAvailable);
    group.Add("LoadSystemLocalization", LoadSystemLocalization, 1, Main)
        .Fulfills(SystemLocalizationAvailable);
    group.Add("InitViewNavigation", Call(&NavigationManager::InitializeNavigation))
        .Fulfills(ViewNavigationAvailable);
    group.Add("ExecuteShadersData", [] { AppContext::Binder()->CreateAndBind<ShadersData>(); });
    group.Add("LoadInGameAssets", LoadInGameAssets);
}

// Hands the group back so that the caller can still add dependencies to it. SessionInitialized
// belongs to the group as a whole, while TirroLogin and DatabasesOverrideSent are fulfilled by
// members on the way.
Builder::MultiStepBuilder CommonLoginStep(Builder& steps) {
    const auto group = steps.Sequential("CommonLoginStep", 5).Fulfills(SessionInitialized);
    group.Add("ExecuteOvrinNetLogin", Call(&LoginService::ExecuteLogin), 1, Main).Fulfills(TirroLogin);
    // Does no work of its own. It marks the point after login from which UpdateAndCacheDatabases
    // may start, so taking it out would leave that step without its dependency.
    group.Add("ExecuteDatabasesOverride", [] {}).Fulfills(DatabasesOverrideSent);
    // A sequence within the sequence: the session step below comes after all three of its members.
    group.Sequential("SocialPostLogin")
        .ChainAdd("ExecuteGetGamerId", ExecuteGetGamerId, 1, Main)
        .ChainAdd("ExecuteGetCurrentGuild", ExecuteGetCurrentGuild, 1, Main)
        .ChainAdd("ExecuteRefreshGuildTextState", ExecuteRefreshGuildTextState, 1, Main);
    group.Add("ExecuteInitializeSession", Call(&LoginService::ExecuteInitializeSession), 1, Main);
    // As the last member it also stands before SessionInitialized, so the player's state is asked
    // for only once the listeners have been told.
    group.Add("ExecuteNotify", Call(&LoginService::NotifyConnectionListeners));
    return group;
}

// The order of the chain matters. The two server requests store shop and quest state before models
// read them. The roster has to be filled before the resource step, which builds on it and also
// sets up the strongholds; the living world then places these on its map, and the armory is handed
// the finished resource model.
void InitModels(Builder& steps) {
    steps.Sequential("InitModels", 5)
        .DependsOn(DatabasesAvailable, PlayerStateAvailable, GlobalLocalizationAvailable,
                   FimbrelEventsAvailable)
        .Fulfills(ModelsAvailable)
        .ChainAdd("InitShopState", ExecuteShopState, 1, Main)
        .ChainAdd("InitQuestState", ExecuteQuestInit, 1, Main)
        .ChainAdd("InitTutorialState", InitializeTutorial)
        .ChainAdd("InitRosterModel", InitializeRosterModel)
        .ChainAdd("InitResourceModel", InitializeResourceModel)
        .ChainAdd("InitLivingWorldModel", InitializeLivingWorldModel)
        .ChainAdd("InitArmoryModel", InitializeArmoryModel)
        .ChainAdd("InitQuestModel", InitializeQuestsModel)
        .ChainAdd("InitPlayerInfoModel", InitializePlayerInfoModel)
        .ChainAdd("InitShopModels", InitializeShopModels)
        .ChainAdd("InitInterstitialsModel", InitializeInterstitialsModel)
        .ChainAdd("InitUpsellsModel", InitializeUpsellsModel);
}

}  // namespace

// Steps that become ready at the same moment start in this order. Analytics reports each by its name.
std::shared_ptr<Bootstrapper> BuildStartUp() {
    Builder steps;
    IndependentSteps(steps);
    // Settings come first because the sound step reads the music and effects switches from them.
    steps.Sequential("InitSettings")
        .DependsOn(TirroLogin)
        .ChainAdd("LoadSettings", Call(&GameSettings::Load))
        .ChainAdd("Init-Sound", InitializeSoundManagement);
    // The first login also needs the language and the social services. The relogin graph adds
    // neither dependency.
    CommonLoginStep(steps).DependsOn(LanguageAvailable, SocialAvailable);
    steps.Sequential("PostLogin")
        .DependsOn(PlayerStateAvailable, ModelsAvailable)
        .ChainAdd("ExecutePostLoginTask", ExecutePostLogin, 1, Main)
        .ChainAdd("ExecutePostLogic", Call(&ObjectiveService::StartQuestCountdowns));
    steps.Add("FetchFimbrelEvents", Call(&FimbrelService::GetEventsAndCache), 5, Main)
        .DependsOn(PlayerStateAvailable)
        .Fulfills(FimbrelEventsAvailable);
    // Waits for a marker early in the login sequence and not for the whole session, so the
    // databases can load while the rest of login goes on.
    steps.Add("UpdateAndCacheDatabases", Call(&DatabaseService::UpdateOrCacheData), 8, Main)
        .DependsOn(DatabasesOverrideSent)
        .Fulfills(DatabasesAvailable);
    steps.Add("LoadGlobalLocalization", LoadGlobalLocalization, 1, Main)
        .DependsOn(CdnTargetSet, SystemLocalizationAvailable)
        .Fulfills(GlobalLocalizationAvailable);
    // Adjust is handed the model of the analytics service, hence the wait for that service.
    steps.Add("InitAdjust", InitializeAdjust, 1, Main).DependsOn(Di2AnalyticsInitialized);
    // Needs the models because the answer is written into PlayerInfoModel. The same name serves as
    // the step's name and as the dependency it fulfils.
    steps.Add("InitializeCheaterStatus", LoadCheaterStatus)
        .DependsOn(ModelsAvailable)
        .Fulfills(InitializeCheaterStatus);
    steps.Add("InitInviteFriend", InitInviteFriend, 1, Main)
        .DependsOn(PlayerStateAvailable, DatabasesAvailable);
    steps.Add("InitDi2Analytics", Call(&Di2AnalyticsService::Initialize), 1, Main)
        .DependsOn(InitializeCheaterStatus, FimbrelEventsAvailable)
        .Fulfills(Di2AnalyticsInitialized);
    steps.Add("InitCdnTarget", InitializeCdnTarget, 1, Main).DependsOn(TirroLogin).Fulfills(CdnTargetSet);
    steps.Add("InitDeviceNotifications", InitNotifications, 5, Main).DependsOn(TirroLogin);
    steps.Add("InitEnergyRefill", InitializeEnergyRefill).DependsOn(ModelsAvailable);
    steps.Add("InitHeartbeat", InitializeHeartbeat).DependsOn(SessionInitialized);
    steps.Add("InitHelpshift", Call(&SupportDeskController::Initialize)).DependsOn(TirroLogin);
    InitModels(steps);
    steps.Add("InitNotificationRoot", InitNotificationRoot, 5).DependsOn(ViewNavigationAvailable);
    steps.Add("InitPlayerState", ExecuteInitialPlayerState, 5, Main)
        .DependsOn(SessionInitialized)
        .Fulfills(PlayerStateAvailable);
    // Starts without waiting for anything, yet login depends on SocialAvailable. Both members,
    // push messaging too, therefore lie on the way to the home screen.
    steps.Sequential("InitSocial")
        .Fulfills(SocialAvailable)
        .ChainAdd("CreateSocialManager", Call(&SocialManager::Create))
        .ChainAdd("InitPushMessaging", InitPushMessaging, 1, Main);
    steps.Add("InitGuildStorage", InitGuildStorage, 1, Main).DependsOn(ModelsAvailable);
    steps.Add("CacheMatchmaking", Call(&PvPService::CacheMatchmaking))
        .DependsOn(DatabasesAvailable, PlayerStateAvailable, ModelsAvailable);
    steps.Add("InitGraphicsTier", Call(&GraphicsTierController::Init)).DependsOn(DatabasesAvailable);
    steps.Add("ShowSplashScreenPreLoginInfo", ShowSplashScreenPreLoginInfo)
        .DependsOn(SystemLocalizationAvailable);
    steps.Add("ShowSplashScreenPostLoginInfo", ShowSplashScreenPostLoginInfo)
        .DependsOn(TirroLogin, SystemLocalizationAvailable);
    steps.Add("ShowSplashScreenPostInitInfo", ShowSplashScreenPostInitInfo)
        .DependsOn(SessionInitialized, SystemLocalizationAvailable);
    steps.Add("TrySendOmbrickPromoCodeByMail", TrySendPromoCodeByMail)
        .DependsOn(TirroLogin, DatabasesAvailable, ModelsAvailable)
        .Fulfills(TrySendOmbrickPromoCodeByMail);
    steps.Add("PreloadBattleAssets", PreloadBattleAssets, 1, Main).DependsOn(DatabasesAvailable);
    // The end of a long chain: TirroLogin, SessionInitialized, PlayerStateAvailable,
    // FimbrelEventsAvailable, ModelsAvailable, InitializeCheaterStatus, Di2AnalyticsInitialized
    // and then home. Time added to one of these delays the home screen, whereas a step such as
    // InitHeartbeat, for which no other step waits, is not part of that chain.
    steps.Add("LoadHomeContext", LoadHomeContext, 5)
        .DependsOn(DatabasesAvailable, PlayerStateAvailable, ModelsAvailable, ViewNavigationAvailable,
                   Di2AnalyticsInitialized)
        .Fulfills(HomeContextLoaded);
    return steps.Build();
}

std::shared_ptr<Bootstrapper> BuildRelogin() {
    Builder steps;
    // Used without further dependencies, since no step in this graph would fulfil
    // LanguageAvailable or SocialAvailable.
    CommonLoginStep(steps);
    return steps.Build();
}

}  // namespace Havrel::BootSteps
