/*
 * Describes a chain of missions with its token, its texts and the cost of entry. The chain is a
 * list of containers, each with a mission, rewards and perhaps a cost of its own. The same five
 * cost fields stand on the event and on the container, so GetEntryCost can take either as the
 * source.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/EntryCostResourceType.h"
#include "data/MissionEventType.h"
#include "data/database/FimbrelDataReference.h"
#include "data/live-events/FimbrelTokenObject.h"
#include "data/live-events/HubFimbrelEvent.h"
#include "data/live-events/RequirementObject.h"
#include "data/live-events/RewardListObject.h"
#include "data/live-events/missions/MissionObject.h"
#include "data/live-events/payloads/Required.h"

namespace Havrel {

/// What it costs to start a mission; an empty uid for nothing.
struct EntryCost {
    std::string ResourceUid;
    std::int64_t Amount = 0;

    // Two costs are equal when both resource and amount are.
    friend bool operator==(const EntryCost&, const EntryCost&) = default;
};

/// A place in the chain of an event. Its rewards and its cost, if it has any, hold over the usual ones.
struct MissionContainerObject : RewardListObject {
    std::optional<MissionObject> Mission;
    // For GetEntryCost, None means that the container has no cost of its own and the event's
    // holds.
    EntryCostResourceType EntryCostType{};
    CurrencyDataReference EntryCostCurrency;
    EnergyResourceDataReference EntryCostEnergy;
    int EntryCostAmount = 0;
    std::optional<RewardBonusObject> RewardBonus;

    static void Fields(auto& self, auto&& field) {
        // The second text names the member, not the key, and marks it as required.
        field("mission", self.Mission, Required{"Mission"});
        field("entrycosttype", self.EntryCostType);
        field("entrycostcurrency", self.EntryCostCurrency);
        field("entrycostenergy", self.EntryCostEnergy);
        field("entrycostamount", self.EntryCostAmount);
        field("rewardbonus", self.RewardBonus);
        RewardListObject::Fields(self, field);
    }
};

/// A chain of missions: a challenge, or the story of a character.
struct MissionEvent : HubFimbrelEvent {
    std::optional<MissionEventTokenObject> Token;
    MissionEventType EventType{};
    // Optional, so that a list that is absent can be told from an empty one. GetEntryCost treats
    // the two alike.
    std::optional<std::vector<MissionContainerObject>> MissionContainers;
    EntryCostResourceType EntryCostType{};
    CurrencyDataReference EntryCostCurrency;
    EnergyResourceDataReference EntryCostEnergy;
    int EntryCostAmount = 0;
    int TokensGiven = 0;
    bool AllowAutowin = false;
    bool IsReplayable = false;
    std::vector<RequirementObject> Recommendations;
    std::string ChapterTitleLoc;
    std::string ChapterDescriptionLoc;

    /// That of the token, or else the whole tracking id.
    const std::string& Id() const { return IdOf(Token).empty() ? TrackingId : Token->TokenId; }
    // If the event costs 5 energy and only container 1 has a cost, 100 of a currency, index 1
    // gives the 100, while 0, 2 and -1 give the 5 energy.
    EntryCost GetEntryCost(int missionIndex) const;

    static void Fields(auto& self, auto&& field) {
        field("token", self.Token, Required{"Token"});
        field("eventtype", self.EventType);
        // The key differs from the member's name, and it is the key that the label table of the
        // field helper uses too.
        field("missionrewards", self.MissionContainers, Required{"MissionContainers"});
        field("entrycosttype", self.EntryCostType);
        field("entrycostcurrency", self.EntryCostCurrency);
        field("entrycostenergy", self.EntryCostEnergy);
        field("entrycostamount", self.EntryCostAmount);
        field("tokensgiven", self.TokensGiven);
        field("autowin", self.AllowAutowin);
        field("isreplayable", self.IsReplayable);
        field("recommendations", self.Recommendations);
        field("chapterTitle", self.ChapterTitleLoc);
        field("chapterDescription", self.ChapterDescriptionLoc);
        HubFimbrelEvent::Fields(self, field);
    }
};

}  // namespace Havrel
