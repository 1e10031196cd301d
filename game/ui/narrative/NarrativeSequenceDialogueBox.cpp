/*
 * Lays out a speech or thought box and fills it with a line of dialogue. `Lay` must run first: it
 * creates the texts and records the default colours of the parts that take the speaker's colour.
 * `Initialize` tints from those defaults, and `ApplyDefaultColorValues` brings them back.
 */
#include "game/ui/narrative/NarrativeSequenceDialogueBox.h"

#include "data/ColorInfo.h"
#include "data/NarrativeNode.h"
#include "data/colors/ColorInfos.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/characters/ICharacterDataWrapper.h"

namespace Havrel {

void NarrativeSequenceDialogueBox::Lay(const Builder<NarrativeSequenceDialogueBox>& ui, bool isLeft,
                                       bool isThought) {
    ui.AsColumn().On(isThought ? Surface::Well : Surface::Panel).Pad(Space::Large).Gap(Space::Small);
    const auto gradient = ui.Backdrop("panel fill=#FFFFFF55,#FFFFFF00,#FFFFFF00 radius=28");
    gradient->SetType(ImageType::Sliced);

    const auto header = ui.Row().ContentX(isLeft ? Align::Start : Align::End);
    const auto emblem = header.Icon(isThought ? "cloud" : "comment", IconSize::Small);
    _characterName = header.Heading().Named("Name");
    // White, so that multiplying by the speaker's colour gives exactly that colour.
    const auto line = ui.Divider().Tint(Color::White());
    _dialogueText = ui.Paragraph()
                        .Named("Line")
                        .FontSize(44)
                        .MinHeight(170)
                        .ContentX(Align::Start)
                        .ContentY(Align::Start)
                        .Tint(isThought ? Theme::FaintText : Theme::Text);
    _dialogueArrow = ui.Icon("chevron-down", IconSize::Small)
                         .Named("Arrow")
                         .Tint(Theme::Accent)
                         .Pin(Align::End, Align::End, {-28, 20})
                         .Plays(Pulse(0.8f, 1.25f));
    // Recorded once the parts have their final look, as these colours are the base of later tints.
    // The arrow isn't among them and keeps its accent colour.
    for (const Builder<Image>& element : {gradient, line, emblem})
        _characterColoredElements.push_back({element, element->GetColor()});
}

void NarrativeSequenceDialogueBox::Initialize(const NarrativeNode& line,
                                              const ICharacterDataWrapper* speaker) {
    // A name given by the line wins over the speaker's own. With neither, the text is emptied, so
    // a box used again doesn't show the previous name.
    if (!line.CharacterNameOverrideLoc.empty()) {
        _characterName->SetLocalizationKey(line.CharacterNameOverrideLoc);
    } else if (speaker) {
        _characterName->SetLocalizationKey(speaker->NameKey());
    } else {
        _characterName->SetText("");
    }
    _dialogueText->SetLocalizationKey(line.LocalizationId);

    const auto color = speaker ? speaker->ColorInfo() : nullptr;
    // Leaves the colours as they are; a box that was tinted before gets its defaults back through
    // `ApplyDefaultColorValues`.
    if (!color) return;
    for (const Tinted& tinted : _characterColoredElements)
        tinted.Element->SetColor(tinted.Default * GetOstrelColor(color->Color));
}

void NarrativeSequenceDialogueBox::SetSequenceElements(bool isLastAbsolute) const {
    // The arrow announces a further line, so the last one goes without it.
    Activate(_dialogueArrow, !isLastAbsolute);
}

void NarrativeSequenceDialogueBox::ApplyDefaultColorValues() const {
    for (const Tinted& tinted : _characterColoredElements)
        tinted.Element->SetColor(tinted.Default);
}

}  // namespace Havrel
