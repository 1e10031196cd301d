#pragma once

#include <optional>

#include "battle/playback/sequencers/Sequencer.h"
#include "battle/rules/listening/BattleFact.h"
#include "battle/rules/listening/BattleScope.h"

namespace Havrel::Playback {

/// The passes over the board. Each begins once the tiles of the one before have settled.
class CascadesSequencer final : public Sequencer {
public:
    using Sequencer::Sequencer;

    void AddCascade(ActionPtr cascade, Actions settling) {
        Add(Sequential({Monitored(std::exchange(_settling, std::move(settling))), std::move(cascade)}));
    }
    void Finish() override {
        _parent->Add(_make.ChangeBoardAfter(_earlierBoardChange, Parallel(std::move(_actions))));
    }

private:
    const ActionPtr _earlierBoardChange = _make.LatestBoardChange;
    Actions _settling;
};

/// One pass: tiles leave and fly, whom they beat falls once all have landed on it, and the board refills.
class CascadeSequencer final : public Sequencer {
public:
    CascadeSequencer(ActionFactory& make, CascadesSequencer& parent, const Scopes::Cascade& cascade);

    void On(const Facts::TileRemoved& removed);
    void On(const Facts::TileCountedForGoal& counted);
    void AddDefeat(Character& defeated, ActionPtr defeat) override;
    /// Without an attack the tile flies at nobody. The rest begins with its flight.
    void AddProjectile(const Scopes::Tile& tile, const std::optional<DamageInfo>& attack, ActionPtr reactions,
                       ActionPtr rest);

    void Finish() override;

private:
    struct FiredTile {
        ActionPtr Removal;
        /// Once it has left.
        Actions Rest{};
        ActionPtr Activation{};
    };
    struct Projectile {
        const Character* Target;
        ImpactType Impact;
        ActionPtr Action;
    };

    ActionPtr Landing(const Scopes::Tile& tile, const DamageInfo& attack, ActionPtr reactions);
    ActionPtr TimedTileChains();
    /// The special tile that has hit it last, of those that are activated by now.
    const TilePtr* FindAnchor(const TilePtr& tile) const;
    ActionPtr Activate(const TilePtr& tile) const;
    ActionPtr RippleDelay(const BaseTile& special, const BaseTile& hit) const;
    ActionPtr Defeats() const;

    CascadesSequencer& _cascades;
    const MatchData& _board;
    const int _number;
    const float _speed;
    /// Made at once: abilities may move the same tiles again before the pass is over.
    const ActionPtr _refill;
    OrderedDictionary<TilePtr, FiredTile> _tiles;
    std::vector<Projectile> _projectiles;
    std::vector<std::pair<const Character*, ActionPtr>> _defeats;
};

/// All attacks of one tile fly as one projectile.
class TileSequencer final : public Sequencer {
public:
    TileSequencer(ActionFactory& make, CascadeSequencer& cascade, const Scopes::Tile& tile) noexcept
        : Sequencer(make, &cascade), _cascade(cascade), _tile(tile) {}

    void AddHit(const DamageInfo& attack, ActionPtr reactions) override;
    void AddDefeat(Character& defeated, ActionPtr defeat) override {
        _cascade.AddDefeat(defeated, std::move(defeat));
    }
    void On(const Facts::TileCharged& charged);
    void Finish() override;

private:
    CascadeSequencer& _cascade;
    const Scopes::Tile _tile;
    std::optional<DamageInfo> _attack;
    Actions _reactions;
};

}  // namespace Havrel::Playback
