/*
 * Lays out the dialogue view as a column, with the caption on top, then the four boxes and a row
 * of buttons, and wires the parts to the view's fields. A click on a box raises the same event as
 * the next button.
 */
#include "game/ui/narrative/NarrativeSequenceView.h"

#include "engine/ui/input/HitArea.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void NarrativeSequenceView::Build(Builder<NarrativeSequenceView>& ui) {
    // The bottom bar stays where it is, under the buttons.
    ui.With<HitArea>();
    ui.Backdrop("panel fill=#121633,#0B0E22 radius=0")
        .Size(4000, Theme::BottomBarHeight + Space::Large)
        .Pin(Align::Center, Align::End);
    const auto content =
        ui.Hud(SortingLayer::Popups, -1).Column().Grow().Pad(Space::Large).Gap(2 * Space::Large);
    // The alpha that the view sets thus applies from its root down.
    ui->_canvasGroup = ui;

    const auto bubble = content.Ribbon("Bubble").AlignX(Align::Center);
    ui->_narrativeBubble = bubble;
    ui->_narrativeBubbleText = bubble.Heading();
    content.Spacer();

    for (const bool isRight : {false, true}) {
        // False and false make the left dialogue box, `_boxes[0][0]`. All four start hidden until
        // ShowNextDialogueNode picks one.
        for (const bool isThought : {false, true}) {
            const auto box = content.Add<NarrativeSequenceDialogueBox>(
                fmt::format("{}{}", isRight ? "Right" : "Left", isThought ? "Thought" : "Dialogue"));
            box->Lay(box, !isRight, isThought);
            ui->_boxes[isRight][isThought] =
                box.Hidden()
                    .OnClick(&NarrativeSequenceView::ContextualActionButtonPressed)
                    .Plays(Fade(0.15f));
        }
    }

    const auto buttons = content.Row();
    // Skipping takes the same way as backing out, so a change to OnBackOut changes both.
    ui->_skipButton =
        buttons.SecondaryButton("Skip", "IDS_NARR_SKIP_BTN").OnClick(&NarrativeSequenceView::OnBackOut);
    buttons.Spacer();
    // Its text has no key yet, as SetupButtons chooses it by whether the line is the last.
    buttons.PrimaryButton("Next", ui->_contextualButtonText)
        .MinWidth(380)
        .OnClick(&NarrativeSequenceView::ContextualActionButtonPressed);
}

}  // namespace Havrel
