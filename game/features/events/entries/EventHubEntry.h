#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/events/Handler.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Image.h"
#include "engine/objects/Component.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/NotCloned.h"
#include "engine/objects/Wired.h"
#include "engine/ui/controls/Button.h"
#include "game/services/hub-events/HubEvent.h"
#include "game/ui/widgets/basic/InGameNotificationBlip.h"
#include "game/ui/widgets/basic/TextComponent.h"
#include "game/ui/widgets/builder/Wiring.h"
#include "game/ui/widgets/progress/NumericProgressBarComponent.h"
#include "game/ui/widgets/timers/Ticker.h"
#include "game/ui/widgets/timers/TimerComponent.h"

namespace Havrel {

struct EntryOptions {
    /// With the event's key. Without it the card is only a banner.
    Handler<std::string> Pressed;
    /// Shows the large picture.
    bool IsFeatured = false;
    std::optional<std::string> TitleOverride;
    std::optional<std::string> DescriptionOverride;
};

/// The card of an event, which follows its state and counts its time down.
class EventHubEntry : public Component {
public:
    static void Build(Builder<EventHubEntry>& ui);

    /// Once, when the event has ended.
    NotCloned<Handler<>> EventExpired;

    void Setup(std::shared_ptr<HubEvent> event, EntryOptions options);
    /// For a card that has half of a row.
    void SetNarrow(bool isNarrow) const { _figure->SetActive(!isNarrow); }
    /// The state, the wins that remain and the badge.
    virtual void RefreshState();

    /// Null until it is set up.
    const std::shared_ptr<HubEvent>& Shown() const noexcept { return _event; }

private:
    void CountDown();
    void OnPressed();

    Wired<Image> _image;
    Wired<GameObject> _figure;
    Wired<TextComponent> _eventTitleText;
    Wired<TextComponent> _eventDescriptionText;
    Wired<TextComponent> _eventTypeText;
    Wired<TextComponent> _winsRemainingText;
    Wired<GameObject> _winsRemaining;
    Wired<TimerComponent> _timer;
    Wired<Animator> _animator;
    Wired<InGameNotificationBlip> _notificationBlip;
    Wired<Button> _entryButton;
    Wired<Ticker> _ticker;

    std::shared_ptr<HubEvent> _event;
    NotCloned<EntryOptions> _options;
};

/// A chapter of a story, with its number and how many of its missions are won.
class ChapterEventHubEntry final : public EventHubEntry {
public:
    static void Build(Builder<ChapterEventHubEntry>& ui);

    void UpdateChapterText(int chapterNumber) const { _chapterText->SetText(chapterNumber); }
    void RefreshState() override;

private:
    Wired<TextComponent> _chapterText;
    Wired<NumericProgressBarComponent> _chapterProgressBar;
};

}  // namespace Havrel
