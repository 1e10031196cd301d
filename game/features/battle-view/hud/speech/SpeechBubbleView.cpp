/*
 * Plays queued lines as speech bubbles, one dialogue at a time. Lines are queued by trigger;
 * StartDialogue then launches Speak as a coroutine of its own and returns a second routine that
 * merely waits for the first bubble. Speak takes lines from the front of its queue, and TryShow
 * places them through the locator, so Initialize has to come before the first dialogue.
 * _isProcessingDialogue keeps dialogues from overlapping, and _clearings tells a running one that
 * its queue is gone.
 */
#include "game/features/battle-view/hud/speech/SpeechBubbleView.h"

#include "data/BattleSpeechBubble.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/localization/LocalizationUtil.h"
#include "data/logging/HvLogger.h"
#include "engine/loop/Time.h"
#include "game/features/battle-view/hud/HudLayout.h"
#include "game/features/battle-view/hud/HudSound.h"
#include "models/battle/characters/IBattleCharacterModel.h"
#include "models/battle/enemies/EnemyPosition.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

namespace {

using enum SpeechBubbleView::DialogueOrientation;

// Watches the hold without owning it, so it ends once Speak has dropped its own, be it after the
// first bubble or by finishing.
Routine WaitUntilReleased(std::weak_ptr<const void> hold) {
    while (!hold.expired())
        co_yield NextFrame;
}

}  // namespace

void SpeechBubbleView::Build(Builder<SpeechBubbleView>& ui) {
    ui->_overlay = ui.TouchArea("SkipBubble").OnClick(&SpeechBubbleView::OnOverlayPressed).Hidden();
    const auto bubble =
        ui.Area("Bubble").Size(500, 150).Pin(Align::Center, Align::Center).Plays(Pop(0.18f)).Hidden();
    ui->_bubble = bubble;
    ui->_tail = bubble.Icon("shape diamond fill=#FFFFFF,#FFFFFF border=#FFFFFF gloss=0", 56)
                    .Pin(Align::Center, Align::Center);
    HudLayout::Plate(bubble, "panel fill=#FFFFFF radius=36 shadow=10");
    const auto text = bubble.Paragraph().Named("Line").Cover(-18).Centered().Tint(Theme::Ink);
    text->SetShrinksTo(24);
    ui->_text = text;
}

auto SpeechBubbleView::GetBubbleOrientationForEnemy(const EnemyPosition& position) noexcept
    -> DialogueOrientation {
    // The front row gets its bubble above and the rows behind it below; the three left columns get
    // it to the right. Column 4 in a back row gives BottomLeft.
    const bool isFront = position.OriginalRowPosition == 0;
    if (position.Column < 3) return isFront ? TopRight : BottomRight;
    return isFront ? TopLeft : BottomLeft;
}

auto SpeechBubbleView::GetBubbleOrientationForPlayer(int index) noexcept -> DialogueOrientation {
    return index < 2 ? TopRight : TopLeft;
}

void SpeechBubbleView::QueueSpeechBubbleSequence(
    SpeechBubbleTrigger trigger, const BattleSpeechBubbleModel::SpeechBubbleSequencePayload& sequence) {
    std::ranges::copy(sequence.SpeechBubbles, std::back_inserter(_queues[trigger]));
}

bool SpeechBubbleView::AnyQueuedSpeechBubblesSynchronous() const {
    return std::ranges::any_of(_queues, [](const auto& queue) {
        // A line stays in its queue while its bubble is up, so the one being shown counts too.
        return std::ranges::any_of(queue.second, [](const Line& line) { return line.Data->BlockInput; });
    });
}

Routine SpeechBubbleView::StartDialogue(SpeechBubbleTrigger trigger) {
    // The empty queue is tested first, so a trigger without lines isn't marked as started and can
    // still start once it has some.
    if (_queues[trigger].empty() || !_started.insert(trigger).second) return {};
    auto hold = std::make_shared<const SpeechBubbleTrigger>(trigger);
    // Has to be made before the hold moves into Speak; afterwards there would be nothing left to
    // watch.
    Routine wait = WaitUntilReleased(hold);
    RuntimeHook::StartCoroutine(Speak(trigger, std::move(hold)));
    return wait;
}

void SpeechBubbleView::StopDialogueAndClear() {
    // A running Speak compares this number after it resumes and leaves before it touches the queue
    // that is erased here.
    ++_clearings;
    _queues.clear();
    _started.clear();
    _isProcessingDialogue = false;
    HideBubble();
}

Routine SpeechBubbleView::Speak(SpeechBubbleTrigger trigger, Hold given) {
    // A parameter would outlast the routine's end.
    Hold hold = std::move(given);
    const int clearings = _clearings;
    const auto isCleared = [&] { return clearings != _clearings; };
    while (_isProcessingDialogue && !isCleared())
        co_yield NextFrame;
    if (isCleared()) co_return;

    _isProcessingDialogue = true;
    // The reference survives new triggers, since a map doesn't move its entries, but not a
    // clearing. That is why each wait in this loop is followed by a check.
    for (auto& queue = _queues[trigger]; !queue.empty();) {
        while (!IsActive()) {  // behind a story
            co_yield NextFrame;
            if (isCleared()) co_return;
        }
        Line& line = queue.front();
        if (line.Character && line.Character->IsTransformed)
            line.Character = line.Character->TransformationTarget;
        // A speaker who is missing or has fallen ends more than this line: the queues of the other
        // triggers go as well, and the triggers may start anew.
        if (!line.Character || line.Character->Health().IsEmpty()) {
            StopDialogueAndClear();
            co_return;
        }
        if (!TryShow(line)) {
            queue.pop_front();
            continue;
        }

        // Time under a story doesn't count: a bubble of 3 seconds that is covered for 1 closes
        // after 4.
        for (double end = Time::Now() + line.Data->ShowDuration;
             !_canSkipToNextBubble && !Time::HasCome(end);) {
            co_yield NextFrame;
            if (isCleared()) co_return;
            if (!IsActive()) end += Time::FrameTime();  // a story covers it
        }
        // Lets the waiting routine go after the first bubble; for later ones it is null already.
        hold = nullptr;
        HideBubble();
        queue.pop_front();
        // No pause after the last line, so the next dialogue needn't wait for it.
        if (queue.empty()) break;
        co_yield WaitForSeconds(InterDialogueDelay);
        if (isCleared()) co_return;
    }
    _isProcessingDialogue = false;
    if (std::ranges::all_of(_queues, [](const auto& other) { return other.second.empty(); }))
        SpeechBubbleQueuesEmptied();
}

bool SpeechBubbleView::TryShow(const Line& line) {
    const auto place = _locate(*line.Character);
    if (!place) {
        HvLogger::LogWarning("Found invalid speech bubble. Skipping. [Node: " + line.Data->LocalizationId +
                             "]");
        return false;
    }
    // The bubble's pivot and its tail share one corner, so the tail stays on the speaker's side.
    // TopRight gives the corner 0.14, 0 near the lower left, and the bubble grows up and to the
    // right from 80 above the speaker.
    const bool isRight = place->Orientation == TopRight || place->Orientation == BottomRight;
    const bool isAbove = place->Orientation == TopRight || place->Orientation == TopLeft;
    const Vector2 corner{isRight ? 0.14f : 0.86f, isAbove ? 0.f : 1.f};
    const Vector2 speaker = GetRectTransform()->ScreenToLocal(place->ScreenPoint).value_or(Vector2{});
    _tail->SetAnchors(corner, corner);
    _bubble->SetPivot(corner);
    _bubble->SetLocalPosition({speaker.X, speaker.Y + (isAbove ? 80.f : -80.f), 0});
    _text->SetText(LocalizationUtil::Localize(line.Data->LocalizationId));
    Activate(_bubble);

    if (line.Data->VoiceOver)
        PlayHudSound(HvSoundController::Reference(line.Data->VoiceOver), SoundType::VoiceOver);
    // The overlay takes presses just for lines that block input, so the others run their full
    // time. The flag is reset so that a press on an earlier bubble doesn't skip this one.
    _overlay->SetActive(line.Data->BlockInput);
    _canSkipToNextBubble = false;
    return true;
}

void SpeechBubbleView::HideBubble() const {
    Activate(_bubble, false);
    Activate(_overlay, false);
}

}  // namespace Havrel
