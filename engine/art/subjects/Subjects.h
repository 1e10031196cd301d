#pragma once

#include "engine/art/Artwork.h"

// One function for each word that a recipe may begin with. It reads the rest.

namespace Ostrel {

Artwork DesignPanel(SpriteRecipe& recipe);
Artwork DesignShape(SpriteRecipe& recipe);
Artwork DesignIcon(SpriteRecipe& recipe);
Artwork DesignLight(SpriteRecipe& recipe);
Artwork DesignGem(SpriteRecipe& recipe);
Artwork DesignItem(SpriteRecipe& recipe);
Artwork DesignPortrait(SpriteRecipe& recipe);
Artwork DesignShard(SpriteRecipe& recipe);
Artwork DesignFigure(SpriteRecipe& recipe);
Artwork DesignBuilding(SpriteRecipe& recipe);
Artwork DesignBackdrop(SpriteRecipe& recipe);
Artwork DesignIsland(SpriteRecipe& recipe);
Artwork DesignScenery(SpriteRecipe& recipe);

}  // namespace Ostrel
