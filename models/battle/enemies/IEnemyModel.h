#pragma once

#include <memory>
#include <optional>

#include "models/battle/characters/ICountdown.h"
#include "models/battle/enemies/IEnemyElementModel.h"

namespace Havrel {

class EnemyEquipmentModel;

/// What the design says of one enemy of a battle, beyond who it is.
struct EnemyTraits {
    bool IsMinionBoss = false;
    bool ShowIntroSequence = false;
    bool SkipBasicAttack = false;
    std::optional<int> OverridenSpawnTurnCounter{};
};

/// An enemy that acts in turns: a character, or a part of a raid boss.
class IEnemyModel : public IEnemyElementModel {
public:
    IEnemyModel* AsEnemy() noexcept final { return this; }

    virtual bool IsRaidBoss() const noexcept { return false; }
    /// The boss of its battle.
    bool IsMinionBoss() const noexcept { return _traits.IsMinionBoss; }
    bool ShowIntroSequence() const noexcept { return _traits.ShowIntroSequence; }
    bool SkipBasicAttack() const noexcept { return _traits.SkipBasicAttack; }
    std::optional<int> OverridenSpawnTurnCounter() const noexcept {
        return _traits.OverridenSpawnTurnCounter;
    }
    virtual float UiYOffset() const noexcept { return 0; }

    /// Until its next basic attack.
    ICountdown& TurnCountdown() noexcept { return *_turnCountdown; }
    const ICountdown& TurnCountdown() const noexcept { return *_turnCountdown; }

    /// A tile has hit it since the player's turn began.
    bool HitByTile = false;
    EnemyEquipmentModel* Equipment = nullptr;

protected:
    IEnemyModel(EnemyTraits traits, std::unique_ptr<ICountdown> turnCountdown) noexcept
        : _traits(traits), _turnCountdown(std::move(turnCountdown)) {}

private:
    EnemyTraits _traits;
    std::unique_ptr<ICountdown> _turnCountdown;
};

}  // namespace Havrel
