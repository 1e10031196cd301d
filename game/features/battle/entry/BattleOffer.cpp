/*
 * Turns the payload of a feature that offers a battle into a BattleOffer: the details, the battle
 * type and the analytics name. MakeBattleOffer tests the payload's dynamic type and hands it to
 * the matching OfferOf overload, while the tutorial's offer is built on the spot. The overloads
 * fill new details through MakeBattleDetails, then add the localized name and look up the mission
 * or boss for FriendlyName. A mission that isn't found costs only names and, for an event node,
 * its replayability, whereas a raid without tiers throws.
 */
#include "game/features/battle/entry/BattleOffer.h"

#include "data/FtueBattleDetails.h"
#include "data/GuildRaidBossProgressionData.h"
#include "data/GuildRaidBossProgressionTierData.h"
#include "data/MissionData.h"
#include "data/MissionEventBattleDetails.h"
#include "data/RaidBossBattleDetails.h"
#include "data/RaidBossData.h"
#include "data/battles/BattleDetails.h"
#include "data/database/DataExtensionMethods.h"
#include "data/localization/LocalizationUtil.h"
#include "models/campaign/ChoiceNodeModel.h"
#include "models/campaign/LivingWorldPreBattlePayload.h"
#include "models/campaign/LivingWorldUtil.h"

namespace Havrel {

namespace {

/// Both factions of a choice node may be offered the same mission under different names.
const LivingWorldMission* FindMission(const LivingWorldPreBattlePayload& payload) {
    // A choice node is searched by faction first and then by mission, so a uid that both sides
    // share resolves to the entry of the payload's faction. A faction without missions, or a uid
    // missing from its list, gives null and never falls through to the general lookup below.
    if (const auto* const choice = dynamic_cast<const ChoiceNodeModel*>(payload.Node.Get())) {
        const auto* const missions = choice->Data()->MissionsByFaction.FindObject(payload.FactionUid);
        if (!missions) return nullptr;
        const auto found = std::ranges::find_if(
            *missions, [&](const auto& mission) { return mission->Data.Uid == payload.MissionUid; });
        return found == missions->end() ? nullptr : found->get();
    }
    const LivingWorldMissionModel* const mission = payload.Node->GetMission(payload.MissionUid);
    return mission ? mission->Mission().get() : nullptr;
}

BattleOffer OfferOf(const LivingWorldPreBattlePayload& payload) {
    const LivingWorldMission* const mission = FindMission(payload);
    const bool isChoice = dynamic_cast<const ChoiceNodeModel*>(payload.Node.Get());
    const bool isEvent = payload.Node->GetNodeType() == LivingWorldNodeType::Event;
    // Choice and campaign nodes can be replayed whatever their mission says. An event node needs a
    // mission that was found and is marked replayable, so a failed lookup makes it a one-time
    // battle.
    const bool isReplayable = isChoice || payload.Node->GetNodeType() == LivingWorldNodeType::Campaign ||
                              (isEvent && mission && mission->IsReplayable);

    const auto details = std::make_shared<LivingWorldBattleDetails>(MakeBattleDetails(payload, isReplayable));
    details->IsFromLocator = payload.IsFromLocator;
    if (mission)
        details->LocalizedBattleName = LivingWorldUtil::GetFormattedMissionName(*payload.Node, *mission);
    // The choice test comes first, so the node's own type matters only for nodes that offer no
    // choice.
    const BattleType type = isChoice  ? BattleType::ChoiceMission
                            : isEvent ? BattleType::Event
                                      : BattleType::Campaign;
    return {details, type, mission ? mission->FriendlyName : std::nullopt};
}

BattleOffer OfferOf(const MissionEventPreBattlePayload& payload, const IDatabaseService& database) {
    const auto details = std::make_shared<MissionEventBattleDetails>(MakeBattleDetails(payload));
    details->LocalizedBattleName = payload.MissionName;
    details->CostResourceSpriteOverride = payload.CostResourceSpriteOverride;
    details->IsFromLocator = payload.IsFromLocator;
    const auto mission = database.Get<MissionData>(payload.MissionUid);
    return {details, BattleType::Event, mission ? mission->FriendlyName : std::nullopt};
}

BattleOffer OfferOf(const RaidPrebattlePayload& payload, const IDatabaseService& database) {
    const auto& tiers = payload.RaidBossProgressionData->Tiers;
    if (tiers.empty()) throw InvalidDataException("The raid has no tiers.");
    // An index out of range picks the nearest tier: with 5 tiers, 7 becomes 4 and -1 becomes 0.
    // The check for an empty list has to come before this, because std::clamp is undefined when
    // its upper bound, here -1, is below the lower one.
    const int tier = std::clamp(payload.TierIndex, 0, static_cast<int>(tiers.size()) - 1);
    const auto boss = GetNeededData<RaidBossData>(tiers[tier]->RaidBossData, database);

    std::string name = LocalizationUtil::Localize("IDS_RAID_BOSS_PREBATTLE_TITLE");
    name = LocalizationUtil::SetLocalizationVariable(name, "Boss", LocalizationUtil::Localize(boss->NameKey));
    name = LocalizationUtil::SetLocalizationVariable(name, "RaidTier", std::to_string(payload.TierIndex + 1));
    const auto details = std::make_shared<RaidBossBattleDetails>(MakeBattleDetails(payload));
    details->LocalizedBattleName = std::move(name);
    // A raid shares its battle type with campaign missions. Code that must tell them apart goes by
    // the type of the details, as GetMissionNameForCrashReports does.
    return {details, BattleType::Campaign, boss->FriendlyName};
}

}  // namespace

std::optional<BattleOffer> MakeBattleOffer(const PreBattlePayload& payload,
                                           const IDatabaseService& database) {
    if (const auto* const map = dynamic_cast<const LivingWorldPreBattlePayload*>(&payload))
        return OfferOf(*map);
    if (const auto* const event = dynamic_cast<const MissionEventPreBattlePayload*>(&payload))
        return OfferOf(*event, database);
    if (const auto* const raid = dynamic_cast<const RaidPrebattlePayload*>(&payload))
        return OfferOf(*raid, database);
    // The tutorial's offer has no FriendlyName, and GoToPreBattle doesn't copy it into
    // CurrentBattleId.
    if (const auto* const ftue = dynamic_cast<const FtuePrebattlePayload*>(&payload))
        return BattleOffer{std::make_shared<FtueBattleDetails>(MakeBattleDetails(*ftue)),
                           BattleType::Tutorial};
    return std::nullopt;
}

}  // namespace Havrel
