#pragma once

#include "game/ui/puppets/effects/BaseMfx.h"

namespace Havrel {

/// The flash of a slot that is filled, or emptied for the next tier. At a new tier it runs through the slots.
class GearMfx : public BaseMfx {
public:
    /// Covers its parent.
    static void Build(Builder<GearMfx>& ui);

    Linked<GearMfx> SecondGearMfx;
    Linked<GearMfx> ThirdGearMfx;
    Event<> PowerScoreAction;
    Event<> SecondGearAction;
    Event<> ThirdGearAction;

    void PlayGearTierUp() { PlayClip("TierUp"); }
    void PlayGearEquip(Handler<> animationDone);

    // Called by clips
    void OnSecondGearEvent();
    void OnThirdGearEvent();
};

}  // namespace Havrel
