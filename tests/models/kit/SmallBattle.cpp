/*
 * Sets up a fight for tests on top of a small design. The first mention of a uid adds its record,
 * from which a build is made and turned into a hero or an enemy in the character store under the
 * next id. A cast ties a caster to a target, and an effect made from that cast is registered on
 * the target.
 */
#include "tests/models/kit/SmallBattle.h"

#include "data/AbilityData.h"
#include "data/BattleConfig.h"
#include "models/characters/CharacterDataWrapper.h"

namespace Havrel {

CharacterData& SmallBattle::RecordOf(const std::string& uid) {
    // A new uid has a null entry here. Filling it once lets characters of the same uid share one
    // record, with whatever a test has changed in it.
    CharacterData*& record = _records.GetOrAdd(uid);
    if (!record) record = &Design.AddHero(uid);
    return *record;
}

BattleCharacterModel& SmallBattle::AddHero(const std::string& uid,
                                           OrderedDictionary<std::string, int> synergies) {
    return Characters.Make<BattleCharacterModel>(NextId++, BuildOf(uid, std::move(synergies)), true);
}

EnemyCharacterModel& SmallBattle::AddEnemy(const std::string& uid) {
    return Characters.Make<EnemyCharacterModel>(NextId++, BuildOf(uid), BattleConfig());
}

BattleCharacterBuild SmallBattle::BuildOf(const std::string& uid,
                                          OrderedDictionary<std::string, int> synergies) {
    // Called for its side effect: the record must be in the database before the wrapper is made
    // from a reference to it.
    RecordOf(uid);
    BattleCharacterBuild build;
    build.Data = CharacterDataWrapper::CreateCharacterDataWrapper(Design.Database, DataReference(uid));
    build.CharacterSynergyAbilityLevels = std::move(synergies);
    return build;
}

std::shared_ptr<CastAbility> SmallBattle::Cast(IBattleCharacterModel& caster, IBattleCharacterModel& target,
                                               AbilityType type, bool isSubCast) {
    auto ability = std::make_shared<AbilityData>();
    ability->Uid = "ability";
    return std::make_shared<CastAbility>(std::move(ability), &caster, &target, type, isSubCast);
}

std::shared_ptr<StatusEffect> SmallBattle::Register(const std::shared_ptr<CastAbility>& cast,
                                                    std::shared_ptr<const AbilityEffect> record) {
    auto effect = std::make_shared<StatusEffect>(cast, std::move(record), Design.Database);
    cast->Target()->StatusEffectsModel().RegisterEffect(effect);
    return effect;
}

}  // namespace Havrel
