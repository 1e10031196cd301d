/*
 * Builds a hidden row for each rating from 1 to MaxStarTiers, with a clip that makes its stars
 * grow in turn. ShowWithActiveTiers of the base then turns on the row that fits.
 */
#include "game/ui/widgets/progress/StarReveal.h"

#include "data/constants/GameConstants.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void StarReveal::Build(Builder<StarReveal>& ui) {
    constexpr float SecondsAStar = 0.18f;
    for (int rating = 1; rating <= GameConstants::MaxStarTiers; ++rating) {
        const auto row = ui.Row("Stars").Gap(0).Centered().Hidden();
        // For rating 3 it lasts 0.72 s: the last star starts at 0.36 and takes 0.36.
        ClipBuilder clip("In", SecondsAStar * static_cast<float>(rating + 1));
        for (int i = 0; i < rating; ++i) {
            const auto star = row.Icon(StarSprite).Named("Star").With<ImageComponent>();
            const float from = SecondsAStar * static_cast<float>(i);
            clip.Scale(star, {0, 1}, {from, from + 2 * SecondsAStar, Ease::OutBack});
        }
        if (rating > 1) clip.Then(&StarReveal::AnimationFinished);
        ui->_starObjects.push_back(row.Plays(clip));
    }
}

}  // namespace Havrel
