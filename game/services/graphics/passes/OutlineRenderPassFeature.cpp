/*
 * Draws the outlined layers into a mask and blurs that by way of a second texture into a third.
 * Execute queues the draw, the blur across and the blur down in this order, as each reads what the
 * one before has written. One material, filled from the settings in the constructor, serves both
 * blurs and the colour override.
 */
#include "game/services/graphics/passes/OutlineRenderPassFeature.h"

#include "engine/rendering/Material.h"
#include "game/services/graphics/passes/WorkTexture.h"

namespace Havrel {
namespace {

using Kind = RenderCommand::Kind;

// These go out as MaterialPass, so 1, 2 and 3 must match the order of the passes in the shader.
enum OutlineShaderPass { BlurAcross = 1, BlurDown, ColorOverride };

}  // namespace

OutlineRenderPass::OutlineRenderPass(const OutlineSettings& settings)
    : _settings(settings), _material(std::make_shared<Material>(settings.OutlineShader)) {
    When = RenderPassEvent::BeforeTransparents;
    _material->SetFloat("_OutlineWidth", settings.OutlineWidth);
    _material->SetFloat("_OutlineFade", settings.OutlineFade);
    _material->SetColor("_OutlineColor", settings.OutlineColor);
}

void OutlineRenderPass::SetUp(RenderContext& context) {
    for (auto& texture : _renderTextures)
        FitWorkTexture(texture, context.Target, _settings.RenderTextureScale);
    // The copies in Execute fill the other two textures, so only the mask is cleared.
    context.Commands.push_back({.What = Kind::Clear, .Target = _renderTextures[RTMask]});
}

void OutlineRenderPass::Execute(RenderContext& context) {
    // The names follow the order of RTMask, RTBlurH and RTBlurV, and have to change with it.
    const auto& [mask, across, down] = _renderTextures;
    GlobalShaderValues().SetTexture("_MaskTex", mask);
    GlobalShaderValues().SetTexture("_OutlineTex", down);

    RenderCommand draw{
        .What = Kind::Draw, .Target = mask, .Layers = _settings.Layer, .ShaderPassTags = {"Outline"}};
    // Without the override, the objects' own "Outline" passes draw the mask.
    if (_settings.OutlineColorOverride) {
        draw.ShaderPassTags = {"Unlit"};
        draw.Through = _material;
        draw.MaterialPass = ColorOverride;
    }
    context.Commands.push_back(std::move(draw));
    context.Commands.push_back({.What = Kind::Copy,
                                .Target = across,
                                .Source = mask,
                                .Through = _material,
                                .MaterialPass = BlurAcross});
    context.Commands.push_back({.What = Kind::Copy,
                                .Target = down,
                                .Source = across,
                                .Through = _material,
                                .MaterialPass = BlurDown});
}

}  // namespace Havrel
