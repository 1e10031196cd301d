/*
 * Lists the services and models of a root as definitions, each with the types it asks for and the
 * interfaces it answers to. Nothing is built here: Root hands the joined list to its context,
 * which makes the instances. What the rows ask for comes from other rows, from the backend, as
 * with IGameServer and LanguageInformation, or from what Root has bound before, as with IStartUp.
 * Services lean on models and on the device's interfaces, and models lean on the database at most,
 * so the needs run one way.
 */
#include "app/root/RootRows.h"

#include "app/tracking/TrackingRows.h"
#include "backend/core/configuration/Configuration.h"
#include "backend/core/information/LanguageInformation.h"
#include "backend/game-server/IGameServer.h"
#include "client-kit/sound/HvSoundController.h"
#include "game/features/battle-view/preloader/BattlePreloader.h"
#include "game/features/battle/entry/BattleSeeds.h"
#include "game/features/campaign/LivingWorldService.h"
#include "game/features/profile/ProfileService.h"
#include "game/features/rating/HvRateThisAppManager.h"
#include "game/features/shop/EconomyScreens.h"
#include "game/features/shop/StorePrices.h"
#include "game/features/support-desk/RecordingSupportDesk.h"
#include "game/features/support-desk/SupportDeskController.h"
#include "game/services/app-core/assets/BundleManagerConnector.h"
#include "game/services/app-core/cdn/CdnLoader.h"
#include "game/services/app-core/databases/DatabaseService.h"
#include "game/services/app-core/events/EventBus.h"
#include "game/services/app-core/live-ops/FimbrelService.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/popups/NetworkPopupController.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/services/app-core/texts/LocalizationHelper.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/economy/characters/CharacterService.h"
#include "game/services/economy/objectives/ClaimService.h"
#include "game/services/economy/objectives/ObjectiveService.h"
#include "game/services/economy/rewards/ResourceUtil.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "game/services/economy/shop/CharacterUpgradeOffers.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/spending/Spending.h"
#include "game/services/economy/strongholds/StrongholdService.h"
#include "game/services/economy/summons/SummonService.h"
#include "game/services/economy/upsell/UpsellService.h"
#include "game/services/graphics/passes/RenderFeaturesController.h"
#include "game/services/graphics/performance/PerformanceTrackingController.h"
#include "game/services/graphics/shaders/ShaderCollectionManager.h"
#include "game/services/graphics/tier/GraphicsTierController.h"
#include "game/services/hub-events/ChallengeService.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/services/invites/DisabledNativeShareService.h"
#include "game/services/invites/InviteManager.h"
#include "game/services/invites/PlainDynamicLinks.h"
#include "game/services/notifications/device/PolledPushService.h"
#include "game/services/notifications/device/RecordingAudienceService.h"
#include "game/services/notifications/device/RecordingNotificationCenter.h"
#include "game/services/notifications/local/LocalNotificationController.h"
#include "game/services/notifications/push/PushMessagingManager.h"
#include "game/services/pvp/PvPService.h"
#include "game/services/pvp/matchmaking/PvpSimpleCacheMatchmaker.h"
#include "game/services/pvp/seasons/PvpSeasonalService.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/raid/GuildService.h"
#include "game/shell/home/ContextSwitches.h"
#include "game/shell/home/News.h"
#include "game/shell/home/daily-login/DailyLoginBonusService.h"
#include "game/shell/home/hub/MainHubModel.h"
#include "game/shell/home/interstitials/InterstitialService.h"
#include "game/shell/home/level-up/PlayerLevelUpController.h"
#include "game/shell/home/mail/InGameMessageService.h"
#include "game/shell/tooltips/TooltipController.h"
#include "game/shell/tutorial/TutorialController.h"
#include "game/ui/navigation/BackButtonController.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "game/ui/navigation/boot/SystemPopups.h"
#include "game/ui/navigation/commands/ControllerCommandsModel.h"
#include "game/ui/navigation/commands/DeepLinkManager.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/navigation/notices/GameNoticeManager.h"
#include "game/ui/players/SocialNavigation.h"
#include "game/ui/players/gamer-id/GamerIdImplementation.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/campaign/ScannerModel.h"
#include "models/events/EventsModel.h"
#include "models/notifications/NotificationModel.h"
#include "models/objectives/QuestsModel.h"
#include "models/profile/AppModel.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/pvp/PvpModel.h"
#include "models/requirements/RequirementService.h"
#include "models/resources/ArmoryModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterModel.h"
#include "models/shop/ShopModels.h"
#include "models/shop/UpsellsModel.h"
#include "models/shop/interstitials/InterstitialsModel.h"
#include "models/state/PlayerStateService.h"
#include "models/strongholds/StrongholdRosterModel.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {
namespace {

using Rows = std::vector<ServiceDefinition>;

// The first type of a row is the class that is made, and those after it are what it asks for. The
// list is sorted by subject and not by need: GuildService names PlayerStateService, whose row is
// further down, and GameNoticeManager names TutorialModel, which is among the models. So a row may
// name one that comes later, but two rows must never need each other, directly or through others,
// as neither could then be made after the other.
Rows ServiceRows() {
    // A class with interfaces can still be asked for by its own name: SocialManager answers to
    // IGamerIdSource and ISocialStanding, yet PushMessagingManager and GuildService name the class
    // itself. DatabaseService is the other way round here, as the rows that need it name
    // IDatabaseService. Moving a row within this list can change when its service hears of a
    // response, even if no other row names it.
    return {
        // The server, and what the screens need
        ServiceOf<ServerDispatcher, Context, OvrinNet::IGameServer>(),
        ServiceOf<DatabaseService, ServerDispatcher>().As<IDatabaseService>(),
        ServiceOf<GameSettings, Context>(),
        ServiceOf<BackButtonController, IStartUp>(),
        ServiceOf<FloatingNotificationController>(),
        ServiceOf<GraphicsTierController, IDatabaseService>(),
        ServiceOf<SupportDeskController, Context, ISupportDesk, SupportDeskModel>(),
        ServiceOf<NetworkPopupController, Context>(),
        ServiceOf<PerformanceTrackingController, Context>(),
        ServiceOf<RenderFeaturesController>(),
        ServiceOf<HvSoundController, IDatabaseService>(),
        ServiceOf<TooltipController, IDatabaseService>().As<ITooltipService>(),
        ServiceOf<NavigationManager, Context, BackButtonController>().As<Brannoc::NavigationManager>(),
        ServiceOf<SystemPopups, NavigationManager>().As<ISystemPopups>(),
        ServiceOf<ContextSwitches, Context, NavigationManager>().As<IContextSwitches>(),
        ServiceOf<GameNoticeManager, NavigationManager, TutorialModel>(),
        ServiceOf<ShaderCollectionManager>(),

        // Other players, and ways into the game
        ServiceOf<SocialManager, Context>().As<IGamerIdSource, ISocialStanding>(),
        Service<SocialNavigation, Context>().As<ISocialNavigation>(),
        Service<GamerIdImplementation, Context>().As<IGamerIdNavigation>(),
        ServiceOf<PushMessagingManager, IPushService, SocialManager, LoginService>(),
        ServiceOf<LocalNotificationController, INotificationCenter>(),
        ServiceOf<DeepLinkManager, INotificationCenter, IAudienceService>(),
        ServiceOf<InviteManager, Context, IDynamicLinks>(),

        // The session, and what is kept in step with it
        ServiceOf<DailyLoginBonusService, Context>(),
        ServiceOf<FimbrelService, ServerDispatcher>(),
        ServiceOf<GuildService, Context, FimbrelService, ServerDispatcher, PlayerStateService,
                  SocialManager>(),
        ServiceOf<InterstitialService, Context>(),
        ServiceOf<LoginService, Context, ServerDispatcher, NetworkPopupController>(),
        ServiceOf<ObjectiveService, Context, PlayerStateService, ServerDispatcher>(),
        ServiceOf<NavigationTrackingService>(),
        ServiceOf<PlayerStateService>(),
        ServiceOf<PlayerLevelUpController, Context>(),
        ServiceOf<TutorialController, Context, TutorialModel, NavigationManager, ServerDispatcher,
                  LoginService, EventBus, Spending>()
            .As<ITutorial>(),
        ServiceOf<ProfileService, Context>(),
        ServiceOf<InGameMessageService, Context>(),
        ServiceOf<News, Context>(),

        // Battles, spending and earning
        ServiceOf<BattleSeeds>(),
        ServiceOf<PvPService, Context, ServerDispatcher, Spending, PvpModel>(),
        ServiceOf<PvpSeasonalService, Context, ServerDispatcher>(),
        ServiceOf<RequirementService, EventsModel, ResourceModel, RosterModel, TutorialModel, ArmoryModel,
                  LivingWorldModel, PlayerStateService, PlayerInfoModel, IDatabaseService>(),
        ServiceOf<Spending, Context, ServerDispatcher>(),
        ServiceOf<ShopService, Context, ShopModels, PlayerStateService, Spending, UpsellService>(),
        ServiceOf<UpsellService, Context, UpsellsModel, ResourceModel, Spending>(),
        ServiceOf<CharacterService, Context, ResourceModel, Spending, UpsellService>(),
        ServiceOf<StrongholdService, Context, ResourceModel, Spending, UpsellService>(),
        ServiceOf<CharacterUpgradeOffers, Context, Spending>(),
        ServiceOf<EconomyScreens, Context, ShopService>().As<IEconomyScreens>(),
        ServiceOf<ClaimService, Context, Spending>(),
        ServiceOf<BattlePassService, Context, FimbrelService, PlayerStateService, Spending, UpsellService>(),
        ServiceOf<HubEventStore, Context, FimbrelService, EventsModel>(),
        ServiceOf<ChallengeService, Context, Spending, UpsellService>(),
        ServiceOf<ResourceUtil, FimbrelService, RequirementService, IDatabaseService>(),
        ServiceOf<BattlePreloader, ShaderCollectionManager>(),
        ServiceOf<SummonService, Context, Spending, UpsellService>(),
        ServiceOf<PvpSimpleCacheMatchmaker, Context, ServerDispatcher>(),
        ServiceOf<ScannerService, Context, IDatabaseService, ScannerModel, ServerDispatcher>(),
        ServiceOf<LivingWorldService, Context, Spending, IDatabaseService, LivingWorldModel>(),
        ServiceOf<HvRateThisAppManager, Context>(),
    };
}

// The models name no Context and, of all the services, only IDatabaseService. That keeps them
// below the services that use them: RequirementService can ask for seven models at once without
// any of them asking for it in turn. A model that named such a service would close a circle. One
// model may name another, as PlayerInfoModel does with ResourceModel, as long as the second
// doesn't lead back to the first.
Rows ModelRows() {
    // A need can run through several rows. PlayerInfoModel asks for ResourceModel, and both ask
    // for IDatabaseService; DatabaseService provides that and asks for ServerDispatcher, which
    // asks for the backend's IGameServer. So the dispatcher has to be there first, then the
    // database, then ResourceModel, and PlayerInfoModel last. InterstitialsModel stands above
    // ShopModels although it needs it, which again shows that place in the list isn't need.
    return {
        ServiceOf<AppModel>(),
        ServiceOf<ArmoryModel, IDatabaseService>(),
        ServiceOf<ControllerCommandsModel>(),
        ServiceOf<EventsModel>(),
        ServiceOf<SupportDeskModel>(),
        ServiceOf<LivingWorldModel, IDatabaseService>(),
        ServiceOf<ScannerModel, IDatabaseService>(),
        ServiceOf<MainHubModel>(),
        ServiceOf<NotificationModel>(),
        ServiceOf<PvpModel>(),
        ServiceOf<ResourceModel, IDatabaseService>(),
        ServiceOf<RosterModel, IDatabaseService>(),
        ServiceOf<StrongholdRosterModel, IDatabaseService>(),
        ServiceOf<TutorialModel, IDatabaseService>(),
        ServiceOf<UpsellsModel>(),
        ServiceOf<PlayerInfoModel, IDatabaseService, ResourceModel>(),
        ServiceOf<QuestsModel, IDatabaseService>(),
        ServiceOf<InterstitialsModel, ShopModels>(),
        ServiceOf<ShopModels>(),
    };
}

/// Assets, downloads, texts and messages.
Rows SupplyRows() {
    // LocalizationHelper takes its language from the backend and its CdnLoader from the row above
    // it. ApplicationBootstrapper also looks this helper up before it shows the error popup, and
    // goes without the popup if the helper isn't there or has no system texts yet. EventBus asks
    // for nothing, and among the services TutorialController names it.
    return {
        Service<BundleManagerConnector>().As<IBundleManagerConnector>(),
        ServiceOf<CdnLoader>(),
        ServiceOf<LocalizationHelper, OvrinNet::LanguageInformation, CdnLoader>(),
        ServiceOf<EventBus>(),
    };
}

/// What stands where a phone has its own services and its store.
Rows DeviceRows() {
    // Each class here is bound to an interface, and the rows of ServiceRows that need one name the
    // interface: PushMessagingManager takes IPushService, InviteManager takes IDynamicLinks, and
    // SupportDeskController takes ISupportDesk. Another implementation can therefore take the
    // place of one of these without a change to those rows, provided that it answers to the same
    // interface. PolledPushService alone asks for something, the backend's Configuration.
    return {
        ServiceOf<RecordingNotificationCenter>().As<INotificationCenter>(),
        ServiceOf<RecordingAudienceService>().As<IAudienceService>(),
        ServiceOf<PolledPushService, OvrinNet::Configuration>().As<IPushService>(),
        ServiceOf<PlainDynamicLinks>().As<IDynamicLinks>(),
        ServiceOf<DisabledNativeShareService>().As<INativeShareService>(),
        ServiceOf<RecordingSupportDesk>().As<ISupportDesk>(),
        ServiceOf<StorePrices>().As<IStorePrices>(),
    };
}

}  // namespace

// Called by the constructor of Root, so each attempt to start gets a fresh list, and instances
// made for one root aren't carried over to the next through it. A new service belongs in the
// function for its kind; a new function does nothing until it is added to the loop below.
Rows RootRows() {
    Rows all;
    // The braces are evaluated from left to right and the groups are appended in that order, so
    // all services come first, then tracking, models, supplies and the device. To change the order
    // of the groups is to change the order in which their members hear of responses and states.
    // The lists in braces are constant and can't be moved from, hence the definitions are copied
    // into the result; the temporary lists live until the loop ends.
    for (const Rows& rows : {ServiceRows(), TrackingRows(), ModelRows(), SupplyRows(), DeviceRows()})
        all.insert(all.end(), rows.begin(), rows.end());
    return all;
}

}  // namespace Havrel
