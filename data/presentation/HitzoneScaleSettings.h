#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/DataObject.h"

namespace Havrel {

/// How large the marker is that shows where an enemy can be hit, by the row in which the enemy stands.
class HitzoneScaleSettings final : public DataObject {
public:
    Vector3 GetHitzoneScaleForRow(int row) const noexcept {
        return row == 0 ? FirstRowScale : row == 1 ? MiddleRowScale : BackRowScale;
    }

    Vector3 FirstRowScale;
    Vector3 FirstRowOffset;
    Vector3 MiddleRowScale;
    Vector3 BackRowScale;
};

}  // namespace Havrel
