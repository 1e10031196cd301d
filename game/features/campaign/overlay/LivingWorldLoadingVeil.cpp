/*
 * Builds a cover whose opacity is set by named animator states: 0 in "Clear", and rising from 0 to
 * 1 in "Fade".
 */
#include "game/features/campaign/overlay/LivingWorldLoadingVeil.h"

#include "engine/animation/ShortForms.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void LivingWorldLoadingVeil::Build(Builder<LivingWorldLoadingVeil>& ui) {
    const auto veil = ui.Cover().Backdrop("panel fill=#0A0D20 radius=0");
    ui->_animator = ui.Animate(
        Switch(Look("Clear").Alpha(veil, {0}), ClipBuilder("Fade", 0.4f).Alpha(veil, {0, 1}), "Visible"));
}

}  // namespace Havrel
