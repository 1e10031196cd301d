/*
 * Places the pointer, its arrow and the dialog anew in each frame, so that they stay with a target
 * that moves. Follow sets a button as the target; without one, a fixed point on the screen is used
 * if there is one.
 */
#include "game/shell/tutorial/overlay/TutorialForcedFlow.h"

#include <algorithm>

#include "engine/ui/RectTransform.h"
#include "game/ui/widgets/input/TutorialButton.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {
namespace {

constexpr float ArrowLength = 190;

}  // namespace

void TutorialForcedFlow::ShowDialog(std::string_view localizationKey, Handler<> closeDialogAction,
                                    bool showTapToContinue, const GameObjectBundledRef& characterRef) const {
    DialogBox->Show(localizationKey, showTapToContinue, characterRef);
    // Cleared first, so that a press calls only this step's handler and not those of earlier ones.
    DialogBox->DialogPressed.Clear();
    DialogBox->DialogPressed += std::move(closeDialogAction);
}

void TutorialForcedFlow::Follow(const TutorialButton& target) {
    _target = target.GetRectTransform();
    _sign = target.Sign;
}

// Needs a target. The area goes through screen coordinates into this object's own and takes in the
// button's sign while that is active. If the sign can't be converted, the button's area serves
// alone.
std::optional<Rect> TutorialForcedFlow::TargetArea() const {
    const auto areaOf = [this](const RectTransform& part) -> std::optional<Rect> {
        const auto min = GetRectTransform()->ScreenToLocal(part.LocalToScreen(part.LocalRect().Min()));
        const auto max = GetRectTransform()->ScreenToLocal(part.LocalToScreen(part.LocalRect().Max()));
        return min && max ? std::optional(Rect::Between(*min, *max)) : std::nullopt;
    };
    const auto button = areaOf(*_target);
    const auto sign = _sign && _sign->GetGameObject()->IsActive() ? areaOf(*_sign) : std::nullopt;
    if (!button || !sign) return button;
    return Rect::Between(Min(button->Min(), sign->Min()), Max(button->Max(), sign->Max()));
}

void TutorialForcedFlow::OnLateUpdate() {
    if (!DynamicElement) return;
    const RectTransform& screen = *GetRectTransform();
    if (_target) {
        if (const auto area = TargetArea()) {
            // The whole frame shows, even around what reaches to the screen's edge.
            constexpr float Margin = Space::Medium / 2;
            // A button that begins at the screen's left edge would get a frame from -Margin; the
            // intersection lets it begin at +Margin instead.
            const Rect frame = Intersection(area->Expanded(Margin), screen.LocalRect().Expanded(-Margin));
            DynamicElement->SetAnchoredPosition(frame.Center() - screen.LocalRect().Center());
            DynamicElement->SetSizeDelta(frame.Size());
        }
    } else if (const auto point = _point ? screen.ScreenToLocal(*_point) : std::nullopt) {
        DynamicElement->SetAnchoredPosition(*point - screen.LocalRect().Center());
    }

    // The arrow, and behind it the words, come from the middle of the screen.
    const Vector2 centre = DynamicElement->AnchoredPosition();
    // Above the middle the words go below the target, else above it. With the centre at 300, a
    // height of 100 and words 200 high, they land at 300 - (50 + 190 + 100) = -40.
    const float side = centre.Y > 0 ? -1 : 1;
    const float reach = DynamicElement->Size().Y / 2;
    _arrow->SetAnchoredPosition({0, side * reach});
    _arrow->SetLocalEulerAngles({0, 0, side > 0 ? 0.f : 180.f});
    RectTransform& words = *DialogBox->GetRectTransform();
    // Not below 0, even if the words are higher than the screen: std::clamp needs a lower bound
    // that doesn't exceed the upper one.
    const float edge = std::max((screen.LocalRect().Height - words.Size().Y) / 2 - Space::Small, 0.f);
    words.SetAnchoredPosition(
        {0, std::clamp(centre.Y + side * (reach + ArrowLength + words.Size().Y / 2), -edge, edge)});
}

}  // namespace Havrel
