#pragma once

#include <memory>

#include "data/ColorType.h"

namespace Ostrel {
class Material;
}

// The materials of the installed palettes, by what they are for.

namespace Havrel::MaterialSwatches {

namespace CharacterManagement {
std::shared_ptr<Material> GetGradientSideMaterial(ColorType color);
std::shared_ptr<Material> GetGradientSpecialMaterial(ColorType color);
std::shared_ptr<Material> GetUnequippedGradientSpecialMaterial();
}  // namespace CharacterManagement

namespace GearAvailability {
std::shared_ptr<Material> GetGearAvailabilityMaterial(bool available);
}

namespace CharacterPortrait {
std::shared_ptr<Material> GetUnrecruitedMaterial();
}

}  // namespace Havrel::MaterialSwatches
