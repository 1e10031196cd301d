#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>

#include "data/formulas/Formula.h"
#include "support/pools/ListPool.h"

namespace Ovrin {
class Random;
class RecordType;
}  // namespace Ovrin

namespace Havrel {

class CastAbility;
class IBattleCharacterModel;
class IDatabaseService;
struct AbilityData;
struct AbilityEffect;

/// What a cast has left on a character: a buff, a debuff, a stun, an ability that keeps running there. The
/// same effect may sit on an enemy and on its equipment, and playback still shows it once it is off both.
class StatusEffect {
public:
    StatusEffect(std::shared_ptr<CastAbility> owner, std::shared_ptr<const AbilityEffect> data,
                 const IDatabaseService& database);
    /// For those who have looked up before what the record refers to.
    StatusEffect(std::shared_ptr<CastAbility> owner, std::shared_ptr<const AbilityEffect> data,
                 std::optional<Formula> formula, std::shared_ptr<const AbilityData> inflictedAbility);
    StatusEffect(const StatusEffect&) = delete;
    StatusEffect& operator=(const StatusEffect&) = delete;

    /// The formula of the record as its bearer solves it, if it has one.
    static std::optional<Formula> ReadFormula(const AbilityEffect& effect, const IDatabaseService& database);

    const std::shared_ptr<CastAbility>& Owner() const noexcept { return _owner; }
    const std::shared_ptr<const AbilityEffect>& Data() const noexcept { return _data; }
    /// Its record is of exactly that class.
    bool Is(const RecordType& kind) const noexcept { return _kind == &kind; }
    /// The record when it is of exactly that class, else null.
    template <class Record>
    const Record* DataAs() const noexcept {
        return Is(Record::WireType) ? static_cast<const Record*>(_data.get()) : nullptr;
    }

    /// Those of the ability, then those that only the effect has.
    std::span<const std::int32_t> Tags() const noexcept { return _tags; }
    bool HasTag(std::int32_t tag) const noexcept;
    /// It ends with its caster, unless its tags say otherwise.
    bool IsFromPassive() const noexcept;
    /// It brings an ability of its own, which goes on on the target.
    bool IsAffliction() const noexcept;
    const std::shared_ptr<const AbilityData>& InflictedAbility() const noexcept { return _inflictedAbility; }

    /// By how much it changes a value. The formula reads what the bearer's values and the parameters of the
    /// cast hold, in which no name may occur twice.
    double GetModifier(const FormulaValues& bearer, Random& random) const;

    void TransferToNewTarget(IBattleCharacterModel& target) noexcept;

    /// False while the turn in which it came doesn't count for its duration.
    bool CanTickDuration = true;

private:
    std::shared_ptr<CastAbility> _owner;
    std::shared_ptr<const AbilityEffect> _data;
    const RecordType* _kind;
    ListPool<std::int32_t>::List _tags;
    std::optional<Formula> _formula;
    std::shared_ptr<const AbilityData> _inflictedAbility;
};

}  // namespace Havrel
