/*
 * Shows a line of text with an optional hint to tap and an optional portrait. Build lays out the
 * row, and Show fills it for each step. The words appear at once, while the portrait is loaded and
 * its box stays hidden until it has come.
 */
#include "game/shell/tutorial/overlay/TutorialDialog.h"

#include "engine/objects/Instantiate.h"
#include "game/ui/widgets/builder/Builder.h"

namespace Havrel {

void TutorialDialog::Build(Builder<TutorialDialog>& ui) {
    ui.AsRow().On(Surface::Highlight).Pad(Space::Medium).Gap(Space::Medium).Width(1000).Plays(Pop(0.2f));
    ui->_portraitAnchor = ui.Area("Portrait").Size(190).AlignY(Align::Start);
    const auto words = ui.Column().Grow().Gap(Space::Small);
    ui->_dialogText = words.Paragraph().Named("Text").FontSize(42).Tint(Theme::Text).ContentX(Align::Start);
    ui->_tapToContinue =
        words.Note("IDS_TUTORIAL_TAP_TO_CONTINUE").Named("Hint").Tint(Theme::Accent).ContentX(Align::End);
}

void TutorialDialog::Show(std::string_view localizationKey, bool tapToContinue,
                          const GameObjectBundledRef& characterRef) {
    GetGameObject()->SetActive(true);
    _dialogText->SetLocalizationKey(localizationKey);
    Activate(_tapToContinue, tapToContinue);
    LoadCharacterPortrait(characterRef);
}

void TutorialDialog::LoadCharacterPortrait(const GameObjectBundledRef& characterRef) {
    // The former speaker goes before the new load begins, so he is never seen beside another's
    // words.
    Destroy(std::exchange(_characterInstance, nullptr));
    Activate(_portraitAnchor, false);
    // Without a portrait, a load that is still running must be dropped, or its late result would
    // appear in this step.
    if (characterRef.ReferenceIsNull()) return _characterLoad.Drop();
    _characterLoad.Start(this, characterRef, [this](const Ref<GameObject>& portrait) {
        if (!portrait) return;
        _characterInstance = Instantiate(portrait.Get(), _portraitAnchor->GetTransform());
        Activate(_portraitAnchor);
    });
}

}  // namespace Havrel
