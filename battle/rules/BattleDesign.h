#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "battle/rules/BattleFormula.h"
#include "data/database/IDatabaseService.h"
#include "support/collections/OrderedDictionary.h"

namespace Havrel {

class ICharacterDataWrapper;
struct AbilityData;
struct BattleAiConfig;
struct BattleConfig;
struct DataReference;
struct FlipBuffDebuffConfig;
struct GroupBonusPrioritiesConfig;
struct StatusEffectConfig;

namespace Rules {
class TargetGraph;
struct CompiledAbility;
}  // namespace Rules

/// The design data as battles need it: formulas read, abilities and targeting graphs made ready to run. Each
/// is prepared when a battle first meets it, and serves all later battles. It belongs to one thread, so that
/// battles on several share no lock and no counter.
class BattleDesign {
public:
    /// Those by which all attacks and charges are computed.
    struct CommonFormulas {
        Rules::BattleFormula PlayerTileDamage;
        Rules::BattleFormula MainAttackTileDamage;
        Rules::BattleFormula CombinedSecondaryAttacksTileDamage;
        Rules::BattleFormula AttackerCritCheck;
        Rules::BattleFormula EnemyBaseDamage;
        Rules::BattleFormula AttackerAccuracyCheck;
        Rules::BattleFormula DefenderBlockingCheck;
        Rules::BattleFormula DefenderDodgeCheck;
        std::optional<Rules::BattleFormula> PowerMoveChargeOnDamageReceived;
        std::optional<Rules::BattleFormula> PvpPowerMoveChargeOnDamageReceived;
        std::optional<Rules::BattleFormula> PowerMoveCharge;
    };

    /// Fails without a `BattleConfig` and its formulas. The other configurations count as empty when missing.
    explicit BattleDesign(const IDatabaseService& database);
    BattleDesign(const BattleDesign&) = delete;
    BattleDesign& operator=(const BattleDesign&) = delete;
    ~BattleDesign();

    const IDatabaseService& Database;
    const std::shared_ptr<const BattleConfig> Config;
    const std::shared_ptr<const BattleAiConfig> AiConfig;
    const std::shared_ptr<const Havrel::StatusEffectConfig> StatusEffectConfig;
    const std::shared_ptr<const FlipBuffDebuffConfig> FlipConfig;
    const std::shared_ptr<const GroupBonusPrioritiesConfig> GroupBonusPriorities;
    const CommonFormulas Formulas;

    // Null where there is no such record, which is reported once.
    const Rules::CompiledAbility* GetAbility(const std::shared_ptr<const AbilityData>& record);
    const Rules::CompiledAbility* GetAbility(const std::optional<DataReference>& reference);
    const Rules::TargetGraph* GetGraph(std::string_view uid);
    const Rules::TargetGraph* GetGraph(const std::optional<DataReference>& reference);
    std::shared_ptr<const ICharacterDataWrapper> GetCharacter(std::string_view uid);

private:
    std::unordered_map<const AbilityData*, std::unique_ptr<Rules::CompiledAbility>> _abilities;
    OrderedDictionary<std::string, const Rules::CompiledAbility*> _abilitiesByUid;
    OrderedDictionary<std::string, std::unique_ptr<const Rules::TargetGraph>> _graphs;
    OrderedDictionary<std::string, std::shared_ptr<const ICharacterDataWrapper>> _characters;
};

}  // namespace Havrel
