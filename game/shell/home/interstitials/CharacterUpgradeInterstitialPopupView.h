/*
 * Declares the page that shows one upgrade pack at a time. It holds no list of offers and no
 * current index: the handler keeps both, listens to the carousel and passes in the data for each
 * page.
 */
#pragma once

#include "game/shell/home/interstitials/InterstitialPopupViewBase.h"
#include "game/ui/portraits/PortraitImage.h"
#include "game/ui/widgets/carousels/CarouselComponent.h"
#include "game/ui/widgets/lists/ChildPool.h"
#include "game/ui/widgets/rewards/RewardComponent.h"

namespace Havrel {

// These are used here by reference only, so the header needs no more than their names.
struct CharacterData;
struct CharacterUpgradeOfferEvent;
struct CharacterUpgradeOfferModel;
struct CharacterUpgradeOfferObject;

/// The pack for one new recruit at a time. Arrows lead to the others.
class CharacterUpgradeInterstitialPopupView final : public InterstitialPopupViewBase {
public:
    static void Build(Builder<CharacterUpgradeInterstitialPopupView>& ui);

    // Public because the handler subscribes to its index changes and sets its count and index.
    Wired<CarouselComponent> Carousel;

    void UpdateForCharacter(const CharacterUpgradeOfferEvent& event, const CharacterData& character,
                            const CharacterUpgradeOfferObject& preset,
                            const CharacterUpgradeOfferModel& offer);
    void ToggleCarousel(bool isEnabled) const;

private:
    void SetupRewards(const CharacterUpgradeOfferModel& offer);
    Routine CountDown(std::int64_t end, std::int64_t duration);

    Wired<PortraitImage> _portrait;
    Wired<GameObject> _portraitRoot;
    Wired<Image> _frame;
    Wired<TextComponent> _description;
    Wired<TextComponent> _valueText;
    Wired<Button> _purchaseButton;
    Wired<TextComponent> _priceText;
    Wired<TextComponent> _purchaseRemainingText;
    Wired<Button> _leftArrow;
    Wired<Button> _rightArrow;
    ChildPool<RewardComponent> _tiles;
    // The running CountDown, kept so that the next UpdateForCharacter can stop it.
    NotCloned<std::shared_ptr<Coroutine>> _timerCoroutine;
};

}  // namespace Havrel
