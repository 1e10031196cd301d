/*
 * Draws a location as a small disc and plays one of three looks on it: active, at rest, or at rest
 * and locked. Initialize stores whether the location is unlocked, and SetActiveState chooses by
 * that.
 */
#include "game/features/campaign/locations/LocationSelectorDot.h"

#include "client-kit/assets/BundledReference.h"
#include "data/SpriteDataRef.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/campaign/LivingWorldLocationModel.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {
namespace {

constexpr const char* ActiveAnimation = "anm_ui_locationselector_shortcut_active";
constexpr const char* InactiveAnimation = "anm_ui_locationselector_shortcut_inactive";
constexpr const char* InactiveLockedAnimation = "anm_ui_locationselector_shortcut_locked";

}  // namespace

void LocationSelectorDot::Build(Builder<LocationSelectorDot>& ui) {
    ui.AsOverlay().Size(140).OnClick(&LocationSelectorDot::ButtonPressed);
    const auto disc = ui.Overlay("Disc").Size(140);
    disc.Icon("shape circle fill=#3A4690,#1A2050 border=#FFE9A8,#D9932B", 140);
    ui->_image = disc.Icon({}, 100);
    // Beside the disc and not in it, so the clips, which scale and fade the disc, leave the blip
    // as it is.
    ui->_notification = ui.Add<InGameNotificationBlip>();
    // At rest the disc of 140 shrinks by 0.75 to 105, locked or not; the alpha of 0.45 tells a
    // locked one.
    ui->_mfx = ui.Clip(Look(ActiveAnimation).Scale(disc, {1}).Alpha(disc, {1}))
                   .Clip(Look(InactiveAnimation).Scale(disc, {0.75f}).Alpha(disc, {1}))
                   .Clip(Look(InactiveLockedAnimation).Scale(disc, {0.75f}).Alpha(disc, {0.45f}));
}

void LocationSelectorDot::Initialize(const LivingWorldLocationModel& location, bool isUnlocked) {
    _isUnlocked = isUnlocked;
    SetName("Dot-" + location.Uid());
    _image->ShowWithImage(SpriteBundledRef(location.Data()->LocationTabSprite));
    SetActiveState(false);
}

void LocationSelectorDot::SetActiveState(bool selected) const {
    // The lock counts only at rest: once selected, a locked location's dot looks like any other.
    const char* const atRest = _isUnlocked ? InactiveAnimation : InactiveLockedAnimation;
    _mfx->Play(selected ? ActiveAnimation : atRest);
}

}  // namespace Havrel
