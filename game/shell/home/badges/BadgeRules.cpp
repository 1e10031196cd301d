/*
 * Works out what a badge shows from the models as they stand at the call, and keeps nothing
 * between calls. CountBadge picks the rule for a badge; the simple rules stand in its switch, the
 * longer ones are functions above it. Groups such as Guild, MainHub and PlayerProfile are made by
 * Sum, which goes back through CountBadge for each part, so the parts must form a tree that never
 * leads back to the group itself. Feature gates and tutorial checks sit in the single rules, and a
 * closed one gives an empty badge.
 */
#include "game/shell/home/badges/BadgeRules.h"

#include "data/AbilityLevelCostConfig.h"
#include "data/CharacterConfig.h"
#include "data/constants/StaticDataUids.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/features/support-desk/SupportDeskModel.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/services/economy/battle-pass/BattlePassService.h"
#include "game/services/economy/scanner/ScannerService.h"
#include "game/services/economy/shop/ShopService.h"
#include "game/services/economy/summons/GachaUtil.h"
#include "game/services/hub-events/HubEventStore.h"
#include "game/services/social/SocialManager.h"
#include "game/services/social/chat/ChatModel.h"
#include "game/services/social/guild/GuildModel.h"
#include "game/services/social/raid/GuildService.h"
#include "game/shell/home/mail/InGameMessageService.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldModel.h"
#include "models/notifications/NotificationModel.h"
#include "models/profile/PlayerInfoModel.h"
#include "models/pvp/PvpModel.h"
#include "models/resources/ResourceModel.h"
#include "models/roster/RosterModel.h"
#include "models/roster/RosterNotificationHelper.h"
#include "models/tutorial/TutorialModel.h"

namespace Havrel {
namespace {

using PseudoEnums::CurrencyType;
using PseudoEnums::Feature;

// Takes sizes, ints and bools alike: three invitations give 3, a true gives 1 and a false 0.
InGameNotification Dots(auto count) { return {.DefaultNotifications = static_cast<int>(count)}; }
// Fills the other field, so a figure stays apart from the dots when both meet in one badge.
InGameNotification Number(std::int64_t count) { return {.CountNotifications = count}; }

// A group must not name itself or a badge that counts it in turn, or the calls would never end.
InGameNotification Sum(Context& home, std::initializer_list<Badge> parts) {
    InGameNotification sum;
    for (const Badge part : parts)
        sum.MergeInGameNotification(CountBadge(part, home));
    return sum;
}

// Asks whether the tutorial is running. CountRoster and CountMap ask instead whether it has been
// completed, which is a separate question to the model.
bool IsInMainTutorial(Context& home) {
    return home.GetBinding<TutorialModel>()->IsInTutorial(StaticDataUids::Tutorial::FtueMain);
}

std::int64_t Held(Context& home, CurrencyType currency) {
    return home.GetBinding<ResourceModel>()->GetResourceAmount(PseudoEnumConverter::GetUid(currency));
}

/// A character who can rise counts once; any other once for each ability that can.
InGameNotification CountRoster(Context& home) {
    using namespace RosterNotificationHelper;
    InGameNotification badge;
    if (!home.GetBinding<TutorialModel>()->IsTutorialCompleted(StaticDataUids::Tutorial::FtueMain))
        return badge;
    // Looked up only after the tutorial check, so a new player costs no more than that one
    // question.
    const auto database = home.GetBinding<IDatabaseService>();
    const auto resources = home.GetBinding<ResourceModel>();
    const auto roster = home.GetBinding<RosterModel>();
    const auto costs = database->GetConfig<AbilityLevelCostConfig>();
    const int maxLevel =
        GetMaxCharacterLevel(*home.GetBinding<PlayerInfoModel>(), *database->GetConfig<CharacterConfig>());
    // Read once and never reduced in the loop. Each character is measured against the whole purse,
    // so two who could each rise on the same credits both count, even if there is only enough for
    // one of them.
    const std::int64_t credits = Held(home, CurrencyType::SC_Credits);
    const std::int64_t xp = GetCurrentXp(*resources);
    for (const auto& [uid, character] : roster->CharacterModels()) {
        if (!character->IsRecruited()) continue;
        // Abilities are looked at only when neither gear nor training is possible. Someone with a
        // gear tier ready and two abilities that can rise adds 1, while someone with just the two
        // abilities adds 2.
        if (CanUpgradeGearTier(*character) || CanTrain(*character, *resources, credits, xp, maxLevel)) {
            badge.AddDefaultNotifications(1);
        } else {
            UpdateUpgradableAbilityCount(*character, *resources, *costs, badge);
        }
    }
    return badge;
}

// Each offer adds its own share to the badge it is handed, and during the main tutorial none is
// asked.
InGameNotification CountShop(Context& home) {
    InGameNotification badge;
    if (IsInMainTutorial(home)) return badge;
    const auto shop = home.GetBinding<ShopService>();
    for (const auto& [id, offer] : home.GetBinding<ShopModels>()->ItemShopModel->AvailableOffers)
        offer->UpdateNotificationCount(badge, shop->GetShopOfferState(offer->DirectoryInfo(), id).get());
    return badge;
}

const GuildModel& GuildOf(Context& home) { return home.GetBinding<SocialManager>()->GetModel<GuildModel>(); }

// Gives nothing without a guild or with raids switched off, and the service is not asked then.
InGameNotification CountRaid(Context& home) {
    if (!GuildOf(home).IsGuilded() || !CheckFeature(home, Feature::Raids)) return {};
    const auto raids = home.GetBinding<GuildService>();
    // The two values go by position into the first two members of InGameNotification, so changing
    // the order of those members would swap them without an error. Both are yes or no: twelve
    // energy weigh no more than one. Energy still held while the guild's maximum is 0 does not
    // count.
    return {raids->GetMaximumGuildEnergy() != 0 && Held(home, CurrencyType::GuildEnergy) > 0,
            raids->GetRewardToClaim().has_value()};
}

// Three join requests and a moderated alias give 3 + 1 = 4 to a player who can edit. If the
// description was moderated as well it is still 4, since the whole condition adds one at most. The
// requests count whether or not he can edit.
InGameNotification CountGuildProfile(Context& home) {
    InGameNotification badge;
    if (const auto& guild = GuildOf(home).Guild()) {
        badge.AddDefaultNotifications(static_cast<int>(guild->JoinRequests().size()));
        badge.AddDefaultNotifications(guild->CanEdit() &&
                                      (guild->AliasWasModerated() || guild->DescriptionWasModerated()));
    }
    return badge;
}

InGameNotification CountChat(Context& home) {
    const auto social = home.GetBinding<SocialManager>();
    const ChatModel& chat = social->GetModel<ChatModel>();
    const auto channel = chat.GuildChannel();
    if (!channel) return {};
    // His own are no news. Their dates are those of this device until the server sends them again.
    const auto isNews = [&, self = social->Services.GetAccountId()](const OvrinNet::ChatMessage& message) {
        // Null for a message that is not a user's own content. Such a message has no sender to
        // compare, so it is news whenever it is visible.
        const auto* const written = message.As<OvrinNet::UserContent>();
        return chat.IsVisible(message) && !(written && written->Sender == self);
    };
    // The channel is read from its end, so the search stops at the newest message that is news. If
    // another member wrote first and the player answered, his answer is passed over and the
    // other's date decides.
    const auto newestFirst = channel->Messages() | std::views::reverse;
    const auto latest = std::ranges::find_if(newestFirst, isNews);
    // The end has to be ruled out before latest is read. The date goes over in milliseconds.
    return Dots(latest != newestFirst.end() && home.GetBinding<NotificationModel>()->HasUnseenChat(
                                                   TimeUtil::GetUtcUnixTimestampMs(latest->DatePosted)));
}

/// With the next chapters and the cities that have come into reach.
InGameNotification CountMap(Context& home) {
    // Counted before the tutorial check, so this part survives the early return below. It has a
    // check of its own for the running tutorial.
    InGameNotification badge = CountBadge(Badge::LivingWorld, home);
    if (!home.GetBinding<TutorialModel>()->IsTutorialCompleted(StaticDataUids::Tutorial::FtueMain))
        return badge;
    for (const auto* const location : home.GetBinding<LivingWorldModel>()->PlayableLocations()) {
        location->UpdateUnlockableSectorCount(badge);
        location->UpdateUnlockableLocationCount(badge);
    }
    return badge;
}

/// A dot, as these have numbers of their own in the hub.
InGameNotification CountMainHub(Context& home) {
    using enum Badge;
    // Guild is a group itself, so this one badge also walks through Raid, GuildProfile,
    // Invitations and Chat. Nothing is remembered, and they are counted anew when asked for on
    // their own.
    InGameNotification dot;
    dot.MergeInGameNotificationToDefault(Sum(home, {Mail, BattlePass, Quests, Guild, Pvp}));
    return dot;
}

// The caller names the HubEventStore method that does the counting. The call needs the outer
// parentheses, as a call binds tighter than the member pointer.
InGameNotification CountHubEvents(Context& home, void (HubEventStore::*count)(InGameNotification&) const) {
    InGameNotification badge;
    (*home.GetBinding<HubEventStore>().*count)(badge);
    return badge;
}

}  // namespace

InGameNotification CountBadge(Badge badge, Context& home) {
    using enum Badge;
    // Without a default, a compiler can warn when a new Badge has no case here.
    switch (badge) {
        case Roster:
            return CountRoster(home);
        case Shop:
            return CountShop(home);
        case Raid:
            return CountRaid(home);
        case GuildProfile:
            return CountGuildProfile(home);
        case Invitations:
            return Dots(GuildOf(home).Invitations().size());
        case Chat:
            return CountChat(home);
        case Guild:
            // The gate holds for the group alone. Invitations, GuildProfile or Chat asked for
            // directly are counted without it, while Raid has its own gate for raids.
            if (!CheckFeature(home, Feature::Guild)) return {};
            return Sum(home, {Raid, GuildProfile, Invitations, Chat});
        case Pvp:
            // With the feature off the count is a plain 0, and the model is not asked.
            return Dots(CheckFeature(home, Feature::Pvp) ? home.GetBinding<PvpModel>()->GetNotificationCount()
                                                         : 0);
        case BattleLog:
            return Dots(home.GetBinding<PvpModel>()->IsPlayerWasAttacked());
        case BattlePass:
            return Number(CheckFeature(home, Feature::BattlePass)
                              ? home.GetBinding<BattlePassService>()->GetTierClaimableCount()
                              : 0);
        case Events:
            return CountHubEvents(home, &HubEventStore::UpdateEventsNotificationCount);
        case Challenges:
            return CountHubEvents(home, &HubEventStore::UpdateChallengeNotificationCount);
        case Quests:
            return Number(home.GetBinding<NotificationModel>()->GetQuestsNotificationCount());
        case Mail:
            return Number(home.GetBinding<InGameMessageService>()->WaitingCount());
        case Gacha:
            // The tutorial is asked first, so the free pull is not looked up while it runs.
            return Dots(!IsInMainTutorial(home) && GachaUtil::CanUseFreePull(home));
        case LivingWorld:
            return Dots(IsInMainTutorial(home) ? 0
                                               : home.GetBinding<ScannerService>()->GetNotificationCount());
        case Map:
            return CountMap(home);
        case MainHub:
            return CountMainHub(home);
        case Titles:
            return Dots(home.GetBinding<PlayerInfoModel>()->TitleInventory.NewlyUnlockedElements().size());
        case Portraits:
            return Dots(home.GetBinding<PlayerInfoModel>()->PortraitInventory.NewlyUnlockedElements().size());
        case Settings:
            return Dots(home.GetBinding<SupportDeskModel>()->UnreadMessageCount);
        case Profile:
            return Sum(home, {Titles, Portraits});
        case PlayerProfile:
            return Sum(home, {Profile, Settings});
    }
    // Reached only by a value that has no case above, which then shows nothing.
    return {};
}

}  // namespace Havrel
