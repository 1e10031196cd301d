#pragma once

#include "core/life/Trackable.h"
#include "engine/math/GlobalRandom.h"
#include "engine/rendering/MaterialProperties.h"
#include "engine/rendering/Shader.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

/// Gives the shaders a new random number each frame, for as long as it exists.
class ShadersData final : public Trackable {
public:
    ShadersData() {
        RuntimeHook::OnUpdate +=
            {this, [] { GlobalShaderValues().SetFloat("_RandomUnifrom", GlobalRandom::Range(0, 1)); }};
    }
};

}  // namespace Havrel
