/*
 * Steps a dialogue model forward and passes each line on to the view, the stage and the sound. The
 * view's buttons drive it: one moves to the next line or ends the sequence on the last, the other
 * skips the rest. Both ways meet in `OnNarrativeSequenceDone`, which sends the tracking event,
 * silences the voice and tells the context to close. Until the first line is shown, the model's
 * index is negative and the buttons do nothing.
 */
#include "game/ui/narrative/NarrativeSequenceController.h"

#include "client-kit/sound/HvSoundController.h"
#include "data/NarrativeNode.h"
#include "data/NarrativeSequenceData.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/database/IDatabaseService.h"
#include "game/services/tracking/facades/GameTutorialDi2Analytics.h"
#include "game/ui/narrative/NarrativeSequenceContext.h"
#include "game/ui/narrative/NarrativeSequenceScene.h"
#include "game/ui/narrative/NarrativeSequenceView.h"
#include "models/characters/CharacterDataWrapper.h"

namespace Havrel {
namespace {

constexpr std::string_view VoiceOverLayer = "VoiceOver";

std::string_view NameOf(NarrativeSequenceTrackingSceneLocation location) {
    constexpr std::string_view Names[] = {"PreBattle", "InBattle", "PostBattle", "SectorUnlock"};
    // The location's value is the index, so the names must keep the order of the enum, and a new
    // location needs its name at the matching place.
    return Names[static_cast<std::size_t>(location)];
}

}  // namespace

NarrativeSequenceController::NarrativeSequenceController(Ref<NarrativeSequenceContext> context,
                                                         Ref<NarrativeSequenceView> view,
                                                         NarrativeSequenceModel model)
    : _context(std::move(context)), _view(std::move(view)), _model(std::move(model)) {
    _view->ContextualActionButtonPressed +=
        Bind<&NarrativeSequenceController::OnContextualActionButtonPressed>(this);
    _view->SkipButtonPressed += Bind<&NarrativeSequenceController::OnSkipButtonPressed>(this);
}

void NarrativeSequenceController::InitializeView() const { _view->InitializeView(*_model.Data()); }

void NarrativeSequenceController::ShowNextDialogue() {
    // Moves the model on, so the questions about the current node below concern the new line. A
    // sequence without lines ends right here.
    const NarrativeNode* const node = _model.GetNextNarrativeNode();
    if (!node) return OnNarrativeSequenceDone();

    const auto speaker = CharacterDataWrapper::CreateBattleCharacterDataWrapper(
        *_context->GetBinding<IDatabaseService>(), node->CharacterUid);
    // The speaker may be null; the line is shown all the same.
    _view->ShowNextDialogueNode(*node, speaker.get(), _model.IsCurrentNodeTheLast());
    _context->Scene()->MoveCharactersForNode(*node);

    const auto sound = _context->GetBinding<HvSoundController>();
    // Cuts off the previous line's voice, so that two don't overlap when the player is quicker
    // than the recording.
    sound->StopLayerPlayingSounds(VoiceOverLayer);
    sound->Play(node->VoiceOver, false, SoundType::VoiceOver);
    _view->SetupButtons(_model.IsCurrentNodeTheLast());
}

void NarrativeSequenceController::OnContextualActionButtonPressed() {
    // The stage is still loading.
    if (_model.CurrentNodeIndex() < 0) return;
    if (_model.IsCurrentNodeTheLast()) return OnNarrativeSequenceDone();
    ShowNextDialogue();
}

void NarrativeSequenceController::OnSkipButtonPressed() {
    // Whoever started the scene still waits for its first line.
    if (_model.CurrentNodeIndex() < 0) return;
    // Set before the end, because the tracking event reports it.
    _model.AllSkipped = true;
    OnNarrativeSequenceDone();
}

void NarrativeSequenceController::OnNarrativeSequenceDone() {
    const auto& payload = _model.TrackingMissionPayload();
    const NarrativeNode* const node = _model.GetCurrentNarrativeNode();
    _context->GetBinding<GameTutorialDi2Analytics>()->SendNarrativeEvent(
        payload ? payload->MissionId : "", _model.AllSkipped, payload ? NameOf(payload->SceneLocation) : "",
        _model.CurrentNodeIndex() + 1, static_cast<int>(_model.Data()->DialogueNodes.size()),
        node ? node->LocalizationId : "");
    _context->GetBinding<HvSoundController>()->StopLayerPlayingSounds(VoiceOverLayer);
    // Comes last, since it unloads the context from which the calls above take their bindings.
    _context->OnNarrativeSequenceDone();
}

}  // namespace Havrel
