/*
 * Holds the static data battles are played with: configs and formulas are read once in the
 * constructor, while abilities, target graphs and characters are built on first request and then
 * kept. Lookups by reference return null for a null reference. Abilities and graphs are handed out
 * as plain pointers that the design owns, so they must not be used after it is gone.
 */
#include "battle/rules/BattleDesign.h"

#include "battle/rules/abilities/CompiledAbility.h"
#include "battle/rules/targeting/TargetGraph.h"
#include "data/AbilityData.h"
#include "data/BattleAiConfig.h"
#include "data/BattleConfig.h"
#include "data/FlipBuffDebuffConfig.h"
#include "data/FormulaData.h"
#include "data/GroupBonusPrioritiesConfig.h"
#include "data/StatusEffectConfig.h"
#include "data/TargetingAsset.h"
#include "data/database/DataExtensionMethods.h"
#include "models/characters/CharacterDataWrapper.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

template <class Config>
std::shared_ptr<const Config> ConfigOrEmpty(const IDatabaseService& database) {
    // If the database has several, the first is taken; if it has none, a default-constructed
    // config stands in, so the result need not be checked for a missing record.
    const auto all = database.GetAll<Config>();
    return all.empty() ? std::make_shared<const Config>() : all.front();
}

BattleDesign::CommonFormulas ReadFormulas(const BattleConfig& config, const IDatabaseService& database) {
    // For formulas a battle can do without: a reference that leads to no data gives nullopt, which
    // users have to check for. The formulas built straight from the config have no such way to be
    // absent.
    const auto ifThere = [&](const std::optional<DataReference>& reference) {
        const auto data = GetData<FormulaData>(reference, database);
        return data ? std::optional(Rules::BattleFormula(*data)) : std::nullopt;
    };
    return {
        .PlayerTileDamage{config.PlayerTileDamageFormula, database},
        .MainAttackTileDamage{config.MainAttackTileDamageFormula, database},
        .CombinedSecondaryAttacksTileDamage{config.CombinedSecondaryAttacksTileDamageFormula, database},
        .AttackerCritCheck{config.AttackerCritCheckFormula, database},
        .EnemyBaseDamage{config.EnemyDamageFormula, database},
        .AttackerAccuracyCheck{config.AttackerAccuracyCheckFormula, database},
        .DefenderBlockingCheck{config.DefenderBlockingCheckFormula, database},
        .DefenderDodgeCheck{config.DefenderDodgeCheckFormula, database},
        .PowerMoveChargeOnDamageReceived = ifThere(config.PowerMoveChargeOnDamageReceivedFormula),
        .PvpPowerMoveChargeOnDamageReceived = ifThere(config.PvpSpecialGainFromDamage),
        .PowerMoveCharge = ifThere(config.PowerMoveChargeFormula),
    };
}

}  // namespace

// Members are initialised in the order of their declaration, not of this list, so Config has to be
// declared before Formulas, which dereferences it.
BattleDesign::BattleDesign(const IDatabaseService& database)
    : Database(database),
      Config(database.GetConfig<BattleConfig>()),
      AiConfig(ConfigOrEmpty<BattleAiConfig>(database)),
      StatusEffectConfig(ConfigOrEmpty<Havrel::StatusEffectConfig>(database)),
      FlipConfig(ConfigOrEmpty<FlipBuffDebuffConfig>(database)),
      GroupBonusPriorities(ConfigOrEmpty<GroupBonusPrioritiesConfig>(database)),
      Formulas(ReadFormulas(*Config, database)) {}

// The caches own their entries through unique_ptr, so this has to stand where CompiledAbility and
// TargetGraph are complete types.
BattleDesign::~BattleDesign() = default;

const Rules::CompiledAbility* BattleDesign::GetAbility(const std::shared_ptr<const AbilityData>& record) {
    if (!record) return nullptr;
    // The key is the record's address, so equal records at two addresses are compiled separately.
    // The reference is held while Compile may add more entries, so the container must not move its
    // elements on insertion.
    auto& ability = _abilities[record.get()];
    if (ability) return ability.get();

    // It is known before it is complete, as it may inflict one that inflicts it.
    ability = std::make_unique<Rules::CompiledAbility>();
    // If A inflicts B and B inflicts A, the inner request for A returns the entry made above.
    // During compilation such a pointer may be kept, but its contents are not yet complete.
    Rules::Compile(*ability, record, *this);
    return ability.get();
}

const Rules::CompiledAbility* BattleDesign::GetAbility(const std::optional<DataReference>& reference) {
    if (IsReferenceNull(reference)) return nullptr;
    // Find gives a pointer to the stored entry, so a stored null still counts as known, and a uid
    // without a record is not looked up again. The entry is set only after compiling, so it is the
    // map by record that ends a cycle.
    if (const auto* const known = _abilitiesByUid.Find(reference->Uid)) return *known;
    const auto* const ability = GetAbility(GetData<AbilityData>(reference, Database));
    return _abilitiesByUid.Set(reference->Uid, ability);
}

const Rules::TargetGraph* BattleDesign::GetGraph(std::string_view uid) {
    if (const auto* const known = _graphs.Find(uid)) return known->get();
    auto asset = Database.Get<TargetingAsset>(uid);
    // A missing asset is stored as null too, so the database is asked once per uid.
    return _graphs.Set(uid, asset ? std::make_unique<Rules::TargetGraph>(std::move(asset)) : nullptr).get();
}

const Rules::TargetGraph* BattleDesign::GetGraph(const std::optional<DataReference>& reference) {
    return IsReferenceNull(reference) ? nullptr : GetGraph(reference->Uid);
}

std::shared_ptr<const ICharacterDataWrapper> BattleDesign::GetCharacter(std::string_view uid) {
    // Callers share one wrapper per uid, which lives on while any of them holds it.
    if (const auto* const known = _characters.Find(uid)) return *known;
    return _characters.Set(
        uid, CharacterDataWrapper::CreateCharacterDataWrapper(Database, DataReference(std::string(uid))));
}

}  // namespace Havrel
