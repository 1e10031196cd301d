#include "engine/ui/layout/LayoutGroup.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutElement.h"

namespace Ostrel {

namespace {

const LayoutElement* SettingsOf(const RectTransform& child) {
    const auto* const element = child.GetGameObject()->GetComponent<LayoutElement>();
    return element && element->IsEnabled() ? element : nullptr;
}

}  // namespace

std::span<RectTransform* const> LayoutGroup::Members() {
    _members.clear();
    for (const auto& child : GetTransform()->Children()) {
        RectTransform* const rect = child->GetRectTransform();
        if (!rect || !child->IsActiveSelf()) continue;
        if (const LayoutElement* const settings = SettingsOf(*rect); settings && settings->IgnoresLayout())
            continue;
        _members.push_back(rect);
    }
    return _members;
}

float LayoutGroup::Room(Axis axis) const {
    return GetRectTransform()->SizeAlong(axis) - _padding.Along(axis);
}

void LayoutGroup::Put(RectTransform& child, Axis axis, float offset, float size) const {
    child.SetInsetAndSize(axis == Axis::Horizontal ? Edge::Left : Edge::Top, _padding.Before(axis) + offset,
                          size);
}

LayoutSizes LayoutGroup::MeasureLargest(Axis axis) {
    LayoutSizes largest{0, 0, 0};
    for (RectTransform* const child : Members()) {
        const LayoutSizes sizes = Layout::Measure(*child, axis);
        largest = {std::max(largest.Min, sizes.Min), std::max(largest.Preferred, sizes.Preferred),
                   std::max(largest.Flexible, sizes.Flexible)};
    }
    return {largest.Min + _padding.Along(axis), largest.Preferred + _padding.Along(axis), largest.Flexible};
}

void LayoutGroup::ArrangeEachAlone(Axis axis) {
    const float room = Room(axis);
    for (RectTransform* const child : Members()) {
        const LayoutSizes sizes = Layout::Measure(*child, axis);
        const LayoutElement* const settings = SettingsOf(*child);
        const Align align = settings ? settings->Alignment(axis).value_or(Alignment(axis)) : Alignment(axis);
        float size = align == Align::Stretch || sizes.Flexible > 0 ? room : std::min(room, sizes.Preferred);
        if (sizes.Max >= 0) size = std::min(size, sizes.Max);
        size = std::max(size, sizes.Min);
        Put(*child, axis, (room - size) * ShareBefore(align), size);
    }
}

}  // namespace Ostrel
