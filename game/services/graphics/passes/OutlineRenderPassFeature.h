#pragma once

#include <array>

#include "engine/pipeline/RenderFeature.h"
#include "engine/pipeline/RenderPass.h"
#include "engine/rendering/Shader.h"

namespace Havrel {

struct OutlineSettings {
    Shader OutlineShader = Shader::Blur;
    LayerMask Layer = LayerMask::Of(Layer::Outline);
    float RenderTextureScale = 0.5f;
    float OutlineWidth = 4;
    float OutlineFade = 1;
    /// Draws the mask in the outline's colour, whatever the objects' own shaders do.
    bool OutlineColorOverride = false;
    Color OutlineColor = Color::White();
};

/// Draws some layers into a mask and blurs it. Shaders find both as "_MaskTex" and "_OutlineTex".
class OutlineRenderPass final : public RenderPass {
public:
    explicit OutlineRenderPass(const OutlineSettings& settings);

    void SetUp(RenderContext& context) override;
    void Execute(RenderContext& context) override;

private:
    enum { RTMask, RTBlurH, RTBlurV, RenderTextureCount };

    const OutlineSettings _settings;
    const std::shared_ptr<Material> _material;
    std::array<std::shared_ptr<RenderTexture>, RenderTextureCount> _renderTextures;
};

class OutlineRenderPassFeature final : public RenderFeature {
public:
    explicit OutlineRenderPassFeature(OutlineSettings settings) : _settings(settings) {}

    void Create() override { _pass.emplace(_settings); }
    void AddPasses(const Camera&, std::vector<RenderPass*>& queue) override { queue.push_back(&*_pass); }

private:
    OutlineSettings _settings;
    std::optional<OutlineRenderPass> _pass;
};

}  // namespace Havrel
