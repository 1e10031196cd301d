/*
 * Declares the popup view of the opening film, whose parts Build wires up and whose player and
 * timeline events OnCreated subscribes to. The owner calls Initialize and then Play. From there
 * the view runs on its events and coroutines until the completion callback, with PlaybackState
 * deciding which calls still count.
 */
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "client-kit/navigation/PopupViewBase.h"
#include "core/events/Handler.h"
#include "core/routines/Routine.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/graphics/RawImage.h"
#include "engine/loop/Coroutine.h"
#include "engine/objects/GameObject.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineDirector.h"
#include "engine/ui/controls/Button.h"
#include "engine/video/VideoPlayer.h"
#include "game/ui/widgets/builder/Wiring.h"

namespace Havrel {

/// The opening film, which plays in step with a timeline and waits at its markers until it is ready.
class IntroCinematicView final : public PopupViewBase {
public:
    // In seconds. It limits the wait at a marker and is also part of the limit for the whole film.
    static constexpr float MaxEmbeddedVideoAllowedBufferingTime = 6;

    static void Build(Builder<IntroCinematicView>& ui);

    /// Begins to prepare the film. Without the feature it ends at once.
    void Initialize(Handler<> onVideoCompleteCallback, Handler<> onFadeInDoneCallback,
                    Handler<> videoPreloadedCallback, bool featureFlag);
    // Has an effect only after Initialize. The film itself starts once the fade-in is over.
    void Play();
    void OnSkipButtonClicked();

    void OnCreated() override;

private:
    // Moves forward within a showing, and may go from Initialized straight to Completed, as with a
    // skip during the fade-in.
    enum class PlaybackState { Initialized, Started, Completed };
    static constexpr float FadeSeconds = 1;

    Routine DoLeaveView() override;
    Routine PlayTransitionIn();
    Routine PlayTransitionOut();
    Routine AutoSkipIfStuck(float seconds);
    void OnTimelineMarker(TimelineDirector& director, const TimelineMarker& marker);
    void OnTimelineStopped(TimelineDirector&) { OnVideoComplete(); }
    void PrepareComplete();
    void OnVideoStarted() const;
    void ErrorReceived(const std::string& message);
    void OnVideoComplete();
    void StopWatchdogs();
    void LogAt(std::string_view what) const;

    Wired<VideoPlayer> _videoPlayer;
    Wired<RawImage> _screen;
    Wired<AudioSource> _audioSource;
    Wired<ClipPlayer> _fade;
    Wired<Button> _skipButton;
    Wired<TimelineDirector> _playableDirector;
    Wired<GameObject> _spinner;

    NotCloned<Handler<>> _onVideoCompleteCallback;
    NotCloned<Handler<>> _fadeInDoneCallback;
    NotCloned<Handler<>> _videoPreloadedCallback;
    // Holds the fade-in or the fade-out, whichever was started last.
    NotCloned<std::shared_ptr<Coroutine>> _transitionCoroutine;
    // Runs from the film's start and gives up some seconds after the timeline should have ended.
    NotCloned<std::shared_ptr<Coroutine>> _directorStuckCoroutine;
    // Runs only while the timeline waits at a marker for the video.
    NotCloned<std::shared_ptr<Coroutine>> _preloadStuckCoroutine;
    // Completed from the outset, so Play and the endings do nothing until Initialize has run.
    PlaybackState _playbackState = PlaybackState::Completed;
};

}  // namespace Havrel
