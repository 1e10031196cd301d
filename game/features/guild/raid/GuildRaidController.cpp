/*
 * Links the raid panel to the guild's raid service, the popups and the way into battle. Show
 * starts a fetch of the raid state and hands the panel its actions; the panel calls back when an
 * event begins or ends, which leads to a forced fetch. Both fetches go on to claim rewards for a
 * player who has a guild. Starting a fight fetches the state first and checks everything again
 * afterwards, because raid, energy and screen may change during the wait.
 */
#include "game/features/guild/raid/GuildRaidController.h"

#include "data/GuildRaidBossProgressionData.h"
#include "data/GuildState.h"
#include "data/RaidState.h"
#include "data/database/IDatabaseService.h"
#include "data/time/TimeUtil.h"
#include "game/features/battle/entry/PreBattleService.h"
#include "game/features/guild/raid/GuildRaidBossPanel.h"
#include "game/features/guild/raid/RaidBossClaimRewardPopup.h"
#include "game/features/guild/raid/RaidBossInfoPopup.h"
#include "game/features/guild/raid/RaidBossInstructionsPopup.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/social/raid/GuildService.h"
#include "game/ui/navigation/floating/FloatingNotificationController.h"
#include "game/ui/widgets/texts/ReadableTimeUtil.h"
#include "game/ui/widgets/tooltips/ITooltipService.h"
#include "models/state/PlayerStateService.h"
#include "runtime-kit/tasks/Forget.h"

namespace Havrel {

namespace {

constexpr std::string_view RaidEnergy = PseudoEnumConverter::GetUid(PseudoEnums::CurrencyType::GuildEnergy);

// Energy comes once per period, counted from the last refresh. With a period of 30 minutes and a
// refresh 70 minutes ago, 70 % 30 = 10 have passed and 20 remain. Without a raid state nothing
// counts as waited, and the full period is shown.
std::string TimeToNextEnergy(const GuildRaidBossEvent& event, const PlayerStateService& states) {
    const auto guild = states.HasState<GuildState>() ? states.Get<GuildState>() : nullptr;
    // At least one minute, since a period of 0 would make the modulo below divide by zero.
    const std::int64_t period = std::max(event.EnergyRefresRateInMinutes, 1) * TimeUtil::MinutesToMsLong;
    const std::int64_t waited =
        guild && guild->CurrentRaidState
            ? TimeUtil::GetUtcUnixTimestampMs() - guild->CurrentRaidState->LastEnergyRefreshTimestamp
            : 0;
    return ReadableTimeUtil::MilisecondsToReadable(period - waited % period);
}

}  // namespace

void GuildRaidController::Show(GuildRaidBossPanel& panel) {
    if (!IsActive(*_navigation->GetContext(), PseudoEnums::Feature::Raids)) return panel.ShowUnavailable();
    // Not awaited: the panel is set up right away with what the model already holds, and later
    // changes of the model redraw it.
    Forget(UpdateStateAndClaimReward(false));
    panel.Initialize(
        Get<GuildService>(),
        {.StartRaid = {this, [this] { KeepPressed(StartRaid()); }},
         .Info = Bind<&GuildRaidController::ShowRaidInfoPopup>(this),
         .Instructions = {this, [this] { ShowRaidBossInstructionsPopup(*Get<NavigationManager>()); }},
         .EventChanged = {this, [this] { Forget(UpdateStateAndClaimReward(true)); }}});
}

void GuildRaidController::OpenGuildShop() const {
    Get<ShopService>()->OpenItemShop("Guild", PseudoEnums::ShopTab::Guild, "Raid guild shop button");
}

Task<> GuildRaidController::UpdateStateAndClaimReward(bool forced) {
    const auto raids = Get<GuildService>();
    // Awaited before claiming, so that the claim follows the fetched state.
    co_await raids->GetGuildStorage(forced);
    if (_model.IsGuilded())
        co_await raids->ClaimRewards(Bind<&GuildRaidController::ShowRaidBossClaimRewardPopup>(this));
}

void GuildRaidController::ShowRaidBossClaimRewardPopup(const GuildRaidClaimRewardModel& reward,
                                                       const Handler<>& onClosed) const {
    // The qualifier is needed: the method has the same name and hides the free function.
    Havrel::ShowRaidBossClaimRewardPopup(*Get<NavigationManager>(), reward, Members(), onClosed);
}

void GuildRaidController::ShowRaidInfoPopup() const {
    // The popup gets its own copy of the event model. Without a raid the button does nothing.
    if (const auto& raid = Get<GuildService>()->RaidModel.ActiveRaidBoss())
        _navigation->Attach(ShowRaidBossInfoPopup(*Get<NavigationManager>(),
                                                  {*raid, Members(), _social.Services.GetAccountId()}));
}

Task<> GuildRaidController::StartRaid() const {
    // A function and not a value, because the amount is read again after the fetch.
    const auto energy = [this] { return Get<ResourceModel>()->GetResourceAmount(RaidEnergy); };
    // Others fight on meanwhile, and only the server gives energy back.
    co_await Awaited("getBossStorage", Get<GuildService>()->GetGuildStorage(energy() <= 0));
    // The player may have gone elsewhere during the fetch, and mustn't be pulled into a battle
    // from there.
    if (!_navigation->IsOnMainPanel()) co_return;
    // Taken only after the fetch, so it's the raid as it stands now.
    const auto& raid = Get<GuildService>()->RaidModel.ActiveRaidBoss();
    const auto database = Get<IDatabaseService>();
    const auto health = raid ? raid->HealthLeft(*database) : std::nullopt;
    // Without a raid, or with no tier left to fight, this ends without a message.
    if (!health) co_return;
    if (energy() <= 0)
        co_return Get<FloatingNotificationController>()->OnAddNotification(
            {.Text = LocalizationUtil::SetLocalizationVariable(
                 LocalizationUtil::Localize("IDS_RAID_ENERGY_NONE_DESC"), "Time",
                 TimeToNextEnergy(*raid->Event, *Get<PlayerStateService>()))});
    // Stays zero-based for both the tooltips and the battle.
    const int tier = raid->Result->CurrentTierZeroBased;
    Get<ITooltipService>()->CurrentRaidBossTier = tier;
    Get<PreBattleService>()->GoToPreBattle(raid->Event->GuildRaidBossProgressionReference.GetData(*database),
                                           tier, raid->Event->TrackingId, *health);
}

}  // namespace Havrel
