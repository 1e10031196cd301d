#pragma once

#include <memory>

#include "engine/math/Rect.h"
#include "engine/objects/DataObject.h"

namespace Ostrel {

class Texture;

/// So many pixels at each edge of a sprite.
struct SpriteEdges {
    float Left = 0;
    float Bottom = 0;
    float Right = 0;
    float Top = 0;

    static constexpr SpriteEdges All(float pixels) noexcept { return {pixels, pixels, pixels, pixels}; }

    constexpr Vector2 Low() const noexcept { return {Left, Bottom}; }
    constexpr Vector2 High() const noexcept { return {Right, Top}; }

    friend constexpr bool operator==(const SpriteEdges&, const SpriteEdges&) noexcept = default;
};

/// A rectangle of a texture, with what it takes to place it.
class Sprite final : public DataObject {
public:
    struct Settings {
        /// From (0, 0) at the lower left to (1, 1).
        Vector2 Pivot{0.5f, 0.5f};
        /// In space. In the interface 100 pixels to the unit make one pixel a unit of the canvas.
        float PixelsPerUnit = 100;
        /// What isn't stretched when it is sliced.
        SpriteEdges Border;
        /// What is drawn outside the rectangle that it is given, such as a shadow. Counts towards the border.
        SpriteEdges Overhang;
    };

    /// All of the texture.
    explicit Sprite(std::shared_ptr<const Texture> texture);
    /// Fails for an area that is empty or reaches outside the texture.
    Sprite(std::shared_ptr<const Texture> texture, Rect area, Settings settings);

    const std::shared_ptr<const Texture>& GetTexture() const noexcept { return _texture; }
    /// In pixels of the texture, and in shares of it.
    const Rect& Area() const noexcept { return _area; }
    Rect UvArea() const noexcept;

    Vector2 Pivot() const noexcept { return _settings.Pivot; }
    float PixelsPerUnit() const noexcept { return _settings.PixelsPerUnit; }
    const SpriteEdges& Border() const noexcept { return _settings.Border; }
    const SpriteEdges& Overhang() const noexcept { return _settings.Overhang; }

    /// In pixels, without the overhang.
    Vector2 Size() const noexcept { return _area.Size() - Overhang().Low() - Overhang().High(); }
    bool HasBorder() const noexcept { return Border() != SpriteEdges{}; }
    /// What of that isn't stretched when it is sliced.
    Vector2 BorderSize() const noexcept { return Size() - _area.Size() + Border().Low() + Border().High(); }

private:
    std::shared_ptr<const Texture> _texture;
    Rect _area;
    Settings _settings;
};

}  // namespace Ostrel
