#pragma once

#include <memory>

#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/Wired.h"
#include "engine/textures/RenderTexture.h"
#include "engine/textures/Sprite.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// Covers its parent with a picture that is dim and out of focus.
class BlurredBackdrop final : public Component {
public:
    static void Build(Builder<BlurredBackdrop>& ui);

    /// Without one it is clear.
    void Show(const std::shared_ptr<const Sprite>& picture);

private:
    static constexpr float BlurIntensity = 2;

    Wired<Image> _image;
};

}  // namespace Havrel
