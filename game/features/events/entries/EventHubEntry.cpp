/*
 * Builds event cards and keeps them in step with their events. Setup binds a card to an event,
 * fills its texts and starts a ticker; from then on both the ticker and the event's EventLoaded
 * lead to RefreshState, which picks the picture, the look, the wins and the badge from the event
 * as it stands. When the model has ended and a handler is there, the ticker stops and EventExpired
 * runs. The chapter card builds on this, and adds its progress by overriding RefreshState.
 */
#include "game/features/events/entries/EventHubEntry.h"

#include "game/features/events/entries/ShowWinsRemaining.h"
#include "game/ui/missions/events/EventBanner.h"
#include "game/ui/widgets/builder/Builder.h"
#include "models/events/ChallengeEventModel.h"
#include "models/events/CharacterEventModel.h"
#include "models/notifications/InGameNotification.h"

namespace Havrel {
namespace {

// The state's number is the index, so the order must follow EventState, and a new state needs an
// entry here: 1 gives Upcoming. Build defines the looks by the same names.
const char* LookOf(EventState state) {
    static constexpr const char* Looks[] = {"Live", "Upcoming", "Ended", "EndingSoon"};
    return Looks[static_cast<int>(state)];
}

}  // namespace

void EventHubEntry::Build(Builder<EventHubEntry>& ui) {
    // As wide as on a phone. In a wide window, no more than a strip of its picture would show.
    const auto banner = ui.AsColumn()
                            .On(Surface::Card)
                            .Pad(Space::Tiny)
                            .Gap(Space::None)
                            .Size(1016, 360)
                            .AlignX(Align::Center)
                            .Add<EventBanner>()
                            .Grow();
    ui->_entryButton = ui.OnClick(&EventHubEntry::OnPressed);
    ui->_entryButton->Colors.Disabled = Color::White();
    // These parts are looked up by name, so the names must stay as EventBanner gives them.
    const auto picture = banner.Find("Picture");
    ui->_image = picture;
    ui->_figure = banner.Find("Figure");
    ui->_eventTypeText = banner.Find("Tag");
    ui->_eventTitleText = banner.Find("Title");
    ui->_eventDescriptionText = banner.Find("Description");
    ui->_timer = banner.Find("Timer");

    const auto marks = banner.Row("Marks")
                           .Size(420, 60)
                           .ContentX(Align::End)
                           .Pin(Align::End, Align::Start, {-Space::Small, -Space::Small});
    const auto endingSoon = marks.Tag("EndingSoon").Hidden();
    endingSoon.Number("IDS_EVENT_ENDING_SOON_TITLE").FontSize(26);
    const auto wins = banner.Pill("Wins").Size(300, 56).Centered().Pin(Align::End, Align::End,
                                                                       {-Space::Small, Space::Small});
    ui->_winsRemaining = wins;
    ui->_winsRemainingText = wins.Text().FontSize(28);
    ui->_notificationBlip = ui.Add<InGameNotificationBlip>();

    ui->_animator = ui.Animate(Switch("Live", Look("EndingSoon").Active(endingSoon, {true}),
                                      Look("Upcoming").Tint(picture, {Theme::FaintText}),
                                      Look("Ended").Tint(picture, {Theme::Dimmed})));
    // A card can be on a hidden page, and has to come back with the look it was last given.
    ui->_animator->KeepsStateWhileInactive = true;
    ui->_ticker = ui;
}

void EventHubEntry::Setup(std::shared_ptr<HubEvent> event, EntryOptions options) {
    // A card may be used again: without this the earlier event would still refresh it, and setting
    // up the same event twice would bind it twice.
    if (_event) _event->EventLoaded -= Bind<&EventHubEntry::RefreshState>(this);
    _event = std::move(event);
    _event->EventLoaded += Bind<&EventHubEntry::RefreshState>(this);
    _options = std::move(options);
    // Dropped along with the old event, so a caller sets EventExpired after Setup, not before.
    EventExpired = Handler<>();

    if (_options.Pressed) SetName(_event->Key());
    _entryButton->SetInteractable(static_cast<bool>(_options.Pressed));
    _eventTitleText->SetText(_options.TitleOverride.value_or(_event->Title));
    _eventDescriptionText->SetText(_options.DescriptionOverride.value_or(_event->Description));
    _eventTypeText->SetText(_event->Tag);
    Activate(_eventTypeText, !_event->Tag.empty());
    // Virtual, so a chapter card brings its progress up to date here too.
    RefreshState();
    _event->SetUpTimer(*_timer);
    _ticker->Run(Bind<&EventHubEntry::CountDown>(this));
}

void EventHubEntry::RefreshState() {
    if (!_event) return;
    _image->SetSprite(_options.IsFeatured ? _event->EventSprite() : _event->BadgeSprite());
    _animator->Play(LookOf(_event->State()));

    const auto* const challenge = dynamic_cast<const ChallengeEventModel*>(&_event->Model());
    // Hidden for other kinds of event, and for a challenge that is not running.
    _winsRemaining->SetActive(challenge && _event->IsRunning());
    if (challenge) ShowWinsRemaining(*_winsRemainingText, *challenge);

    // Stays blank for a card that can't be pressed, so a mere banner gets an empty badge.
    InGameNotification badge;
    if (_options.Pressed) _event->Model().UpdateNotifications(badge);
    _notificationBlip->SetUpNotification(badge);
}

void EventHubEntry::CountDown() {
    _event->SetUpTimer(*_timer);
    RefreshState();
    // One that has ended before it was shown is given its handler only after this first call.
    if (!_event->Model().HasEnded() || !EventExpired) return;
    // Before the handler, which may set the card up anew: a stop after it would halt the new
    // countdown.
    _ticker->Stop();
    EventExpired();
}

void EventHubEntry::OnPressed() {
    // Copies: the card may be set up anew meanwhile.
    const Handler<std::string> pressed = _options.Pressed;
    pressed(std::string(_event->Key()));
}

void ChapterEventHubEntry::Build(Builder<ChapterEventHubEntry>& ui) {
    // First, since the Figure that is hidden below is made by the base.
    ui.BuildBase<EventHubEntry>();
    ui.Size(780, 720);
    ui.Find("Figure").Hidden();
    const auto footer = ui.Row("Chapter").Pad(Space::Medium).Gap(Space::Small);
    footer.Heading("IDS_EVENT_CHAPTER_TITLE");
    ui->_chapterText = footer.Heading().Named("Number").Tint(Theme::Accent);
    ui->_chapterProgressBar = footer.Add<NumericProgressBarComponent>("Progress").Grow();
}

void ChapterEventHubEntry::RefreshState() {
    EventHubEntry::RefreshState();
    // Null before Setup and for an event that is no character event; the bar is then hidden, as it
    // is in a preview.
    const auto* const story = Shown() ? dynamic_cast<const CharacterEventModel*>(&Shown()->Model()) : nullptr;
    Activate(_chapterProgressBar, story && !story->InPreview());
    // With 3 of 8 missions completed the bar gets 3 and 8.
    if (story)
        _chapterProgressBar->SetProgress(static_cast<float>(story->GetCompletedMissionAmount()),
                                         static_cast<float>(story->Missions().size()));
}

}  // namespace Havrel
