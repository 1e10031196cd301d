#pragma once

#include <deque>
#include <map>
#include <set>

#include "game/ui/widgets/builder/Wiring.h"
#include "models/battle/BattleSpeechBubbleModel.h"

namespace Havrel {

struct EnemyPosition;

/// What characters say in a battle, one bubble at a time beside the speaker.
class SpeechBubbleView final : public Component {
public:
    /// Where the bubble lies, seen from the speaker.
    enum class DialogueOrientation { BottomLeft, BottomRight, TopLeft, TopRight };
    struct Place {
        Vector2 ScreenPoint;
        DialogueOrientation Orientation;
    };
    /// None for somebody who isn't on the screen.
    using Locator = std::function<std::optional<Place>(IBattleCharacterModel& speaker)>;

    static constexpr float InterDialogueDelay = 0.5f;

    static void Build(Builder<SpeechBubbleView>& ui);
    static DialogueOrientation GetBubbleOrientationForEnemy(const EnemyPosition& position) noexcept;
    static DialogueOrientation GetBubbleOrientationForPlayer(int index) noexcept;

    /// When a dialogue has ended and nothing else is waiting.
    Event<> SpeechBubbleQueuesEmptied;

    void Initialize(Locator locate) { _locate = std::move(locate); }
    void QueueSpeechBubbleSequence(SpeechBubbleTrigger trigger,
                                   const BattleSpeechBubbleModel::SpeechBubbleSequencePayload& sequence);
    bool AnyQueuedSpeechBubblesSynchronous() const;

    /// Each trigger starts once between two clearings. The routine waits until the first bubble has closed or
    /// none will show; the dialogue goes on whether or not anybody steps it.
    Routine StartDialogue(SpeechBubbleTrigger trigger);
    void StopDialogueAndClear();

private:
    using Line = BattleSpeechBubbleModel::SpeechBubblePayload;
    /// Held for as long as somebody is to wait.
    using Hold = std::shared_ptr<const SpeechBubbleTrigger>;

    Routine Speak(SpeechBubbleTrigger trigger, Hold hold);
    bool TryShow(const Line& line);
    void HideBubble() const;
    void OnOverlayPressed() noexcept { _canSkipToNextBubble = true; }

    Wired<RectTransform> _bubble;
    Wired<RectTransform> _tail;
    Wired<Label> _text;
    Wired<GameObject> _overlay;

    Locator _locate;
    std::map<SpeechBubbleTrigger, std::deque<Line>> _queues;
    std::set<SpeechBubbleTrigger> _started;
    int _clearings = 0;
    bool _isProcessingDialogue = false;
    bool _canSkipToNextBubble = false;
};

}  // namespace Havrel
