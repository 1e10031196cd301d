/*
 * Builds and fills the page for one character's upgrade pack. Build lays it out once on the common
 * interstitial frame, and the handler calls UpdateForCharacter whenever the carousel turns. That
 * call replaces everything that belongs to the previous character: pictures, texts, reward tiles,
 * price, stock and the running countdown. The carousel has no pages of its own here and serves for
 * its arrows and its index.
 */
#include "game/shell/home/interstitials/CharacterUpgradeInterstitialPopupView.h"

#include "data/CharacterData.h"
#include "data/GameObjectDataRef.h"
#include "data/database/IDatabaseService.h"
#include "data/live-events/shop/CharacterUpgradeOfferEvent.h"
#include "data/localization/LocalizationUtil.h"
#include "game/shell/home/interstitials/PriceText.h"
#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/CalmOffer.h"
#include "game/ui/widgets/rewards/RewardUtil.h"
#include "models/characters/CleanCharacterName.h"
#include "models/shop/ShopModels.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {
namespace {

/// Empty where there is no such picture.
std::string PictureOf(const CharacterUpgradeOfferEvent& event, const CharacterData& character) {
    // The name becomes part of a file name, so it is cleaned first.
    const std::string name = CleanCharacterName(OrEmpty(character.FriendlyName));
    // No separator is added, so the path must bring its own: "packs/" and "Rook" give
    // "packs/Rook.pvr".
    return event.ImagePath.empty() || name.empty() ? "" : event.ImagePath + name + ".pvr";
}

}  // namespace

void CharacterUpgradeInterstitialPopupView::Build(Builder<CharacterUpgradeInterstitialPopupView>& ui) {
    const auto dialog = BuildFrame({ui, ui.Self()});
    // Relies on the name that BuildFrame gives to the overlay.
    const auto stage = dialog.Find("Stage");
    const auto frame = stage.Overlay("Frame")
                           .Size(300)
                           .Pad(Space::Small)
                           .Pin(Align::Center, Align::Start, {0, -Space::Medium});
    // The root and the frame are the same object: hiding the root hides the border together with
    // the portrait.
    ui->_portraitRoot = frame;
    ui->_frame = frame.Backdrop(Surface::Tile);
    ui->_portrait = frame.Add<PortraitImage>().Grow();
    const auto value = stage.Tag("Value").Pin(Align::Start, Align::Start, {Space::Small, -Space::Small});
    ui->_valueText = value.Number();

    const auto carousel = stage.Add<CarouselComponent>("Carousel").Cover(-Space::Small);
    // The scrolling content is hidden and detached, as the view redraws itself in place. With no
    // elements to count, the number of pages comes from the handler through SetRadioButtonCount.
    carousel.Find("Pages").Grow().Find("UiScrollable").Hidden();
    carousel->Scrollable = nullptr;
    carousel->UseOverrideElementCount = true;
    ui->Carousel = carousel;
    ui->_leftArrow = carousel.Find("Left");
    ui->_rightArrow = carousel.Find("Right");

    ui->_description = dialog.Paragraph().Named("Description");
    ui->_tiles.Parent = dialog.ScrollRow(Theme::TileSize + Space::Medium, "Rewards").Content();
    ui->_purchaseRemainingText = dialog.Note().Centered();
    // The button's caption is kept in _priceText, so that each character can put its own price
    // there.
    const auto purchase = dialog.PositiveButton("Action", ui->_priceText);
    purchase.With<CalmOffer>();
    ui->_purchaseButton = purchase.OnClick(&CharacterUpgradeInterstitialPopupView::OnActionPressed);
}

void CharacterUpgradeInterstitialPopupView::UpdateForCharacter(const CharacterUpgradeOfferEvent& event,
                                                               const CharacterData& character,
                                                               const CharacterUpgradeOfferObject& preset,
                                                               const CharacterUpgradeOfferModel& offer) {
    // The game's own portrait, until the event's picture has come.
    Activate(_keyImage, false);
    _portraitRoot->SetActive(true);
    // Rarity counts from one and the sprites from zero: rarity 1 asks for sprite 0.
    _frame->SetSprite(Theme::RaritySprite(character.Rarity - 1));
    _portrait->Load(GameObjectBundledRef(character.RosterPortraitPrefab));
    // The portrait gives way only in the callback, so it stays on show if the event has no picture
    // or the picture doesn't arrive.
    _keyImage->Load(PictureOf(event, character), "Failed to load interstitial image with CDN link : [{}]",
                    {this, [this] {
                         Activate(_keyImage);
                         _portraitRoot->SetActive(false);
                     }});

    const std::string name = LocalizationUtil::Localize(character.NameKey);
    // The variables go in before the key whose text uses them.
    _title->SetVariable("character", name);
    _title->SetLocalizationKey("IDS_IAP_UPGRADE_CHAR_TITLE");
    _description->SetVariable("character", name);
    _description->SetVariable("tier", preset.GearTierTarget);
    _description->SetLocalizationKey("IDS_IAP_UPGRADE_CHAR_DESC");
    _valueText->SetText(preset.ValueMultiplier);
    SetupRewards(offer);

    // The optional keeps the price alive while PriceText reads it. A preset without a cost passes
    // null instead.
    std::optional<ShopCostData> cost;
    if (preset.Cost) cost.emplace(*preset.Cost, *RootServices::Get<IDatabaseService>());
    _priceText->SetLocalizedText(PriceText(cost ? &*cost : nullptr));
    // With no purchases left the page can still be seen, but its button is dead.
    _purchaseButton->SetInteractable(offer.PurchaseLeft() > 0);
    _purchaseRemainingText->SetLocalizedText("loc:IDS_SHOP_STOCK_REMAINING_TITLE " +
                                             std::to_string(offer.PurchaseLeft()));
    // The old countdown must stop first, or two of them would write different times to the same
    // timer. The end is the trigger time plus the length: triggered at 1000000 with 60000 to run,
    // it ends at 1060000.
    StopCoroutine(_timerCoroutine);
    _timerCoroutine =
        StartCoroutine(CountDown(offer.TriggerTimestamp() + offer.CountDownTimeMs, offer.CountDownTimeMs));
}

void CharacterUpgradeInterstitialPopupView::SetupRewards(const CharacterUpgradeOfferModel& offer) {
    const auto database = RootServices::Get<IDatabaseService>();
    // Without this the tiles of the previous character would stay beside the new ones.
    _tiles.Clear();
    for (const auto& [resource, amount] : offer.Resources) {
        RewardComponent& tile = _tiles.Get();
        RewardUtil::SetupRewardComponent(tile, resource, amount, *database);
        tile.StartShowCaseAnimation();
    }
}

// Never ends by itself: it runs until the coroutine is stopped. What is left is worked out anew
// from the clock each second, so late ticks don't add up to an error. With the end at 1060000 and
// the clock at 1045000 it shows 15000, and once the end has passed it holds at 0.
Routine CharacterUpgradeInterstitialPopupView::CountDown(std::int64_t end, std::int64_t duration) {
    while (true) {
        _timer->SetTimer(std::max<std::int64_t>(end - TimeUtil::GetUtcUnixTimestampMs(), 0), duration,
                         "IDS_EVENT_TIMER_END_TITLE");
        co_yield WaitForSeconds(1);
    }
}

// Affects the arrows only. A second press on the purchase button is turned away by the handler,
// with its own flag.
void CharacterUpgradeInterstitialPopupView::ToggleCarousel(bool isEnabled) const {
    _leftArrow->SetInteractable(isEnabled);
    _rightArrow->SetInteractable(isEnabled);
}

}  // namespace Havrel
