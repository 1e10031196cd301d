#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/art/subjects/Dice.h"
#include "engine/bundles/Asset.h"
#include "engine/bundles/AssetRecipe.h"
#include "engine/math/Vector3.h"
#include "game/ui/widgets/builder/Prop.h"

namespace Havrel {

class LivingWorldSector;

/// Builds the template of a sector from its line in a bundle's file. The line names the island's colours and
/// what stands on it; where that stands follows from the asset's name, and its landmarks from the design.
///
///     sector-docks.prefab  Sector  land=#5DBB63 roofs=#E8485F seat=tower houses=house,shop
///     plants=tree,crates
class SectorLook {
public:
    static Asset Make(const AssetRecipe& recipe);

private:
    explicit SectorLook(const AssetRecipe& recipe);

    void AddGround();
    void AddSea();
    void AddTownCenter();
    void AddLandmarks();
    void AddOutskirts();
    void AddCover();
    void AddAnchors();

    Prop Stand(Prop parent, std::string_view recipe, Vector3 place, float size);
    /// Of a building or a piece of scenery, by chance among those that the option lists.
    std::string Building(std::string_view option, std::string_view otherwise);
    std::string Scenery(std::string_view option, std::string_view otherwise);
    std::string Pick(std::string_view option, std::string_view otherwise);

    const AssetRecipe& _recipe;
    Dice _dice;
    Prop _root;
    LivingWorldSector& _sector;
    /// Where something stands already.
    std::vector<Vector3> _taken;
};

}  // namespace Havrel
