/*
 * Keeps the global shader values with the frame loop, under a type of their own.
 */
#include "engine/rendering/Shader.h"

#include "engine/loop/LoopLocal.h"
#include "engine/rendering/MaterialProperties.h"

namespace Ostrel {

namespace {

struct Globals : MaterialProperties {};

}  // namespace

MaterialProperties& GlobalShaderValues() { return LoopLocal<Globals>(); }

}  // namespace Ostrel
