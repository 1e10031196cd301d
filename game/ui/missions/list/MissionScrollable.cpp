/*
 * Translates between a scroll position from 0 to 1 and the index of an entry, in both directions.
 * SnapToIndex turns an index into a position and goes there at once or through the Snap coroutine,
 * while OnUpdate turns the current position back into an index and reports changes. Both rely on
 * the count from UpdateElementCount.
 */
#include "game/ui/missions/list/MissionScrollable.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/animation/Ease.h"
#include "engine/loop/Time.h"
#include "engine/math/Scalar.h"
#include "engine/ui/Axis.h"
#include "engine/ui/layout/LayoutElement.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void MissionScrollable::Build(Builder<MissionScrollable>& ui) {
    ui.AsScrollView(Axis::Horizontal);
    ui->Inertia = false;
}

void MissionScrollable::UpdateElementCount() {
    // Only children that take up room in the row count, since the positions are spread over them.
    _numberElements = static_cast<int>(std::ranges::count_if(Content->Children(), [](const auto& child) {
        const auto* const element = child->template GetComponent<LayoutElement>();
        return child->IsActiveSelf() && !(element && element->IgnoresLayout());
    }));
}

void MissionScrollable::SnapToIndex(int index, bool instantSnap) {
    _selectedIndex = index;
    StopCoroutine(_snapRoutine);
    // With 5 entries, index 2 gives 2 / 4 = 0.5. The lower bound of 1 avoids a division by zero
    // when there is one entry or none.
    const float target = static_cast<float>(index) / static_cast<float>(std::max(_numberElements - 1, 1));
    if (instantSnap) return SetHorizontalPosition(target);
    _snapRoutine = StartCoroutine(Snap(target));
}

Routine MissionScrollable::Snap(float target) {
    const float start = HorizontalPosition();
    for (float share = Time::FrameTime() / SnapTime; share < 1; share += Time::FrameTime() / SnapTime) {
        SetHorizontalPosition(Lerp(start, target, Eased(Ease::Out, share)));
        co_yield NextFrame;
    }
    // The loop ends before the share reaches 1, so this lands exactly on the target.
    SetHorizontalPosition(target);
}

void MissionScrollable::OnUpdate() {
    if (!_canScroll || _numberElements == 0) return;
    // It can be pulled beyond its ends, where there is no entry.
    const float place = Clamp01(HorizontalPosition()) * static_cast<float>(_numberElements - 1);
    // With 5 entries, position 0.6 gives 2.4 and so index 2.
    const int index = static_cast<int>(std::nearbyint(place));
    if (std::exchange(_selectedIndex, index) != index) OnSelectedIndexChange(index);
}

void MissionScrollable::OnBeginDrag(const PointerEvent& event) {
    if (!_canScroll) return;
    // A running snap would otherwise go on setting the position against the finger.
    StopCoroutine(_snapRoutine);
    ScrollView::OnBeginDrag(event);
}

void MissionScrollable::OnDrag(const PointerEvent& event) {
    if (_canScroll) ScrollView::OnDrag(event);
}

void MissionScrollable::OnEndDrag(const PointerEvent& event) {
    if (_canScroll) SnapToIndex(_selectedIndex, false);
    ScrollView::OnEndDrag(event);
}

}  // namespace Havrel
