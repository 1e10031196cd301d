/*
 * Gives a renderer its sprite, at once or when a load ends. Both ways end in the form that takes a
 * sprite, which drops a pending load first, so an older one can't overwrite a newer picture.
 */
#include "game/ui/widgets/basic/SpriteComponent.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void SpriteComponent::Build(Builder<SpriteComponent>& ui) { ui->_spriteRenderer = ui; }

void SpriteComponent::ShowWithImage(const SpriteBundledRef& reference, std::optional<Color> color) {
    if (reference.ReferenceIsNull()) return ShowWithImage(std::shared_ptr<const Sprite>(), color);
    _spriteLoad.Start(this, reference, [this, color](const AssetPtr<Sprite>& sprite) {
        // A failed load clears the picture and leaves the colour alone.
        ShowWithImage(sprite, sprite ? color : std::nullopt);
    });
}

void SpriteComponent::ShowWithImage(std::shared_ptr<const Sprite> sprite, std::optional<Color> color) {
    _spriteLoad.Drop();
    _spriteRenderer->SetSprite(std::move(sprite));
    if (color) _spriteRenderer->SetColor(*color);
}

void SpriteComponent::ShowWithMaterial(std::shared_ptr<Material> material) const {
    _spriteRenderer->SetSharedMaterial(std::move(material));
}

}  // namespace Havrel
