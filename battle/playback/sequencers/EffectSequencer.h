#pragma once

#include "battle/playback/sequencers/AbilitySequencer.h"

namespace Havrel::Playback {

/// One effect of an ability: its hits first, then the board, then what else it changes, and defeats last.
class EffectSequencer final : public Sequencer {
public:
    using Sequencer::Sequencer;

    AbilitySequencer* Cast() noexcept override { return _parent->Cast(); }
    /// Several of one attacker on one target are shown as one.
    void AddHit(const DamageInfo& attack, ActionPtr reactions) override;
    void AddDefeat(Character&, ActionPtr defeat) override { _defeats.push_back(std::move(defeat)); }
    void AddShot(const Scopes::GemShot& shot, ActionPtr reactions);

    void On(const Facts::Healed& healed);
    void On(const Facts::ArmorChanged& changed);
    void On(const Facts::ChargeChanged& changed);
    void On(const Facts::GemsDestroyed& destroyed);
    void On(const Facts::TilesReplaced& replaced);

    void Finish() override;

private:
    struct Shot {
        DamageInfo Attack;
        Actions Extras;
    };

    ActionPtr ConsolidateCharacterDamages();
    ActionPtr Shoot(const TilePtr& gem, Character* target, ImpactType impact, bool isHoming);

    Changes _changes;
    std::vector<DamageInfo> _hits;
    Actions _postDamage;
    OrderedDictionary<TilePtr, Shot> _shots;
    const ActionPtr _earlierBoardChange = _make.LatestBoardChange;
    ActionPtr _board;
    Actions _gauges;
    Actions _defeats;
};

}  // namespace Havrel::Playback
