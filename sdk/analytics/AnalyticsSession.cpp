/*
 * Turns the app's start, pauses, resumes and age state changes into sessions and events.
 * AppBackground notes when a stretch in the foreground ended; AppForeground lets CheckSession
 * decide whether the pause ended the session, and then reports the return. A change of the age
 * state goes through the same two methods, with a new session forced in between. Events are filled
 * in callbacks that SendEvent runs, so an exception there costs the event and doesn't reach the
 * caller.
 */
#include "sdk/analytics/AnalyticsSession.h"

#include <algorithm>

#include "sdk/analytics/settings/AnalyticsPrefs.h"
#include "sdk/analytics/upload/AnalyticsSender.h"
#include "sdk/common/injection/CommonInjector.h"
#include "sdk/events/AppBackgrounded.h"
#include "sdk/events/AppForegroundedAndInit.h"
#include "sdk/events/AppInit.h"
#include "sdk/events/ItemAction.h"
#include "sdk/futures/CommonAppBehavior.h"
#include "sdk/identity/CoppaService.h"
#include "support/text/Text.h"
#include "support/time/WallClock.h"

namespace Talvera {
namespace {

constexpr Logger SessionLog(AnalyticsPrefs::EventLogCategory);

TextMap WithSdkVersions(TextMap versions, const LibraryBuildInfo& libraries) {
    for (const auto& [key, library] : libraries.Get())
        versions.Set(ReplaceAll(library.Name, ".", "_"), library.Version);
    return versions;
}

// The limit is 2,147,483,647 ms, nearly 25 days. Beyond it the throw leaves AppBackground's fill
// callback, and SendEvent logs and drops the event.
std::int32_t ToDuration(std::int64_t milliseconds) {
    if (!std::in_range<std::int32_t>(milliseconds))
        throw OverflowException("The session has lasted too long.");
    return static_cast<std::int32_t>(milliseconds);
}

}  // namespace

AnalyticsSession::AnalyticsSession(const CommonInjector& common, const AnalyticsSettings& settings,
                                   const HostCallbacks& callbacks, Pipeline pipeline, CoppaService& coppa)
    : _common(common),
      _settings(settings),
      _callbacks(callbacks),
      _pipeline(pipeline),
      _libraryVersions(WithSdkVersions(settings.LibraryVersions, *common.LibraryBuildInfo)) {
    // Before the handler runs: the first thing that it does is to box what earlier runs have left.
    _pipeline.Sender.MaskIpAddress = coppa.CoppaState().Type == CoppaType::UnderAge;
    coppa.AddStateChangeHandler(Bind<&AnalyticsSession::SetCoppa>(this));
    // Needed before the first event, whose envelope takes the SessionUuid set here. As
    // _needsNewSession starts as true, this begins a session.
    CheckSession();
    // In legacy mode all of AppInitialize runs now and no AppInit event is sent. Otherwise
    // LoadStart goes here, and LoadEnd from AppInitialize.
    settings.LegacyAppInit ? AppInitialize() : SendAppInit(Events::AppInitTimeline::LoadStart);

    CommonAppBehavior& app = *common.CommonAppBehavior;
    app.OnUpdate += {this, [this] { _latestFrame = WallClock::NowMs(); }};
    app.OnPause += Bind<&AnalyticsSession::AppBackground>(this);
    app.OnResume += Bind<&AnalyticsSession::AppForeground>(this);
    if (app.IsPaused()) AppBackground();
}

void AnalyticsSession::AppInitialize() {
    // The flag has to be set before AppForeground, which returns while it is false.
    if (std::exchange(_isAppInitialized, true)) {
        if (_isForegroundUnreported) SendForegrounded();
        return;
    }
    AppForeground();
    // The balances that all later changes start from.
    Events::ItemAction baseline{.Action = Events::Action::NoChange};
    _pipeline.Avro.Send(baseline);
    if (!_settings.LegacyAppInit) SendAppInit(Events::AppInitTimeline::LoadEnd);
}

void AnalyticsSession::AppForeground() {
    // Before initialisation the first test settles it, so _isBackgrounded stays true and
    // AppInitialize can still get past here.
    if (!_isAppInitialized || !std::exchange(_isBackgrounded, false)) return;
    CheckSession();
    SendForegrounded();
}

void AnalyticsSession::AppBackground() {
    // _isBackgrounded starts as true, so it counts only after initialisation; an earlier pause is
    // still reported.
    if (_isAppInitialized && _isBackgrounded) return;
    _isBackgrounded = true;
    _isForegroundUnreported = false;
    // A computer tells of its sleep only when it has woken.
    const std::int64_t end = std::max(_latestFrame, _foregroundSince);
    // Duration and timeout both count from this end. In the foreground since 1,000 with a last
    // frame at 6,000, the stretch lasted 5,000 ms; with no frame since 1,000, it lasted 0.
    _backgroundedAt = end;
    if (!_isAppInitialized) {
        SessionLog.Warn(
            "App was backgrounded before AppInitialized() was called! This can happen under normal "
            "circumstances "
            "but also could be an indication that the game is not calling AppInialized().");
    }
    const AnalyticsCallbacks& game = _isAppInitialized ? *_callbacks : AnalyticsCallbacks::WithoutGame();
    Events::AppBackgrounded event;
    _pipeline.Avro.SendEvent(event, [&] {
        _pipeline.Avro.FillContext(event, game);
        FillDevice(event, game);
        event.CustomData = game.SessionEndCustomData();
        event.SessionDurationMS = ToDuration(end - _foregroundSince);
    });
}

void AnalyticsSession::SetCoppa(const CoppaState& state) {
    // What was recorded so far goes under the former state, and in the former session.
    if (!_isBackgrounded) AppBackground();
    _pipeline.Sender.PrepareMessageBox();
    _pipeline.Ids.SetCoppa(state.CoppaId);
    _pipeline.Sender.MaskIpAddress = state.CoppaId.has_value();
    _needsNewSession = true;
    // Before initialisation this returns at once, and _needsNewSession waits for the next
    // CheckSession.
    AppForeground();
}

void AnalyticsSession::CheckSession() {
    _foregroundSince = WallClock::NowMs();
    const std::optional<std::int64_t> backgroundedAt = std::exchange(_backgroundedAt, std::nullopt);
    // Only a longer pause counts: with a timeout of 60,000 ms, one of 60,000 keeps the session and
    // one of 60,001 ends it.
    const bool hasTimedOut =
        backgroundedAt && _foregroundSince - *backgroundedAt > _settings.SessionTimeoutMs;
    // The exchange stands first so that the request is used up even if the pause has timed out
    // too; else the next return would begin yet another session.
    if (!std::exchange(_needsNewSession, false) && !hasTimedOut) return;

    const Events::UUID session = Events::UUID::Create();
    const std::optional<Events::UUID> former = std::exchange(_pipeline.Avro.SessionUuid, session);
    if (former) SessionLog.Debug("Ending session {}", former->ToString());
    // Comes after SessionUuid is replaced, so that status handlers find the new session there.
    _pipeline.Status.Set(former ? AnalyticsStatusSession::Changed : AnalyticsStatusSession::Initial);
    SessionLog.Debug("Starting session {}", session.ToString());
}

void AnalyticsSession::SendAppInit(Events::AppInitTimeline timeline) {
    Events::AppInit event{.Timeline = timeline};
    _pipeline.Avro.SendEvent(event, [&] { event.CustomData = _callbacks->SessionStartCustomData(); });
}

void AnalyticsSession::SendForegrounded() {
    // Without a game to ask, the event is owed until AppInitialize is called again; AppBackground
    // cancels the debt.
    _isForegroundUnreported = !_callbacks.AreThere();
    if (_isForegroundUnreported) return;
    Events::AppForegroundedAndInit event;
    _pipeline.Avro.SendEvent(event, [&] {
        _pipeline.Avro.FillContext(event, *_callbacks);
        FillDevice(event, *_callbacks);
        event.CustomData = _callbacks->SessionStartCustomData();
    });
}

template <class T>
void AnalyticsSession::FillDevice(T& event, const AnalyticsCallbacks& game) const {
    const CommonSettings& settings = _common.CommonSettings;
    event.CurrentTZOffsetMinutes =
        static_cast<std::int32_t>(settings.TimezoneOffset / std::chrono::minutes(1));
    event.DeviceFamily = settings.DeviceFamily;
    event.DeviceModel = settings.DeviceModel;
    event.Os = settings.OsVersion;
    event.Locale = settings.ApplicationLocale().Name();
    event.Connection = game.ConnectionType();
    event.LibraryVersions = _libraryVersions;
}

}  // namespace Talvera
