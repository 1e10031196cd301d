/*
 * Checks once, on construction, that a sprite's area lies within its texture, so that later UvArea
 * can simply divide by the texture's size.
 */
#include "engine/textures/Sprite.h"

#include "core/errors/Errors.h"
#include "engine/textures/Texture.h"

namespace Ostrel {

// A null texture gets an empty area here and is reported by ThrowIfNull in the other constructor.
Sprite::Sprite(std::shared_ptr<const Texture> texture)
    : Sprite(texture, Rect::At({}, texture ? texture->Size() : Vector2{}), {}) {}

Sprite::Sprite(std::shared_ptr<const Texture> texture, Rect area, Settings settings)
    : _texture(std::move(texture)), _area(area), _settings(settings) {
    ThrowIfNull(_texture, "texture");
    if (area.IsEmpty() || area.X < 0 || area.Y < 0 || Max(area.Max(), _texture->Size()) != _texture->Size())
        throw ArgumentException("The sprite doesn't lie within its texture.");
    // The negated comparison also refuses NaN. Size leaves out the overhang, which may use up the
    // whole area.
    if (!(settings.PixelsPerUnit > 0) || Rect::At({}, Size()).IsEmpty())
        throw ArgumentException("The sprite has no size.");
}

Rect Sprite::UvArea() const noexcept {
    const Vector2 size = _texture->Size();
    return {_area.X / size.X, _area.Y / size.Y, _area.Width / size.X, _area.Height / size.Y};
}

}  // namespace Ostrel
