/*
 * Turns vertices by quarters in a space where the rectangle measures 1 by 1, so that the result
 * fits its proportions again.
 */
#include "client-kit/graphics/UIRotate.h"

#include "engine/ui/RectTransform.h"

namespace Brannoc {

void UIRotate::ModifyMesh(VertexList& mesh) {
    const RectTransform* const transform = GetRectTransform();
    const Rect rect = transform ? transform->LocalRect() : Rect();
    // Both sizes are divisors below.
    if (rect.Width == 0 || rect.Height == 0) return;

    const Vector2 share = UsePivot ? transform->Pivot() : Vector2{0.5f, 0.5f};
    const Vector2 centre{rect.X + share.X * rect.Width, rect.Y + share.Y * rect.Height};
    for (Vertex& vertex : mesh.Vertices) {
        Vector2 offset{(vertex.Position.X - centre.X) / rect.Width,
                       (vertex.Position.Y - centre.Y) / rect.Height};
        // One pass per quarter, so three for 270. In a 200 by 100 rectangle turned about (0, 0),
        // the point (0, 50) becomes (0, 0.5), then (0.5, 0), and ends at (100, 0).
        for (int turned = 0; turned < static_cast<int>(Angle); turned += 90)
            offset = {offset.Y, -offset.X};
        vertex.Position.X = centre.X + offset.X * rect.Width;
        vertex.Position.Y = centre.Y + offset.Y * rect.Height;
    }
}

}  // namespace Brannoc
