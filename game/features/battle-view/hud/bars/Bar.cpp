/*
 * Animates a fill picture from the shown share to a target share, both kept between 0 and 1.
 * Setting a target only records the start and resets the clock; OnUpdate then moves the fill each
 * frame and runs the closing hook and the empty event on arrival. Derived bars change the timing
 * or add effects through the virtual methods.
 */
#include "game/features/battle-view/hud/bars/Bar.h"

#include <cmath>

#include "engine/loop/Time.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/hud/bars/BattleUiSettings.h"

namespace Havrel {

void Bar::Build(Builder<Bar>& ui) {
    ui.AsOverlay();
    HudLayout::Plate(ui, "panel fill=#070918,#1A1F40 radius=7 border=#04050F borderWidth=2");
    // The margin of -2 keeps the fill inside the plate's border of 2. Its type is then changed
    // from sliced to filled, which is what lets SetFillAmount crop it.
    const auto fill = HudLayout::Plate(ui, "panel fill=#FFFFFF,#B4B4B4 radius=5 gloss=0.3", -2).Named("Fill");
    fill->SetType(ImageType::Filled);
    ui->_fillImage = fill;

    const auto gleam = HudLayout::Plate(ui, "panel fill=#FFFFFF radius=7").Tint(Color::White().WithAlpha(0));
    const auto white = [](float alpha) { return Color::White().WithAlpha(alpha); };
    ui->_gleam =
        gleam.Clip(ClipBuilder("Down", 0.25f).Tint(gleam, {white(0.7f), white(0)}))
            .Clip(ClipBuilder("Up", 0.4f).Tint(gleam, {white(0), white(0.45f), white(0)}))
            .Clip(ClipBuilder("Full", 0.9f).Tint(gleam, {white(0.1f), white(0.7f), white(0.1f)}).Loop())
            .Clip(ClipBuilder("Synergy", 0.6f).Tint(gleam, {white(0.1f), Theme::Accent, white(0.1f)}).Loop());
}

// The maximum goes first because drawing the starting ratio already uses it for the least visible
// fill.
void Bar::Init(int maxValue, float startingRatio, float targetRatio, Handler<> onEmpty) {
    _maxValue = maxValue;
    _emptyEvent = std::move(onEmpty);
    SetPercentageImmediate(startingRatio);
    SetNextTargetValue(targetRatio);
}

void Bar::SetPercentageImmediate(float ratio) {
    _target = Clamp01(ratio);
    SetPercentage(_target);
}

void Bar::SetNextTargetValue(float targetRatio) {
    _target = Clamp01(targetRatio);
    _startingFilledRatio = _normalizedFill;
    _currentTime = 0;
    // A target equal to the shown share starts nothing: no gleam, no closing hook and no empty
    // event.
    if (HasAnimationInProgress()) CheckBeforeFillAnimation(_target < _normalizedFill);
}

void Bar::SetMaxValue(int maxValue) {
    if (maxValue == _maxValue || maxValue < 1) return;
    // Rescales shares so that the points stay put. Going from 100 to 200, a shown 0.5 and a target
    // of 0.4 become 0.25 and 0.2, still 50 and 40 points. The target is worked out before
    // SetPercentageImmediate overwrites it.
    const float scale = static_cast<float>(std::exchange(_maxValue, maxValue)) / static_cast<float>(maxValue);
    const float target = _target * scale;
    SetPercentageImmediate(_normalizedFill * scale);
    SetNextTargetValue(target);
}

void Bar::OnUpdate() {
    if (!HasAnimationInProgress()) return;
    _currentTime += Time::FrameTime();
    if (const float duration = Duration(); _currentTime < duration) {
        // Squaring the time left makes the glide fast at first and slow at the end. From 1 to 0.2,
        // half the time leaves a quarter of the way, so the bar shows 0.4.
        const float left = 1 - _currentTime / duration;
        SetPercentage(std::lerp(_target, _startingFilledRatio, left * left));
        // Rounding can land on the target early. Falling through then still runs the closing
        // steps, which the check at the top would skip in the next frame.
        if (HasAnimationInProgress()) return;
    }
    SetPercentage(_target);
    CheckAfterFillAnimation();
    if (_target == 0 && _emptyEvent) _emptyEvent();
}

void Bar::SetPercentage(float ratio) {
    _normalizedFill = ratio;
    // Lifts only the picture, not the stored share: a MinValue of 1 out of 50 draws at least 0.02.
    // Without a maximum there is no lower limit and no division by zero.
    const float least = _maxValue > 0 ? static_cast<float>(MinValue) / static_cast<float>(_maxValue) : 0;
    _fillImage->SetFillAmount(std::max(ratio, least));
}

float Bar::GetCorrectLerpTime(bool falls) const {
    return falls ? BattleUiSettings::DefaultBarEmptyTime : BattleUiSettings::BarFillTime;
}

void Bar::CheckBeforeFillAnimation(bool falls) { _gleam->Play(falls ? "Down" : "Up"); }

int Bar::ValueOf(float ratio) const noexcept {
    // Rounds because a float share is often slightly low: 0.29 of 100 would be cut to 28.
    return static_cast<int>(std::nearbyint(static_cast<double>(ratio) * _maxValue));
}

float Bar::Duration() const {
    // The set time is for a whole bar, so a change of half a bar takes half of it. It is measured
    // from the start of the glide and stays constant on the way.
    return GetCorrectLerpTime(_target < _startingFilledRatio) * std::abs(_startingFilledRatio - _target);
}

}  // namespace Havrel
