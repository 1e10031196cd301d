/*
 * Builds a location's card, fills it from the model and switches it between five clips. Four are
 * steady looks, for active or not and locked or not, among which SetActiveState picks; the fifth
 * leads from locked to unlocked and is played on request. Initialize has to run first, as it
 * stores the lock state.
 */
#include "game/features/campaign/locations/LocationSelectorItem.h"

#include "client-kit/assets/BundledReference.h"
#include "data/MissionDifficulty.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "support/collections/Empty.h"

namespace Havrel {
namespace {

constexpr const char* UnlockAnimation = "anm_ui_locationselector_image_active_transition_to_unlocked";
constexpr const char* ImageActiveAnimation = "anm_ui_locationselector_image_active";
constexpr const char* ImageInactiveAnimation = "anm_ui_locationselector_image_inactive";
constexpr const char* ImageActiveLockedAnimation = "anm_ui_locationselector_image_active_locked";
constexpr const char* ImageInactiveLockedAnimation = "anm_ui_locationselector_image_inactive_locked";

}  // namespace

void LocationSelectorItem::Build(Builder<LocationSelectorItem>& ui) {
    ui.AsOverlay().Size(700, 1240);
    // This click and the button's below raise the same event, for a locked location too, so
    // telling them apart is left to the listener.
    const auto card = ui.Panel("Card").Width(680).Pad(32).OnClick(&LocationSelectorItem::Pressed);
    ui->_nameText = card.Title();
    const auto view = card.Overlay("View").Height(780).Clipped();
    // As wide as the card within its padding, 680 - 2 * 32 = 616. At 1095 it is higher than the
    // view's 780, which cuts off 157.5 at the top and at the bottom.
    const auto picture = view.Backdrop().Size(616, 1095).Pin(Align::Center, Align::Center);
    ui->_image = picture;
    const auto veil = view.Backdrop("panel fill=#0A0D20B0 radius=0");
    const auto lock =
        view.Icon("shape shield fill=#5A6399,#2A3160 border=#C5CDF0,#7078A8 icon=lock", 240).Named("Lock");
    const auto stars = card.Pill().AlignX(Align::Center);
    stars.Icon("item star", IconSize::Small);
    ui->_starsText = stars.Number("${stars}/${total}");
    const auto go =
        card.PrimaryButton("Go", "IDS_LW_LOCATION_GO_BTN").OnClick(&LocationSelectorItem::Pressed);

    ui->_tutorialButton = card.With<TutorialButton>();

    // One recipe for the four steady looks, so that they set the same tracks and none keeps a
    // value from the look before. Inactive and unlocked, for example, gives the card 0.86, the
    // lock 0, the veil 0 and the button 0.35.
    const auto look = [&](const char* name, bool isActive, bool isLocked) {
        return Look(name)
            .Scale(card, {isActive ? 1 : 0.86f})
            .Scale(lock, {isLocked ? 1.f : 0})
            .Alpha(veil, {isLocked ? 1.f : 0})
            .Alpha(go, {isActive && !isLocked ? 1 : 0.35f});
    };
    // The last clip starts with the values of the active locked look and ends with those of the
    // active one, so a card that has played it already looks as a selected, unlocked card should.
    ui->_mfx = ui.Clip(look(ImageActiveAnimation, true, false))
                   .Clip(look(ImageInactiveAnimation, false, false))
                   .Clip(look(ImageActiveLockedAnimation, true, true))
                   .Clip(look(ImageInactiveLockedAnimation, false, true))
                   .Clip(ClipBuilder(UnlockAnimation, 1.2f)
                             .Scale(card, {1})
                             .Scale(lock, {1, 1, 1.5f, 0})
                             .Alpha(veil, {1, 1, 0})
                             .Alpha(go, {0.35f, 1}));
}

void LocationSelectorItem::Initialize(const LivingWorldLocationModel& location, bool isUnlocked) {
    _isUnlocked = isUnlocked;
    SetName(location.Uid());
    _tutorialButton->TutorialButtonID = "MapLocation" + location.Uid();
    _image->ShowWithImage(SpriteBundledRef(location.Data()->LocationSelectorSprite));
    _nameText->SetLocalizationKey(OrEmpty(location.Data()->LocalizationKey));
    _starsText->SetVariable("stars", location.GetStarsForDifficulty(MissionDifficulty::Normal));
    _starsText->SetVariable("total", location.GetMaxStars());
    _starsText->UpdateLocalizedText();
    // Locked even when the location isn't: a card that waits for its unlock animation keeps this
    // look until then, and the others get theirs from SetActiveState.
    _mfx->Play(ImageInactiveLockedAnimation);
}

void LocationSelectorItem::SetActiveState(bool active) const {
    if (_isUnlocked) {
        _mfx->Play(active ? ImageActiveAnimation : ImageInactiveAnimation);
    } else {
        _mfx->Play(active ? ImageActiveLockedAnimation : ImageInactiveLockedAnimation);
    }
}

void LocationSelectorItem::PlayUnlockAnimation() const { _mfx->Play(UnlockAnimation); }

}  // namespace Havrel
