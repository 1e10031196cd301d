#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/AbilityData.h"
#include "data/BattleConfig.h"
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
    CharacterData& RecordOf(const std::string& uid) {
        CharacterData*& record = _records.GetOrAdd(uid);
        if (!record) record = &Design.AddHero(uid);
        return *record;
    }

    /// At level 1 and without gear.
    BattleCharacterModel& AddHero(const std::string& uid,
                                  OrderedDictionary<std::string, int> synergies = {}) {
        return Characters.Make<BattleCharacterModel>(NextId++, BuildOf(uid, std::move(synergies)), true);
    }
    EnemyCharacterModel& AddEnemy(const std::string& uid = "enemy") {
        return Characters.Make<EnemyCharacterModel>(NextId++, BuildOf(uid, {}), BattleConfig());
    }

    BattleCharacterBuild BuildOf(const std::string& uid, OrderedDictionary<std::string, int> synergies = {}) {
        RecordOf(uid);
        BattleCharacterBuild build;
        build.Data = CharacterDataWrapper::CreateCharacterDataWrapper(Design.Database, DataReference(uid));
        build.CharacterSynergyAbilityLevels = std::move(synergies);
        return build;
    }

    std::shared_ptr<CastAbility> Cast(IBattleCharacterModel& caster, IBattleCharacterModel& target,
                                      AbilityType type = AbilityType::PowerMove, bool isSubCast = false) {
        auto ability = std::make_shared<AbilityData>();
        ability->Uid = "ability";
        return std::make_shared<CastAbility>(std::move(ability), &caster, &target, type, isSubCast);
    }

    /// Registers an effect of the cast on its target.
    template <class Record>
    std::shared_ptr<StatusEffect> Affect(const std::shared_ptr<CastAbility>& cast, Record record) {
        auto effect = std::make_shared<StatusEffect>(cast, std::make_shared<Record>(std::move(record)),
                                                     Design.Database);
        cast->Target()->StatusEffectsModel().RegisterEffect(effect);
        return effect;
    }
    /// One that a character has laid on itself.
    template <class Record>
    std::shared_ptr<StatusEffect> Affect(IBattleCharacterModel& target, Record record) {
        return Affect(Cast(target, target), std::move(record));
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
    OrderedDictionary<std::string, CharacterData*> _records;
};

}  // namespace Havrel
