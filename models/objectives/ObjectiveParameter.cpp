/*
 * Turns the optional members of a task's payload into uniform parameters and those into text. One
 * table ties each parameter type to its placeholder, to a function that reads the member and to
 * one that words it. AllOf walks the table to collect what is set; the other methods look up the
 * row of their own type. Reader and wording of a row must agree on which alternative of the
 * variant they use, since std::get throws on the wrong one.
 */
#include "models/objectives/ObjectiveParameter.h"

#include <algorithm>
#include <concepts>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <optional>

#include "core/errors/EnumName.h"
#include "core/errors/Errors.h"
#include "data/CharacterData.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterRoleData.h"
#include "data/CharacterTagData.h"
#include "data/CharacterTypeData.h"
#include "data/ColorType.h"
#include "data/CurrencyRessource.h"
#include "data/ElementResource.h"
#include "data/FeatureType.h"
#include "data/GearItemRarityData.h"
#include "data/GroupBonusData.h"
#include "data/LivingWorldLocationData.h"
#include "data/LocationData.h"
#include "data/NullableBoolean.h"
#include "data/ObjectiveResourceType.h"
#include "data/QuestType.h"
#include "data/SaleType.h"
#include "data/TileType.h"
#include "data/XpResource.h"
#include "data/database/FimbrelDataReference.h"
#include "data/database/IDatabaseService.h"
#include "data/database/UidOf.h"
#include "data/live-events/objectives/TaskObject.h"
#include "data/live-events/payloads/PayloadValues.h"
#include "data/localization/LocalizationUtil.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "data/pseudo-enums/PseudoEnums.h"
#include "support/collections/Empty.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

using Parameter = ObjectiveParameter;
using Object = BaseParametersObject;
using Value = std::optional<decltype(Parameter::Value)>;

// What a member of the payload holds, if it is set

template <class T>
Value ValueOf(const FimbrelDataReference<T>& reference) {
    // A reference that points to no record counts as unset.
    return reference.Reference() ? Value(reference.Reference()->Uid) : std::nullopt;
}

// Zero is a value like any other here; only a missing number is unset.
Value ValueOf(const std::optional<IntegerObject>& number) {
    return number ? Value(number->Integer) : std::nullopt;
}

Value ValueOf(NullableBoolean flag) {
    // Three states become two: None is unset, while False is set and stored as 0. The flag is kept
    // as an int because the variant has no bool, and As<bool> turns it back.
    return flag == NullableBoolean::None ? std::nullopt : Value(int{flag == NullableBoolean::True});
}

Value ValueOf(const std::optional<std::vector<CharacterTagDataReference>>& tags) {
    // A missing list is unset, but a list that is present and empty still yields a parameter, with
    // no uids in it.
    if (!tags) return std::nullopt;
    std::vector<std::string> uids;
    for (const auto& tag : *tags)
        uids.push_back(UidOf(tag.Reference()));
    return uids;
}

// The member pointer is a template argument, so each member gets a plain function of its own whose
// address fits into the table.
template <auto Member>
Value Read(const Object& object) {
    // Members with a ValueOf overload say for themselves whether they are set. The rest, such as
    // enumerations, take the other branch.
    if constexpr (requires { ValueOf(object.*Member); }) {
        return ValueOf(object.*Member);
    } else {
        // A default-constructed payload shows what the member looks like untouched. A member that
        // was set to that same default can't be told from an unset one and is left out.
        static const Object unset;
        return object.*Member == unset.*Member ? std::nullopt : Value(static_cast<int>(object.*Member));
    }
}

// How it reads

std::string Localize(std::string_view key) { return LocalizationUtil::Localize(key); }

// An unknown uid gives an empty string rather than an error, so a description can still be built
// around it.
template <class T>
std::string NameOfRecord(std::string_view uid, const IDatabaseService& database) {
    const auto record = database.Get<T>(uid);
    if (!record) return {};
    // CharacterData holds its key in NameKey, the other records in LocalizationKey. The choice is
    // made at compile time, so neither type needs the other's member.
    if constexpr (std::same_as<T, CharacterData>) {
        return Localize(record->NameKey);
    } else {
        return Localize(OrEmpty(record->LocalizationKey));
    }
}

// Suits rows whose value is a uid; a number there would make Uid() throw.
template <class T>
std::string Name(const Parameter& parameter, const IDatabaseService& database) {
    return NameOfRecord<T>(parameter.Uid(), database);
}

std::string Number(const Parameter& parameter, const IDatabaseService&) {
    return std::to_string(parameter.As<int>());
}

// Builds the key from the enumerator's name: one that prints as Red, with the prefix IDS_TAG_,
// gives IDS_TAG_RED_TITLE. Renaming an enumerator therefore changes the key that is looked up.
template <class Enum>
std::string Title(std::string_view prefix, Enum value, std::string_view suffix = "_TITLE") {
    return Localize(fmt::format("{}{}{}", prefix, ToUpper(ToString(value)), suffix));
}

std::string FeatureText(const Parameter& parameter, const IDatabaseService&) {
    return parameter.As<FeatureType>() == FeatureType::Guild ? Localize("IDS_EVENT_RAID_PLAY_DESC")
                                                             : "Not Localized";
}

std::string NotLocalized(const Parameter& parameter, const IDatabaseService&) {
    return parameter.ParameterType == ObjectiveParameterType::MissionType ? "NOT LOCALIZED"
                                                                          : "NOT LOCALIZED!";
}

std::string BossText(const Parameter& parameter, const IDatabaseService&) {
    return Localize(parameter.As<bool>() ? "IDS_GLOBAL_BOSS_TITLE" : "IDS_GLOBAL_MINION_TITLE");
}

std::string OwnableText(const Parameter& parameter, const IDatabaseService&) {
    return parameter.As<bool>() ? "[Named]" : "[Unnamed]";
}

std::string ColorText(const Parameter& parameter, const IDatabaseService&) {
    return Title("IDS_TAG_", parameter.As<ColorType>());
}

std::string TileText(const Parameter& parameter, const IDatabaseService&) {
    return Title("IDS_TILE_", parameter.As<TileType>());
}

std::string OfferText(const Parameter& parameter, const IDatabaseService&) {
    return Title("IDS_SHOP_OFFERS_", parameter.As<SaleType>());
}

std::string QuestText(const Parameter& parameter, const IDatabaseService&) {
    return Title("IDS_QST_", parameter.As<QuestType>());
}

std::string ResourceText(const Parameter& parameter, const IDatabaseService&) {
    // The three named cases have keys that don't follow the pattern of the default, where a type
    // that prints as Gold would give IDS_ITEM_TOOL_GOLD_SINGULAR_TITLE.
    switch (const auto type = parameter.As<ObjectiveResourceType>()) {
        case ObjectiveResourceType::BattlePassPoints:
            return Localize("IDS_REP_HERO_TITLE");
        case ObjectiveResourceType::CampaignEnergy:
            return Localize("IDS_ITEM_TOOL_ENERGY_CAMP_TITLE");
        case ObjectiveResourceType::PvpEnergy:
            return Localize("IDS_ITEM_TOOL_ENERGY_PVP_TITLE");
        default:
            return Title("IDS_ITEM_TOOL_", type, "_SINGULAR_TITLE");
    }
}

// Goes to the variant itself, as this is the one wording that needs a list of uids. An empty list
// gives an empty string.
std::string TagsText(const Parameter& parameter, const IDatabaseService& database) {
    std::vector<std::string> names;
    for (const auto& uid : std::get<std::vector<std::string>>(parameter.Value))
        names.push_back(NameOfRecord<CharacterTagData>(uid, database));
    return fmt::format("{}", fmt::join(names, ", "));
}

std::string ShopTabText(const Parameter& parameter, const IDatabaseService&) {
    const auto tab = PseudoEnumConverter::Convert<PseudoEnums::ShopTab>(parameter.Uid());
    // The stem ends in an underscore, so a tab named Daily gives IDS_SHOP_DAILY_ and then tries
    // IDS_SHOP_DAILY_TAB.
    const std::string stem = fmt::format("IDS_SHOP_{}_", ToUpper(EnumName(tab)));
    // Not every tab need have a TAB key; without one the TITLE key is used, whether or not that
    // exists.
    return Localize(stem + (LocalizationUtil::Contains(stem + "TAB") ? "TAB" : "TITLE"));
}

// What there is to know about one parameter type. A new type needs a row here before it can be
// read or worded, and its member has to be one that Read can handle.
struct Row {
    ObjectiveParameterType Type;
    std::string_view Placeholder;
    // Gives nullopt when the member is unset, which keeps the parameter out of AllOf.
    Value (*Read)(const Object& object);
    std::string (*Text)(const Parameter& parameter, const IDatabaseService& database);
    // Key of a label put before the text in scoring rules. Empty where the text speaks for itself;
    // a bare level such as 5 would not.
    std::string_view ScoringLabel = {};
};

using Type = ObjectiveParameterType;

// Of two with the same placeholder the earlier one fills it.
constexpr Row Rows[] = {
    {Type::Feature, "${Feature}", Read<&Object::FeatureParameter>, FeatureText},
    {Type::Location, "${Location}", Read<&Object::LocationParameter>, Name<LivingWorldLocationData>},
    {Type::MissionDifficulty, "${MissionDifficulty}", Read<&Object::DifficultyParameter>, NotLocalized},
    {Type::MissionType, "${MissionType}", Read<&Object::MissionTypeParameter>, NotLocalized},
    {Type::Faction, "${Faction}", Read<&Object::FactionParameter>, Name<CharacterFactionData>},
    {Type::BattleCharacterFaction, "${Faction}", Read<&Object::BattleCharacterFactionParameter>,
     Name<CharacterFactionData>},
    {Type::ResourceType, "${ResourceType}", Read<&Object::ResourceTypeParameter>, ResourceText},
    {Type::Boss, "${Boss}", Read<&Object::BossParameter>, BossText},
    {Type::Character, "${Character}", Read<&Object::CharacterParameter>, Name<CharacterData>},
    {Type::CharacterOwnable, "${Ownable}", Read<&Object::CharacterOwnableParameter>, OwnableText},
    {Type::CharacterRole, "${Role}", Read<&Object::CharacterRoleParameter>, Name<CharacterRoleData>},
    {Type::CharacterType, "${CharacterType}", Read<&Object::CharacterTypeParameter>, Name<CharacterTypeData>},
    {Type::CharacterTags, "${CharacterTags}", Read<&Object::CharacterTagsParameter>, TagsText},
    {Type::GroupBonus, "${SynergyGroup}", Read<&Object::GroupBonusParameter>, Name<GroupBonusData>},
    {Type::CharacterLocation, "${Location}", Read<&Object::CharacterLocationParameter>, Name<LocationData>},
    {Type::CharacterColor, "${Color}", Read<&Object::CharacterColorParameter>, ColorText},
    {Type::CharacterRarity, "${Rarity}", Read<&Object::CharacterRarityParameter>, Number},
    {Type::UsePerform, "${UsePerformType}", Read<&Object::UsePerformParameter>, NotLocalized},
    {Type::SpecialTile, "${SpecialTile}", Read<&Object::SpecialTileParameter>, TileText},
    {Type::Purchase, "${OfferType}", Read<&Object::PurchaseParameter>, OfferText},
    {Type::GearItemRarity, "${Rarity}", Read<&Object::GearItemRarityParameter>, Name<GearItemRarityData>},
    {Type::Element, "${ElementType}", Read<&Object::ElementParameter>, Name<ElementResource>},
    {Type::Metatope, "${MetatopeType}", Read<&Object::MetatopeParameter>, Name<XpResource>},
    {Type::GachaShard, "${GachaShard}", Read<&Object::GachaShardParameter>, Name<CurrencyRessource>},
    {Type::Level, "${Level}", Read<&Object::LevelParameter>, Number, "IDS_MGMT_LEVEL_TITLE"},
    {Type::StarTier, "${StarCount}", Read<&Object::StarTierParameter>, Number, "IDS_CHAR_TOOL_SRANK_TITLE"},
    {Type::GearTier, "${GearTier}", Read<&Object::GearTierParameter>, Number, "IDS_CHAR_TOOL_GTIER_TITLE"},
    {Type::PowerMoveUpgrade, "${PowerMoveLvl}", Read<&Object::PowerMoveUpgradeParameter>, Number,
     "IDS_CHAR_TOOL_PMOVELVL_TITLE"},
    {Type::QuestType, "${QuestType}", Read<&Object::QuestTypeParameter>, QuestText},
    {Type::ShopTabType, "${ShopTab}", Read<&Object::ShopTabTypeParameter>, ShopTabText},
};

// Throws for a type that has no row, a default-constructed parameter included if its type isn't
// listed. The check must come before the dereference, as find gives the end of the array then.
const Row& RowOf(ObjectiveParameterType type) {
    const auto* row = std::ranges::find(Rows, type, &Row::Type);
    if (row == std::end(Rows)) throw ArgumentOutOfRangeException("ParameterType");
    return *row;
}

}  // namespace

// The order of the result is that of the table, not of the payload, which is what settles who
// fills a placeholder shared by two types, such as ${Faction}.
std::vector<ObjectiveParameter> ObjectiveParameter::AllOf(const BaseParametersObject& parameters) {
    std::vector<ObjectiveParameter> all;
    for (const Row& row : Rows) {
        if (auto value = row.Read(parameters)) all.push_back({row.Type, std::move(*value)});
    }
    return all;
}

// The view points to a string literal in the table, so it stays valid after the parameter is gone.
std::string_view ObjectiveParameter::GetLocalizationId() const { return RowOf(ParameterType).Placeholder; }

std::string ObjectiveParameter::GetLocalizedString(const IDatabaseService& database) const {
    return RowOf(ParameterType).Text(*this, database);
}

// With the value 5 a Level gives its localized label, a space and "5". A CharacterRarity has no
// label and gives just "5".
std::string ObjectiveParameter::GetScoringRuleLocalizedString(const IDatabaseService& database) const {
    const auto label = RowOf(ParameterType).ScoringLabel;
    const std::string text = GetLocalizedString(database);
    return label.empty() ? text : fmt::format("{} {}", Localize(label), text);
}

}  // namespace Havrel
