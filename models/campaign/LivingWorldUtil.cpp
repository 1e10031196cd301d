/*
 * Holds the campaign rules that more than one screen needs: whose requirements are met, which
 * marker a node shows, how a mission is titled and who may fight in it. The two update functions
 * write into the location's models: flags on nodes and missions first, then sector states, then
 * the status of campaign nodes. The others only read the database, the config and the models they
 * are given, and hand back a value. No state is kept here between calls.
 */
#include "models/campaign/LivingWorldUtil.h"

#include <algorithm>
#include <fmt/format.h>

#include "data/BattleConfig.h"
#include "data/BattleData.h"
#include "data/BattleRestriction.h"
#include "data/CharacterData.h"
#include "data/CurrencyRessource.h"
#include "data/ElementResource.h"
#include "data/GearItemResource.h"
#include "data/LivingWorldConfig.h"
#include "data/LivingWorldMission.h"
#include "data/Mission.h"
#include "data/MissionNodeType.h"
#include "data/RaidBossData.h"
#include "data/SpriteDataRef.h"
#include "data/XpResource.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "engine/application/SystemLanguage.h"
#include "models/campaign/CampaignNodeModel.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/campaign/LivingWorldMissionModel.h"
#include "models/campaign/LivingWorldNodeModel.h"
#include "models/campaign/SectorModel.h"
#include "models/requirements/RequirementService.h"
#include "models/requirements/SetupRequirementModels.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

using Marker = std::optional<std::shared_ptr<const SpriteDataRef>>;

// Lets a loader log and give up in one return statement. The empty optional it returns means "no
// marker to be had", which differs from a present but null sprite.
Marker Refuse(std::string_view nodeName, std::string_view reason) {
    HvLogger::LogHvWarning(fmt::format("Cannot create marker for node {}: {}", nodeName, reason));
    return std::nullopt;
}

// The marker is taken from the character's shard sprite. A missing record and a missing sprite get
// separate warnings, so the log tells which piece of data to look at.
Marker TryLoadCharacter(const IDatabaseService& database, std::string_view uid, std::string_view nodeName) {
    const auto character = database.Get<CharacterData>(uid);
    if (!character) return Refuse(nodeName, "character data cannot be resolved.");
    if (!character->CharacterShardSprite)
        return Refuse(nodeName, "character shard sprite cannot be resolved.");
    return character->CharacterShardSprite;
}

Marker TryLoadRaidBoss(const IDatabaseService& database, std::string_view uid, std::string_view nodeName) {
    const auto boss = database.Get<RaidBossData>(uid);
    if (!boss) return Refuse(nodeName, "raid boss data cannot be resolved.");
    if (!boss->LivingWorldSprite) return Refuse(nodeName, "raid boss sprite cannot be resolved.");
    return boss->LivingWorldSprite;
}

// Works for any record type with an `IconSprite`. It is stricter than the two loaders above: a
// sprite reference with an empty guid is refused as well, not just a null one.
template <class Resource>
Marker TryLoadResource(const IDatabaseService& database, std::string_view uid, std::string_view nodeName) {
    const auto resource = database.Get<Resource>(uid);
    if (!resource) return Refuse(nodeName, "failed to resolve resource: T.");
    // The null test has to stay in front, since the guid is read through the pointer.
    if (!resource->IconSprite || resource->IconSprite->Guid.empty())
        return Refuse(nodeName, "icon sprite is null or invalid.");
    return resource->IconSprite;
}

}  // namespace

void LivingWorldUtil::UpdateNodeRequirementsMet(LivingWorldLocationModel& location,
                                                const RequirementService& requirements) {
    // Only the flags are written. A record without a requirements list is judged like one with an
    // empty list. Missions get their own verdict, independent of that of their node.
    for (const auto& [uid, node] : location.AllNodeByUid()) {
        node->AreRequirementsMet = requirements.AreRequirementsMet(OrEmpty(node->Data()->Requirements));
        for (const auto& mission : node->Missions())
            mission->AreRequirementsMet =
                requirements.AreRequirementsMet(OrEmpty(mission->Mission()->Requirements));
    }
}

void LivingWorldUtil::UpdateNodeRequirementsAndStatus(LivingWorldLocationModel& location,
                                                      const RequirementService& requirements) {
    UpdateNodeRequirementsMet(location, requirements);
    // Has to precede the loop, which asks each sector whether it is locked and would otherwise act
    // on the former state.
    location.UpdateSectorsState();
    for (const auto& sector : location.Sectors()) {
        // Campaign nodes of a locked sector keep the status they had. `IsLocked` is true for the
        // `Locked` state alone, so unreleased and unlockable sectors are updated too.
        if (!sector->IsLocked())
            std::ranges::for_each(sector->CampaignNodes, &CampaignNodeModel::UpdateCampaignNodeStatus);
    }
}

Marker LivingWorldUtil::TryGetSpriteForNodeIconType(const IDatabaseService& database,
                                                    const LivingWorldConfig& config,
                                                    std::optional<LivingWorldNodeIconType> iconType,
                                                    const std::optional<DataReference>& icon,
                                                    std::string_view nodeName) {
    using Kind = LivingWorldNodeIconType;
    // No reference and a reference with an empty uid are treated alike from here on.
    const std::string uid = icon ? icon->Uid : std::string();
    switch (iconType.value_or(Kind::None)) {
        case Kind::CharacterShard:
            // Without a uid this ends quietly, with no warning; a uid that leads nowhere does log
            // one. The raid boss below does the same.
            return uid.empty() ? std::nullopt : TryLoadCharacter(database, uid, nodeName);
        case Kind::RaidBoss:
            return uid.empty() ? std::nullopt : TryLoadRaidBoss(database, uid, nodeName);
        case Kind::Metatope:
            // An empty uid is a valid choice here: it asks for the generic icon of the config. A
            // uid that fails to load doesn't fall back on that icon but yields no marker.
            return uid.empty() ? config.GenericMetatopeIcon
                               : TryLoadResource<XpResource>(database, uid, nodeName);
        case Kind::Element:
            return uid.empty() ? config.GenericElementIcon
                               : TryLoadResource<ElementResource>(database, uid, nodeName);
        case Kind::SoftCash:
            // There is no generic icon for this kind or for plain gear, so the uid is looked up
            // even when it is empty.
            return TryLoadResource<CurrencyRessource>(database, uid, nodeName);
        case Kind::Gear:
            return TryLoadResource<GearItemResource>(database, uid, nodeName);
        case Kind::GearCommon:
            // The kinds with a rarity take their icon straight from the config and ignore the uid.
            return config.GenericGearCommonIcon;
        case Kind::GearUncommon:
            return config.GenericGearUncommonIcon;
        case Kind::GearRare:
            return config.GenericGearRareIcon;
        case Kind::GearEpic:
            return config.GenericGearEpicIcon;
        case Kind::GearLegendary:
            return config.GenericGearLegendaryIcon;
        case Kind::Global:
            // A present optional that holds a null pointer: the kind is known and needs no marker.
            // Returning `std::nullopt` instead would read as a failure.
            return Marker(std::in_place);
        default:
            // An absent type also lands here, because it was turned into `None`, which has no case
            // of its own. The warning then names an empty type, while a `None` that was really
            // given is named.
            return Refuse(nodeName, fmt::format("unable to handle icon type: {}.",
                                                iconType ? ToString(*iconType) : ""));
    }
}

std::string LivingWorldUtil::GetFormattedMissionName(const LivingWorldNodeModel& node,
                                                     const LivingWorldMission& mission) {
    // Two different uids are in play: the model is found by the uid of the mission's content, the
    // index further down by the uid of its entry on the map. Swapping them would make both lookups
    // miss.
    const auto* const model = node.GetMission(mission.Data.Uid);
    // A mission that the node doesn't know is titled like an ordinary one.
    if (model && model->IsSideMission()) {
        const bool isVillains = mission.MissionType == MissionNodeType::Vilain;
        return LocalizationUtil::Localize(isVillains ? "IDS_SIDE_MISSION_V_TITLE"
                                                     : "IDS_SIDE_MISSION_H_TITLE");
    }
    // The index is -1 when the node has no such entry, and it is passed on as it is, so each
    // override of `GetMissionSubtitleSuffix` has to cope with that.
    return fmt::format("<style=missionSubTitle>{} {}</style>", node.GetMissionSubtitle(),
                       node.GetMissionSubtitleSuffix(node.GetMissionIndex(OrEmpty(mission.Uid))));
}

std::optional<RequirementModel> LivingWorldUtil::GetFactionRequirement(const IDatabaseService& database,
                                                                       PseudoEnums::Faction faction) {
    const auto config = database.GetConfig<BattleConfig>();
    const auto restriction =
        GetData<BattleRestriction>(faction == PseudoEnums::Faction::Hero ? config->HeroCampaignRestriction
                                                                         : config->VillainCampaignRestriction,
                                   database);
    // Only the first requirement of the side's restriction counts; further ones are ignored.
    if (!restriction || restriction->BattleRequirements.empty()) return std::nullopt;
    return RequirementModel(restriction->BattleRequirements.front());
}

std::vector<RequirementModel> LivingWorldUtil::GetAllRequirementsModelForCampaignMission(
    const IDatabaseService& database, const LivingWorldMissionModel& mission, PseudoEnums::Faction faction,
    MissionDifficulty difficulty) {
    const auto content = mission.GetContentForDifficulty(difficulty);
    const auto battle = content ? GetData<BattleData>(content->BattleId, database) : nullptr;
    // Three cases end up with the rule of the side: no content for this difficulty, no battle
    // behind it, or a battle without restrictions. The result then has one element, or none if the
    // side has no rule either.
    if (!battle || OrEmpty(battle->BattleRestrictions).empty()) {
        const auto ofSide = GetFactionRequirement(database, faction);
        return ofSide ? std::vector{*ofSide} : std::vector<RequirementModel>();
    }
    std::vector<std::shared_ptr<const BattleRestriction>> restrictions;
    for (const DataReference& reference : *battle->BattleRestrictions) {
        // References that can't be resolved are dropped. The choice against the side's rule was
        // made on the unresolved list, so it stands even if nothing is left of it.
        if (auto restriction = GetData<BattleRestriction>(reference, database))
            restrictions.push_back(std::move(restriction));
    }
    return SetupRequirementModels(restrictions);
}

}  // namespace Havrel
