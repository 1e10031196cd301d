#pragma once

#include <optional>
#include <string_view>

#include "game/ui/puppets/effects/BaseMfx.h"

namespace Havrel {

/// A number that rises from a stat that has grown.
class StatUpMfx : public BaseMfx {
public:
    static constexpr std::string_view PowerScoreUp = "anm_mfx_common_powerscore_gem_stats_up";
    static constexpr std::string_view GearTierPowerScoreUp = "anm_mfx_common_gear_level_up";

    /// Covers its parent.
    static void Build(Builder<StatUpMfx>& ui);

    /// Plays with the new value, if there is one, when this reaches its height.
    Linked<StatUpMfx> ColorWheelGlowAnimation;

    void Play(int diffValue, std::optional<int> newValue, Handler<> onNext, Handler<> onPowerScore,
              Handler<> onGear);
    /// The callbacks stay.
    void Play(int value);
    void PlayPowerScoreUp() { PlayClip(PowerScoreUp); }
    void PlayGearTierPowerScoreUp() { PlayClip(GearTierPowerScoreUp); }
    void PlayGearTierUp(int newGearTier);

    // Called by clips
    void OnColorWheelEvent();

private:
    Wired<Label> _valueText;
    Event<> _onNext;
    Event<> _onPowerScore;
    Event<> _onGear;
    std::optional<int> _newValue;
};

}  // namespace Havrel
