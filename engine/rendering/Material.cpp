/*
 * Keeps a texture's scale in X and Y and its offset in Z and W of a single vector property, so
 * each setter reads the other half first and writes both back.
 */
#include "engine/rendering/Material.h"

namespace Ostrel {

namespace {

/// The vector in which shaders find a texture's scale and offset.
std::string TilingOf(std::string_view texture) { return std::string(texture) + "_ST"; }

}  // namespace

Vector2 Material::GetTextureScale(std::string_view texture) const {
    const Vector4 tiling = Tiling(texture);
    return {tiling.X, tiling.Y};
}

void Material::SetTextureScale(std::string_view texture, Vector2 scale) {
    const Vector2 offset = GetTextureOffset(texture);
    SetVector(TilingOf(texture), {scale.X, scale.Y, offset.X, offset.Y});
}

Vector2 Material::GetTextureOffset(std::string_view texture) const {
    const Vector4 tiling = Tiling(texture);
    return {tiling.Z, tiling.W};
}

void Material::SetTextureOffset(std::string_view texture, Vector2 offset) {
    const Vector2 scale = GetTextureScale(texture);
    // On a texture without tiling, an offset of (0.5, 0) is stored as (1, 1, 0.5, 0).
    SetVector(TilingOf(texture), {scale.X, scale.Y, offset.X, offset.Y});
}

void Material::DisableKeyword(std::string_view keyword) {
    if (const auto found = _keywords.find(keyword); found != _keywords.end()) _keywords.erase(found);
}

void Material::CopyPropertiesFrom(const Material& other) {
    // Assigns only the properties' part of the material, so its shader stays as it was.
    MaterialProperties::operator=(other);
    _keywords = other._keywords;
}

Vector4 Material::Tiling(std::string_view texture) const {
    const auto* const tiling = Find<Vector4>(TilingOf(texture));
    // Also falls back to scale 1 and offset 0 when the name holds a value of another type.
    return tiling ? *tiling : Vector4{1, 1, 0, 0};
}

}  // namespace Ostrel
