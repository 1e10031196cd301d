#pragma once

#include "engine/ui/controls/Toggle.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A switch whose knob slides over.
class AnimatedToggle : public Toggle {
public:
    static void Build(Builder<AnimatedToggle>& ui);

    /// Changes the look at once, but not the value.
    void SetState(bool on) const;
    /// Both, without notice.
    void SetInitialState(bool on);
    void AnimateToState(bool on) const { _animator->SetBool("ToggledOn", on); }

    void OnPointerClick(const PointerEvent& event) override;

private:
    Wired<Animator> _animator;
};

}  // namespace Havrel
