#pragma once

#include <optional>
#include <vector>

#include "core/events/Handler.h"
#include "engine/graphics/Image.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {

/// Rings that spread from the scanner over the map. Each callback runs exactly once and in its order: when
/// the rings have come that far, or at once when they are hidden.
class ScannerRippleEffect final : public Component {
public:
    /// Around the middle of its parent.
    static void Build(Builder<ScannerRippleEffect>& ui);

    /// While it searches.
    void PlayGenericRipples(Handler<> callback) { PlayRipples(Theme::Info, {}, std::move(callback)); }
    /// For what it has found.
    void PlayRarityRipple(Handler<> overLandmark, Handler<> done) {
        PlayRipples(Theme::Accent, std::move(overLandmark), std::move(done));
    }

    void OnUpdate() override;
    void OnDisabled() override { Finish(); }

private:
    /// Ripples a second.
    static constexpr float Speed = 0.9f;
    /// How far one has come when it reaches the landmarks.
    static constexpr float LandmarkRatio = 0.5f;

    void PlayRipples(Color color, Handler<> overLandmark, Handler<> done);
    void Show(float ratio) const;
    void Finish();

    std::vector<Wired<Image>> _rings;
    Color _color;
    /// None while no ripple plays.
    std::optional<float> _animationRatio;
    NotCloned<Handler<>> _overLandmarkCallback;
    NotCloned<Handler<>> _doneCallback;
};

}  // namespace Havrel
