/*
 * Holds what an event changes on the main hub: offer buttons, a featured character, pictures and
 * banner texts. The buttons are records nested in the event, and both give their members and
 * payload keys in `Fields`. SerializationParser reads and writes them through those lists, so a
 * new member takes part only once it is listed there.
 */
#pragma once

#include <string>
#include <vector>

#include "data/database/FimbrelDataReference.h"
#include "data/live-events/FimbrelBundledReference.h"
#include "data/live-events/HvFimbrelEvent.h"

namespace Havrel {

/// A button of the hub. It opens the interstitial whose tracking id is its `Event`.
struct MainHubOfferObject {
    std::string TextLocalizationKey;
    MainHubOfferIconReference Icon;
    MainHubOfferBGReference Background;
    // A plain text rather than a reference, so reading it doesn't tell whether such an
    // interstitial exists.
    std::string Event;

    static void Fields(auto& self, auto&& field) {
        field("text", self.TextLocalizationKey);
        field("icon", self.Icon);
        field("background", self.Background);
        field("event", self.Event);
    }
};

/// Dresses the main hub. Of its two pictures of the event, the small one holds.
struct MainHubEvent : HvFimbrelEvent {
    // Replaced as a whole when the payload has the key; without the key it stays as it was.
    std::vector<MainHubOfferObject> OfferButtons;
    CharacterDataReference FeaturedCharacter;
    std::string FeaturedCharacterLocalizationKey;
    bool ActivateCharacterUpArrow = false;
    std::string EventSmallImage;
    std::string EventLargeImage;
    // This and the banner texts below hold localization keys, not the words to show, and stay
    // empty when the payload doesn't set them.
    std::string EventsBannerLocalizationKey;
    std::string MailboxBannerLocalizationKey;
    std::string ChallengesBannerLocalizationKey;
    std::string QuestsBannerLocalizationKey;
    std::string BattlePassBannerLocalizationKey;
    std::string GuildsBannerLocalizationKey;
    std::string PvpBannerLocalizationKey;

    static void Fields(auto& self, auto&& field) {
        field("offers", self.OfferButtons);
        field("character", self.FeaturedCharacter);
        field("characterbannertext", self.FeaturedCharacterLocalizationKey);
        field("characterarrow", self.ActivateCharacterUpArrow);
        field("eventImage", self.EventSmallImage);
        // Keys are used exactly as spelled here, both for reading and for writing. They don't all
        // follow the names of the members, so tidying one up would cut the member off from
        // payloads that use it.
        field("evenbigimage", self.EventLargeImage);
        field("eventsbannertext", self.EventsBannerLocalizationKey);
        field("mailboxbannertext", self.MailboxBannerLocalizationKey);
        field("challengesbannertext", self.ChallengesBannerLocalizationKey);
        field("questsbannertext", self.QuestsBannerLocalizationKey);
        field("battlepassbannertext", self.BattlePassBannerLocalizationKey);
        field("guildsbannertext", self.GuildsBannerLocalizationKey);
        field("pvpbannertext", self.PvpBannerLocalizationKey);
        // The base's members go through the same visitor. Leaving this out would drop them from
        // reading, writing and comparing alike.
        HvFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
