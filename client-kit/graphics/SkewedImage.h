#pragma once

#include "client-kit/graphics/Skew.h"
#include "client-kit/graphics/SpriteSpaceUvImage.h"

namespace Brannoc {

/// An image with slanted edges.
class SkewedImage final : public Image {
public:
    float SkewAngle = 0;
    /// Set, it gives the trapezoid: the opposite of what it means to a `SkewedMask`.
    bool Parallelogram = false;
    SkewAxis Axis = SkewAxis::Horizontal;
    bool MakeSpriteSpace = false;

protected:
    void FillVertices(VertexList& mesh) override {
        Image::FillVertices(mesh);
        const SkewShape shape = Parallelogram ? SkewShape::Trapezoid : SkewShape::Parallelogram;
        if (Skew(mesh, LocalRect(), Axis, SkewAngle, shape) && MakeSpriteSpace) WriteSpriteSpace(mesh);
    }
};

}  // namespace Brannoc
