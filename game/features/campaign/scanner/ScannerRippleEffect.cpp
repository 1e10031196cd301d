/*
 * Spreads three rings from one growing ratio and runs the two callbacks along the way.
 * PlayRipples, a finished run and disabling all go through Finish, so a ripple that is cut short
 * still delivers its callbacks.
 */
#include "game/features/campaign/scanner/ScannerRippleEffect.h"

#include <utility>

#include "engine/loop/Time.h"
#include "game/features/campaign/RunOnce.h"
#include "game/services/app-core/features/FeatureGate.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void ScannerRippleEffect::Build(Builder<ScannerRippleEffect>& ui) {
    ui.Size(0).Pin(Align::Center, Align::Center);
    for (int ring = 0; ring < 3; ++ring)
        ui->_rings.push_back(
            ui.Backdrop("light ring size=512x512").Size(4600).Pin(Align::Center, Align::Center).Hidden());
}

void ScannerRippleEffect::PlayRipples(Color color, Handler<> overLandmark, Handler<> done) {
    Finish();
    _color = color;
    _overLandmarkCallback = std::move(overLandmark);
    _doneCallback = std::move(done);
    _animationRatio = 0;
    // A hidden effect can't count on OnUpdate, so the ripple ends here and its callbacks run now.
    if (!IsActive()) Finish();
}

void ScannerRippleEffect::OnUpdate() {
    if (!_animationRatio) return;
    const float ratio = *_animationRatio += Time::FrameTime() * Speed;
    if (ratio >= 1) return Finish();
    Show(ratio);
    if (ratio >= LandmarkRatio) RunOnce(_overLandmarkCallback);
}

void ScannerRippleEffect::Show(float ratio) const {
    constexpr float Apart = 0.12f;
    // Each ring trails the one before by 0.12. At a ratio of 0.5 the scales are 0.5, 0.38 and
    // 0.26, with an alpha of 0.35; at 0 all three are hidden.
    for (float share = ratio; const auto& ring : _rings) {
        Activate(ring, share > 0);
        ring->GetTransform()->SetLocalScale(Vector3::One() * std::max(share, 0.f));
        ring->SetColor(_color.WithAlpha(0.7f * (1 - ratio)));
        share -= Apart;
    }
}

void ScannerRippleEffect::Finish() {
    // The ratio is cleared before the callbacks run, so a callback that hides the effect finds
    // nothing left to finish.
    if (!std::exchange(_animationRatio, std::nullopt)) return;
    Show(0);
    RunOnce(_overLandmarkCallback);
    RunOnce(_doneCallback);
}

}  // namespace Havrel
