/*
 * Puts the words of a dialogue on the screen, with one box at a time out of four. The view
 * resolves transparent, InitializeView makes it visible, and Clear hides it again. Clear also
 * drops the listeners of both button events, so they have to be added anew for the next sequence.
 */
#include "game/ui/narrative/NarrativeSequenceView.h"

#include "data/NarrativeNode.h"
#include "data/NarrativeNodePosition.h"
#include "data/NarrativeScene.h"
#include "data/NarrativeSequenceData.h"

namespace Havrel {

Routine NarrativeSequenceView::OnResolveView() {
    _canvasGroup->Alpha = 0;
    return TrackedView::OnResolveView();
}

void NarrativeSequenceView::InitializeView(const NarrativeSequenceData& sequence) {
    const std::string& caption = sequence.NarrativeScene->NarrativeBubbleLocId;
    Activate(_narrativeBubble, !caption.empty());
    if (!caption.empty()) _narrativeBubbleText->SetLocalizationKey(caption);
    _canvasGroup->Alpha = 1;
}

void NarrativeSequenceView::ShowNextDialogueNode(const NarrativeNode& node,
                                                 const ICharacterDataWrapper* speaker, bool isLastAbsolute) {
    HideBox();
    // The comparisons serve as indices, in the order in which Build fills the array: a thought
    // from any side but the left takes `_boxes[1][1]`.
    _shownBox = _boxes[node.NarrativeNodePosition != NarrativeNodePosition::Left][node.IsThoughts];
    Activate(_shownBox);
    _shownBox->Initialize(node, speaker);
    _shownBox->SetSequenceElements(isLastAbsolute);
}

void NarrativeSequenceView::SetupButtons(bool isLastNode) const {
    Activate(_skipButton, !isLastNode);
    _contextualButtonText->SetLocalizationKey(isLastNode ? "IDS_NARR_CONT_BTN" : "IDS_NARR_NEXT_BTN");
}

void NarrativeSequenceView::Clear() {
    HideBox();
    _canvasGroup->Alpha = 0;
    ContextualActionButtonPressed.Clear();
    SkipButtonPressed.Clear();
}

void NarrativeSequenceView::HideBox() {
    if (!_shownBox) return;
    _shownBox->ApplyDefaultColorValues();
    // The reference is emptied as the box is hidden, so hiding twice, or before the first line,
    // does nothing.
    Activate(std::exchange(_shownBox, nullptr), false);
}

}  // namespace Havrel
