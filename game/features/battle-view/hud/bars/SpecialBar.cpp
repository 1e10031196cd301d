/*
 * Builds a charge bar with sparks and ties its effects to how full it is. If the check after a
 * fill finds the target near full, gleam and sparks start; once the ratio set drops below that
 * mark, the sparks stop. SetParticleSystem gives the sparks their rate, area and size, which Build
 * leaves open, so it belongs before the first full charge.
 */
#include "game/features/battle-view/hud/bars/SpecialBar.h"

#include <fmt/format.h>

#include "data/logging/HvLogger.h"
#include "game/features/battle-view/hud/bars/BattleUiSettings.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/builder/Prop.h"

namespace Havrel {

namespace {

// Just under one, so that a charge which rounding leaves at 0.995 still counts as full.
constexpr float FullRatio = 0.99f;

}  // namespace

void SpecialBar::Build(Builder<SpecialBar>& ui) {
    ui.BuildBase<Bar>();
    ui->SetColor(Color::Hex(0x4FD8FF));

    const auto sparks = ui.Object("Sparks").With<ParticleSystem>();
    sparks->Picture = SharedSprite("light spark");
    sparks->Settings = {.PlaysOnActivation = false,
                        .Shape = EmitterShape::Box,
                        .ShapeScale = {},
                        .Lifetime = 0.8f,
                        .StartSpeed = 46,
                        .Spread = 12,
                        .StartColor = {Color::Hex(0x9BEBFF), Color::White()},
                        .Gravity = {},
                        .Spin = 90};
    ui->_particleSystem = sparks;
}

void SpecialBar::PlayAbilityReady() const {
    _gleam->Play("Full");
    _particleSystem->Play();
}

void SpecialBar::SetParticleSystem(int columns) const {
    using BattleUiSettings::PerColumnParticleSetting;
    // Widths of one to five columns have an entry. Any other count is logged and leaves the sparks
    // as they were. Three columns read index 2: rate 14, 320 wide.
    if (columns < 1 || columns > std::ssize(PerColumnParticleSetting))
        return HvLogger::LogWarning(
            fmt::format("SpecialBar - There is no Gauge Particle System Setting for {} columns.", columns));
    const auto& setting = PerColumnParticleSetting[static_cast<std::size_t>(columns - 1)];
    _particleSystem->Settings.RateOverTime = setting.RateOverTime;
    _particleSystem->Settings.ShapeScale = setting.ParticleSystemSize;
    _particleSystem->Settings.StartSize = {setting.MinParticleSize, setting.MaxParticleSize};
}

void SpecialBar::SetPercentage(float ratio) {
    Bar::SetPercentage(ratio);
    if (ratio < FullRatio && _particleSystem->IsEmitting()) _particleSystem->Stop();
}

float SpecialBar::GetCorrectLerpTime(bool falls) const {
    return falls ? BattleUiSettings::SpecialBarEmptyTime : BattleUiSettings::SpecialBarFillTime;
}

void SpecialBar::CheckAfterFillAnimation() {
    if (TargetRatio() > FullRatio) PlayAbilityReady();
}

}  // namespace Havrel
