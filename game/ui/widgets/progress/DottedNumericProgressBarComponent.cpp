/*
 * Draws a bar with one mark for each step, spread evenly over its width. `SetProgress` sets the
 * fill through the base class, then takes marks from pools that are made on first use. `Reset`
 * gives them back, and has to come before the next `SetProgress` if the old marks aren't to stay.
 */
#include "game/ui/widgets/progress/DottedNumericProgressBarComponent.h"

#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Templates.h"
#include "game/ui/widgets/progress/ProgressBarDotComponent.h"

namespace Havrel {

void DottedNumericProgressBarComponent::Build(Builder<DottedNumericProgressBarComponent>& ui) {
    const auto bar = ui.AsColumn().Pad(Space::Medium, Space::Tiny).Bar();
    // Otherwise `OnCreated` would subscribe to the slider, and each move of it would reach
    // `SetProgress` and add another set of dots.
    ui->UpdateOnValueChange = false;
    ui->ProgressBar = bar;
    ui->_dotStrokeAnchor = bar.Area("Strokes").Cover();
    ui->_dotAnchor = bar.Area("Dots").Cover();
    ui->ProgressText = ui.Number().Centered();
}

void DottedNumericProgressBarComponent::SetProgress(float current, float max) {
    // Five dots have four gaps: with a maximum of 5 they lie at 0, 0.25, 0.5, 0.75 and 1. A
    // current value of 2 is shown against 4, which fills the bar to 0.5, just where dot 2 lies.
    ShowProgress(current, max, std::trunc(current) == std::trunc(max) ? max : max - 1);
    for (int index = 0; static_cast<float>(index) < max; ++index) {
        // A single dot has no gap to divide by and lies at the start.
        const float share = max > 1 ? static_cast<float>(index) / (max - 1) : 0;
        if (HaveStrokes()) Place(_dotStrokePool, DotStrokePrefab, _dotStrokeAnchor, share);
        const RectTransform& dot =
            Place(_dotPool, TemplateOf<ProgressBarDotComponent>()->GetRectTransform(), _dotAnchor, share);
        dot.GetGameObject()->GetComponent<ProgressBarDotComponent>()->SetStateByProgression(
            index, static_cast<int>(std::floor(current)));
    }
}

RectTransform& DottedNumericProgressBarComponent::Place(std::unique_ptr<Pool>& pool,
                                                        Ref<RectTransform> prefab, Ref<RectTransform> anchor,
                                                        float share) {
    if (!pool) {
        // The prefab and the anchor are captured by value at the first call, so a later change of
        // `DotStrokePrefab` doesn't reach a pool that exists.
        pool = std::make_unique<Pool>([=] { return Ref(Instantiate(prefab.Get(), anchor.Get())); },
                                      [](const auto& mark) { Activate(mark); },
                                      [](const auto& mark) { Activate(mark, false); });
    }
    RectTransform& mark = *pool->Get();
    mark.SetAsLastSibling();
    // Only the horizontal anchors move; the vertical ones stay as the mark has them.
    mark.SetAnchors({share, mark.AnchorMin().Y}, {share, mark.AnchorMax().Y});
    return mark;
}

void DottedNumericProgressBarComponent::Reset() const {
    if (_dotPool) _dotPool->RetrieveAll();
    if (_dotStrokePool) _dotStrokePool->RetrieveAll();
}

}  // namespace Havrel
