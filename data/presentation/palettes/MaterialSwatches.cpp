/*
 * Turns a colour, an availability flag or a fixed case into a palette id and a swatch id and looks
 * the pair up in the installed material palettes. Every lookup goes through
 * PaletteAsset::Materials(), so it throws until material palettes are installed. Nothing is kept
 * here, so palettes installed later show from the next call on.
 */
#include "data/presentation/palettes/MaterialSwatches.h"

#include "data/presentation/palettes/PaletteAsset.h"

namespace Havrel::MaterialSwatches {

namespace {

// An id that no palette or swatch has doesn't throw: for shared pointers both values of Missing
// are null, so the caller gets a null material.
std::shared_ptr<Material> Get(std::string_view palette, std::string_view swatch) {
    return PaletteAsset::Materials().GetSwatch(palette, swatch);
}

}  // namespace

namespace CharacterManagement {
std::shared_ptr<Material> GetGradientSideMaterial(ColorType color) {
    return Get("GradientSide", ToString(color));
}
std::shared_ptr<Material> GetGradientSpecialMaterial(ColorType color) {
    return Get("GradientSpecial", ToString(color));
}
std::shared_ptr<Material> GetUnequippedGradientSpecialMaterial() {
    return Get("GradientSpecial", "Unequipped");
}
}  // namespace CharacterManagement

namespace GearAvailability {
std::shared_ptr<Material> GetGearAvailabilityMaterial(bool available) {
    return Get("GearAvailability", available ? "LevelReached" : "LevelNotReached");
}
}  // namespace GearAvailability

namespace CharacterPortrait {
std::shared_ptr<Material> GetUnrecruitedMaterial() { return Get("CharacterPortrait", "Unrecruited"); }
}  // namespace CharacterPortrait

}  // namespace Havrel::MaterialSwatches
