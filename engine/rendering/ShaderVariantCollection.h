#pragma once

#include "engine/objects/DataObject.h"

namespace Ostrel {

/// The shaders that a scene needs.
class ShaderVariantCollection final : public DataObject {
public:
    /// Ours are part of the program, so there is nothing to compile.
    void WarmUp() const noexcept {}
};

}  // namespace Ostrel
