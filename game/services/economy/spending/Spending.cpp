/*
 * Applies the reply of a spending command to the player's data, and turns failures and gains into
 * something to show. ApplyReply is meant to be called from the callbacks that services give to
 * Send, which runs them once earlier replies that change amounts are done. ShowFailure serves both
 * Send and TellOfFailure.
 */
#include "game/services/economy/spending/Spending.h"

#include "data/ResourceData.h"
#include "data/ResourceState.h"
#include "data/RewardConfig.h"
#include "data/RosterState.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/rewards/RewardFrames.h"
#include "game/services/app-core/popups/ISystemPopups.h"
#include "models/resources/ArmoryModel.h"
#include "models/roster/RosterModel.h"
#include "models/state/PlayerStateService.h"

namespace Havrel {

namespace {

/// The server's reasons when something was there and is there no more.
constexpr std::string_view WhatIsOver[] = {
    "NoValidChoiceNodes",    "FailToFindOffer",          "FailedToFindEvent", "BattlePassNoActiveEvent",
    "FailedToFindRaidEvent", "FailedToFindRateAppEvent", "PvpBattleOver",     "FailedToFindGacha"};

}  // namespace

Receipt Spending::ApplyReply(const BaseResponse& reply, ClientContext context,
                             std::shared_ptr<RosterState> rosterState) {
    const auto resources = _root->GetBinding<ResourceModel>();
    const auto roster = _root->GetBinding<RosterModel>();
    const auto states = _root->GetBinding<PlayerStateService>();
    Receipt receipt{.Deltas = OrEmpty(reply.DeltaResources)};
    // Before the roster knows of them.
    if (rosterState) receipt.Recruits = roster->GetUnrecruitedCharacters(receipt.Deltas);

    // The recruits have to be picked out by now, and the stored states follow only after the model
    // has taken the new amounts, so that its listeners get the updated resource state.
    resources->ApplyResourceChanges(reply.NewResourceAmounts, context, _root->GetBinding<ArmoryModel>().Get(),
                                    roster.Get(), reply.DeltaResources);
    states->Set(resources->ResourceState());
    states->Set(std::move(rosterState));
    return receipt;
}

void Spending::ShowFailure(const std::string& refusal) const {
    // A lost connection and a server that wants a restart have popups of their own.
    if (!_dispatcher->IsConnected() || refusal == "NeedReboot") return;
    // The reason must match an entry exactly. "FailToFindOffer" gives the texts for something that
    // is over; an unknown reason, or the empty one that Send passes when there is no error record,
    // gives the general ones.
    const bool isOver = std::ranges::count(WhatIsOver, refusal) > 0;
    _root->GetBinding<ISystemPopups>()->ShowConfirmModal(
        {.Title = LocalizationUtil::Localize(isOver ? "IDS_GLOBAL_ERROR_OVER_TITLE" : "IDS_BOOT_ERROR_TITLE"),
         .Description = LocalizationUtil::Localize(isOver ? "IDS_GLOBAL_ERROR_OVER_DESC"
                                                          : "IDS_GLOBAL_ERROR_INVALID_DESC"),
         .ButtonText = LocalizationUtil::Localize("IDS_GLOBAL_OK_BTN")},
        false);
}

std::vector<Reward> Spending::ToRewards(const AmountsByUid& deltas) const {
    const auto database = _root->GetBinding<IDatabaseService>();
    const RewardFrames frames(*database->GetConfig<RewardConfig>());
    std::vector<Reward> rewards;
    for (const auto& [uid, amount] : deltas) {
        const auto resource = database->Get<ResourceData>(uid);
        // Drops what was paid and any uid that the database doesn't know. Deltas of +50 gold and
        // -20 gems give one reward, 50 gold.
        if (resource && amount > 0)
            rewards.push_back({resource, amount, frames.GetRewardFrame(resource.get(), *database)});
    }
    return rewards;
}

}  // namespace Havrel
