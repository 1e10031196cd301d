#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/DataReference.h"
#include "models/characters/CharacterStrength.h"

namespace Havrel {

struct BattleMechanic;
struct DefeatCondition;
struct PhaseData;
struct PreBattleData;
struct SpriteDataRef;
struct TutorialBattleSettings;
struct WinCondition;

/// A battle as it is before it is fought: what happens in it and how strong its enemies are. It never
/// changes. What a kind of battle doesn't have is null or empty.
class IBattleDataWrapper {
public:
    virtual ~IBattleDataWrapper() = default;

    virtual std::optional<DataReference> Uid() const = 0;
    virtual const std::string& StageName() const = 0;
    virtual const std::vector<std::shared_ptr<const PhaseData>>& PhasesData() const = 0;
    virtual std::shared_ptr<const Havrel::PreBattleData> PreBattleData() const = 0;
    virtual std::shared_ptr<const Havrel::WinCondition> WinCondition() const = 0;
    virtual std::shared_ptr<const Havrel::DefeatCondition> DefeatCondition() const = 0;
    virtual const std::vector<DataReference>& BattleRestrictions() const = 0;
    virtual std::shared_ptr<const SpriteDataRef> Background() const = 0;
    virtual std::shared_ptr<const Havrel::TutorialBattleSettings> TutorialBattleSettings() const = 0;
    /// Of the whole battle. Null leaves them to the phases; with a list, even an empty one, theirs don't
    /// count.
    virtual const std::vector<std::shared_ptr<const BattleMechanic>>* BattleMechanics() const = 0;

    /// The defaults are for enemies that have nothing of their own.
    virtual int GetEnemyTeamPowerRating(const CharacterStrength& defaults) const = 0;
    virtual std::string GetEnemyTeamPowerRatingText(const CharacterStrength& defaults) const = 0;
};

}  // namespace Havrel
