/*
 * Flattens a texture, a material and property overrides into one plain value.
 */
#include "engine/drawing/Shading.h"

#include "engine/rendering/Material.h"

namespace Ostrel {

Shading Shading::Of(const Texture* texture, const Material* material, const MaterialProperties* overrides) {
    // An override wins over the material, and the default serves only when neither has the
    // property.
    const auto read = [&]<class T>(std::string_view name, T otherwise) {
        const T* value = overrides ? overrides->Find<T>(name) : nullptr;
        if (!value && material) value = material->Find<T>(name);
        return value ? *value : otherwise;
    };
    const Shader shader = material ? material->GetShader() : Shader::Plain;
    // The shared pointer read here is gone after this line and only the bare one stays, so
    // somebody else must keep the texture alive while the shading is in use.
    if (!texture) texture = read(ShaderProperty::MainTexture, std::shared_ptr<const Texture>()).get();
    return {.Picture = texture,
            .Tint = read(ShaderProperty::Tint, Color::White()),
            .IsAdditive = shader == Shader::Additive,
            .IsGrey = shader == Shader::Grey,
            .Flash = Clamp01(read(ShaderProperty::Flash, 0.f)),
            .Fill = Clamp01(read(ShaderProperty::Fill, 1.f))};
}

}  // namespace Ostrel
