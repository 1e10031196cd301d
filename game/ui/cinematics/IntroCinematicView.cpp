/*
 * Builds and plays the opening film, keeping a video, its sound and a captioned timeline together.
 * Initialize prepares the video, Play fades in and starts all three, and a marker early in the
 * timeline holds them back while the video isn't ready. Two watchdog coroutines end a showing that
 * hangs. A skip, an error, a watchdog and the timeline's stop all meet in OnVideoComplete, where
 * the playback state lets only the first one through to the fade-out and the callback.
 */
#include "game/ui/cinematics/IntroCinematicView.h"

#include <fmt/format.h>
#include <utility>

#include "client-kit/sound/HvSoundController.h"
#include "data/logging/HvLogger.h"
#include "engine/application/Application.h"
#include "engine/textures/RenderTexture.h"
#include "engine/ui/SortingLayer.h"
#include "engine/ui/input/HitArea.h"
#include "engine/video/VideoClip.h"
#include "game/ui/cinematics/CaptionedFilm.h"
#include "game/ui/widgets/builder/Builder.h"
#include "runtime-kit/hook/RuntimeHook.h"
#include "runtime-kit/injection/RootServices.h"

namespace Havrel {

void IntroCinematicView::Build(Builder<IntroCinematicView>& ui) {
    ui.Backdrop("panel fill=#000 radius=0").With<HitArea>();
    const auto screen = ui.Area("Film").Cover().With<RawImage>();
    ui->_screen = screen;
    // There is no real film yet: a painted one lies over the card that the player shows in its place.
    const auto view = screen.Backdrop("backdrop harbor sky=#1E1030,#7A2430,#FF8A3C ground=#4A2230").Cover(60);
    view->SetCrops(true, {0.5f, 0.7f});  // at the horizon
    const auto captions =
        screen.Overlay("Captions").Height(420).Pin(Align::Stretch, Align::End).Pad(80, Space::Large);
    captions.Backdrop("panel fill=#000 radius=0");
    // It darkens them all: if they faded themselves, each would show what it covers.
    const auto dark = screen.Area("Dark").Cover();
    dark.Backdrop("panel fill=#000 radius=0");
    // Both clips move the black cover, not the film: FadeIn takes it from opaque to clear. The
    // transitions wait for the same FadeSeconds.
    ui->_fade = ui.Clip(ClipBuilder("FadeIn", FadeSeconds).Alpha(dark, {1, 0}))
                    .Clip(ClipBuilder("FadeOut", FadeSeconds).Alpha(dark, {0, 1}));
    // Not part of the film's area, so the skip button can be used while that area is still hidden.
    const auto front = ui.Hud(SortingLayer::Popups).Pad(Space::Large);
    ui->_spinner = front.Spinner().Hidden();
    ui->_skipButton = front.TextButton("Skip", "IDS_CINEMATIC_SKIP_BTN")
                          .AlignX(Align::End)
                          .AlignY(Align::End)
                          .OnClick(&IntroCinematicView::OnSkipButtonClicked);

    ui->_audioSource = ui;
    ui->_videoPlayer = ui;
    ui->_playableDirector = ui;
    static constexpr std::string_view Captions[] = {"IDS_CINEMATIC_INTRO_1", "IDS_CINEMATIC_INTRO_2"};
    TimelineAsset& timeline = DirectCaptionedFilm(*ui->_playableDirector, view, captions, Captions);
    timeline.Markers.push_back(std::make_shared<TimelineMarker>());
    // Just after the start, so that OnTimelineMarker finds out about an unprepared video before
    // much of the timeline has run.
    timeline.Markers.back()->Time = 0.1;
    // Comes after the captions because they settle the duration. For a timeline of 20 seconds the
    // text is "20 Night over Verrowick".
    ui->_videoPlayer->Clip = VideoClip::Read(fmt::format("{} Night over Verrowick", timeline.Duration));
}

void IntroCinematicView::OnCreated() {
    _playableDirector->Stopped += Bind<&IntroCinematicView::OnTimelineStopped>(this);
    _playableDirector->MarkerReached += Bind<&IntroCinematicView::OnTimelineMarker>(this);
    _videoPlayer->Started += Bind<&IntroCinematicView::OnVideoStarted>(this);
    _videoPlayer->PrepareCompleted += Bind<&IntroCinematicView::PrepareComplete>(this);
    _videoPlayer->ErrorReceived += Bind<&IntroCinematicView::ErrorReceived>(this);
}

void IntroCinematicView::Initialize(Handler<> onVideoCompleteCallback, Handler<> onFadeInDoneCallback,
                                    Handler<> videoPreloadedCallback, bool featureFlag) {
    _onVideoCompleteCallback = std::move(onVideoCompleteCallback);
    _fadeInDoneCallback = std::move(onFadeInDoneCallback);
    _videoPreloadedCallback = std::move(videoPreloadedCallback);
    // Opens the way for Play and for an ending, both of which are refused in the Completed state.
    _playbackState = PlaybackState::Initialized;
    Activate(_screen, false);
    Activate(_spinner, false);
    // Ends by the usual path, so the completion callback still comes, after the fade-out's wait.
    // The other two callbacks don't run.
    if (!featureFlag) return OnVideoComplete();

    _skipButton->SetInteractable(true);
    // The player draws into this texture and the screen shows it. PlayTransitionOut lets go of it
    // on both sides.
    _videoPlayer->TargetTexture = std::make_shared<RenderTexture>(540, 960);
    _screen->SetTexture(_videoPlayer->TargetTexture);
    if (_videoPlayer->Clip) {
        HvLogger::LogHvInfo(fmt::format("Playing Video Clip: '{}'", _videoPlayer->Clip->Title));
    } else {
        _videoPlayer->Url = (std::filesystem::path(Application::DataPath()) / _videoPlayer->Url).string();
        HvLogger::LogHvInfo(fmt::format("Playing Video Url: '{}'", _videoPlayer->Url));
    }
    _videoPlayer->Prepare();
}

void IntroCinematicView::Play() {
    // Does nothing before Initialize, once the film has started, or after it has ended.
    if (_playbackState != PlaybackState::Initialized) return;
    Application::Options().KeepsScreenAwake = true;
    _transitionCoroutine = RuntimeHook::StartCoroutine(PlayTransitionIn());
}

Routine IntroCinematicView::PlayTransitionIn() {
    Activate(_screen);
    _fade->Play("FadeIn");
    co_yield WaitForSeconds(FadeSeconds);

    _fadeInDoneCallback();
    // The music stops only after the fade-in, so a skip during the fade leaves it playing.
    RootServices::Get<HvSoundController>()->StopMusic(true);
    HvLogger::LogHvInfo(fmt::format("Starting Director. Video isPrepared: {}",
                                    _videoPlayer->IsPrepared() ? "True" : "False"));
    _playableDirector->Play();
    _videoPlayer->Play();
    _audioSource->Play();
    _playbackState = PlaybackState::Started;
    const auto seconds = static_cast<float>(_playableDirector->Duration());
    // The margin covers a full wait at the marker: a timeline of 20 seconds gets 27, and a pause
    // of up to 6 seconds still fits in.
    _directorStuckCoroutine =
        StartCoroutine(AutoSkipIfStuck(seconds + MaxEmbeddedVideoAllowedBufferingTime + 1));
}

void IntroCinematicView::OnTimelineMarker(TimelineDirector& director, const TimelineMarker&) {
    // A prepared video needs no wait. Otherwise timeline and sound stop together, so that they
    // stay in step, until PrepareComplete resumes them or the watchdog gives up after 6 seconds.
    if (_videoPlayer->IsPrepared()) return;
    HvLogger::LogHvWarning("Reached timeline marker but video is not prepared yet, pausing.");
    director.Pause();
    _audioSource->Pause();
    Activate(_spinner);
    _preloadStuckCoroutine = StartCoroutine(AutoSkipIfStuck(MaxEmbeddedVideoAllowedBufferingTime));
}

void IntroCinematicView::PrepareComplete() {
    // Runs as soon as the video is ready, even if Play hasn't been called yet.
    _videoPreloadedCallback();
    LogAt("PrepareComplete");
    Activate(_spinner, false);
    StopCoroutine(_preloadStuckCoroutine);
    // During the fade-in nothing has been started, so there is nothing to resume: PlayTransitionIn
    // starts it all later. After the end, nothing may start again.
    if (_playbackState != PlaybackState::Started) return;
    _playableDirector->Resume();
    _audioSource->Resume();
    LogAt("Resuming director playback");
}

void IntroCinematicView::OnVideoStarted() const {
    LogAt("OnVideoStarted");
    if (!_videoPlayer->IsPrepared()) LogAt("Video playback started but video was not fully prepared");
}

void IntroCinematicView::ErrorReceived(const std::string& message) {
    if (_playbackState == PlaybackState::Completed) return;
    // Preparation may have failed, so whoever waits for the preloading is released here as well.
    _videoPreloadedCallback();
    HvLogger::LogHvError("VideoPlayer ErrorReceived: " + message);
    OnVideoComplete();
}

void IntroCinematicView::OnSkipButtonClicked() {
    LogAt("OnSkipButtonClicked");
    OnVideoComplete();
}

// Waits and then ends the film, unless StopWatchdogs or PrepareComplete has stopped it by then.
Routine IntroCinematicView::AutoSkipIfStuck(float seconds) {
    co_yield WaitForSeconds(seconds);
    HvLogger::LogHvError(fmt::format("Video playback was stuck for {}s, skipping.", seconds));
    OnVideoComplete();
}

void IntroCinematicView::OnVideoComplete() {
    // Sets the state and tests the old one in a single step. Stopping the player or a second tap
    // on skip can therefore not begin another fade-out.
    if (std::exchange(_playbackState, PlaybackState::Completed) == PlaybackState::Completed) return;
    HvLogger::LogHvInfo("OnVideoComplete");
    Application::Options().KeepsScreenAwake = false;
    _skipButton->SetInteractable(false);
    _videoPlayer->Stop();
    StopWatchdogs();
    // A skip during the fade must not be followed by the film's start.
    RuntimeHook::StopCoroutine(_transitionCoroutine);
    // Takes the place of the fade-in in the same field, so DoLeaveView can stop whichever of them
    // is running.
    _transitionCoroutine = RuntimeHook::StartCoroutine(PlayTransitionOut());
}

Routine IntroCinematicView::PlayTransitionOut() {
    _fade->Play("FadeOut");
    co_yield WaitForSeconds(FadeSeconds);
    Activate(_screen, false);
    _screen->SetTexture(nullptr);
    _videoPlayer->TargetTexture = nullptr;
    // Last, because the handler closes the popup from this callback. It is emptied first so that
    // it can't run twice.
    std::exchange(static_cast<Handler<>&>(_onVideoCompleteCallback), {})();
}

Routine IntroCinematicView::DoLeaveView() {
    // Events that arrive while the popup leaves now end at the check in OnVideoComplete. The popup
    // may also leave without having passed through there, so the screen setting and the coroutines
    // are dealt with here too.
    _playbackState = PlaybackState::Completed;
    Application::Options().KeepsScreenAwake = false;
    RuntimeHook::StopCoroutine(_transitionCoroutine);
    StopWatchdogs();
    co_return;
}

void IntroCinematicView::StopWatchdogs() {
    StopCoroutine(_directorStuckCoroutine);
    StopCoroutine(_preloadStuckCoroutine);
}

void IntroCinematicView::LogAt(std::string_view what) const {
    HvLogger::LogHvInfo(fmt::format("{} Time:{}s", what, _playableDirector->Time()));
}

}  // namespace Havrel
