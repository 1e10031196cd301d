#pragma once

#include "client-kit/graphics/Skew.h"
#include "engine/graphics/IMeshModifier.h"
#include "engine/graphics/Mask.h"
#include "engine/ui/RectTransform.h"

namespace Brannoc {

/// Slants the graphic of its object, and cuts what lies below along those edges.
class SkewedMask final : public Mask, public IMeshModifier {
public:
    void ModifyMesh(VertexList& mesh) override {
        const SkewShape shape = Parallelogram ? SkewShape::Parallelogram : SkewShape::Trapezoid;
        if (const RectTransform* const rect = GetRectTransform())
            Skew(mesh, rect->LocalRect(), Axis, SkewAngle, shape);
    }

    float SkewAngle = 0;
    bool Parallelogram = false;
    SkewAxis Axis = SkewAxis::Horizontal;
};

}  // namespace Brannoc
