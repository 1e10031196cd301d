/*
 * Shows a requirement as a text beside a row of icons. A showing first fills in the text if asked
 * to, with a variable from VariableOf and a key that depends on the requirement, and then has
 * AddIcon make the icons that draw it. These are kept in _requirements, by which
 * UpdateRequirementsMet refreshes them and ResetState destroys them. The icons go on reading the
 * models, so these must live until ResetState.
 */
#include "game/ui/widgets/requirements/CharacterRequirementStackComponent.h"

#include <fmt/core.h>
#include <optional>

#include "data/CharacterColorRequirement.h"
#include "data/CharacterData.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterFactionRequirement.h"
#include "data/CharacterGearTierRequirement.h"
#include "data/CharacterOriginData.h"
#include "data/CharacterOriginRequirement.h"
#include "data/CharacterRoleData.h"
#include "data/CharacterRoleRequirement.h"
#include "data/CharacterStarRatingRequirement.h"
#include "data/CharacterSubRequirementGroup.h"
#include "data/CharacterTagData.h"
#include "data/CharacterTagsRequirement.h"
#include "data/ColorConfig.h"
#include "data/ColorInfo.h"
#include "data/GroupBonusData.h"
#include "data/GroupBonusRequirement.h"
#include "data/SpecificCharacterRequirement.h"
#include "data/database/DataExtensionMethods.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"
#include "models/requirements/RequirementTexts.h"

namespace Havrel {

namespace {

/// Empty when the record is missing.
template <class Data>
std::string NameOf(const DataReference& reference, const IDatabaseService& database) {
    const auto record = GetData<Data>(reference, database);
    return record ? LocalizationUtil::Localize(record->LocalizationKey.value_or("")) : "";
}

using Variable = std::pair<std::string, std::string>;

/// None for a kind that has no text.
std::optional<Variable> VariableOf(const CharacterSubRequirement* condition,
                                   const IDatabaseService& database) {
    if (const auto* const color = RecordCast<CharacterColorRequirement>(condition)) {
        const auto config = database.GetConfig<ColorConfig>();
        const auto* const info = config->ColorInfos.Find(color->Color);
        // An unknown color still gives a variable, with an empty value: none at all would make
        // SetLocalizedText treat the kind as unsupported.
        return Variable("Color", info && *info ? LocalizationUtil::Localize((*info)->LocalizationKey) : "");
    }
    if (const auto* const faction = RecordCast<CharacterFactionRequirement>(condition))
        return Variable("Faction", NameOf<CharacterFactionData>(faction->Faction, database));
    if (const auto* const origin = RecordCast<CharacterOriginRequirement>(condition))
        return Variable("Origin", NameOf<CharacterOriginData>(origin->Origin, database));
    if (const auto* const gear = RecordCast<CharacterGearTierRequirement>(condition))
        return Variable("GearTier", std::to_string(gear->Tier));
    if (const auto* const stars = RecordCast<CharacterStarRatingRequirement>(condition))
        return Variable("StarCount", std::to_string(stars->Rating));
    if (const auto* const role = RecordCast<CharacterRoleRequirement>(condition))
        return Variable("Role", NameOf<CharacterRoleData>(role->Role, database));
    if (const auto* const group = RecordCast<GroupBonusRequirement>(condition))
        return Variable("Group", NameOf<GroupBonusData>(group->GroupBonus, database));
    const auto* const tags = RecordCast<CharacterTagsRequirement>(condition);
    if (!tags) return std::nullopt;
    std::string names;
    for (const DataReference& tag : tags->Tags) {
        const std::string name = NameOf<CharacterTagData>(tag, database);
        // Empty names add no comma: "A", "" and "B" give "A, B".
        names += (names.empty() || name.empty() ? "" : ", ") + name;
    }
    return Variable("Home", names);
}

// Gives back false for the caller to pass on. A null record is logged with an empty type name.
bool Unsupported(std::string_view what, const Record* record) {
    HvLogger::LogError(
        fmt::format("Unsupported {} type: {}.", what, record ? ShortTypeName(typeid(*record)) : ""));
    return false;
}

}  // namespace

void CharacterRequirementStackComponent::Build(Builder<CharacterRequirementStackComponent>& ui) {
    ui->_icons = ui.AsRow().Row("Icons").Gap(Space::Tiny);
    ui->_text = ui.Paragraph().FontSize(34).Grow();
}

void CharacterRequirementStackComponent::ShowWithRequirement(const SubRequirementModel& model, int count,
                                                             const IDatabaseService& database, bool showText,
                                                             bool ignoreRequirementMet) {
    // The text goes first: for a kind without one the call ends here, with no icon added.
    if (showText && !SetLocalizedText(model.SubRequirement.get(), count, database)) return;
    if (RecordCast<CharacterSubRequirementGroup>(model.SubRequirement.get())) {
        // A group of 5 gets 3 icons, one of 2 gets 2. Each icon keeps an address inside
        // SubRequirements, so that list must not be rebuilt while they are in use.
        for (std::size_t i = 0; i < std::min(model.SubRequirements.size(), MostIcons); ++i)
            AddIcon().ShowWithRequirement(model.SubRequirements[i], database, ignoreRequirementMet);
    } else {
        AddIcon().ShowWithRequirement(model, database, ignoreRequirementMet);
    }
    // Without showText the label keeps its old words, but hidden.
    Activate(_text, showText);
}

void CharacterRequirementStackComponent::ShowWithRequirement(const RequirementModel& model,
                                                             const IDatabaseService& database, bool showText,
                                                             bool ignoreRequirementMet) {
    // Just a SpecificCharacterRequirement has a text, so with showText another kind adds no icon.
    if (showText && !SetLocalizedText(model.Requirement.get(), database)) return;
    AddIcon().ShowWithRequirement(model, database, ignoreRequirementMet);
    Activate(_text, showText);
}

void CharacterRequirementStackComponent::ShowWithSpecificCharacterSubRequirement(
    const SubRequirementModel& model, const IDatabaseService& database, bool ignoreRequirementMet) {
    // The text comes whole from the helper, and no variable is set here. Without a condition the
    // label keeps its old words, while the icon is still added.
    if (model.SubRequirement)
        _text->SetLocalizedText(GetSpecificCharacterSubRequirementLoc(*model.SubRequirement, database));
    AddIcon().ShowWithRequirement(model, database, ignoreRequirementMet);
}

bool CharacterRequirementStackComponent::SetLocalizedText(const CharacterSubRequirement* condition, int count,
                                                          const IDatabaseService& database) const {
    // A group has no variable of its own but does have a text, so it goes on; anything else
    // without a variable is turned down. Whatever gets past here has matched a cast, so the
    // condition can be dereferenced below.
    if (const auto variable = VariableOf(condition, database)) {
        _text->SetVariable(variable->first, variable->second);
    } else if (!RecordCast<CharacterSubRequirementGroup>(condition)) {
        return Unsupported("character subrequirement", condition);
    }
    // Set each time, so that a count from an earlier call doesn't stay: 3 gives "3", while 0 and
    // -1 give "".
    _text->SetVariable("NumCharacters", count == 0 || count == -1 ? "" : std::to_string(count));
    _text->SetLocalizationKey(GetSubRequirementLoc(*condition));
    return true;
}

bool CharacterRequirementStackComponent::SetLocalizedText(const Requirement* requirement,
                                                          const IDatabaseService& database) const {
    const auto* const specific = RecordCast<SpecificCharacterRequirement>(requirement);
    if (!specific) return Unsupported("requirement", requirement);
    const auto character = GetData<CharacterData>(specific->CharacterData, database);
    // A missing character gives an empty name, and the text is still set.
    const std::string name = character ? character->NameKey : "";
    // The prefix is put in front just once: "x" and "loc:x" both end as "loc:x", and an empty name
    // stays empty.
    _text->SetVariable("Character", name.empty() || name.starts_with("loc:") ? name : "loc:" + name);
    _text->SetLocalizationKey(GetRequirementLocKey(*requirement));
    return true;
}

CharacterRequirementComponent& CharacterRequirementStackComponent::AddIcon() {
    // The result refers to the component and not to its place in the vector, so it holds when the
    // vector grows.
    return *_requirements.emplace_back(
        Instantiate(TemplateOf<CharacterRequirementComponent>(), _icons.Get()));
}

void CharacterRequirementStackComponent::SetVariable(std::string name, std::string value) const {
    _text->SetVariable(std::move(name), std::move(value));
    // No key is set after the variable here, so the text is refreshed by a call of its own.
    _text->UpdateLocalizedText();
}

void CharacterRequirementStackComponent::UpdateRequirementsMet() const {
    for (const auto& icon : _requirements)
        icon->UpdateRequirementMet();
}

void CharacterRequirementStackComponent::ResetState() {
    // The objects go before the list, which is the way to reach them, and at once, so that a
    // showing right after starts with an empty row.
    for (const auto& icon : _requirements)
        DestroyImmediate(icon->GetGameObject());
    _requirements.clear();
}

}  // namespace Havrel
