#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>

#include "engine/math/Vector2.h"
#include "engine/objects/DataObject.h"
#include "engine/rendering/MaterialProperties.h"
#include "engine/rendering/Shader.h"

namespace Ostrel {

/// How a surface is drawn. All who share one see it change; `std::make_shared<Material>(*other)` is a copy.
class Material final : public DataObject, public MaterialProperties {
public:
    explicit Material(Shader shader = Shader::Plain) noexcept : _shader(shader) {}

    Shader GetShader() const noexcept { return _shader; }
    void SetShader(Shader shader) noexcept { _shader = shader; }

    Color MainColor() const { return GetColor(ShaderProperty::Tint); }
    void SetMainColor(Color color) { SetColor(ShaderProperty::Tint, color); }
    std::shared_ptr<const Texture> MainTexture() const { return GetTexture(ShaderProperty::MainTexture); }
    void SetMainTexture(std::shared_ptr<const Texture> texture) {
        SetTexture(ShaderProperty::MainTexture, std::move(texture));
    }

    /// The tiling of one of its textures, and where that begins.
    Vector2 GetTextureScale(std::string_view texture) const;
    void SetTextureScale(std::string_view texture, Vector2 scale);
    Vector2 GetTextureOffset(std::string_view texture) const;
    void SetTextureOffset(std::string_view texture, Vector2 offset);

    bool IsKeywordEnabled(std::string_view keyword) const { return _keywords.contains(keyword); }
    void EnableKeyword(std::string_view keyword) { _keywords.emplace(keyword); }
    void DisableKeyword(std::string_view keyword);

    /// With the keywords, in place of its own.
    void CopyPropertiesFrom(const Material& other);

private:
    Vector4 Tiling(std::string_view texture) const;

    Shader _shader;
    std::set<std::string, std::less<>> _keywords;
};

}  // namespace Ostrel
