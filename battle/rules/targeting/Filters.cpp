/*
 * Sorts the targets that reach a filter node into those that pass and those that don't. FindFilter
 * turns a record type into the matching Split, which reads the node's input and puts each target
 * into Output or Rejected. For each target it calls the Passes template, which chooses at compile
 * time the overload for a character or a tile, or logs and refuses when the filter has none. The
 * overloads hold the rule of each filter.
 */
#include <algorithm>
#include <fmt/format.h>

#include "battle/rules/targeting/TargetNode.h"
#include "data/AbilityData.h"
#include "data/AbilityFilterData.h"
#include "data/AddArmorEffect.h"
#include "data/AfflictionsCountFilterData.h"
#include "data/CharacterFilterData.h"
#include "data/CharacterRoleData.h"
#include "data/CharacterStatFilterData.h"
#include "data/CharacterTagData.h"
#include "data/CharacterTagFilterData.h"
#include "data/ColorAdvantageFilterData.h"
#include "data/ColorFilterData.h"
#include "data/GroupBonusData.h"
#include "data/GroupBonusFilterData.h"
#include "data/HealEffect.h"
#include "data/InflictEffect.h"
#include "data/RemoveInflictedEffect.h"
#include "data/RoleFilterData.h"
#include "data/RowFilterData.h"
#include "data/TagFilterData.h"
#include "data/TileCollectionShapeFilterData.h"
#include "data/TileCoordinateFilterData.h"
#include "data/TileTypeFilterData.h"
#include "data/abilities/AbilityEffects.h"
#include "data/colors/ColorWheel.h"
#include "data/constants/AbilityTags.h"
#include "data/constants/GameConstants.h"
#include "data/constants/StaticDataUids.h"
#include "data/database/DataExtensionMethods.h"
#include "data/logging/HvLogger.h"
#include "data/targeting/TargetingIds.h"
#include "support/collections/Empty.h"

namespace Havrel::Rules {
namespace {

template <class List, class Item>
bool Contains(const List& list, const Item& item) {
    return std::ranges::find(list, item) != list.end();
}

// Whether a character passes

bool Passes(const CharacterStatFilterData& filter, Character& character, const TargetNode& node) {
    float value = MeasureStat(character, filter.Stat, filter.UseCurrentValue, filter.UseCurrentOverMax,
                              node.Draws.Stats);
    // Turns the measured value into a share of the stat: 30 with a stat of 120 gives 0.25, and
    // that is what filter.Value is compared with.
    if (filter.IsValueNormalized)
        value /= static_cast<float>(character.GetStat(filter.Stat, node.Draws.Stats));
    // Comparing two bools with != flips the outcome when the filter is inverted, and leaves it
    // alone otherwise.
    return Compare(value, filter.Operator, filter.Value) != filter.IsInverted;
}

bool Passes(const AfflictionsCountFilterData& filter, Character& character, const TargetNode&) {
    return Compare(GetAfflictionsCount(character, filter.CheckBuffs, filter.CheckDebuffs), filter.Comparison,
                   filter.Count);
}

bool Passes(const CharacterFilterData& filter, Character& character, const TargetNode&) {
    return Contains(filter.Characters, character.Uid());
}

bool Passes(const CharacterTagFilterData& filter, Character& character, const TargetNode&) {
    const auto tags = character.Data()->Tags();
    // All the tags asked for must be present, so a filter without tags passes everybody.
    return std::ranges::all_of(filter.CharacterTags, [&](const std::string& uid) {
        return std::ranges::any_of(tags, [&](const auto& tag) { return tag && tag->Uid == uid; });
    });
}

bool Passes(const ColorAdvantageFilterData& filter, Character& character, const TargetNode& node) {
    const TargetValue& compared = node.Input(TargetingIds::ColorAdvantageFilterInput0Port);
    // Without a single character to compare with, nobody passes.
    if (compared.Is != TargetValue::Kind::Single || !compared.Items.front().Character) return false;
    const ColorType color = compared.Items.front().Character->Color();
    // The lookup starts from the colour of the compared character, and the candidate must have the
    // colour that comes out.
    return character.Color() == (filter.CheckForAdvantage ? GetStrongColor(color) : GetWeakColor(color));
}

bool Passes(const ColorFilterData& filter, Character& character, const TargetNode&) {
    return Contains(filter.Colors, character.Color()) != filter.IsInverted;
}

bool Passes(const GroupBonusFilterData& filter, Character& character, const TargetNode&) {
    const auto bonus = character.GroupBonus();
    return bonus && Contains(filter.GroupBonuses, OrEmpty(bonus->Uid));
}

bool Passes(const RoleFilterData& filter, Character& character, const TargetNode&) {
    const auto role = character.Role();
    return role && Contains(filter.Roles, OrEmpty(role->Uid));
}

bool Passes(const RowFilterData& filter, Character& character, const TargetNode&) {
    const IEnemyModel* const enemy = character.AsEnemy();
    // Rows only restrict enemies. Whoever isn't one passes, whatever rows are listed.
    return !enemy || Contains(filter.Rows, enemy->Position.Row);
}

/// A list that names a tag twice passes nobody.
bool Passes(const TagFilterData& filter, Character& character, const TargetNode&) {
    const auto isAskedFor = [&](std::int32_t tag) { return Contains(filter.Tags, tag); };
    // The character must have as many of the listed tags as the filter lists. Asked for 3 and 5,
    // one with 3, 5 and 8 counts 2 and passes, while one with 3 and 8 counts 1 and fails.
    return std::ranges::count_if(character.StatusEffectsModel().AllTags(), isAskedFor) ==
           std::ssize(filter.Tags);
}

using Abilities = std::vector<std::shared_ptr<const AbilityData>>;

// True when at least one of the abilities has an effect of this type that the predicate accepts.
// Null abilities are skipped, so a character may lack a power move or a passive.
template <class Effect, class Predicate>
bool HasEffect(const Abilities& abilities, std::span<const std::string> graphs, Predicate isWanted) {
    return std::ranges::any_of(abilities, [&](const auto& ability) {
        return ability && std::ranges::any_of(GetEffects<Effect>(*ability, graphs), [&](const auto& effect) {
                   return isWanted(static_cast<const Effect&>(*effect));
               });
    });
}

bool Passes(const AbilityFilterData& filter, Character& character, const TargetNode& node) {
    Abilities abilities;
    for (const AbilityType type : filter.AbilityTypesToCheck) {
        // A single unsupported type fails the character, even if the other types listed are
        // supported.
        if (type != AbilityType::PowerMove && type != AbilityType::Passive) {
            HvLogger::LogException(InvalidDataException(
                fmt::format("Ability type {} is not supported in the Ability Filter yet", ToString(type))));
            return false;
        }
        abilities.push_back(type == AbilityType::PowerMove ? character.PowermoveAbility()
                                                           : character.PassiveAbility());
    }
    // With no ability types to check, the other settings of the filter are not looked at and
    // everybody passes.
    if (abilities.empty()) return true;

    static const std::string areas[] = {
        std::string(StaticDataUids::TargetingAssets::TargetAllEnemiesTargetGraphUid),
        std::string(StaticDataUids::TargetingAssets::TargetAllAlliesTargetGraphUid)};
    const auto graphs = filter.IsAoE ? std::span(areas) : std::span<const std::string>();
    const auto inflictsTags = [&](const InflictEffect& effect) {
        // The tags are sought on the ability that the effect inflicts, not on the one that has the
        // effect. One inflicted ability must carry them all: two that have them only between them
        // don't count.
        const auto inflicted = GetData<AbilityData>(effect.Ability, node.Database);
        return inflicted && std::ranges::all_of(filter.InflictingTags, [&](std::int32_t tag) {
                   return Contains(inflicted->Tags, tag);
               });
    };
    const auto removes = [&](std::int32_t tag) {
        return HasEffect<RemoveInflictedEffect>(
            abilities, graphs, [&](const auto& effect) { return Contains(effect.Tags, tag); });
    };
    const auto any = [](const auto&) { return true; };
    // Each setting that is on must be met, but not by the same ability: the power move may heal
    // while the passive grants armor. The inflicting check is given no graphs, so IsAoE has no
    // bearing on it.
    return (filter.InflictingTags.empty() || HasEffect<InflictEffect>(abilities, {}, inflictsTags)) &&
           (!filter.HasDispel || removes(AbilityTags::PositiveHash)) &&
           (!filter.HasCleanse || removes(AbilityTags::NegativeHash)) &&
           (!filter.GrantsHealing || HasEffect<HealEffect>(abilities, graphs, any)) &&
           (!filter.GrantsArmor || HasEffect<AddArmorEffect>(abilities, graphs, any));
}

// Whether a tile passes

bool Passes(const ColorFilterData& filter, const BaseTile& tile) {
    return Contains(filter.Colors, tile.TypeIndex()) != filter.IsInverted;
}

bool Passes(const TileTypeFilterData& filter, const BaseTile& tile) {
    return Contains(filter.Types, tile.SpecialTypeIndex()) != filter.IsInverted;
}

/// Rows and columns count from 1 here, and a line whose other coordinate is 0 or 1 is taken whole.
bool Passes(const TileCoordinateFilterData& filter, const BaseTile& tile) {
    const bool isInColumn = tile.Coordinates().X + 1 == filter.Column;
    const bool isInRow = tile.Coordinates().Y + 1 == filter.Row;
    // Column 3 with row 0 passes the whole column at X = 2, while column 3 with row 4 passes only
    // the tile at X = 2, Y = 3.
    return isInColumn ? filter.Row < 2 || isInRow : isInRow && filter.Column < 2;
}

bool Passes(const TileCollectionShapeFilterData& filter, const BaseTile& tile) {
    using GameConstants::GridColumns, GameConstants::GridRows;
    const auto [x, y] = tile.Coordinates();
    // The two diagonals leave out column 0. If GridRows were 5, they would start at x = 1 with y =
    // 0 and y = 4, and cross at x = 3, y = 2.
    if (filter.Shape == TileCollectionShape::X) return y == x - 1 || y == GridRows - x;
    // Any shape other than X means the four corners of the grid.
    return (x == 0 || x == GridColumns - 1) && (y == 0 || y == GridRows - 1);
}

template <class Filter>
bool Refuse(std::string_view what) {
    std::string name = ShortTypeName(typeid(Filter));
    // Cuts the name off at its last "Data", so that ColorFilterData is logged as
    // ColorFilterProcessor. The name of a filter type has to contain it, or erase throws.
    name.erase(name.rfind("Data"));
    constexpr bool isShort =
        std::same_as<Filter, CharacterStatFilterData> || std::same_as<Filter, RowFilterData>;
    HvLogger::LogException(InvalidDataException(
        fmt::format("{}{} can't be used on a {}", name, isShort ? "" : "Processor", what)));
    return false;
}

template <class Filter>
bool Passes(const TargetNode& node, const Target& target) {
    const auto& filter = node.As<Filter>();
    if (target.Character) {
        // A filter supports characters simply by having an overload that takes one. Without it,
        // this branch compiles to a refusal, which is logged for each target and rejects it.
        if constexpr (requires { Passes(filter, *target.Character, node); }) {
            return Passes(filter, *target.Character, node);
        } else {
            return Refuse<Filter>("character");
        }
    }
    if constexpr (requires { Passes(filter, *target.Tile); }) {
        return Passes(filter, *target.Tile);
    } else {
        return Refuse<Filter>("tile");
    }
}

/// Tiles are only taken from the board or one by one: what another filter has left of them gives nothing.
template <class Filter>
void Split(const TargetNode& node) {
    using enum TargetValue::Kind;
    // The colour advantage filter uses its input 0 for the character to compare with, so its
    // candidates come from input 1.
    const TargetValue& input = node.Input(std::same_as<Filter, ColorAdvantageFilterData>
                                              ? TargetingIds::ColorAdvantageFilterInput1Port
                                              : node.FirstLinkedPort);
    const Target first = input.Items.empty() ? Target() : input.Items.front();
    const bool areTiles = first.Tile && !input.IsList();

    // Both results get their kind before the early return below, so a node whose input gives
    // nothing still has it set. The two references point into the node itself, and filling them
    // fills its results.
    auto& passed = node.Output.Become(areTiles ? GenericList : CharacterList);
    auto& failed = node.Rejected.Become(node.Output.Is);
    if (!areTiles && !first.Character) return;
    for (const Target& target : input.Items) {
        // Among characters, an entry without one goes to neither side.
        if (areTiles || target.Character) (Passes<Filter>(node, target) ? passed : failed).push_back(target);
    }
}

template <class... Filters>
NodeProcessor FindAmong(const RecordType& kind) {
    // Record types are told apart by address. The fold runs through all the filters and keeps the
    // one that matches, or null.
    NodeProcessor found = nullptr;
    ((found = &kind == &Filters::WireType ? &Split<Filters> : found), ...);
    return found;
}

}  // namespace

// Null for a kind that isn't listed here. A new filter needs its type in this list as well as an
// overload of Passes.
NodeProcessor FindFilter(const RecordType& kind) {
    return FindAmong<AbilityFilterData, AfflictionsCountFilterData, CharacterFilterData,
                     CharacterStatFilterData, CharacterTagFilterData, ColorAdvantageFilterData,
                     ColorFilterData, GroupBonusFilterData, RoleFilterData, RowFilterData, TagFilterData,
                     TileCollectionShapeFilterData, TileCoordinateFilterData, TileTypeFilterData>(kind);
}

}  // namespace Havrel::Rules
