#include "game/shell/tutorial/overlay/TutorialForcedFlow.h"

#include "engine/ui/RectTransform.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {
namespace {

constexpr float ArrowLength = 190;

}  // namespace

void TutorialForcedFlow::ShowDialog(std::string_view localizationKey, Handler<> closeDialogAction,
                                    bool showTapToContinue, const GameObjectBundledRef& characterRef) const {
    DialogBox->Show(localizationKey, showTapToContinue, characterRef);
    DialogBox->DialogPressed.Clear();
    DialogBox->DialogPressed += std::move(closeDialogAction);
}

void TutorialForcedFlow::OnLateUpdate() {
    if (!DynamicElement) return;
    const RectTransform& screen = *GetRectTransform();
    if (_target) {
        const auto min = screen.ScreenToLocal(_target->LocalToScreen(_target->LocalRect().Min()));
        const auto max = screen.ScreenToLocal(_target->LocalToScreen(_target->LocalRect().Max()));
        if (min && max) {
            DynamicElement->SetAnchoredPosition((*min + *max) / 2 - screen.LocalRect().Center());
            DynamicElement->SetSizeDelta(*max - *min + Vector2(Space::Medium, Space::Medium));
        }
    } else if (const auto point = _point ? screen.ScreenToLocal(*_point) : std::nullopt) {
        DynamicElement->SetAnchoredPosition(*point - screen.LocalRect().Center());
    }

    // The arrow, and behind it the words, come from the middle of the screen.
    const Vector2 centre = DynamicElement->AnchoredPosition();
    const float side = centre.Y > 0 ? -1 : 1;
    const float reach = DynamicElement->Size().Y / 2;
    _arrow->SetAnchoredPosition({0, side * reach});
    _arrow->SetLocalEulerAngles({0, 0, side > 0 ? 0.f : 180.f});
    RectTransform& words = *DialogBox->GetRectTransform();
    words.SetAnchoredPosition({0, centre.Y + side * (reach + ArrowLength + words.Size().Y / 2)});
}

}  // namespace Havrel
