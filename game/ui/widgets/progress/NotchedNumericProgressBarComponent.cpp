/*
 * Draws a gauge from two fills that share one range, the blocked stretch behind the value, and
 * sets a notch at a given ratio of the width. `SetProgress` writes all of it at once and keeps no
 * state besides.
 */
#include "game/ui/widgets/progress/NotchedNumericProgressBarComponent.h"

#include "game/ui/widgets/builder/Builder.h"
#include "support/text/Numbers.h"

namespace Havrel {

void NotchedNumericProgressBarComponent::Build(Builder<NotchedNumericProgressBarComponent>& ui) {
    const auto fill = ui.FillBar(Tone::Primary);
    const auto blocked = fill.Backdrop().Named("Blocked");
    blocked->SetSprite(Theme::BarSprite(Tone::Muted));
    blocked->SetType(ImageType::Filled);
    ui->_fillImage = fill;
    ui->_blockedFillImage = blocked;
    ui->_notchRect = fill.Area("Notch").Size(6, 52).With<Image>();
    ui->_progressText = fill.Number().FontSize(28).Centered();
}

void NotchedNumericProgressBarComponent::SetProgress(float blocked, float fill, float notchRatio,
                                                     float max) const {
    // With 20 blocked, a fill of 50 and a maximum of 100, the images are filled to 0.2 and 0.5,
    // and the text reads "30/80".
    _blockedFillImage->SetFillAmount(InverseLerp(0, max, blocked));
    _fillImage->SetFillAmount(InverseLerp(0, max, fill));
    // By its anchor, for the gauge may not have its width yet.
    const Vector2 place{std::isfinite(notchRatio) ? notchRatio : 0, 0.5f};
    // A ratio that isn't finite, such as 0 / 0, puts the notch at the start.
    _notchRect->SetAnchors(place, place);
    _progressText->SetText(ToText(fill - blocked) + "/" + ToText(max - blocked));
}

}  // namespace Havrel
