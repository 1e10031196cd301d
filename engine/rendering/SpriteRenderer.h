#pragma once

#include <optional>

#include "engine/math/Matrix.h"
#include "engine/rendering/Renderer.h"
#include "engine/textures/Sprite.h"

namespace Ostrel {

/// Shows a sprite in space, with its pivot on the object.
class SpriteRenderer final : public Renderer {
public:
    bool FlipX = false;
    bool FlipY = false;
    /// It shows its full face to the camera, like a figure of paper, and is turned only within the picture.
    /// Without this it lies in its object's plane, as a mark on the ground does.
    bool FacesCamera = true;
    /// In place of the sprite's own. One with a border is then sliced.
    std::optional<Vector2> Size;

    const std::shared_ptr<const Sprite>& GetSprite() const noexcept { return _sprite; }
    void SetSprite(std::shared_ptr<const Sprite> sprite) noexcept { _sprite = std::move(sprite); }

    Color GetColor() const noexcept { return _color; }
    void SetColor(Color color) noexcept { _color = color; }
    void SetAlpha(float alpha) noexcept { _color.A = alpha; }

    Bounds WorldBounds() const;

    void AddTriangles(VertexList& mesh, const Projection& camera) const override;
    const Texture* MainTexture() const override { return _sprite ? _sprite->GetTexture().get() : nullptr; }

private:
    Rect Area() const;
    Matrix SpriteToWorld() const;

    std::shared_ptr<const Sprite> _sprite;
    Color _color = Color::White();
};

}  // namespace Ostrel
