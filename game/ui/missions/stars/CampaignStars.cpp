/*
 * Lays out a mission's stars in a row, fills the earned ones at once, and starts a delayed
 * flourish for those not seen before.
 */
#include "game/ui/missions/stars/CampaignStars.h"

#include "data/constants/GameConstants.h"
#include "engine/application/Application.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void CampaignStars::Build(Builder<CampaignStars>& ui) {
    ui.AsRow().Gap(Space::Tiny).Centered();
    for (int star = 0; star < GameConstants::MaxMissionStars; ++star)
        ui->_stars.push_back(ui.Add<CampaignStar>());
}

void CampaignStars::Resize(const Builder<CampaignStars>& ui, float starSize) {
    ui.Gap(Space::None);
    for (const auto& star : ui->_stars)
        Builder(*star).Size(starSize);
}

void CampaignStars::Show(int earned, int seen) {
    constexpr float FramesApart = 5;
    const int frameRate = Application::Options().TargetFrameRate;
    // At 60 frames a second the gap is 5 / 60, about 0.083 seconds. A target of zero or less
    // counts as 60.
    const float secondsApart = FramesApart / static_cast<float>(frameRate > 0 ? frameRate : 60);
    ResetView();
    for (int index = 0; index < earned && index < std::ssize(_stars); ++index) {
        _stars[index]->Show();
        // The delay follows the star's place: with 3 earned and 1 seen, the second star waits 5
        // frames and the third 10.
        if (index >= seen)
            StartCoroutine(PlayStarAnimAfterTime(_stars[index], secondsApart * static_cast<float>(index)));
    }
}

void CampaignStars::ResetView() const {
    for (const auto& star : _stars)
        star->ResetView();
}

Routine CampaignStars::PlayStarAnimAfterTime(Ref<CampaignStar> star, float seconds) {
    co_yield WaitForRealSeconds(seconds);
    // The star may be destroyed during the wait.
    if (star) star->PlayAnim();
}

}  // namespace Havrel
