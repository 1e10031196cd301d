/*
 * Turns an unlock requirement into a localized sentence. GetUnlockConditionText() tries the known
 * requirement types in turn, and the first that matches picks the text key and the value to fill
 * in. Names come from the database, or for nodes from the living world model. A kind that isn't
 * known gives no value at all, while a known kind may still give an empty text.
 */
#include "game/features/profile/editor/UnlockConditionText.h"

#include "data/CharacterData.h"
#include "data/CharacterRequirement.h"
#include "data/GroupBonusData.h"
#include "data/GroupBonusRequirement.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldNodeData.h"
#include "data/LocationRequirement.h"
#include "data/MilestoneRequirement.h"
#include "data/NodeRequirement.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/database/IDatabaseService.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "game/services/app-core/contexts/Context.h"
#include "models/campaign/LivingWorldModel.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

std::string Localize(std::string_view key) { return LocalizationUtil::Localize(key); }

constexpr auto Fill = LocalizationUtil::SetLocalizationVariable;

template <class Record>
std::string NameOf(const DataReference& reference, const IDatabaseService& database) {
    const auto record = database.Get<Record>(reference.Uid);
    // A missing record gives an empty name, so the sentence is still shown, with nothing in the
    // name's place.
    return record ? Localize(OrEmpty(record->LocalizationKey)) : "";
}

std::string TextOf(const NodeRequirement& requirement, const LivingWorldModel& world) {
    // Unlike the other names, a missing node drops the whole sentence and is logged.
    if (const auto* const node = world.GetNode(requirement.NodeUid))
        return Fill(Localize("IDS_PTITLE_CONDITION_NODE_DESC"), "Node",
                    Localize(OrEmpty(node->Data()->LocalizationKey)));
    HvLogger::LogError("Node with UID " + requirement.NodeUid + " can't be found.");
    return {};
}

std::string TextOf(const CharacterRequirement& requirement, const IDatabaseService& database) {
    const auto& conditions = requirement.SubRequirements;
    // Only the first condition decides the wording. The emptiness check must come first, since
    // front() on an empty list is undefined.
    const auto* const group =
        conditions.empty() ? nullptr : RecordCast<GroupBonusRequirement>(conditions.front().get());
    const std::string text = group ? Fill(Localize("IDS_PTITLE_CONDITION_CHAR_SYN_DESC"), "SynergyGroup",
                                          NameOf<GroupBonusData>(group->GroupBonus, database))
                                   : Localize("IDS_PTITLE_CONDITION_CHAR_DESC");
    // Both texts use the same threshold variable, so a Count of 5 puts "5" into either.
    return Fill(text, "NumThreshold", std::to_string(requirement.Count));
}

// Picks the reputation text by faction. Villain and Hero have their own, whatever the link.
// Neutral takes the B text, and so does any other faction if the link is Or. Another faction with
// a different link gets an empty text.
std::string TextOf(const MilestoneRequirement& requirement, std::string_view factionUid) {
    using enum PseudoEnums::Faction;
    const auto is = [&](PseudoEnums::Faction faction) {
        return factionUid == PseudoEnumConverter::GetUid(faction);
    };
    std::string_view key = "IDS_PTITLE_CONDITION_REP_B_DESC";
    if (is(Villain)) {
        key = "IDS_PTITLE_CONDITION_REP_V_DESC";
    } else if (is(Hero)) {
        key = "IDS_PTITLE_CONDITION_REP_H_DESC";
    } else if (!is(Neutral) && requirement.Link != RequirementLink::Or) {
        // An empty string, not nullopt: the caller sees a known kind of requirement with nothing
        // to say.
        return {};
    }
    return Fill(Localize(key), "NumThreshold", std::to_string(requirement.Amount));
}

}  // namespace

// The factionUid matters for milestones only; the other kinds ignore it.
std::optional<std::string> GetUnlockConditionText(const Requirement* requirement, std::string_view factionUid,
                                                  Context& context) {
    const auto database = context.GetBinding<IDatabaseService>();
    if (const auto* const node = RecordCast<NodeRequirement>(requirement))
        return TextOf(*node, *context.GetBinding<LivingWorldModel>());
    // Tested before CharacterRequirement, so that a requirement which matched both casts would get
    // the text with the character's name.
    if (const auto* const specific = RecordCast<SpecificCharacterRequirement>(requirement)) {
        const auto character = database->Get<CharacterData>(specific->CharacterData.Uid);
        // Uses NameKey, where NameOf() would read LocalizationKey, hence the lookup of its own.
        return Fill(Localize("IDS_PTITLE_CONDITION_SPEC_CHAR_DESC"), "Character",
                    character ? Localize(character->NameKey) : "");
    }
    if (const auto* const characters = RecordCast<CharacterRequirement>(requirement))
        return TextOf(*characters, *database);
    if (const auto* const milestone = RecordCast<MilestoneRequirement>(requirement))
        return TextOf(*milestone, factionUid);
    if (const auto* const location = RecordCast<LocationRequirement>(requirement)) {
        return Fill(Localize("IDS_PTITLE_CONDITION_LOCATION_DESC"), "Location",
                    NameOf<LivingWorldLocationData>(location->LivingWorldLocation, *database));
    }
    return std::nullopt;
}

}  // namespace Havrel
