#pragma once

#include <optional>

#include "client-kit/assets/BundledReference.h"
#include "client-kit/assets/LatestLoad.h"
#include "engine/rendering/SpriteRenderer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// A sprite in space that loads its picture. The latest call wins.
class SpriteComponent : public Component {
public:
    /// Takes the renderer of its node, else gives it one.
    static void Build(Builder<SpriteComponent>& ui);

    /// Without a colour it keeps its own. What can't be loaded shows as nothing.
    void ShowWithImage(const SpriteBundledRef& reference, std::optional<Color> color = {});
    void ShowWithImage(std::shared_ptr<const Sprite> sprite, std::optional<Color> color = {});
    void ShowWithMaterial(std::shared_ptr<Material> material) const;

    SpriteRenderer& GetRenderer() const { return *_spriteRenderer; }

private:
    Wired<SpriteRenderer> _spriteRenderer;
    LatestLoad _spriteLoad;
};

}  // namespace Havrel
