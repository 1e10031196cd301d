/*
 * Reports why the player's resources changed. Each public method picks an action and fixed labels
 * for one situation, adds what the caller knows and ends in the private Send, which updates the
 * balances, builds the ItemAction event and sends it. The rewards given at the start take a detour
 * through a queue of the channel. Because the labels are plain text in the sent data, changing one
 * splits the figures of that situation into an old and a new name.
 */
#include "game/services/tracking/facades/ItemActionDi2Analytics.h"

#include <fmt/ranges.h>

#include "game/services/tracking/balances/AnalyticsGameBalanceProvider.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/roster/RosterModel.h"
#include "sdk/events/ItemAction.h"
#include "support/text/LetterCase.h"

namespace Havrel {

using enum Tracked::Action;

ItemActionDi2Analytics::ItemActionDi2Analytics(Ref<TrackingChannel> channel,
                                               Ref<AnalyticsGameBalanceProvider> balances,
                                               Ref<RosterModel> roster)
    : TrackingFacade(std::move(channel)), _balances(std::move(balances)), _roster(std::move(roster)) {}

// The one place where an item action is built. Empty texts are left out of the data, so a method
// need only fill in the fields that mean something for it.
EventId ItemActionDi2Analytics::Send(Deltas deltas, const Content& content) {
    // The lambda captures by reference, which suits a call whose result is returned straight away.
    // Code that may run later has to copy instead, as SendInitialRewardsEvent does.
    return _channel->Attempt([&] {
        // The changes come first: the balances that the SDK asks for have to include them.
        Tracked::ItemAction event{.Action = content.Action,
                                  .ItemDeltas = _balances->UpdateBalanceChanges(deltas)};
        // Goes out with spends too, not only with bonuses: an entry fee gives "match3_battle" or
        // "autowin" here. Unset means no reason at all.
        event.ReasonForBonus = content.Reason;
        CustomData data;
        data.SetUnlessEmpty("context", content.Context)
            .SetUnlessEmpty("subcontext", content.SubContext)
            .SetUnlessEmpty("detailed_information", content.Details)
            .SetUnlessEmpty("eventId", content.EventId);
        // Tests whether a value is present, not whether it is empty. A gacha purchase for which no
        // character is found still sends characters_pulled, as an empty text.
        if (content.CharactersPulled) data.Set("characters_pulled", *content.CharactersPulled);
        return _channel->Send(std::move(event), std::move(data));
    });
}

EventId ItemActionDi2Analytics::SendInitialEvent() {
    // There is nothing to explain yet, so the deltas are empty and the action is NoChange. The
    // call still passes through UpdateBalanceChanges like the others.
    return Send(
        {}, {.Action = NoChange, .Context = "session_initialization", .SubContext = "all_resources_balance"});
}

void ItemActionDi2Analytics::SendInitialRewardsEvent(Deltas deltas) {
    // The work may run after this method has returned. The lambda therefore holds a Ref to this
    // object and its own copy of the deltas, although the parameter is a reference.
    _channel->SendOrQueue(TrackingChannel::Queue::ItemActions, [self = Ref(this), deltas] {
        return self->Send(deltas, {.Action = Bonus, .Reason = "initial_resources"});
    });
}

EventId ItemActionDi2Analytics::SendBuyGachaEvent(Text subContext, Text details,
                                                  std::span<const std::string> pulledCharacters,
                                                  Deltas deltas) {
    // The roster lookups run inside Attempt too, not just the sending; Send then opens a second
    // Attempt within this one.
    return _channel->Attempt([&] {
        std::vector<std::string> names;
        for (const std::string& uid : pulledCharacters) {
            // A uid that the roster does not know is skipped without a warning, so the list can be
            // shorter than the pull. A uid given twice is named twice.
            if (const auto character = _roster->GetCharacter(uid))
                names.push_back(character->Data()->FriendlyName());
        }
        // The names "Nova" and "Iron Fox" become "nova_iron fox". The content only views this
        // temporary text, which lives until the full expression ends, so Send has to be called in
        // the same statement.
        return Send(deltas, {.Action = BuyWithGameCurrency,
                             .Context = "gacha",
                             .SubContext = subContext,
                             .Details = details,
                             .CharactersPulled = ToLower(fmt::to_string(fmt::join(names, "_")))});
    });
}

EventId ItemActionDi2Analytics::SendCharacterTrainEvent(Text details, Deltas deltas) {
    // Training counts as Use, whereas gear and skill upgrades below count as BuyWithGameCurrency.
    return Send(deltas,
                {.Action = Use, .Context = "roster", .SubContext = "train_character", .Details = details});
}

EventId ItemActionDi2Analytics::SendEquipGearEvent(Text details, Deltas deltas) {
    return Send(
        deltas,
        {.Action = BuyWithGameCurrency, .Context = "roster", .SubContext = "gear_equip", .Details = details});
}

EventId ItemActionDi2Analytics::SendCharacterSkillUpgradeEvent(Text details, Deltas deltas) {
    return Send(deltas, {.Action = BuyWithGameCurrency,
                         .Context = "roster",
                         .SubContext = "skill_upgrade",
                         .Details = details});
}

EventId ItemActionDi2Analytics::SendCraftGearEvent(Text details, Deltas deltas) {
    return Send(deltas, {.Action = BuyWithGameCurrency,
                         .Context = "roster",
                         .SubContext = "gear_crafting",
                         .Details = details});
}

EventId ItemActionDi2Analytics::SenOpenGachaChestEvent(Deltas deltas, Text reason) {
    // No subcontext is set, so only the reason from the caller tells one chest from another.
    return Send(deltas, {.Action = Bonus, .Context = "gacha", .Reason = reason});
}

EventId ItemActionDi2Analytics::SendGainTokensEvent(Text subContext, Deltas deltas) {
    // Tokens given in place of a character already owned are told from other gacha bonuses by the
    // fixed reason "gacha_duplication".
    return Send(
        deltas,
        {.Action = Bonus, .Context = "gacha", .SubContext = subContext, .Reason = "gacha_duplication"});
}

EventId ItemActionDi2Analytics::SendSpendEnergyPlayLevelEvent(Text context, Text eventId, Deltas deltas) {
    // Shares "entry_fee" with the autowin and choice mission spends; context and reason keep them
    // apart.
    return Send(deltas, {.Action = Use,
                         .Context = context,
                         .SubContext = "entry_fee",
                         .Reason = "match3_battle",
                         .EventId = eventId});
}

EventId ItemActionDi2Analytics::SendBattleEndRewardsEvent(Text context, Text subContext, Text reason,
                                                          Text eventId, Deltas deltas) {
    // Context, subcontext and reason all come from the caller, so nothing here guards their
    // spelling.
    return Send(deltas, {.Action = Bonus,
                         .Context = context,
                         .SubContext = subContext,
                         .Reason = reason,
                         .EventId = eventId});
}

EventId ItemActionDi2Analytics::SendSpendEnergyAutowinEvent(Text eventId, Deltas deltas) {
    // The context is always "campaign" here, while the matching rewards method takes its context
    // from the caller. Pass "campaign" there if the two are to be compared.
    return Send(deltas, {.Action = Use,
                         .Context = "campaign",
                         .SubContext = "entry_fee",
                         .Reason = "autowin",
                         .EventId = eventId});
}

EventId ItemActionDi2Analytics::SendRewardsAutowinEvent(Text context, Text eventId, Deltas deltas) {
    return Send(deltas, {.Action = Bonus, .Context = context, .Reason = "autowin", .EventId = eventId});
}

EventId ItemActionDi2Analytics::SendSpendHcAutowinEvent(Deltas deltas, Text eventId) {
    // Pays for more autowins, not for a battle, hence its own subcontext and no reason.
    return Send(deltas, {.Action = BuyWithGameCurrency,
                         .Context = "campaign",
                         .SubContext = "autowins_refresh",
                         .EventId = eventId});
}

EventId ItemActionDi2Analytics::SendSpendHcCampaignEnergyEvent(Text context, Deltas deltas) {
    // Reports the payment only. The energy gained is a separate event, for which
    // SendEnergyRefillEvent has the fitting Bonus action.
    return Send(deltas, {.Action = BuyWithGameCurrency, .Context = context});
}

EventId ItemActionDi2Analytics::SendEnergyRefillEvent(Text context, Text reason, Deltas deltas) {
    return Send(deltas, {.Action = Bonus, .Context = context, .Reason = reason});
}

EventId ItemActionDi2Analytics::SendBuyItemEvent(Text context, Text subContext, Text details, Deltas deltas) {
    return Send(
        deltas,
        {.Action = BuyWithGameCurrency, .Context = context, .SubContext = subContext, .Details = details});
}

EventId ItemActionDi2Analytics::SendSpendHcRefreshDailyShopEvent(Deltas deltas) {
    return Send(deltas,
                {.Action = BuyWithGameCurrency, .Context = "daily_shop", .SubContext = "shop_refresh"});
}

EventId ItemActionDi2Analytics::SendBuyMatchmakingRefreshEvent(Deltas deltas) {
    return Send(
        deltas,
        {.Action = BuyWithGameCurrency, .Context = "casual_pvp", .SubContext = "matchmaking_refresh"});
}

EventId ItemActionDi2Analytics::SendCollectCasualPvpRankUpRewards(Deltas deltas, int newRankTier) {
    // Tier 5 gives "max_tier_collected_5". The joined text is a temporary that the content only
    // views, and it outlives the call to Send.
    return Send(deltas, {.Action = Bonus,
                         .Context = "casual_pvp",
                         .SubContext = "casual_rank_up",
                         .Reason = "casual_rank_up",
                         .Details = "max_tier_collected_" + ToText(newRankTier)});
}

EventId ItemActionDi2Analytics::SendClaimRewardsBattlePass(Text details, Text subContext, Deltas deltas) {
    // Details come before the subcontext in the parameters, the reverse of SendBuyItemEvent. Both
    // are views, so swapped arguments compile.
    return Send(deltas, {.Action = Bonus,
                         .Context = "battlepass",
                         .SubContext = subContext,
                         .Reason = "tier_up",
                         .Details = details});
}

EventId ItemActionDi2Analytics::SendSpendHcSkipTierBattlePassEvent(Text details, Deltas deltas) {
    return Send(deltas, {.Action = BuyWithGameCurrency,
                         .Context = "battlepass",
                         .SubContext = "battlepass_skip_tier",
                         .Details = details});
}

EventId ItemActionDi2Analytics::SendQuestRewardsEvent(Text context, Text reason, Text details,
                                                      Deltas deltas) {
    // The reason is left to the caller, as quests of several kinds share this method and the
    // subcontext "reward".
    return Send(
        deltas,
        {.Action = Bonus, .Context = context, .SubContext = "reward", .Reason = reason, .Details = details});
}

EventId ItemActionDi2Analytics::SendClaimProgressionGoalEvent(Text details, Deltas deltas) {
    // Shares context and subcontext with the reward for rating the app, so the reason "stars_tier"
    // is what separates the two.
    return Send(deltas, {.Action = Bonus,
                         .Context = "living_world",
                         .SubContext = "reward",
                         .Reason = "stars_tier",
                         .Details = details});
}

EventId ItemActionDi2Analytics::SendSpawnChoiceMissionEvent(Deltas deltas) {
    return Send(deltas, {.Action = Use, .Context = "choice_mission", .SubContext = "entry_fee"});
}

EventId ItemActionDi2Analytics::SendDailyLoginRewardsEvent(Text details, Deltas deltas) {
    return Send(deltas, {.Action = Bonus,
                         .Context = "daily_login_bonus",
                         .SubContext = "reward",
                         .Reason = "daily_login_bonus",
                         .Details = details});
}

EventId ItemActionDi2Analytics::SendRewardsFromMailEvent(Deltas deltas) {
    return Send(deltas,
                {.Action = Bonus, .Context = "mail", .SubContext = "reward", .Reason = "mail_reward"});
}

EventId ItemActionDi2Analytics::SendLevelUpEvent(Deltas deltas) {
    return Send(deltas,
                {.Action = Bonus, .Context = "levelup", .SubContext = "levelup", .Reason = "levelup_reward"});
}

EventId ItemActionDi2Analytics::SendRenameGamerIdEvent(Deltas deltas) {
    return Send(deltas,
                {.Action = BuyWithGameCurrency, .Context = "profile", .SubContext = "rename_gamer_id"});
}

EventId ItemActionDi2Analytics::SendCreateOrRenameGuildEvent(Text subContext, Deltas deltas) {
    // Creating and renaming differ only in the subcontext that the caller passes.
    return Send(deltas, {.Action = BuyWithGameCurrency, .Context = "guild", .SubContext = subContext});
}

EventId ItemActionDi2Analytics::SendRaidBossDefeatedEvent(Text eventId, Deltas deltas, Text details) {
    // The eventId is the text given by the caller for the raid, not the id of a tracked event,
    // which is what the method returns.
    return Send(deltas, {.Action = Bonus,
                         .Context = "raids",
                         .SubContext = "boss_defeated",
                         .Reason = "guild_reward",
                         .Details = details,
                         .EventId = eventId});
}

EventId ItemActionDi2Analytics::SendRateAppRewardEvent(Deltas deltas) {
    return Send(
        deltas,
        {.Action = Bonus, .Context = "living_world", .SubContext = "reward", .Reason = "rate_app_reward"});
}

EventId ItemActionDi2Analytics::SendCollectFriendInviteRewardEvent(int rewardIndex, Deltas deltas) {
    // The index is written as it comes, with no shift: 0 gives "friend_invite_0".
    return Send(deltas, {.Action = Bonus,
                         .Context = "events",
                         .SubContext = "reward",
                         .Reason = "friend_invite_reward",
                         .Details = "friend_invite_" + ToText(rewardIndex)});
}

}  // namespace Havrel
