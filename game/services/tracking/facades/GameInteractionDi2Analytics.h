/*
 * Declares the calls through which the user interface reports what the player does: popups, shop
 * moves, guild and mailbox steps, profile edits and the casual PvP opponent list. Apart from the
 * popup gate, each sending method takes the values of the moment and returns an EventId, which may
 * be empty. A few also take the EventId of an item action, so that action has to be sent first and
 * its id kept. The views passed in own nothing and must stay valid for the length of the call.
 */
#pragma once

#include <span>

#include "data/database/IDatabaseService.h"
#include "game/services/tracking/channel/TrackingFacade.h"

namespace Havrel {

// Forward declarations suffice because the methods below only name these types in references or as
// the element of a span. Code that builds a span or reads a model needs the full definition.
class ChoiceNodeModel;
class LivingWorldLocationModel;
class ShopModel;
struct InGameMessage;
struct MatchedOpponentModel;
struct PvpPlayerProfile;

/// Reports visits of screens, clicks and confirmations.
class GameInteractionDi2Analytics final : public TrackingFacade {
public:
    using Text = std::string_view;
    using Opponents = std::span<const MatchedOpponentModel>;

    GameInteractionDi2Analytics(Ref<TrackingChannel> channel, Ref<IDatabaseService> database)
        : TrackingFacade(std::move(channel)), _database(std::move(database)) {}

    // An absent subFeatureId is distinct from an empty one, which is why it is an optional and not
    // a plain Text.
    EventId SendEvent(Text interactionType, Text featureId, std::optional<Text> subFeatureId = {},
                      const CustomData& data = {});
    /// Waits for tracking to start. An age of 0 is none.
    void SendDi2PopupGateAnalytics(Text featureId, Text action, int ageInput);

    EventId SendFriendInvitePopupOpenedEvent();
    EventId SendFriendInviteLinkCreatedEvent();
    EventId SendBattlePassOpenedEvent();
    EventId SendBattlePassSpotlightClickedEvent(Text character, Text redirection);
    EventId SendChallengeClickedEvent();
    EventId SendQuestClickedEvent();
    EventId SendFindClickedEvent(Text subFeatureId);
    EventId SendTierUpClickedEvent(Text subFeatureId);
    EventId SendGachaChangedEvent(Text subFeatureId);
    EventId SendSettingsChangedEvent(bool status, Text subFeatureId);
    EventId SendShopMoveEvent(const ShopModel& shop);
    EventId SendChoiceMissionClickedEvent();
    EventId SendSwitchLocationEvent(const LivingWorldLocationModel& location);
    // The two counts are both int, so swapping them compiles: the stars held come first, the
    // maximum second.
    EventId SendOpenSectorEvent(Text sectorId, Text location, int currentStarCount, int maxStarCount);
    EventId SendChangeCasualDefenseTeam(Text from, Text to);
    EventId SendGuildOpenedEvent();
    EventId SendSearchGuildClickedEvent();
    EventId SendJoinGuildClickedEvent();
    EventId SendMutePlayerEvent(Text subFeatureId, Text gamerId);
    // Four views in a row, which the compiler cannot tell apart. GuildAnalytics calls this with a
    // localized sentence as the reason, not with a category or key.
    EventId SendReportPlayerEvent(Text subFeatureId, Text reason, Text moreDetails, Text gamerId);
    EventId SendMailboxOpenedEvent();
    EventId SendOpenMailGoToUrlEvent(const InGameMessage& mail);
    EventId SendOpenMailGoToSurveyEvent(const InGameMessage& mail);
    // Takes the id of the item action for the claimed reward, so the claim is reported after that
    // action.
    EventId SendClaimMailRewardEvent(const InGameMessage& mail, const EventId& itemAction);
    EventId SendPlayerProfileEditorClickedEvent();
    EventId SendPlayerProfilePortraitUpdatedEvent(Text oldName, Text newName);
    EventId SendPlayerProfileFrameUpdatedEvent(Text oldName, Text newName);
    EventId SendPlayerProfileTitleUpdatedEvent(Text oldName, Text newName);
    EventId SendChoiceMissionScannerClickedEvent(const ChoiceNodeModel& node, Text rarity,
                                                 const EventId& itemAction);
    EventId SendOpenFindCasualPvpOpponents(Opponents opponents, const PvpPlayerProfile& player,
                                           int refreshCount);
    EventId SendRefreshCasualPvpOpponents(Opponents opponents, const PvpPlayerProfile& player,
                                          const EventId& itemAction);

private:
    std::string ConvertPvpProfile(Opponents opponents, const PvpPlayerProfile& player) const;
    // The default itemAction lets a mail event go out with no item action linked to it.
    EventId SendMailEvent(const InGameMessage& mail, Text reason, const EventId& itemAction = {});

    const Ref<IDatabaseService> _database;
};

}  // namespace Havrel
