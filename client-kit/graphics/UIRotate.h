#pragma once

#include "engine/graphics/IMeshModifier.h"
#include "engine/objects/Component.h"

namespace Brannoc {

/// Turns the graphic of its object by quarters, with the clock, and stretches it to the rectangle's
/// proportions.
class UIRotate final : public Component, public IMeshModifier {
public:
    enum class Rotation { Zero = 0, Ninety = 90, OneEighty = 180, TwoSeventy = 270 };

    void ModifyMesh(VertexList& mesh) override;

    Rotation Angle = Rotation::Zero;
    /// Otherwise it turns about the rectangle's centre.
    bool UsePivot = true;
};

}  // namespace Brannoc
