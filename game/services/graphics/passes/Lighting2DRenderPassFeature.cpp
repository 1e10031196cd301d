/*
 * Fits and clears a texture for the lights and queues the draw that fills it. The clear is queued
 * whether or not a light burns, while the draw needs at least one, so without lights shaders find
 * the plain clear colour instead of an old picture.
 */
#include "game/services/graphics/passes/Lighting2DRenderPassFeature.h"

#include "engine/rendering/Material.h"
#include "game/services/graphics/passes/CustomLight2D.h"
#include "game/services/graphics/passes/WorkTexture.h"

namespace Havrel {

void Lighting2DRenderPass::SetUp(RenderContext& context) {
    // Fitting may replace the texture, so it comes before the global value and the command that
    // refer to it.
    FitWorkTexture(_texture, context.Target, _settings.RenderTextureScale);
    GlobalShaderValues().SetTexture(_settings.RenderTextureID, _texture);
    context.Commands.push_back({.What = RenderCommand::Kind::Clear,
                                .Target = _texture,
                                .ClearColor = _settings.ClearColorRenderTarget});
}

void Lighting2DRenderPass::Execute(RenderContext& context) {
    if (CustomLight2D::Burning().empty()) return;
    context.Commands.push_back({.What = RenderCommand::Kind::Draw,
                                .Target = _texture,
                                .Layers = _settings.Layer,
                                .ShaderPassTags = {"ForwardLit", "Unlit"},
                                .Through = _settings.OverrideMaterial,
                                .MaterialPass = _settings.PassIndex});
}

}  // namespace Havrel
