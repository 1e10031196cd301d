/*
 * Shows a raid boss through the interface that characters use, with one part of the boss supplying
 * its stats, role and abilities. Construction looks up the colour, role, faction, passive ability
 * and power moves once and keeps them, while tags and the basic attack are looked up on each call.
 * IsComplete tells beforehand whether a boss and its parts have records.
 */
#include "models/characters/RaidBossDataWrapper.h"

#include <algorithm>

#include "data/AbilityData.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterRoleData.h"
#include "data/CharacterTagData.h"
#include "data/ColorConfig.h"
#include "data/ColorInfo.h"
#include "data/RaidBossPowerMove.h"
#include "data/database/DataExtensionMethods.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "models/characters/CharacterTags.h"
#include "support/text/Numbers.h"

namespace Havrel {

namespace {

std::shared_ptr<const RaidBossPartData> FirstPart(const RaidBossData& boss,
                                                  const IDatabaseService& database) {
    if (boss.Parts.empty()) throw InvalidDataException("The raid boss has no parts.");
    return GetNeededData<RaidBossPartData>(boss.Parts.front(), database);
}

DataReference VillainFaction() {
    return DataReference(std::string(PseudoEnumConverter::GetUid(PseudoEnums::Faction::Villain)));
}

}  // namespace

// The pointer is copied rather than moved, because the order in which the arguments are evaluated
// is not fixed and FirstPart still has to dereference it.
RaidBossDataWrapper::RaidBossDataWrapper(std::shared_ptr<const RaidBossData> boss,
                                         const IDatabaseService& database)
    : RaidBossDataWrapper(boss, FirstPart(*boss, database), database) {}

// Both pointers are moved from, so the later initialisers read the members instead. The colour is
// that of the boss's first part, even if another part is given, and NoColor if the boss has none.
RaidBossDataWrapper::RaidBossDataWrapper(std::shared_ptr<const RaidBossData> boss,
                                         std::shared_ptr<const RaidBossPartData> part,
                                         const IDatabaseService& database)
    : _boss(std::move(boss)),
      _part(std::move(part)),
      _database(&database),
      _localizedName(_boss->NameKey),
      _passiveAbility(GetData<AbilityData>(_part->PassiveAbility, database)),
      _color(_boss->Parts.empty() ? ColorType::NoColor : FirstPart(*_boss, database)->Color),
      _colorInfo(database.GetConfig<ColorConfig>()->ColorInfos[_color]),
      _role(GetData<CharacterRoleData>(_part->Role, database)),
      _faction(GetNeededData<CharacterFactionData>(VillainFaction(), database)) {
    _powerMoves.reserve(_part->PowerMoveAbilities.size());
    // A move without a record leaves a null in its place, so positions keep matching those in
    // PowerMoveAbilities.
    for (const auto& move : _part->PowerMoveAbilities)
        _powerMoves.push_back(GetData<AbilityData>(move->PowerMove, database));
}

bool RaidBossDataWrapper::IsComplete(const DataReference& boss, const IDatabaseService& database) {
    const auto data = GetData<RaidBossData>(boss, database);
    // The check for an empty list is needed because all_of is true for one, and FirstPart throws
    // on it.
    return data && !data->Parts.empty() && std::ranges::all_of(data->Parts, [&](const DataReference& part) {
               return GetData<RaidBossPartData>(part, database) != nullptr;
           });
}

std::vector<std::shared_ptr<const CharacterTagData>> RaidBossDataWrapper::Tags() const {
    return GetTags(*_boss, *_database);
}

// Level and gear change nothing here: the part's record holds the final value.
int RaidBossDataWrapper::GetComputedStat(CharacterStatType stat, int /*level*/, int /*gearTier*/,
                                         const std::vector<bool>& /*gearItemsEquipped*/) const {
    return SaturatingCast<int>(_part->Stats[stat]);
}

// The override text wins over the number, which is used when the override is absent or empty.
std::string RaidBossDataWrapper::GetPowerRatingText() const {
    const std::string& text = OrEmpty(_boss->PowerRatingTextOverride);
    return text.empty() ? ToText(_boss->PowerRating) : text;
}

std::shared_ptr<const AbilityData> RaidBossDataWrapper::BasicAttackAbility() const {
    return GetData<AbilityData>(_part->BasicAttackAbility, *_database);
}

std::vector<std::string> RaidBossDataWrapper::GetTagsStringLoc() const {
    return {OrEmpty(_faction->LocalizationKey), _colorInfo->LocalizationKey};
}

std::vector<std::pair<std::string, std::string>> RaidBossDataWrapper::GetTagsAndCategoryStringLoc() const {
    std::vector<std::pair<std::string, std::string>> texts{
        {"IDS_CHAR_TOOL_COLOR_TITLE", _colorInfo->LocalizationKey}};
    // Appended after the colour, which therefore stays first whatever the priorities of the tag
    // categories.
    AddTagsByCategory(*this, *_database, texts);
    return texts;
}

// Keeps the order of GetTagsStringLoc: faction, then colour.
std::vector<std::string> RaidBossDataWrapper::GetTagsStringFriendlyNames() const {
    return {OrEmpty(_faction->FriendlyName), GetColorName(*this, *_database)};
}

}  // namespace Havrel
