#include "game/ui/widgets/theme/Palettes.h"

#include "data/presentation/palettes/Palette.h"
#include "engine/bundles/AssetCatalog.h"

namespace Havrel {
namespace {

Asset MakeColors(const AssetRecipe&) { return std::make_shared<ColorPaletteAsset>(); }

Asset MakeMaterials(const AssetRecipe&) { return std::make_shared<MaterialPaletteAsset>(); }

}  // namespace

void RegisterPalettes() {
    AssetCatalog::Add("ui/global", "ColorPaletteAsset", MakeColors);
    AssetCatalog::Add("ui/global", "MaterialPaletteAsset", MakeMaterials);
}

}  // namespace Havrel
