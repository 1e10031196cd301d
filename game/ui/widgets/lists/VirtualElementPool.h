#pragma once

#include <vector>

#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/LayoutElement.h"

namespace Havrel {

/// Holds the place of one row in the content of a list.
struct VirtualElement {
    Ref<RectTransform> Rect;
    Ref<LayoutElement> Layout;
    bool CurrentlyVisible = false;
};

/// Makes placeholders, and keeps those that aren't needed out of the layout.
class VirtualElementPool {
public:
    static constexpr Vector3 PooledPosition{0, -10000, -10000};

    explicit VirtualElementPool(RectTransform& root);

    /// For placeholders that are made from now on. A side of 0 is left to the content's layout.
    void SetElementSize(Vector2 size);

    /// The content's last child.
    VirtualElement Get();
    void Pool(VirtualElement element);

private:
    Ref<LayoutElement> _elementPrefab;
    std::vector<VirtualElement> _pool;
};

}  // namespace Havrel
