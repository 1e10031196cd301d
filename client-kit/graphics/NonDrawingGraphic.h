#pragma once

#include "engine/graphics/Graphic.h"

namespace Brannoc {

/// Catches touches, and shows nothing.
class NonDrawingGraphic : public Graphic {
protected:
    void FillVertices(VertexList&) override {}
};

}  // namespace Brannoc
