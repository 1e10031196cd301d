/*
 * Describes what a player has to do for quests and milestones. A set of parameters narrows down
 * the actions, and both the task and each of its scoring rules inherit that set, so a rule can be
 * narrowed independently of its task. Thresholds then tie a progress value to rewards. Through the
 * Fields methods the inherited parameters reach the visitor on the same level as the record's own
 * keys.
 */
#pragma once

#include <optional>
#include <vector>

#include "data/ColorType.h"
#include "data/FeatureType.h"
#include "data/LivingWorldNodeType.h"
#include "data/MissionDifficulty.h"
#include "data/NullableBoolean.h"
#include "data/ObjectiveActionType.h"
#include "data/ObjectiveParameterType.h"
#include "data/ObjectiveResourceType.h"
#include "data/ObjectiveUsePerformType.h"
#include "data/QuestType.h"
#include "data/SaleType.h"
#include "data/TileType.h"
#include "data/database/FimbrelDataReference.h"
#include "data/live-events/RewardListObject.h"
#include "data/live-events/payloads/Required.h"

namespace Havrel {

/// A number that may be absent.
struct IntegerObject {
    // The wrapper sits in an optional where it is used, so a value of 0 can be told from no value
    // at all.
    int Integer = 0;

    static void Fields(auto& self, auto&& field) { field("integer", self.Integer); }
};

/// What narrows down the actions that count. A parameter that has its first value isn't set.
struct BaseParametersObject {
    FeatureType FeatureParameter{};
    LivingWorldLocationDataReference LocationParameter;
    // Names its unset value outright, as does the color below, and so doesn't depend on which
    // enumerator is zero. The enums with empty braces start at zero.
    MissionDifficulty DifficultyParameter = MissionDifficulty::Invalid;
    LivingWorldNodeType MissionTypeParameter{};
    CharacterFactionDataReference FactionParameter;
    CharacterFactionDataReference BattleCharacterFactionParameter;
    // A plain bool couldn't tell a parameter that isn't set from one that is false.
    NullableBoolean BossParameter{};
    ObjectiveUsePerformType UsePerformParameter{};
    SaleType PurchaseParameter{};
    TileType SpecialTileParameter{};
    ObjectiveResourceType ResourceTypeParameter{};
    CharacterDataReference CharacterParameter;
    NullableBoolean CharacterOwnableParameter{};
    LocationDataReference CharacterLocationParameter;
    ColorType CharacterColorParameter = ColorType::NoColor;
    CharacterTypeDataReference CharacterTypeParameter;
    // Optional around the list, so that no tags given and an empty list of tags stay different.
    std::optional<std::vector<CharacterTagDataReference>> CharacterTagsParameter;
    std::optional<IntegerObject> CharacterRarityParameter;
    GroupBonusDataReference GroupBonusParameter;
    CharacterRoleDataReference CharacterRoleParameter;
    GearItemRarityDataReference GearItemRarityParameter;
    ElementDataReference ElementParameter;
    MetatopeDataReference MetatopeParameter;
    CurrencyDataReference GachaShardParameter;
    std::optional<IntegerObject> LevelParameter;
    std::optional<IntegerObject> StarTierParameter;
    std::optional<IntegerObject> GearTierParameter;
    std::optional<IntegerObject> PowerMoveUpgradeParameter;
    QuestType QuestTypeParameter{};
    ShopTabTypeReference ShopTabTypeParameter;

    // Several keys differ from their members: "missionfaction" fills FactionParameter, "offer"
    // fills PurchaseParameter and "train" fills LevelParameter. Renaming a member is harmless to
    // the data, while renaming a key changes the format.
    static void Fields(auto& self, auto&& field) {
        field("feature", self.FeatureParameter);
        field("location", self.LocationParameter);
        field("difficulty", self.DifficultyParameter);
        field("missiontype", self.MissionTypeParameter);
        field("missionfaction", self.FactionParameter);
        field("battlecharacterfaction", self.BattleCharacterFactionParameter);
        field("boss", self.BossParameter);
        field("useperform", self.UsePerformParameter);
        field("offer", self.PurchaseParameter);
        field("specialtile", self.SpecialTileParameter);
        field("resourcetype", self.ResourceTypeParameter);
        field("character", self.CharacterParameter);
        field("characterownable", self.CharacterOwnableParameter);
        field("characterlocation", self.CharacterLocationParameter);
        field("charactercolor", self.CharacterColorParameter);
        field("charactertype", self.CharacterTypeParameter);
        field("tags", self.CharacterTagsParameter);
        field("characterrarity", self.CharacterRarityParameter);
        field("charactergroupbonus", self.GroupBonusParameter);
        field("characterrole", self.CharacterRoleParameter);
        field("gearitemrarity", self.GearItemRarityParameter);
        field("element", self.ElementParameter);
        field("metatope", self.MetatopeParameter);
        field("gachashard", self.GachaShardParameter);
        field("train", self.LevelParameter);
        field("startier", self.StarTierParameter);
        field("geartier", self.GearTierParameter);
        field("powermove", self.PowerMoveUpgradeParameter);
        field("questtype", self.QuestTypeParameter);
        field("shoptabtype", self.ShopTabTypeParameter);
    }
};

/// So many points for each action that has the parameter.
struct ObjectiveScoringRuleObject : BaseParametersObject {
    int Points = 0;
    ObjectiveParameterType ParameterType{};

    static void Fields(auto& self, auto&& field) {
        field("points", self.Points);
        field("parametertype", self.ParameterType);
        // The inherited keys follow in the same object, so a key of this record must not repeat
        // one of theirs.
        BaseParametersObject::Fields(self, field);
    }
};

/// What the player has to do. Only the server counts it.
struct TaskObject : BaseParametersObject {
    ObjectiveActionType ActionType{};
    // Each rule brings its own points and its own full set of parameters, apart from those the
    // task inherits.
    std::vector<ObjectiveScoringRuleObject> ScoringRules;

    static void Fields(auto& self, auto&& field) {
        field("action", self.ActionType);
        field("scoringrules", self.ScoringRules);
        BaseParametersObject::Fields(self, field);
    }
};

/// The rewards for a progress of `MaxValue`.
struct ObjectiveThresholdObject : RewardListObject {
    // The key for this is "treshold", without the second h, and has to stay in step with the label
    // table.
    int MaxValue = 0;

    static void Fields(auto& self, auto&& field) {
        field("treshold", self.MaxValue);
        // The rewards come from the base, so a threshold has its value and its rewards in one
        // object.
        RewardListObject::Fields(self, field);
    }
};

}  // namespace Havrel
