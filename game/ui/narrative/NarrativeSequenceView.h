#pragma once

#include <array>

#include "engine/ui/CanvasGroup.h"
#include "game/services/app-core/diagnostics/TrackedView.h"
#include "game/ui/narrative/NarrativeSequenceDialogueBox.h"

namespace Havrel {

struct NarrativeSequenceData;

/// The words of a dialogue scene, in front of its stage.
class NarrativeSequenceView : public TrackedView {
public:
    static void Build(Builder<NarrativeSequenceView>& ui);

    Event<> ContextualActionButtonPressed;
    Event<> SkipButtonPressed;

    void InitializeView(const NarrativeSequenceData& sequence);
    /// In place of the line before it.
    void ShowNextDialogueNode(const NarrativeNode& node, const ICharacterDataWrapper* speaker,
                              bool isLastAbsolute);
    void SetupButtons(bool isLastNode) const;
    void Clear();

    Routine OnResolveView() override;
    void OnBackOut() override { SkipButtonPressed(); }

private:
    void HideBox();

    /// Only one line shows at a time, so one box of each kind does: by side, then said or thought.
    std::array<std::array<Wired<NarrativeSequenceDialogueBox>, 2>, 2> _boxes;
    Ref<NarrativeSequenceDialogueBox> _shownBox;
    Wired<GameObject> _narrativeBubble;
    Wired<TextComponent> _narrativeBubbleText;
    Wired<GameObject> _skipButton;
    Wired<TextComponent> _contextualButtonText;
    Wired<CanvasGroup> _canvasGroup;
};

/// The same inside a battle.
class BattleNarrativeSequenceView final : public NarrativeSequenceView {};

}  // namespace Havrel
