#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/FormulaData.h"
#include "data/FormulaEffect.h"
#include "models/battle/BattleCharacterStore.h"
#include "models/battle/abilities/CastAbility.h"
#include "models/battle/characters/BattleCharacterModel.h"
#include "models/battle/enemies/EnemyCharacterModel.h"
#include "tests/models/kit/SmallDesign.h"

namespace Havrel {

/// Makes the characters of a small design fight, and lays status effects on them.
class SmallBattle {
public:
    /// The design of a character, which is a red hero unless a test changes it.
    CharacterData& RecordOf(const std::string& uid);

    /// At level 1 and without gear.
    BattleCharacterModel& AddHero(const std::string& uid, OrderedDictionary<std::string, int> synergies = {});
    EnemyCharacterModel& AddEnemy(const std::string& uid = "enemy");
    BattleCharacterBuild BuildOf(const std::string& uid, OrderedDictionary<std::string, int> synergies = {});

    std::shared_ptr<CastAbility> Cast(IBattleCharacterModel& caster, IBattleCharacterModel& target,
                                      AbilityType type = AbilityType::PowerMove, bool isSubCast = false);

    /// Registers an effect of the cast on its target.
    template <class Record>
    std::shared_ptr<StatusEffect> Affect(const std::shared_ptr<CastAbility>& cast, Record record) {
        return Register(cast, std::make_shared<Record>(std::move(record)));
    }
    /// One that a character has laid on itself.
    template <class Record>
    std::shared_ptr<StatusEffect> Affect(IBattleCharacterModel& target, Record record) {
        return Register(Cast(target, target), std::make_shared<Record>(std::move(record)));
    }

    template <class Record>
    static Record WithFormula(std::string text) {
        auto formula = std::make_shared<FormulaData>();
        formula->EquationString = std::move(text);
        Record record;
        record.Formula = FormulaRef(std::move(formula), std::nullopt);
        return record;
    }
    template <class Record>
    static Record WithTags(std::vector<std::int32_t> tags) {
        Record record;
        record.Tags = std::move(tags);
        return record;
    }

    SmallDesign Design;
    BattleCharacterStore Characters;
    int NextId = 0;

private:
    std::shared_ptr<StatusEffect> Register(const std::shared_ptr<CastAbility>& cast,
                                           std::shared_ptr<const AbilityEffect> record);

    OrderedDictionary<std::string, CharacterData*> _records;
};

}  // namespace Havrel
