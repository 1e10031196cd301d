/*
 * Lays out what the interstitial popups have in common and loads their pictures. BuildFrame fills
 * the shared fields and returns the dialog, to which a derived view adds its own parts below the
 * stage.
 */
#include "game/shell/home/interstitials/InterstitialPopupViewBase.h"

#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

Builder<RectTransform> InterstitialPopupViewBase::BuildFrame(const Builder<InterstitialPopupViewBase>& ui) {
    const auto dialog = ui.Dialog();
    ui->_title = dialog.Title().Named("Title");
    // The name matters: the character upgrade view finds the stage by it.
    const auto stage = dialog.Overlay("Stage").Height(420).Clipped();
    ui->_backgroundImage = stage.Backdrop("backdrop crystals size=512x256 horizon=0.25");
    ui->_backgroundGradientImage = stage.Backdrop("light vignette color=#0A0D20");
    stage.Rays().Size(640);
    ui->_keyImage = stage.Picture("item chest").Named("KeyImage").Grow();
    ui->_timer =
        stage.Add<TimerComponent>("Timer").Pin(Align::End, Align::End, {-Space::Small, Space::Small});
    dialog.CloseCross().OnClick(&InterstitialPopupViewBase::OnClosePressed);
    return dialog;
}

void InterstitialPopupViewBase::LoadImage(CdnImage& image, std::string link) {
    image.Load(std::move(link), "Failed to load interstitial image with CDN link : [{}]");
}

// The listeners are dropped before the view leaves, so a late press reaches no handler. Derived
// views clear their own events and then call this.
Routine InterstitialPopupViewBase::DoLeaveView() {
    ClosePressed.Clear();
    ActionPressed.Clear();
    return PopupViewBase::DoLeaveView();
}

}  // namespace Havrel
