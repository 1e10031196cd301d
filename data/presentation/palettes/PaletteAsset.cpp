/*
 * Keeps the colour and the material palettes in two pointers that the setters replace and the
 * getters dereference. The two are independent: installing colours doesn't make Materials()
 * usable.
 */
#include "data/presentation/palettes/PaletteAsset.h"

#include "core/errors/Errors.h"

namespace Havrel {

namespace {

std::shared_ptr<const ColorPaletteAsset> colors;
std::shared_ptr<const MaterialPaletteAsset> materials;

template <class Asset>
const Asset& Installed(const std::shared_ptr<const Asset>& asset) {
    // Reached when a getter runs before its own setter, or after a null asset was set.
    if (!asset) throw InvalidOperationException("No palettes have been installed yet.");
    return *asset;
}

}  // namespace

// Replacing an asset gives up this share of the former one, so a reference got earlier from
// Colors() lasts only while someone else owns that asset.
void PaletteAsset::SetColorPaletteAsset(std::shared_ptr<const ColorPaletteAsset> asset) {
    colors = std::move(asset);
}
void PaletteAsset::SetMaterialPaletteAsset(std::shared_ptr<const MaterialPaletteAsset> asset) {
    materials = std::move(asset);
}

const ColorPaletteAsset& PaletteAsset::Colors() { return Installed(colors); }
const MaterialPaletteAsset& PaletteAsset::Materials() { return Installed(materials); }

}  // namespace Havrel
