/*
 * Draws one dot of a bar as dimmed, pulsing or ticked. Build makes a clip for each state and hands
 * them to the controller; SetStateByProgression then picks one by comparing the dot's place with
 * the current one.
 */
#include "game/ui/widgets/progress/ProgressBarDotComponent.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ProgressBarDotComponent::Build(Builder<ProgressBarDotComponent>& ui) {
    const auto disc = ui.Size(56).Picture("shape circle fill=#FFFFFF,#C8C8C8 border=#303030");
    const auto check = ui.Picture("check").Cover(-10);
    const auto look = [&](const char* name, Color color, bool isChecked, float swell) {
        auto clip =
            ClipBuilder(name, 1.2f).Tint(disc, {color}).Active(check, {isChecked}).Scale(disc, {1, swell, 1});
        // A swell of 1 leaves the disc's size alone, so just the active clip has to loop.
        return (swell > 1 ? clip.Loop() : clip).Build();
    };
    ui->_animationStateController.Player = ui;
    ui->_animationStateController.ClipStates = {
        {ProgressDotState::Inactive, look("Inactive", Theme::Dimmed, false, 1)},
        {ProgressDotState::Active, look("Active", Theme::Accent, false, 1.2f)},
        {ProgressDotState::Completed, look("Completed", Color::Hex(0x3DBE55), true, 1)}};
}

void ProgressBarDotComponent::SetStateByProgression(int index, int current) {
    using enum ProgressDotState;
    // With current 2, dots 0 and 1 are completed, dot 2 is active and dot 3 is inactive.
    _animationStateController.PlayAnimation(index == current  ? Active
                                            : index < current ? Completed
                                                              : Inactive);
}

}  // namespace Havrel
