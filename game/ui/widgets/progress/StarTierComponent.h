#pragma once

#include <vector>

#include "engine/animation/ClipPlayer.h"
#include "game/ui/widgets/basic/ImageComponent.h"
#include "game/ui/widgets/theme/Theme.h"

namespace Havrel {

/// A rating: as a row of stars that are lit or not, or as one of five objects that each show a whole rating.
class StarTierComponent : public UIComponent {
public:
    /// The row, with room for the most tiers that anything has.
    static void Build(Builder<StarTierComponent>& ui);

    Color ActiveColor = Color::White();
    Color InactiveColor = Theme::Dimmed;
    /// When the object of a rating from two on has played its clip.
    Event<> AnimationFinished;

    /// For the template.
    void SetStarSize(float size) const;

    // Stars from `max` on are left as they are.
    void ShowCharacterStars(int starRating) { ShowWithActiveTiers(starRating, starRating); }
    void ShowWithActiveTiers(int current, int max);
    void ShowLocatorStars(int current, int max) { ShowWithActiveTiers(current, max); }
    void ShowWithMaxTier() { ShowWithActiveTiers(5, 5); }

    void SetStarMaterial(const std::shared_ptr<Material>& material) const;

    // An index out of range is passed over.
    void ShowStarAvailable(int index) const;
    void StopShowingAsAvailable() const;
    void ShowStarEvolved(int index) const;

    void ResetState() override;

protected:
    static constexpr std::string_view StarSprite = "item star";

    /// For the ratings from 1 on, in place of the tiers.
    std::vector<Linked<GameObject>> _starObjects;

private:
    std::vector<Linked<ImageComponent>> _tiers;
    std::vector<Linked<GameObject>> _availableAnimGameObjects;
    std::vector<Linked<ClipPlayer>> _evolvedAnims;
};

}  // namespace Havrel
