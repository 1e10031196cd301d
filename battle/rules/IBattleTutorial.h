#pragma once

#include "match3/generators/IBoardTutorial.h"

namespace Havrel {

class BattleModel;
struct DamageInfo;

/// The tutorial, as far as it bends the rules of a battle.
class IBattleTutorial : public IBoardTutorial {
public:
    /// It lays out the first board itself.
    virtual bool IsInStartBattleStep() const = 0;
    /// The board has been filled.
    virtual void OnBattleStarted() = 0;

    /// It shows a weak hit, which is to be plain to see.
    virtual bool IsAtWeakHitStep() const = 0;
    /// It shows the first power move, which is cast at level 1.
    virtual bool IsAtPowerMoveStep() const = 0;

    virtual bool CanSynergize() const = 0;
    virtual void SetCanSynergize(bool canSynergize) = 0;
    /// It is time to show the first synergy.
    virtual bool IsAtSynergyMoveStep(const BattleModel& battle) const = 0;
    /// All heroes have been charged for it, which happens only once.
    virtual void OnUsedTeamSynergy() = 0;
    /// The hit would leave too little of the boss for that synergy, and does nothing.
    virtual bool IsEpicMorvokhGonnaDie(const DamageInfo& attack) const = 0;
};

}  // namespace Havrel
