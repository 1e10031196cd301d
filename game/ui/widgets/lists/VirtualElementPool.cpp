/*
 * Recycles empty layout placeholders, which are cloned from a template under the same parent. One
 * that is given back remains a child there, but is left out of the layout and parked far away,
 * until `Get` returns it to the layout as the last child.
 */
#include "game/ui/widgets/lists/VirtualElementPool.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Instantiate.h"
#include "runtime-kit/extensions/TransformExtensions.h"

namespace Havrel {

VirtualElementPool::VirtualElementPool(RectTransform& root)
    : _elementPrefab(GameObject::CreateRect("VirtualElementPrefab", &root)->AddComponent<LayoutElement>()) {
    // Inactive, the template takes no room among the rows. Its clones start inactive too, hence
    // the `SetActive(true)` in `Get`.
    _elementPrefab->GetGameObject()->SetActive(false);
}

void VirtualElementPool::SetElementSize(Vector2 size) {
    _elementPrefab->GetRectTransform()->SetSizeDelta(size);
    for (const Axis axis : BothAxes) {
        const float side = size[IndexOf(axis)];
        // A size of {0, 120} gives a fixed height of 120 and a flexible width.
        _elementPrefab->SetSizes(axis, side > 0 ? LayoutSizes::Fixed(side) : LayoutSizes{.Flexible = 1});
    }
}

VirtualElement VirtualElementPool::Get() {
    if (_pool.empty()) {
        LayoutElement* const made =
            Instantiate(_elementPrefab.Get(), _elementPrefab->GetTransform()->Parent());
        made->GetGameObject()->SetActive(true);
        return {made->GetRectTransform(), made};
    }
    const VirtualElement element = _pool.back();
    _pool.pop_back();
    // A reused placeholder still has its old place among the siblings, which would put the row in
    // the wrong order.
    element.Rect->SetAsLastSibling();
    ResetLocal(*element.Rect);
    element.Layout->SetIgnoreLayout(false);
    return element;
}

void VirtualElementPool::Pool(VirtualElement element) {
    if (!element.Rect) return;
    element.CurrentlyVisible = false;
    element.Layout->SetIgnoreLayout(true);
    element.Rect->SetPosition(PooledPosition);
    // From the last child down, so that the indices still to come hold even if a child leaves at
    // once.
    for (int i = element.Rect->ChildCount() - 1; i >= 0; --i)
        Destroy(element.Rect->Child(i)->GetGameObject());
    _pool.push_back(std::move(element));
}

}  // namespace Havrel
