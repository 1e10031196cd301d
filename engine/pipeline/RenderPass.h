#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/LayerMask.h"
#include "engine/textures/RenderTexture.h"

namespace Ostrel {

class Camera;
class Material;

/// When in a camera's frame a pass runs.
enum class RenderPassEvent {
    BeforeRendering = 0,
    BeforeTransparents = 450,
    AfterTransparents = 500,
    AfterRendering = 1000
};

/// One thing that a pass asks for.
struct RenderCommand {
    enum class Kind {
        Clear,
        /// The renderers of some layers.
        Draw,
        /// The source, through the material.
        Copy
    };

    Kind What;
    /// The screen for none.
    std::shared_ptr<RenderTexture> Target;
    std::shared_ptr<const Texture> Source;
    Color ClearColor = Color::Clear();
    LayerMask Layers = LayerMask::All();
    std::vector<std::string> ShaderPassTags;
    /// In place of the renderers' own.
    std::shared_ptr<Material> Through;
    int MaterialPass = 0;
};

/// What the passes of one camera work with in one frame.
struct RenderContext {
    const Camera& Eye;
    RenderTextureDescriptor Target;
    /// They would need programmable shaders, so nothing carries them out.
    std::vector<RenderCommand> Commands;
};

/// A step that the game adds to the drawing of a camera.
class RenderPass {
public:
    virtual ~RenderPass() = default;

    RenderPassEvent When = RenderPassEvent::AfterTransparents;

    /// All passes are set up, then all are executed, then all are cleaned up.
    virtual void SetUp(RenderContext& /*context*/) {}
    virtual void Execute(RenderContext& context) = 0;
    virtual void CleanUp(RenderContext& /*context*/) {}
};

}  // namespace Ostrel
