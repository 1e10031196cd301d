#pragma once

#include "core/Namespaces.h"

namespace Ostrel {

class Material;
class RenderTexture;
class Texture;

/// Stretches the source over all of the target, in place of what was there, through the material if there is
/// one. A blur takes its direction and intensity from the material, else from the global shader values.
void Blit(const Texture& source, RenderTexture& target, const Material* material = nullptr);

}  // namespace Ostrel
