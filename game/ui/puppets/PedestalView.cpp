/*
 * Builds a pedestal from a dark foot, a lighter top, a glow and rising motes, and recolours it in
 * one call. Build puts the top and the glow in one list and the motes in another, and SetColors
 * goes through both.
 */
#include "game/ui/puppets/PedestalView.h"

#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Prop.h"

namespace Havrel {

void PedestalView::Build(Builder<PedestalView>& ui) {
    const Prop root(ui);
    root.Picture("Foot", "shape circle fill=#2A3060,#0A0D20", {2.7f, 0.7f}, Color::White(), 1)
        .At({0, -0.12f});
    const Prop top = root.Picture("Top", "shape circle fill=#6E6E6E,#E8E8E8 border=#FFFFFF", {2.6f, 0.62f},
                                  Color::White(), 2);
    const Prop glow = root.Shine("glow", {3.6f, 1.2f}, Color::White(), 3);
    // The foot is left out, so it keeps its own colours whatever SetColors is given.
    ui->_colorizedElements = {top.Get<SpriteRenderer>(), glow.Get<SpriteRenderer>()};
    ParticleSettings motes = Rising(Color::White(), 5, 1.2f);
    motes.Lifetime = {1.5f, 2.5f};
    motes.StartSpeed = {0.4f, 0.9f};
    ui->_colorizedParticleSystems = {root.Sparks("spark", motes, 4).Get<ParticleSystem>()};
}

void PedestalView::SetColors(Color color) const {
    for (const auto& sprite : _colorizedElements)
        sprite->SetColor(color);
    for (const auto& particles : _colorizedParticleSystems)
        particles->Settings.StartColor = {color};
}

}  // namespace Havrel
