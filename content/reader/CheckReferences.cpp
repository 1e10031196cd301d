#include "content/reader/CheckReferences.h"

#include <algorithm>
#include <fmt/format.h>
#include <ranges>

#include "content/reader/DesignRecords.h"
#include "core/errors/Errors.h"
#include "core/errors/TypeName.h"
#include "data/AbilityData.h"
#include "data/BattleData.h"
#include "data/BattleRestriction.h"
#include "data/CharacterData.h"
#include "data/CharacterFactionData.h"
#include "data/CharacterRoleData.h"
#include "data/CurrencyRessource.h"
#include "data/FormulaData.h"
#include "data/GearItemRarityData.h"
#include "data/GroupBonusData.h"
#include "data/MissionData.h"
#include "data/MissionRewardData.h"
#include "data/ResourceData.h"
#include "data/TargetingAsset.h"
#include "data/formulas/Formula.h"
#include "support/text/LetterCase.h"

namespace Havrel {
namespace {

struct Reference {
    std::string_view KeyEnd;  // in lower case
    const std::type_info* Class;
    bool (*IsOfClass)(const BaseData& record);
};

template <class T>
constexpr Reference To(std::string_view keyEnd) {
    return {keyEnd, &typeid(T), &Is<T, BaseData>};
}

constexpr Reference References[] = {
    To<AbilityData>("ability"),
    To<AbilityData>("abilities"),
    To<BattleData>("battleid"),
    To<BattleRestriction>("restriction"),
    To<BattleRestriction>("restrictions"),
    To<CharacterData>("character"),
    To<CharacterData>("characterref"),
    To<CharacterData>("characters"),
    To<CharacterData>("characteruid"),
    To<CharacterFactionData>("faction"),
    To<CharacterRoleData>("role"),
    To<CurrencyRessource>("currency"),
    To<FormulaData>("formula"),
    To<GearItemRarityData>("rarity"),
    To<GroupBonusData>("groupbonus"),
    To<MissionData>("mission"),
    To<MissionRewardData>("rewardid"),
    To<ResourceData>("resource"),
    To<ResourceData>("resourcedata"),
    To<TargetingAsset>("graph"),
};

/// With or without "caster." or "target." before it, and ".base" or ".max" behind.
constexpr std::string_view CharacterValues =
    "level geartier powerMove passive health armor charge attack.main attack.blue attack.green attack.purple "
    "attack.red attack.yellow defense speed critical critical.damage accuracy dodge block block.amount "
    "buffcount debuffcount allycount enemycount";

constexpr std::string_view OtherValues =
    "AbilityPower AbilityUps AbilitiesMult AccuracyStat Attack AttackBlue AttackColor AttackGreen "
    "AttackPurple AttackRed AttackYellow BaseStat Block BlockAmount BlockAmountPercentage BlockingStat "
    "ChargeMultiplier ColorDamageMultiplier CombinedSecondaryAttacks Critical CriticalChance CriticalDamage "
    "CumulativeGearTierBonus CumulativeLevelMultiplier Damage DamageModifier Defense DefensiveBase "
    "DefensiveMult Dodge DodgeMult DodgeStat EquipmentMultiplier Health MainAttacks MainColorAttack "
    "MainColorAttackCrit MaxEnemiesMult NbMatchedGems NbrEnemiesMult OffensiveBase OffensiveMult "
    "OpponentDefense SecondaryColorsAttacks SumGearSlotBonuses TierBonus TotalEnemyPowerScore "
    "ability.level effect.damage.last effect.damage.total effect.damage.targets.count "
    "effect.damage.targets.total effect.heal.last effect.heal.total effect.heal.targets.count "
    "effect.heal.targets.total targetsCount trigger.blocked trigger.changedAmount trigger.counter "
    "trigger.counter.previous trigger.damage trigger.dodged trigger.missed";

bool IsAmong(std::string_view words, std::string_view name) {
    return std::ranges::any_of(words | std::views::split(' '), [&](const auto& word) {
        return std::string_view(word.begin(), word.end()) == name;
    });
}

bool IsValue(std::string_view name) {
    if (name.starts_with("counter.") || IsAmong(OtherValues, name)) return true;
    for (const std::string_view start : {"caster.", "target."}) {
        if (name.starts_with(start)) name.remove_prefix(start.size());
    }
    for (const std::string_view end : {".base", ".max"}) {
        if (name.ends_with(end)) name.remove_suffix(end.size());
    }
    return IsAmong(CharacterValues, name);
}

/// The walk through one record or event.
class Check {
public:
    Check(const LooseValue& record, const DesignRecords& design) : _record(record), _design(design) {}

    void Walk(std::string_view key, const LooseValue& value) const {
        if (const auto* text = value.If<std::string>()) return CheckText(key, *text);
        if (const auto* list = value.If<LooseList>()) {
            for (const LooseValue& item : *list)
                Walk(key, item);
        } else if (const auto* map = value.If<LooseMap>()) {
            if (const auto* formula = value["equationString"].If<std::string>())
                CheckFormula(*formula,
                             value["type"] == "DOUBLE" ? FormulaType::Double : FormulaType::Boolean);
            const bool isReference = map->size() == 1 && map->Contains("uid");
            for (const auto& [itemKey, item] : *map)
                Walk(isReference ? key : itemKey, item);
        }
    }

private:
    void CheckText(std::string_view key, const std::string& text) const {
        // "targetGraphForYellowCharacters" wants a graph.
        const std::string lowerKey = ToLower(key.substr(0, key.find("For")));
        const BaseData* const record = _design.All().FindObject(text);
        if (!record) {
            if (lowerKey.ends_with("formula")) CheckFormula(text, FormulaType::Boolean);
            return;
        }
        for (const Reference& reference : References) {
            if (lowerKey.ends_with(reference.KeyEnd) && !reference.IsOfClass(*record))
                throw FormatException(fmt::format("\"{}\" wants a {}, and \"{}\" is none.", key,
                                                  ShortTypeName(*reference.Class),
                                                  record->FriendlyName.value_or(text)));
        }
    }

    void CheckFormula(const std::string& text, FormulaType type) const {
        FormulaData data;
        data.EquationString = text;
        data.Type = type;
        for (const FormulaName name : Formula(data).Names()) {
            if (!IsValue(name.Text()) && !IsParameter(name.Text()))
                throw FormatException(
                    fmt::format("The formula \"{}\" reads \"{}\", which isn't there.", text, name.Text()));
        }
    }

    /// Abilities give their formulas values of their own.
    bool IsParameter(std::string_view name) const {
        if (_record["parameters"].Find(name)) return true;
        const auto* const levels = _record["levelDatas"].If<LooseList>();
        return levels && std::ranges::any_of(*levels, [&](const LooseValue& level) {
                   return level["parameters"].Find(name) != nullptr;
               });
    }

    const LooseValue& _record;
    const DesignRecords& _design;
};

}  // namespace

void CheckReferences(const LooseValue& value, const DesignRecords& design) {
    Check(value, design).Walk("", value);
}

}  // namespace Havrel
