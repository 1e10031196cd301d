/*
 * Draws the source as one quad into a fresh bitmap of the target's size, blurs that if the
 * material has the blur shader, and hands it over. The target changes only in this last step,
 * after the source has been read.
 */
#include "engine/drawing/Blit.h"

#include "engine/drawing/DrawList.h"
#include "engine/drawing/Rasterize.h"
#include "engine/rendering/Material.h"
#include "engine/textures/RenderTexture.h"
#include "support/text/Numbers.h"

namespace Ostrel {

namespace {

void Blur(Bitmap& picture, const Material& material) {
    // Decided for each property by itself: a material may set the intensity and leave the
    // direction to the global values.
    const auto holder = [&](std::string_view name) -> const MaterialProperties& {
        if (material.HasProperty(name)) return material;
        return GlobalShaderValues();
    };
    const Vector4 direction = holder(ShaderProperty::BlurDirection).GetVector(ShaderProperty::BlurDirection);
    const float intensity = holder(ShaderProperty::BlurIntensity).GetFloat(ShaderProperty::BlurIntensity);
    // By its size, so that it looks the same at any resolution.
    const float radius =
        Clamp01(intensity / 24) * static_cast<float>(std::max(picture.Width(), picture.Height()));
    // On 200 by 100 pixels, an intensity of 12 gives a radius of 0.5 * 200 = 100; direction (1, 0)
    // then blurs by 100 across and 0 down. Negative directions count as 0.
    picture.Blur(SaturatingCast<int>(radius * Clamp01(direction.X)),
                 SaturatingCast<int>(radius * Clamp01(direction.Y)));
}

}  // namespace

void Blit(const Texture& source, RenderTexture& target, const Material* material) {
    VertexList quad;
    quad.AddQuad(Rect::At({}, target.Size()), Color::White());
    DrawList list;
    list.Reset(target.Width(), target.Height(), Color::Clear());
    list.Add(quad, Shading::Of(&source, material));

    Bitmap picture(target.Width(), target.Height());
    Rasterize(list, picture);
    if (material && material->GetShader() == Shader::Blur) Blur(picture, *material);
    target.SetPicture(std::move(picture));
}

}  // namespace Ostrel
