/*
 * Lays a touch area and two prompts over the capsule and turns taps into events. Which prompt is
 * active is the only state, and OnEnterView sets it back to the opening one.
 */
#include "game/features/summons/opening/GachaOpeningSequenceView.h"

#include "game/ui/widgets/builder/Builder.h"
#include "game/ui/widgets/input/TutorialButton.h"

namespace Havrel {

void GachaOpeningSequenceView::Build(Builder<GachaOpeningSequenceView>& ui) {
    const auto hud = ui.Hud();
    hud.TouchArea("Tap").OnClick(&GachaOpeningSequenceView::OnTap).With<TutorialButton>()->TutorialButtonID =
        "GachaOpen";
    const auto prompts = hud.Overlay("Prompts").Size(900, 100).Pin(Align::Center, Align::End, {0, 260});
    ui->_tapToOpenTextObject =
        prompts.Title("IDS_CAP_OPEN_TAP_DESC").Named("Open").Centered().Plays(Pulse(1.2f));
    ui->_tapToSkipTextObject =
        prompts.Text("IDS_CAP_SKIP_TAP_DESC").Named("Skip").Tint(Theme::SoftText).Centered().Hidden();
}

Routine GachaOpeningSequenceView::OnEnterView() {
    _tapToOpenTextObject->SetActive(true);
    _tapToSkipTextObject->SetActive(false);
    co_return;
}

void GachaOpeningSequenceView::OnTap() {
    // Both are read before either changes, or the first tap would find the skip prompt active and
    // skip at once. After the second tap both are hidden, so a third does nothing.
    const bool opens = _tapToOpenTextObject->IsActiveSelf();
    const bool skips = _tapToSkipTextObject->IsActiveSelf();
    _tapToOpenTextObject->SetActive(false);
    _tapToSkipTextObject->SetActive(opens);
    if (opens) TapToOpenButtonPressed();
    if (skips) TapToSkipButtonPressed();
}

}  // namespace Havrel
