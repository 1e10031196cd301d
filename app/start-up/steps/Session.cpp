/*
 * Fetches the player's state, shop and quests from the server into PlayerStateService, and starts
 * what goes with a session, such as the heartbeat, energy refill and battle preloading. Fetch
 * sends a request and Store puts the parts of the answer away. ExecuteInitialPlayerState has to
 * come first, because the model steps read what it stores; the shop and quest requests follow at
 * the head of InitModels. The other steps use services and models that must be ready by then,
 * which the dependencies in BootSteps see to.
 */
#include "app/start-up/steps/Session.h"

#include "app/tracking/Di2AnalyticsService.h"
#include "backend/core/session/SessionInformation.h"
#include "backend/services/account/GetCheaterStatus.h"
#include "data/AccountState.h"
#include "data/ArmoryState.h"
#include "data/BattleConfig.h"
#include "data/DebugState.h"
#include "data/EventsState.h"
#include "data/FeatureData.h"
#include "data/GachaState.h"
#include "data/GuildState.h"
#include "data/InterstitialsState.h"
#include "data/InviteState.h"
#include "data/LivingWorldState.h"
#include "data/MailState.h"
#include "data/MatchmakingState.h"
#include "data/PlayerProfileState.h"
#include "data/PlayerState.h"
#include "data/PlayerStateRequest.h"
#include "data/PlayerStateResponse.h"
#include "data/PublicPlayerState.h"
#include "data/PvpCasualState.h"
#include "data/PvpDefenseState.h"
#include "data/PvpPlayerSeasonState.h"
#include "data/QuestInitRequest.h"
#include "data/QuestInitResponse.h"
#include "data/QuestsState.h"
#include "data/ResourceState.h"
#include "data/RosterState.h"
#include "data/ShopState.h"
#include "data/ShopStateRequest.h"
#include "data/ShopStateResponse.h"
#include "data/StrongholdRosterState.h"
#include "data/TeamsState.h"
#include "data/TutorialState.h"
#include "data/UpsellsState.h"
#include "data/database/IDatabaseService.h"
#include "data/features/Features.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/battle-view/preloader/BattlePreloader.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/app-core/login/CoppaGdprUtil.h"
#include "game/services/app-core/login/LoginService.h"
#include "game/services/app-core/server/ServerDispatcher.h"
#include "game/services/app-core/settings/GameSettings.h"
#include "game/services/app-core/start-up/ICoreAnalytics.h"
#include "game/services/app-core/start-up/IStartUp.h"
#include "game/services/app-core/upkeep/EnergyController.h"
#include "game/services/app-core/upkeep/HeartbeatController.h"
#include "game/services/app-core/upkeep/OmbrickPromoCodeManager.h"
#include "game/services/pvp/PvpPreferences.h"
#include "game/services/tracking/providers/AnalyticsManager.h"
#include "game/ui/navigation/NavigationTrackingService.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/requirements/RequirementService.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel::BootSteps {
namespace {

// The request is taken by value, so it lives in the coroutine's frame until the answer has come,
// through the retries as well.
template <class Request>
Task<std::shared_ptr<const ResponseTo<Request>>> Fetch(Request request) {
    co_return (
        co_await RootServices::Get<ServerDispatcher>()->Send(request, {.RetryCount = RequestRetryCount}))
        .Require();
}

template <class... States>
void Store(const std::shared_ptr<States>&... states) {
    // The fold stores the parts one by one, from left to right in the order of the arguments.
    const Ref<PlayerStateService> service = RootServices::Get<PlayerStateService>();
    (service->Set(states, true), ...);
}

/// An account may have no such part yet.
template <class State>
std::shared_ptr<State> OrNew(const std::shared_ptr<State>& state) {
    return state ? state : std::make_shared<State>();
}

// Spreads the one answer over the service, part by part, so that each can be read and followed by
// its type. StrongholdRosterState goes through OrNew because InitializeResourceModel asks for it
// with Stored, which throws when there is none.
void HandleUpdatedPlayerState(const PlayerState& state) {
    Store(state.ArmoryState, state.EventsState, state.GuildState, state.LivingWorldState, state.QuestsState,
          state.ResourceState, state.RosterState, OrNew(state.StrongholdRosterState), state.TeamsState,
          state.TutorialState, state.MailState, state.PlayerProfileState, state.PublicPlayerState,
          state.AccountState, state.DebugState, state.InterstitialsState, state.UpsellsState,
          OrNew(state.MatchmakingState), state.GachaState, state.PvpDefenseState, state.PvpPlayerSeasonState,
          state.PvpCasualState, state.InviteState);
}

void ShowMigrationNotice() {
    PvpPreferences::SetForceLosePvpBattleToBeViewed(false);
    const auto localize = LocalizationUtil::Localize;
    // The popup is not awaited here, so storing the state does not depend on the player's answer.
    RootServices::Get<ISystemPopups>()->ShowConfirmModal(
        {.Title = localize("IDS_INTER_UPDATE_SL4_TITLE"),
         .Description = LocalizationUtil::NextParagraph(localize("IDS_INTER_UPDATE_SL4_SUB_TITLE"),
                                                        localize("IDS_INTER_UPDATE_SL4_DESC")),
         .ButtonText = localize("IDS_GLOBAL_OK_BTN")},
        false);
}

void SendInitialRewardsDi2Analytics(const ResourceState& state) {
    const auto analytics = RootServices::TryGet<ICoreAnalytics>();
    // Analytics is optional at this point. Without it the event is not sent, and the step goes on.
    if (!analytics) return;
    const auto isAny = [](const auto& uids, std::string_view uid) {
        return std::ranges::count(uids, uid) > 0;
    };
    ICoreAnalytics::Amounts amounts;
    for (const auto& [uid, amount] : state.Resources) {
        using namespace PseudoEnums;
        // Lets through only currencies and energy. With 100 of a currency, 20 energy and 5 of a
        // resource in neither list, the event carries the first two amounts and leaves out the
        // third.
        if (isAny(Described<PseudoEnums::CurrencyType>::Uids, uid) || isAny(Described<Energy>::Uids, uid))
            amounts.Add(uid, amount);
    }
    analytics->SendInitialRewardsEvent(amounts);
}

}  // namespace

Task<> ExecuteInitialPlayerState() {
    PlayerStateRequest request;
    request.Version = AppContext::AppVersion();
    request.ForceMigrationVersion = RootServices::Get<IStartUp>()->OverwriteMigratedVersion;
    const auto response = co_await Fetch(request);
    if (response->DidMigrate) ShowMigrationNotice();
    // A session that does not say whether the account is new counts as an old one, so no initial
    // rewards are reported for it.
    if (RootServices::Get<OvrinNet::SessionInformation>()->Current().NewAccount.value_or(false)) {
        // Reads the resources from the response, since the service is filled only by the call
        // below.
        SendInitialRewardsDi2Analytics(*response->PlayerState->ResourceState);
    }
    // Done before the step ends, so PlayerStateAvailable means that all parts have been stored.
    HandleUpdatedPlayerState(*response->PlayerState);
}

Task<> ExecuteShopState() { Store((co_await Fetch(ShopStateRequest()))->ShopState); }

// The initial player state has stored a QuestsState as well. This one comes later, and is in place
// before InitializeQuestsModel reads it.
Task<> ExecuteQuestInit() { Store((co_await Fetch(QuestInitRequest()))->QuestsState); }

// Not a coroutine: the trigger and the disabled services are dealt with at once, before PostLogin
// is called, and the step then lasts as long as the task of PostLogin.
Task<> ExecutePostLogin() {
    RootServices::Get<NavigationTrackingService>()->UpdateOrAddTrigger({NavigationTrigger::StartUp});
    RootServices::Get<AnalyticsManager>()->ApplyDisabledServices();
    return RootServices::Get<LoginService>()->PostLogin();
}

void InitializeAdjust() {
    // Handed the model of the analytics service, so that service must be initialized first.
    RootServices::Get<IAdjustService>()->Initialize(RootServices::Get<Di2AnalyticsService>()->Model());
}

Routine LoadCheaterStatus() {
    const Ref<PlayerInfoModel> player = RootServices::Get<PlayerInfoModel>();
    OvrinNet::WebServices::GetCheaterStatus command;
    co_yield command.Send();
    // The chain stops at the first missing link, so an answer without a payload or without data
    // sets the flag to false.
    if (player)
        player->IsCheater = command.Payload && command.Payload->data && command.Payload->data->isCheater;
}

void InitializeHeartbeat() {
    AppContext::Binder()->CreateAndBind<HeartbeatController>(RootServices::Get<ServerDispatcher>());
}

void InitializeEnergyRefill() { AppContext::Binder()->CreateAndBind<EnergyController>(AppContext::Binder()); }

void PreloadBattleAssets() {
    // Without a BattleConfig nothing is preloaded, and the step still counts as done. It also
    // returns no task, so the bootstrapper does not wait for the assets.
    if (const auto config = RootServices::Get<IDatabaseService>()->GetConfig<BattleConfig>())
        RootServices::Get<BattlePreloader>()->PreloadAssetsAsync(*config);
}

void TrySendPromoCodeByMail() { OmbrickPromoCodeManager::TrySendPromoCodeByMail(*AppContext::Binder()); }

}  // namespace Havrel::BootSteps
