/*
 * Holds the settings, the pass and the feature that draw lights into a texture. The feature keeps
 * the settings, builds the pass from them in Create and queues a pointer to it in AddPasses.
 * Create has to come first, since the optional is empty until then.
 */
#pragma once

#include "engine/pipeline/RenderFeature.h"
#include "engine/pipeline/RenderPass.h"

namespace Havrel {

struct Lighting2DSettings {
    RenderPassEvent RenderEvent = RenderPassEvent::BeforeTransparents;
    LayerMask Layer = LayerMask::All().Without(Layer::Default);
    std::shared_ptr<Material> OverrideMaterial;
    int PassIndex = 0;
    Color ClearColorRenderTarget = {0, 0, 0, 1};
    float RenderTextureScale = 1;
    /// The name by which shaders find what it draws.
    std::string RenderTextureID;
};

/// Draws the lights into a texture, while any is on.
class Lighting2DRenderPass final : public RenderPass {
public:
    explicit Lighting2DRenderPass(Lighting2DSettings settings) : _settings(std::move(settings)) {
        When = _settings.RenderEvent;
    }

    void SetUp(RenderContext& context) override;
    void Execute(RenderContext& context) override;

private:
    const Lighting2DSettings _settings;
    std::shared_ptr<RenderTexture> _texture;
};

class Lighting2DRenderPassFeature final : public RenderFeature {
public:
    explicit Lighting2DRenderPassFeature(Lighting2DSettings settings) : _settings(std::move(settings)) {}

    // A further call drops the former pass and its hold on the texture.
    void Create() override { _pass.emplace(_settings); }
    // The queue gets a pointer into this feature, which must therefore outlive the queue's use of
    // it.
    void AddPasses(const Camera&, std::vector<RenderPass*>& queue) override { queue.push_back(&*_pass); }

private:
    Lighting2DSettings _settings;
    std::optional<Lighting2DRenderPass> _pass;
};

}  // namespace Havrel
