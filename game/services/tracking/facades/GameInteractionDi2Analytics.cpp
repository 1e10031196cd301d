/*
 * Turns what the player does in menus into GameInteraction events, made of an interaction type, a
 * feature, an optional sub-feature and custom data. SendEvent does the sending for nearly all
 * methods; the popup gate goes through the channel's queue instead. Mail methods meet in
 * SendMailEvent, which picks the details by the kind of mail. The mission scanner and the casual
 * PvP methods gather their data inside Attempt, so reading the models is covered along with the
 * sending.
 */
#include "game/services/tracking/facades/GameInteractionDi2Analytics.h"

#include "core/errors/EnumName.h"
#include "data/PvpConfig.h"
#include "data/PvpPlayerProfile.h"
#include "game/services/tracking/channel/FriendlyName.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/SectorModel.h"
#include "models/mail/InGameMessage.h"
#include "models/pvp/MatchedOpponentModel.h"
#include "models/roster/RosterCharacterModel.h"
#include "models/shop/ShopModel.h"
#include "sdk/events/GameInteraction.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

// The key has to match exactly: "IDS_MAIL_GIFT_TITLE" gives "gift", while an unlisted or empty key
// falls through to "automatic_rewards". The views returned point to string literals and so outlive
// the call.
std::string_view GetReasonFromTypeLoc(std::string_view titleKey) {
    static constexpr std::pair<std::string_view, std::string_view> reasons[] = {
        {"IDS_MAIL_NEWS_TITLE", "news"},
        {"IDS_MAIL_GIFT_TITLE", "gift"},
        {"IDS_MAIL_REFUND_TITLE", "compensation"},
        {"IDS_MAIL_UPDATE_TITLE", "udpate"},  // as the collector's reports spell it
        {"IDS_MAIL_OFFER_TITLE", "offer"},
    };
    for (const auto& [key, reason] : reasons) {
        if (key == titleKey) return reason;
    }
    return "automatic_rewards";
}

// The kind is tested before the contents, so a promotion that also gives resources is still a
// "link". "image" is what remains when no other case fits, not the outcome of a test for a
// picture.
std::string_view GetMoreDetails(const InGameMessage& mail) {
    if (mail.Kind == InGameMessageKind::OmbrickPromo) return "link";
    if (mail.Kind == InGameMessageKind::NewsVideo) return "video";
    return mail.GivesResources() ? "resource" : "image";
}

// An empty side is left out, so a player who had no former name gets final_state alone.
CustomData Change(std::string_view before, std::string_view after) {
    return CustomData().SetUnlessEmpty("initial_state", before).SetUnlessEmpty("final_state", after);
}

}  // namespace

// The absence of a sub-feature is kept apart from an empty text. Callers that have custom data but
// no sub-feature pass {} to say so.
EventId GameInteractionDi2Analytics::SendEvent(Text interactionType, Text featureId,
                                               std::optional<Text> subFeatureId, const CustomData& data) {
    Tracked::GameInteraction event{.InteractionType = std::string(interactionType),
                                   .FeatureId = std::string(featureId)};
    event.SubFeatureId = subFeatureId;
    return _channel->Send(std::move(event), data);
}

// Returns no event id, since the sending may happen after the call.
void GameInteractionDi2Analytics::SendDi2PopupGateAnalytics(Text featureId, Text action, int ageInput) {
    Tracked::GameInteraction event{.InteractionType = std::string(action),
                                   .FeatureId = std::string(featureId)};
    // Just a positive age is reported: 12 becomes the sub-feature "12", while 0 or less leaves the
    // field unset.
    if (ageInput > 0) event.SubFeatureId = ToText(ageInput);
    // The event is captured by copy, and so is the channel reference, so the callable needs
    // neither this object nor the caller's texts when it runs.
    _channel->SendOrQueue(TrackingChannel::Queue::Interactions,
                          [channel = _channel, event] { return channel->Send(event); });
}

EventId GameInteractionDi2Analytics::SendFriendInvitePopupOpenedEvent() {
    return SendEvent("click", "friend_invite");
}

EventId GameInteractionDi2Analytics::SendFriendInviteLinkCreatedEvent() {
    return SendEvent("click", "friend_invite", "create_link");
}

EventId GameInteractionDi2Analytics::SendBattlePassOpenedEvent() { return SendEvent("view", "battlepass"); }

EventId GameInteractionDi2Analytics::SendBattlePassSpotlightClickedEvent(Text character, Text redirection) {
    return SendEvent("click", "battlepass_spotlight", character,
                     CustomData().SetUnlessEmpty("redirection", redirection));
}

EventId GameInteractionDi2Analytics::SendChallengeClickedEvent() {
    return SendEvent("click", "challenge_events");
}

EventId GameInteractionDi2Analytics::SendQuestClickedEvent() { return SendEvent("click", "quests"); }

EventId GameInteractionDi2Analytics::SendFindClickedEvent(Text subFeatureId) {
    return SendEvent("click", "find_gear_resource", subFeatureId);
}

EventId GameInteractionDi2Analytics::SendTierUpClickedEvent(Text subFeatureId) {
    return SendEvent("click", "tier_up", subFeatureId);
}

EventId GameInteractionDi2Analytics::SendGachaChangedEvent(Text subFeatureId) {
    return SendEvent("view", "gacha_screen", subFeatureId);
}

// The new state is carried by the interaction type, not by the custom data: switching off "music"
// sends "toggle_off" with the sub-feature "music".
EventId GameInteractionDi2Analytics::SendSettingsChangedEvent(bool status, Text subFeatureId) {
    return SendEvent(status ? "toggle_on" : "toggle_off", "settings", subFeatureId);
}

// The section becomes part of the feature id, so each section counts as a feature of its own:
// "Gems" gives "gems_shop".
EventId GameInteractionDi2Analytics::SendShopMoveEvent(const ShopModel& shop) {
    return SendEvent("view", ToLower(shop.EntryInfo.SectionId) + "_shop");
}

EventId GameInteractionDi2Analytics::SendChoiceMissionClickedEvent() {
    return SendEvent("click", "choice_mission");
}

// The sub-feature is fixed here and the place goes into the custom data. SendOpenSectorEvent
// shares the feature "living_world" but puts the sector's id in the sub-feature, which tells the
// two apart unless a sector is called "change_city".
EventId GameInteractionDi2Analytics::SendSwitchLocationEvent(const LivingWorldLocationModel& location) {
    return SendEvent("click", "living_world", "change_city",
                     CustomData().SetUnlessEmpty("location", FriendlyNameOf(location.Data())));
}

// An empty location is dropped, but the star counts are set without a test, so a sector with no
// stars yet still reports its 0.
EventId GameInteractionDi2Analytics::SendOpenSectorEvent(Text sectorId, Text location, int currentStarCount,
                                                         int maxStarCount) {
    return SendEvent("click", "living_world", sectorId,
                     CustomData()
                         .SetUnlessEmpty("location", location)
                         .SetNumber("current_stars_got", currentStarCount)
                         .SetNumber("stars_to_complete", maxStarCount));
}

// Both teams go into the custom data, since one sub-feature couldn't show the direction of the
// change.
EventId GameInteractionDi2Analytics::SendChangeCasualDefenseTeam(Text from, Text to) {
    return SendEvent("click", "casual_pvp_defense_team", {},
                     CustomData().SetUnlessEmpty("from_def_team", from).SetUnlessEmpty("to_def_team", to));
}

EventId GameInteractionDi2Analytics::SendGuildOpenedEvent() {
    return SendEvent("view", "guild", "guild_menu");
}

EventId GameInteractionDi2Analytics::SendSearchGuildClickedEvent() {
    return SendEvent("click", "guild", "search_guild");
}

EventId GameInteractionDi2Analytics::SendJoinGuildClickedEvent() {
    return SendEvent("confirm", "guild", "join_guild");
}

EventId GameInteractionDi2Analytics::SendMutePlayerEvent(Text subFeatureId, Text gamerId) {
    return SendEvent("confirm", "guild", subFeatureId, CustomData().SetUnlessEmpty("gamer_id", gamerId));
}

// Each detail is dropped on its own when empty, so a report without further text still carries its
// reason and the gamer id.
EventId GameInteractionDi2Analytics::SendReportPlayerEvent(Text subFeatureId, Text reason, Text moreDetails,
                                                           Text gamerId) {
    return SendEvent("confirm", "guild", subFeatureId,
                     CustomData()
                         .SetUnlessEmpty("reason", reason)
                         .SetUnlessEmpty("more_details", moreDetails)
                         .SetUnlessEmpty("gamer_id", gamerId));
}

EventId GameInteractionDi2Analytics::SendMailboxOpenedEvent() { return SendEvent("view", "mailbox"); }

// Any mail that isn't of the promotion kind counts as "news", whatever its title. The table of
// titles is used for claimed rewards alone.
EventId GameInteractionDi2Analytics::SendOpenMailGoToUrlEvent(const InGameMessage& mail) {
    return SendMailEvent(mail, mail.Kind == InGameMessageKind::OmbrickPromo ? "cross_promotion" : "news");
}

EventId GameInteractionDi2Analytics::SendOpenMailGoToSurveyEvent(const InGameMessage& mail) {
    return SendMailEvent(mail, "survey");
}

// The caller passes the id of the item event that belongs to this claim, so that id has to be
// known before this call.
EventId GameInteractionDi2Analytics::SendClaimMailRewardEvent(const InGameMessage& mail,
                                                              const EventId& itemAction) {
    return SendMailEvent(mail, GetReasonFromTypeLoc(mail.TypeLoc), itemAction);
}

EventId GameInteractionDi2Analytics::SendPlayerProfileEditorClickedEvent() {
    return SendEvent("click", "profile");
}

// The old name comes first; swapped arguments would report the change backwards. Portrait, frame
// and title share the feature "profile" and are told apart by the sub-feature.
EventId GameInteractionDi2Analytics::SendPlayerProfilePortraitUpdatedEvent(Text oldName, Text newName) {
    return SendEvent("confirm", "profile", "avatar", Change(oldName, newName));
}

EventId GameInteractionDi2Analytics::SendPlayerProfileFrameUpdatedEvent(Text oldName, Text newName) {
    return SendEvent("confirm", "profile", "frame", Change(oldName, newName));
}

EventId GameInteractionDi2Analytics::SendPlayerProfileTitleUpdatedEvent(Text oldName, Text newName) {
    return SendEvent("confirm", "profile", "title", Change(oldName, newName));
}

// The node must have both a location and a sector, as both are dereferenced here.
EventId GameInteractionDi2Analytics::SendChoiceMissionScannerClickedEvent(const ChoiceNodeModel& node,
                                                                          Text rarity,
                                                                          const EventId& itemAction) {
    return _channel->Attempt([&] {
        CustomData data;
        // The index counts from zero and the report from one: index 0 is sent as "sector_1".
        data.SetUnlessEmpty("location", FriendlyNameOf(node.Location()->Data()))
            .Set("sector", "sector_" + ToText(node.SectorModel()->Index() + 1))
            .SetUnlessEmpty("rarity", rarity)
            .SetId("itemActionUUID", itemAction);
        return SendEvent("click", "choice_mission_scanner", FriendlyNameOf(node.Data()), data);
    });
}

EventId GameInteractionDi2Analytics::SendOpenFindCasualPvpOpponents(Opponents opponents,
                                                                    const PvpPlayerProfile& player,
                                                                    int refreshCount) {
    return _channel->Attempt([&] {
        CustomData data;
        // ConvertPvpProfile yields JSON text, so the whole list of opponents travels as a single
        // custom value.
        data.Set("opponents_data", ConvertPvpProfile(opponents, player))
            .SetNumber("consecutive_refreshes_no_attack", refreshCount);
        return SendEvent("click", "casual_pvp_find_opponent", {}, data);
    });
}

// Carries the same description of opponents as SendOpenFindCasualPvpOpponents, but with the id of
// an item action in place of the count of refreshes.
EventId GameInteractionDi2Analytics::SendRefreshCasualPvpOpponents(Opponents opponents,
                                                                   const PvpPlayerProfile& player,
                                                                   const EventId& itemAction) {
    return _channel->Attempt([&] {
        CustomData data;
        data.Set("opponents_data", ConvertPvpProfile(opponents, player)).SetId("itemActionUUID", itemAction);
        return SendEvent("click", "casual_pvp_refresh_opponents", {}, data);
    });
}

// Both callers run this inside Attempt, which therefore covers the lookup of the configuration and
// the walk through the models. Without opponents the result is the JSON of an empty map.
std::string GameInteractionDi2Analytics::ConvertPvpProfile(Opponents opponents,
                                                           const PvpPlayerProfile& player) const {
    // Fetched once, before the loop, so that all opponents are rated by the same configuration.
    const auto config = _database->GetConfig<PvpConfig>();
    LooseMap all;
    for (const MatchedOpponentModel& opponent : opponents) {
        LooseList team;
        for (const auto& character : opponent.OpponentCharacterModels)
            team.emplace_back(character->Data()->FriendlyName());
        // The player's trophies come first and the opponent's second; the order decides from whose
        // side the difficulty is seen.
        const auto difficulty = MatchedOpponentModel::GetOpponentDifficulty(
            player.TrophyNumber, opponent.OpponentTrophyNumber, *config);
        // The key is formed before the entry is added, so an empty map gives "opponent1" and the
        // next round "opponent2", in the order of the list. The difference is widened to 64 bits
        // before the subtraction and is negative when the opponent leads: 1200 against 1350 gives
        // -150. An account id of 0 marks a bot.
        all.Add(
            "opponent" + ToText(all.size() + 1),
            LooseMap{{"team", std::move(team)},
                     {"difficulty_label", EnumName(difficulty)},
                     {"enemy_powerscore", opponent.OpponentTeamPowerScore},
                     {"delta_trophies", std::int64_t{player.TrophyNumber} - opponent.OpponentTrophyNumber},
                     {"is_bot", opponent.OpponentAccountId == 0}});
    }
    return ToJson(LooseValue(std::move(all)));
}

EventId GameInteractionDi2Analytics::SendMailEvent(const InGameMessage& mail, Text reason,
                                                   const EventId& itemAction) {
    CustomData data;
    // The reason comes from the caller because it depends on what was done with the mail, whereas
    // the details follow from the mail itself.
    data.Set("reason", reason).Set("more_details", GetMoreDetails(mail)).SetId("itemActionUUID", itemAction);
    return SendEvent("click", "mailbox", mail.TrackingName, data);
}

}  // namespace Havrel
