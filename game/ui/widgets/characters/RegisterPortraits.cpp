/*
 * Registers the maker of "Portrait" assets, which turns a recipe into a template object that fills
 * its parent and shows the sprite named by the recipe's text.
 */
#include "game/ui/widgets/characters/RegisterPortraits.h"

#include "engine/bundles/AssetCatalog.h"
#include "engine/graphics/Image.h"
#include "engine/objects/GameObject.h"
#include "engine/textures/Sprite.h"
#include "engine/ui/RectTransform.h"

namespace Havrel {

void RegisterPortraits() {
    AssetCatalog::AddKind("Portrait", [](const AssetRecipe& recipe) -> Asset {
        const auto face = recipe.Sibling<Sprite>(recipe.Text());
        GameObject* const portrait = GameObject::CreateRectTemplate(std::string(recipe.Name()));
        portrait->GetRectTransform()->FillParent();
        Image& image = *portrait->AddComponent<Image>();
        image.SetSprite(face);
        image.SetCrops(true);
        // The picture covers its whole parent, so as a hit target it would stand in the way of
        // presses meant for that.
        image.IsHitTarget = false;
        return portrait;
    });
}

}  // namespace Havrel
