#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/math/Color.h"
#include "engine/objects/DataObject.h"
#include "support/collections/OrderedDictionary.h"

namespace Ostrel {
class Material;
}

namespace Havrel {

/// What is painted with for want of a swatch, or of the whole palette.
template <class Paint>
struct Missing {
    inline static const Paint Swatch{};
    inline static const Paint Palette{};
};
template <>
struct Missing<Color> {
    static constexpr Color Swatch = Color::White();
    static constexpr Color Palette = {0, 0, 0, 0};
};

/// Colours or materials, the swatches, by their ids.
template <class Paint>
class Palette {
public:
    /// Of swatches with the same id the first counts.
    void Add(std::string swatchId, Paint paint) { _swatches.TryAdd(std::move(swatchId), std::move(paint)); }

    const Paint& GetSwatch(std::string_view swatchId) const {
        const Paint* paint = _swatches.Find(swatchId);
        return paint ? *paint : Missing<Paint>::Swatch;
    }

    const OrderedDictionary<std::string, Paint>& Swatches() const noexcept { return _swatches; }

private:
    OrderedDictionary<std::string, Paint> _swatches;
};

/// The palettes that the interface is painted with, by their ids.
template <class Paint>
class PalettesAsset final : public DataObject {
public:
    /// Of palettes with the same id the first counts.
    void Add(std::string paletteId, Palette<Paint> palette) {
        _palettes.TryAdd(std::move(paletteId), std::move(palette));
    }

    /// None when there is no such palette.
    const Palette<Paint>* GetPalette(std::string_view paletteId) const { return _palettes.Find(paletteId); }

    Paint GetSwatch(std::string_view paletteId, std::string_view swatchId) const {
        const auto* palette = GetPalette(paletteId);
        return palette ? palette->GetSwatch(swatchId) : Missing<Paint>::Palette;
    }

    const OrderedDictionary<std::string, Palette<Paint>>& Palettes() const noexcept { return _palettes; }

private:
    OrderedDictionary<std::string, Palette<Paint>> _palettes;
};

using ColorPalette = Palette<Color>;
using ColorPaletteAsset = PalettesAsset<Color>;
using MaterialPalette = Palette<std::shared_ptr<Material>>;
using MaterialPaletteAsset = PalettesAsset<std::shared_ptr<Material>>;

}  // namespace Havrel
