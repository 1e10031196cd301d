/*
 * Shows a rating in one of two ways, by the list that a Build has filled: _tiers holds single
 * stars to be colored, _starObjects holds whole ratings of which one is turned on. The row's three
 * lists run in parallel, so an index means the same star in each. Call ResetState before a showing
 * with a smaller max.
 */
#include "game/ui/widgets/progress/StarTierComponent.h"

#include "data/constants/GameConstants.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void StarTierComponent::Build(Builder<StarTierComponent>& ui) {
    ui.AsRow().Gap(0).Centered();
    for (int i = 0; i < GameConstants::MaxStrongholdStarTiers; ++i) {
        const auto star = ui.Icon(StarSprite, IconSize::Tiny).Named("Star").Hidden();
        ui->_tiers.push_back(star);
        ui->_availableAnimGameObjects.push_back(star.Effect("Available").Cover(Space::Small));
        ui->_evolvedAnims.push_back(
            star.Clip(ClipBuilder("Evolved", 0.45f).Scale(Itself, {2.4f, 1}, {.Ease = Ease::OutBack})));
    }
}

void StarTierComponent::SetStarSize(float size) const {
    // The true takes in inactive children, which matters as the stars start hidden.
    for (ImageComponent* const star : GetGameObject()->GetComponentsInChildren<ImageComponent>(true))
        Builder(*star).Size(size);
}

void StarTierComponent::ShowWithActiveTiers(int current, int max) {
    // With current 2 and max 3, stars 0 and 1 get ActiveColor and star 2 gets InactiveColor.
    for (int i = 0; i < max && i < std::ssize(_tiers); ++i)
        _tiers[static_cast<std::size_t>(i)]->ShowWithColor(i < current ? ActiveColor : InactiveColor);
    for (int rating = 1; const auto& stars : _starObjects) {
        // Off first, so that its clip plays again.
        stars->SetActive(false);
        // Ratings count from 1, so a current of 0, or one above the list, leaves them all off.
        stars->SetActive(rating++ == current);
    }
    Show();
}

void StarTierComponent::SetStarMaterial(const std::shared_ptr<Material>& material) const {
    for (const ImageComponent* const star : GetGameObject()->GetComponentsInChildren<ImageComponent>(true))
        star->SetMaterial(material);
}

// Effects add up: turning one on leaves the others on until StopShowingAsAvailable.
void StarTierComponent::ShowStarAvailable(int index) const {
    if (index >= 0 && index < std::ssize(_availableAnimGameObjects))
        Activate(_availableAnimGameObjects[static_cast<std::size_t>(index)]);
}

void StarTierComponent::StopShowingAsAvailable() const {
    for (const auto& effect : _availableAnimGameObjects)
        effect->SetActive(false);
}

void StarTierComponent::ShowStarEvolved(int index) const {
    if (index >= 0 && index < std::ssize(_evolvedAnims))
        _evolvedAnims[static_cast<std::size_t>(index)]->Play();
}

void StarTierComponent::ResetState() {
    for (const auto& tier : _tiers)
        tier->HideAndReset();
    for (const auto& stars : _starObjects)
        stars->SetActive(false);
}

}  // namespace Havrel
