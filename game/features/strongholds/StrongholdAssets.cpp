/*
 * Registers the two templates of the stronghold screen and a loader for assets of the kind
 * "Building", which turns a recipe into a stage object with a sprite.
 */
#include "game/features/strongholds/StrongholdAssets.h"

#include "engine/bundles/AssetCatalog.h"
#include "game/features/strongholds/StrongholdManagementView.h"
#include "game/features/strongholds/StrongholdScene.h"
#include "game/ui/widgets/builder/Prop.h"
#include "game/ui/widgets/builder/Templates.h"

namespace Havrel {

void RegisterStrongholdAssets() {
    static constexpr TemplateRow rows[] = {
        {"views/strongholdmanagement", "StrongholdManagementScene", Built<StrongholdScene>},
        {"views/strongholdmanagement", "StrongholdManagementView", Built<StrongholdManagementView>}};
    RegisterTemplates(rows);
    AssetCatalog::AddKind("Building", [](const AssetRecipe& recipe) -> Asset {
        // The recipe's text names the sprite and its name becomes the object's: `lighthouse` and
        // `lighthouse-puppet` in the header's example row.
        const auto sprite = recipe.Sibling<Sprite>(recipe.Text());
        const Prop building = Prop::Template(std::string(recipe.Name())).Sorted(SortingLayer::Characters, 0);
        building.Picture("Model", {}, {}).Get<SpriteRenderer>()->SetSprite(sprite);
        return static_cast<GameObject*>(building);
    });
}

}  // namespace Havrel
