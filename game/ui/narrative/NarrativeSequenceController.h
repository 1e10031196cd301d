#pragma once

#include "game/services/app-core/contexts/Context.h"
#include "models/tutorial/NarrativeSequenceModel.h"

namespace Havrel {

class NarrativeSequenceContext;
class NarrativeSequenceScene;
class NarrativeSequenceView;

/// Steps through the lines of a dialogue as the view's buttons are pressed.
class NarrativeSequenceController final : public Trackable {
public:
    NarrativeSequenceController(Ref<NarrativeSequenceContext> context, Ref<NarrativeSequenceView> view,
                                NarrativeSequenceModel model);

    void InitializeView() const;
    /// Or ends the sequence, when there is none.
    void ShowNextDialogue();

private:
    void OnContextualActionButtonPressed();
    void OnSkipButtonPressed();
    void OnNarrativeSequenceDone();

    const Ref<NarrativeSequenceContext> _context;
    const Ref<NarrativeSequenceView> _view;
    NarrativeSequenceModel _model;
};

}  // namespace Havrel
