/*
 * Turns requirements, their character conditions and reward bonuses into localized text for the
 * player. A requirement goes through TextOf, which picks a text by its kind and passes character
 * requirements on to GetCharacterRequirementLocalization. That one describes up to two conditions
 * through GetLocalizedSubRequirement and puts them into a sentence chosen by FormatKeyOf. A
 * condition has two readings: a bare name inside a sentence and a full text for a button, both
 * built on VariableOf. Nothing is kept between calls; names are looked up in the database that the
 * caller hands in.
 */
#include "models/requirements/RequirementTexts.h"

#include <cstdint>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <optional>
#include <vector>

#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"
#include "data/BattleItemResource.h"
#include "data/CharacterColorRequirement.h"
#include "data/CharacterData.h"
#include "data/CharacterEventRequirement.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterFactionRequirement.h"
#include "data/CharacterGearTierRequirement.h"
#include "data/CharacterOriginData.h"
#include "data/CharacterOriginRequirement.h"
#include "data/CharacterRequirement.h"
#include "data/CharacterRoleData.h"
#include "data/CharacterRoleRequirement.h"
#include "data/CharacterStarRatingRequirement.h"
#include "data/CharacterSubRequirement.h"
#include "data/CharacterSubRequirementGroup.h"
#include "data/CharacterTagData.h"
#include "data/CharacterTagsRequirement.h"
#include "data/ColorConfig.h"
#include "data/ColorInfo.h"
#include "data/DataReference.h"
#include "data/GroupBonusData.h"
#include "data/GroupBonusRequirement.h"
#include "data/LevelRequirement.h"
#include "data/LivingWorldLocationData.h"
#include "data/LivingWorldNodeData.h"
#include "data/LocationRequirement.h"
#include "data/MilestoneRequirement.h"
#include "data/NodeRequirement.h"
#include "data/RecruitBattlePassRequirement.h"
#include "data/Requirement.h"
#include "data/RequirementLink.h"
#include "data/RewardBonusData.h"
#include "data/SpecificBattleItemRequirement.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/TutorialRequirement.h"
#include "data/campaign/Locations.h"
#include "data/colors/ColorInfos.h"
#include "data/database/DataExtensionMethods.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/live-events/missions/MissionObject.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "models/requirements/LiveRequirements.h"
#include "serialization/records/RecordCast.h"
#include "support/collections/Empty.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace Havrel {
namespace {

std::string Localized(std::string_view key) { return LocalizationUtil::Localize(key); }

// Letting `auto` deduce the pointer works only while SetLocalizationVariable is a single function;
// with a second overload this line would no longer compile.
constexpr auto Fill = LocalizationUtil::SetLocalizationVariable;

// A reference that finds no record gives an empty string, and a record without a key is localized
// with an empty one, so an unknown name leaves a gap in the text and raises no error here.
template <class T>
std::string NameOf(const DataReference& reference, const IDatabaseService& database) {
    const auto record = GetData<T>(reference, database);
    return record ? Localized(OrEmpty(record->LocalizationKey)) : "";
}

std::string NameOfCharacter(std::string_view uid, const IDatabaseService& database) {
    const auto character = database.Get<CharacterData>(uid);
    return character ? Localized(character->NameKey) : "";
}

// Texts that come back empty still take their place between the commas: three tags of which the
// second is unknown read "A, , C". No items at all give an empty string.
std::string Join(const auto& items, const auto& textOf) {
    std::vector<std::string> texts;
    for (const auto& item : items)
        texts.push_back(textOf(item));
    return fmt::format("{}", fmt::join(texts, ", "));
}

/// The one variable in the text of a condition.
struct Variable {
    // Has to match the placeholder in the text that GetSubRequirementLoc picks for the same kind
    // of condition. It is a view, so it should only be given literals, which outlive it.
    std::string_view Name;
    // Ready to show: a name that is already localized, or a number in digits.
    std::string Value;
};

// Looks only at the kind of condition, not at its `Character` or `Inverse`; callers deal with
// those. Tags and groups have no single value, so they end in nullopt and must be handled before
// the result is taken to mean an unsupported kind. A new kind of condition needs a branch here and
// a key in GetSubRequirementLoc, or the button text fails for it.
std::optional<Variable> VariableOf(const CharacterSubRequirement* condition,
                                   const IDatabaseService& database) {
    if (const auto* color = RecordCast<CharacterColorRequirement>(condition))
        return Variable{
            "Color",
            Localized(GetColorInfo(*database.GetConfig<ColorConfig>(), color->Color).LocalizationKey)};
    if (const auto* faction = RecordCast<CharacterFactionRequirement>(condition))
        return Variable{"Faction", NameOf<CharacterFactionData>(faction->Faction, database)};
    if (const auto* origin = RecordCast<CharacterOriginRequirement>(condition))
        return Variable{"Origin", NameOf<CharacterOriginData>(origin->Origin, database)};
    if (const auto* role = RecordCast<CharacterRoleRequirement>(condition))
        return Variable{"Role", NameOf<CharacterRoleData>(role->Role, database)};
    if (const auto* group = RecordCast<GroupBonusRequirement>(condition))
        return Variable{"Group", NameOf<GroupBonusData>(group->GroupBonus, database)};
    if (const auto* gear = RecordCast<CharacterGearTierRequirement>(condition))
        return Variable{"GearTier", std::to_string(gear->Tier)};
    if (const auto* stars = RecordCast<CharacterStarRatingRequirement>(condition))
        return Variable{"StarCount", std::to_string(stars->Rating)};
    return std::nullopt;
}

// Gives an empty text, so that a condition nobody can describe leaves a gap in the sentence and an
// error in the log instead of stopping the whole description.
std::string Unsupported(const CharacterSubRequirement& condition) {
    HvLogger::LogError(
        fmt::format("Unsupported character subrequirement type: {}.", TypeName(typeid(condition))));
    return {};
}

// Declared ahead because the two functions call each other: a group is described through its
// members, and a member may itself be a group.
std::string GetLocalizedSubRequirement(const CharacterSubRequirement& condition,
                                       const IDatabaseService& database);

// Chooses between the two readings of a condition and leaves out its `Inverse`, which
// GetLocalizedSubRequirement adds around the result.
std::string DescribeCondition(const CharacterSubRequirement& condition, const IDatabaseService& database) {
    // Gear tier and star rating would otherwise be reduced to a bare number such as "3", which
    // says nothing within a sentence, so they take their full button text. Tags and conditions
    // that name a character are sent the same way because VariableOf can't express them.
    const bool readsAsOnButton =
        !IsReferenceNull(condition.Character) || Is<CharacterTagsRequirement>(condition) ||
        Is<CharacterGearTierRequirement>(condition) || Is<CharacterStarRatingRequirement>(condition);
    if (readsAsOnButton) return GetSubRequirementLocalizedText(condition, database);
    // Members are joined with commas whatever their links are. Each goes through
    // GetLocalizedSubRequirement, so a member's own `Inverse` is worded around that member alone,
    // while the group's is worded once around the whole list.
    if (const auto* group = RecordCast<CharacterSubRequirementGroup>(&condition))
        return Join(group->Requirements,
                    [&](const auto& member) { return GetLocalizedSubRequirement(*member, database); });

    const auto variable =
        Is<CharacterOriginRequirement>(condition) ? std::nullopt : VariableOf(&condition, database);
    return variable ? variable->Value : Unsupported(condition);
}

/// Within the text of a whole requirement, where a name stands by itself.
std::string GetLocalizedSubRequirement(const CharacterSubRequirement& condition,
                                       const IDatabaseService& database) {
    std::string text = DescribeCondition(condition, database);
    return condition.Inverse ? Fill(Localized("IDS_REQ_NOT_DESC"), "Requirement", std::move(text)) : text;
}

// Searches the nodes of every location until one has the Uid, since the requirement doesn't say
// which location it belongs to. Indices count from 0 and are shown from 1: sector index 0 and
// mission index 2 give the location's name followed by "1-3". Without a sector index the part
// before the dash is empty, and without a mission index the mission shows as 1. A Uid that no node
// has is logged and gives an empty text.
std::string NameOfNode(const NodeRequirement& requirement, const IDatabaseService& database) {
    for (const auto& location : database.GetAll<LivingWorldLocationData>()) {
        for (const auto& node : Nodes(*location)) {
            if (node->Uid != requirement.NodeUid) continue;
            // Widened to 64 bits before adding 1, so that the largest 32-bit index can't overflow.
            const std::string sector =
                node->SectorIndex ? std::to_string(std::int64_t{*node->SectorIndex} + 1) : "";
            return fmt::format("{} {}-{}", Localized(OrEmpty(location->LocalizationKey)), sector,
                               std::int64_t{requirement.MissionIndex.value_or(0)} + 1);
        }
    }
    HvLogger::LogError("Failed to find node for requirement with Uid " + requirement.NodeUid);
    return {};
}

/// Never fails, as it explains what is locked to the player.
std::string TextOf(const Requirement* requirement, const IDatabaseService& database) {
    // Lets GetRequirementsLocalization pass null for an empty list and get an empty text.
    if (!requirement) return {};
    if (const auto* specific = RecordCast<SpecificCharacterRequirement>(requirement))
        return NameOfCharacter(specific->CharacterData.Uid, database);
    if (const auto* characters = RecordCast<CharacterRequirement>(requirement))
        return GetCharacterRequirementLocalization(*characters, database);
    if (const auto* level = RecordCast<LevelRequirement>(requirement))
        return Fill(Localized(GetRequirementLocKey(*level)), "Level", std::to_string(level->Level));
    if (const auto* node = RecordCast<NodeRequirement>(requirement))
        return Fill(Localized(GetRequirementLocKey(*node)), "Node", NameOfNode(*node, database));
    if (const auto* item = RecordCast<SpecificBattleItemRequirement>(requirement))
        return NameOf<BattleItemResource>(item->BattleItem, database);
    if (const auto* location = RecordCast<LocationRequirement>(requirement))
        return NameOf<LivingWorldLocationData>(location->LivingWorldLocation, database);
    // The recruit pass is picked out first because GetRequirementLocKey has no branch for it and
    // would throw. The kinds that get this far have their text shown as it is, with no variable
    // filled in.
    return Localized(Is<RecruitBattlePassRequirement>(*requirement) ? "IDS_REQ_RECRUIT_PASS_DESC"
                                                                    : GetRequirementLocKey(*requirement));
}

// The row follows the count and the column the link. A count of 3 with two conditions, the second
// linked by Or, takes row 2 and gives "IDS_REQ_CHAR_LINK_PLUR_OR_DESC". An ignored count wins over
// its value, and any count other than 1, even 0, reads as plural. There must be at least one
// condition, which the caller checks, because anything but a size of 1 reads the second. The views
// point at literals, so they outlive the local table.
std::string_view FormatKeyOf(const CharacterRequirement& requirement) {
    constexpr std::string_view keys[][3] = {
        {"IDS_REQ_CHAR_UNLINK_TEAM_DESC", "IDS_REQ_CHAR_LINK_TEAM_AND_DESC",
         "IDS_REQ_CHAR_LINK_TEAM_OR_DESC"},
        {"IDS_REQ_CHAR_UNLINK_SING_DESC", "IDS_REQ_CHAR_LINK_SING_AND_DESC",
         "IDS_REQ_CHAR_LINK_SING_OR_DESC"},
        {"IDS_REQ_CHAR_UNLINK_PLUR_DESC", "IDS_REQ_CHAR_LINK_PLUR_AND_DESC",
         "IDS_REQ_CHAR_LINK_PLUR_OR_DESC"},
    };
    const auto& [unlinked, linkedAnd, linkedOr] = keys[requirement.IgnoreCount  ? 0
                                                       : requirement.Count == 1 ? 1
                                                                                : 2];
    if (requirement.SubRequirements.size() == 1) return unlinked;
    // The link is read from the second condition, as a link joins a condition to what comes before
    // it; the first one's link has no effect on the text.
    return requirement.SubRequirements[1]->Link == RequirementLink::Or ? linkedOr : linkedAnd;
}

// Takes whole percent, so 25 is shown as "25". The requirements are worded without the "Requires"
// prefix because they are placed inside the bonus sentence, and an empty list switches to a
// sentence that has no place for them.
std::string DescribeBonus(int percent, std::span<const std::shared_ptr<const Requirement>> requirements,
                          const IDatabaseService& database) {
    std::string text = LocalizationUtil::Localize(
        requirements.empty() ? "IDS_BATTLE_REWARDS_BONUS_NO_REQ_DESC" : "IDS_BATTLE_REWARDS_BONUS_DESC");
    if (!requirements.empty()) {
        text = LocalizationUtil::SetLocalizationVariable(
            text, "Requirements", GetRequirementsLocalization(requirements, database, false));
    }
    return LocalizationUtil::SetLocalizationVariable(text, "RewardBonus", std::to_string(percent));
}

}  // namespace

std::string GetRequirementsLocalization(std::span<const std::shared_ptr<const Requirement>> requirements,
                                        const IDatabaseService& database, bool includeRequiresPrefix) {
    // An empty list gives an empty text, but the prefix is still added around it when asked for,
    // so callers that want nothing shown must check for that themselves.
    const std::string text = TextOf(requirements.empty() ? nullptr : requirements.front().get(), database);
    return includeRequiresPrefix ? Fill(Localized("IDS_REQ_UNLINK_DESC"), "Requirements_1", text) : text;
}

// An empty list of conditions returns early, since both the lines below and FormatKeyOf rely on a
// first one.
std::string GetCharacterRequirementLocalization(const CharacterRequirement& requirement,
                                                const IDatabaseService& database) {
    const auto& conditions = requirement.SubRequirements;
    if (conditions.empty()) return {};
    const std::string first = GetLocalizedSubRequirement(*conditions[0], database);
    // A lone condition that names its character is complete by itself, as in a gear tier followed
    // by a name, so no amount is put around it.
    if (conditions.size() == 1 && !IsReferenceNull(conditions[0]->Character)) return first;

    // The filling is done in steps, each on the result of the one before. "Requirements_2" is
    // filled only when there is a second condition, which is also when FormatKeyOf picks a linked
    // sentence.
    std::string text = Fill(Localized(FormatKeyOf(requirement)), "Amount", std::to_string(requirement.Count));
    text = Fill(text, "Requirements_1", first);
    return conditions.size() == 1
               ? text
               : Fill(text, "Requirements_2", GetLocalizedSubRequirement(*conditions[1], database));
}

std::string GetSubRequirementLocalizedText(const CharacterSubRequirement& condition,
                                           const IDatabaseService& database) {
    // Comes before the checks by kind, because the texts further down have no place for a
    // character's name and would drop it. `Inverse` isn't worded here at all;
    // GetLocalizedSubRequirement adds it for sentences.
    if (!IsReferenceNull(condition.Character))
        return GetSpecificCharacterSubRequirementLoc(condition, database);
    if (const auto* tags = RecordCast<CharacterTagsRequirement>(&condition))
        return Join(tags->Tags,
                    [&](const DataReference& tag) { return NameOf<CharacterTagData>(tag, database); });
    // Has to stay ahead of VariableOf, which gives nothing for a group, so that a group isn't
    // logged as unsupported.
    if (Is<CharacterSubRequirementGroup>(condition)) return {};
    const auto variable = VariableOf(&condition, database);
    return variable ? Fill(Localized(GetSubRequirementLoc(condition)), variable->Name, variable->Value)
                    : Unsupported(condition);
}

std::string GetSpecificCharacterSubRequirementLoc(const CharacterSubRequirement& condition,
                                                  const IDatabaseService& database) {
    // For any other kind the bracketed text below is returned as the description, and it can end
    // up inside a longer sentence.
    const auto* gear = RecordCast<CharacterGearTierRequirement>(&condition);
    if (!gear) {
        HvLogger::LogError(fmt::format("Unsupported requirement type ${}.", TypeName(typeid(condition))));
        return "[Invalid specific character subrequirement]";
    }
    const std::string tier =
        Fill(Localized("IDS_REQ_TIER_EVENT_DESC"), "GearTier", std::to_string(gear->Tier));
    return fmt::format("{} {}", tier, NameOfCharacter(UidOf(condition.Character), database));
}

// Throws for a kind without a branch, so a new kind of requirement needs one here, or its own case
// in TextOf before the last line, to have a text.
std::string_view GetRequirementLocKey(const Requirement& requirement) {
    if (Is<CharacterEventRequirement>(requirement)) return "IDS_REQ_EVENT_DESC";
    if (Is<LevelRequirement>(requirement)) return "IDS_REQ_PLAYERLVL_DESC";
    if (Is<MilestoneRequirement>(requirement)) return "IDS_REQ_REP_DESC";
    if (Is<NodeRequirement>(requirement)) return "IDS_REQ_NODE_DESC";
    if (Is<SpecificCharacterRequirement>(requirement)) return "IDS_REQ_CHARACTER_DESC";
    if (Is<TutorialRequirement>(requirement)) return "IDS_REQ_TUTORIAL_DESC";
    throw ArgumentOutOfRangeException("requirement");
}

std::string_view GetSubRequirementLoc(const CharacterSubRequirement& condition) {
    if (Is<CharacterColorRequirement>(condition)) return "IDS_REQ_COLOR_DESC";
    if (Is<CharacterFactionRequirement>(condition)) return "IDS_REQ_FACTION_DESC";
    if (Is<CharacterGearTierRequirement>(condition)) return "IDS_REQ_TIER_DESC";
    if (Is<CharacterRoleRequirement>(condition)) return "IDS_REQ_ROLE_DESC";
    if (Is<CharacterStarRatingRequirement>(condition)) return "IDS_REQ_STARS_DESC";
    if (Is<GroupBonusRequirement>(condition)) return "IDS_REQ_GROUP_DESC";
    if (Is<CharacterOriginRequirement>(condition)) return "IDS_REQ_ORIGIN_DESC";
    if (Is<CharacterTagsRequirement>(condition)) return "IDS_REQ_HOME_DESC";
    // The only result that isn't an "IDS_" key. GetSubRequirementLocalizedText returns before it
    // could get here with a group.
    if (Is<CharacterSubRequirementGroup>(condition)) return "Group :";
    throw ArgumentOutOfRangeException("requirement");
}

// The multiplier is a fraction here and is rounded down to whole percent: 0.125 becomes 12.5 and
// is shown as 12.
std::string GetLocalizedRewardBonus(const RewardBonusData& bonus, const IDatabaseService& database) {
    return DescribeBonus(SaturatingCast<int>(std::floor(bonus.Multiplier * 100)), OrEmpty(bonus.Requirements),
                         database);
}

// The multiplier is already in percent here and is passed on unscaled, unlike in the overload
// above.
std::string GetLocalizedRewardBonus(const RewardBonusObject& bonus, const IDatabaseService& database) {
    return DescribeBonus(bonus.Multiplier, ToRequirements(bonus.Requirements), database);
}

}  // namespace Havrel
