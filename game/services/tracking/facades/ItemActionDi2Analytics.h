/*
 * Declares the facade that pairs a set of resource changes with the reason for them. The public
 * methods take the deltas and a few texts, and the private Content carries these to Send in one
 * shape. It also holds the id of the last item action, which tutorial events read. Many parameters
 * are neighbouring views that the compiler cannot tell apart, and the deltas are not in the same
 * position everywhere, so check the order at each call.
 */
#pragma once

#include <span>

#include "game/services/tracking/channel/TrackingFacade.h"
#include "models/resources/ResourceModel.h"
#include "sdk/events/Action.h"

namespace Havrel {

// A declaration is enough for the Ref here; the source file, which calls the provider, includes
// the full type.
class AnalyticsGameBalanceProvider;

/// Explains each change of the player's resources. To be called once the model holds the new amounts.
class ItemActionDi2Analytics final : public TrackingFacade {
public:
    using Text = std::string_view;
    using Deltas = const AmountsByUid&;

    ItemActionDi2Analytics(Ref<TrackingChannel> channel, Ref<AnalyticsGameBalanceProvider> balances,
                           Ref<RosterModel> roster);

    // Copied into tutorial events as preBalanceUUID when they are built. Send returns the id of
    // its event but does not store it here.
    EventId LastItemActionUuid;

    EventId SendInitialEvent();
    /// Waits for tracking to start.
    void SendInitialRewardsEvent(Deltas deltas);

    EventId SendCharacterTrainEvent(Text details, Deltas deltas);
    EventId SendEquipGearEvent(Text details, Deltas deltas);
    EventId SendCharacterSkillUpgradeEvent(Text details, Deltas deltas);
    EventId SendCraftGearEvent(Text details, Deltas deltas);
    EventId SenOpenGachaChestEvent(Deltas deltas, Text reason);
    EventId SendGainTokensEvent(Text subContext, Deltas deltas);
    EventId SendSpendEnergyPlayLevelEvent(Text context, Text eventId, Deltas deltas);
    // Four views in a row: context, subcontext, reason, then event id.
    EventId SendBattleEndRewardsEvent(Text context, Text subContext, Text reason, Text eventId,
                                      Deltas deltas);
    EventId SendSpendEnergyAutowinEvent(Text eventId, Deltas deltas);
    EventId SendRewardsAutowinEvent(Text context, Text eventId, Deltas deltas);
    EventId SendSpendHcAutowinEvent(Deltas deltas, Text eventId);
    EventId SendSpendHcCampaignEnergyEvent(Text context, Deltas deltas);
    EventId SendEnergyRefillEvent(Text context, Text reason, Deltas deltas);
    EventId SendBuyItemEvent(Text context, Text subContext, Text details, Deltas deltas);
    EventId SendSpendHcRefreshDailyShopEvent(Deltas deltas);
    EventId SendBuyMatchmakingRefreshEvent(Deltas deltas);
    EventId SendCollectCasualPvpRankUpRewards(Deltas deltas, int newRankTier);
    EventId SendClaimRewardsBattlePass(Text details, Text subContext, Deltas deltas);
    EventId SendSpendHcSkipTierBattlePassEvent(Text details, Deltas deltas);
    EventId SendQuestRewardsEvent(Text context, Text reason, Text details, Deltas deltas);
    EventId SendClaimProgressionGoalEvent(Text details, Deltas deltas);
    EventId SendSpawnChoiceMissionEvent(Deltas deltas);
    EventId SendDailyLoginRewardsEvent(Text details, Deltas deltas);
    EventId SendRewardsFromMailEvent(Deltas deltas);
    EventId SendLevelUpEvent(Deltas deltas);
    EventId SendRenameGamerIdEvent(Deltas deltas);
    EventId SendCreateOrRenameGuildEvent(Text subContext, Deltas deltas);
    // Here the details come after the deltas, unlike in most of the methods above.
    EventId SendRaidBossDefeatedEvent(Text eventId, Deltas deltas, Text details);
    EventId SendRateAppRewardEvent(Deltas deltas);
    EventId SendCollectFriendInviteRewardEvent(int rewardIndex, Deltas deltas);
    /// Takes the uids of the characters.
    EventId SendBuyGachaEvent(Text subContext, Text details, std::span<const std::string> pulledCharacters,
                              Deltas deltas);

private:
    // Filled by designated initializers, which have to follow this order, so moving a field stops
    // the methods from compiling. The texts are views: a Content must not outlive the call that it
    // is built for.
    struct Content {
        // Has no default on purpose of use: an initializer that omits it would quietly get the
        // enumerator of value 0, so name it in each one.
        Tracked::Action Action;
        Text Context = {};
        Text SubContext = {};
        std::optional<Text> Reason = {};
        Text Details = {};
        // Within this struct the name EventId means this text and hides the type of the same name.
        Text EventId = {};
        // An optional, so that an empty list can be told from an event that has nothing to do with
        // characters.
        std::optional<Text> CharactersPulled = {};
    };

    EventId Send(Deltas deltas, const Content& content);

    const Ref<AnalyticsGameBalanceProvider> _balances;
    const Ref<RosterModel> _roster;
};

}  // namespace Havrel
