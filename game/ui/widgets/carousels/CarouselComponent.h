#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/ui/widgets/carousels/CarouselDotController.h"
#include "game/ui/widgets/carousels/UiScrollable.h"

namespace Havrel {

/// Pages with arrows and dots, which may turn by themselves.
class CarouselComponent : public Component {
public:
    static void Build(Builder<CarouselComponent>& ui);

    /// A screen that shows its pages itself takes this away, and uses the arrows and dots alone.
    Linked<UiScrollable> Scrollable;
    bool HideRadioButtonsForSingleElement = true;
    /// Whether the right arrow goes by `SetRadioButtonCount` in place of the number of pages.
    bool UseOverrideElementCount = false;

    /// With the former index and the new one.
    Event<int, int> IndexChange;

    bool IsScrollable() const noexcept { return static_cast<bool>(Scrollable); }

    void AddElement(GameObject& page, std::optional<float> autoScrollInSeconds = {});
    /// The page isn't destroyed.
    void RemoveElement(const GameObject& page);
    void RemoveElement(int index);
    /// Returns the pages, the last first.
    std::vector<Ref<GameObject>> Clear();

    void SetIndex(int index);
    void SetRadioButtonCount(int count);

    void OnCreated() override;

private:
    struct Page {
        Ref<GameObject> Object;
        float AutoScrollSeconds;
    };

    int PageCount() const noexcept { return static_cast<int>(_elements.size()); }
    CarouselDotController& Dots();
    void OnLeftPressed();
    void OnRightPressed();
    void TurnTo(int index);
    void OnPageChanged(int index);
    void ShowPageCount();
    Routine AutoScroll(float seconds);

    Linked<Button> _leftButton;
    Linked<Button> _rightButton;
    Wired<RectTransform> _radioButtonAnchor;
    NotCloned<std::unique_ptr<CarouselDotController>> _dots;
    NotCloned<std::vector<Page>> _elements;
    NotCloned<std::shared_ptr<Coroutine>> _autoscrollRoutine;
    int _overrideElementCount = -1;
    int _focusIndex = 0;
};

}  // namespace Havrel
