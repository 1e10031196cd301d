#pragma once

#include <memory>

#include "data/presentation/palettes/Palette.h"

namespace Havrel {

/// The palettes in use. They are installed before the first view is shown, and only the main thread asks for
/// them.
class PaletteAsset {
public:
    static void SetColorPaletteAsset(std::shared_ptr<const ColorPaletteAsset> asset);
    static void SetMaterialPaletteAsset(std::shared_ptr<const MaterialPaletteAsset> asset);

    static const ColorPaletteAsset& Colors();
    static const MaterialPaletteAsset& Materials();
};

}  // namespace Havrel
