/*
 * Plays a video in step with a timeline clip. The mixer runs over the clips each frame and has a
 * player prepared shortly before its clip starts; the clip's behaviour then seeks, plays, pauses
 * and fades that player. Preparing has to come first, because playback begins only on a prepared
 * player. The binding supplies the player and perhaps a camera, and without a player no behaviour
 * is made.
 */
#include "game/ui/timelines/VideoTrack.h"

#include <algorithm>
#include <cmath>

#include "data/logging/HvLogger.h"
#include "engine/timelines/TimelineBindings.h"
#include "engine/video/VideoClip.h"

namespace Havrel {

namespace {

class VideoPlayableBehaviour final : public TimelineBehaviour {
public:
    VideoPlayableBehaviour(const VideoPlayableAsset& clip, VideoPlayer& player)
        : _clip(clip), _player(&player) {}

    // The window is open at its early end and closed at the start: with a start of 10 and a
    // preload of 0.3, times above 9.7 up to 10 count. A preload of zero or less leaves the window
    // empty.
    bool IsDueForPreload(double timelineTime) const {
        return _clip.Start - std::max(_clip.PreloadTime, 0.0) < timelineTime && timelineTime <= _clip.Start;
    }

    void PrepareVideo() {
        // The flag is raised only when a preparation really begins, so later frames in the window
        // don't begin another. `OnPlay` lowers it again.
        if (!_player || _player->IsPrepared() || std::exchange(_preparing, true)) return;
        // Keeps the picture invisible until `Fade` applies the clip's weight.
        _player->TargetCameraAlpha = 0;
        _player->SetTime(_clip.ClipIn);
        _player->Prepare();
    }

    void OnPlay(const TimelineFrame& frame) override {
        if (!_player) return;
        if (!_player->IsPrepared()) return HvLogger::LogWarning("Video needs to play but isn't prepared.");
        SyncVideoToPlayable(frame);
        _player->PlaybackSpeed = std::clamp(static_cast<float>(frame.Speed), 0.1f, 10.0f);
        _player->Play();
        _preparing = false;
    }

    void PrepareFrame(const TimelineFrame& frame) override {
        if (!_player) return;
        if (frame.IsPlayback && (_player->Loops || frame.Time < GetClipLength())) {
            _player->TimeReference = VideoTimeReference::External;
            // Also starts a video that wasn't prepared yet when `OnPlay` came.
            if (_player->IsPrepared() && !_player->IsPlaying()) _player->Play();
            _player->ExternalReferenceTime = frame.Time / _player->PlaybackSpeed;
        } else {
            // Reached when the timeline isn't playing or a video that doesn't loop has run out:
            // the player is held still and set to the frame's time.
            _player->TimeReference = VideoTimeReference::FreeRun;
            if (!_player->IsPaused()) _player->Pause();
            SyncVideoToPlayable(frame);
        }
        Fade(frame.Weight);
    }

    void OnPause(const TimelineFrame& frame) override {
        if (_player) frame.Weight > 0 ? _player->Pause() : _player->Stop();
    }

private:
    double GetClipLength() const { return _player->Clip ? _player->Clip->Length : _clip.VideoLength; }

    void SyncVideoToPlayable(const TimelineFrame& frame) const {
        const double length = GetClipLength();
        // For a length of 4, time 10 becomes 2 when looping and 4 otherwise. The length check
        // keeps `fmod` from dividing by zero, which would give NaN.
        _player->SetTime(_player->Loops && length > 0 ? std::fmod(frame.Time, length)
                                                      : std::min(frame.Time, length));
    }

    void Fade(float weight) const {
        _player->TargetCameraAlpha = weight;
        if (_player->AudioOutput != VideoAudioOutput::Direct) return;
        for (int track = 0; track < (_player->Clip ? _player->Clip->AudioTrackCount : 1); ++track)
            _player->SetDirectAudioVolume(static_cast<std::size_t>(track), weight);
    }

    const VideoPlayableAsset& _clip;
    const Ref<VideoPlayer> _player;
    bool _preparing = false;
};

class VideoSchedulerPlayableBehaviour final : public TimelineMixer {
public:
    void PrepareFrame(const TimelineFrame& frame, std::span<const Input> inputs) override {
        for (const Input& input : inputs) {
            auto* const video = dynamic_cast<VideoPlayableBehaviour*>(input.Behaviour);
            if (video && input.Weight <= 0 && video->IsDueForPreload(frame.TimelineTime))
                video->PrepareVideo();
        }
    }
};

}  // namespace

std::unique_ptr<TimelineBehaviour> VideoPlayableAsset::CreateBehaviour(const TimelineContext& context) const {
    const auto* const bound = context.Bindings.Get<VideoBinding>(*this);
    if (!bound || !bound->VideoPlayer) return nullptr;
    InitializeVideoPlayer(*bound->VideoPlayer, bound->TargetCamera ? &*bound->TargetCamera : Camera::Main());
    return std::make_unique<VideoPlayableBehaviour>(*this, *bound->VideoPlayer);
}

void VideoPlayableAsset::InitializeVideoPlayer(VideoPlayer& player, Camera* camera) const {
    player.PlaysOnActivation = player.WaitsForFirstFrame = false;
    player.SkipsOnDrop = true;
    if (RenderMode == VideoRenderMode::CameraNearPlane ||
        (RenderMode == VideoRenderMode::CameraFarPlane && camera))
        player.TargetCamera = camera;
    player.RenderMode = RenderMode;
    player.AspectRatio = AspectRatio;
    player.Loops = Loops;
}

std::unique_ptr<TimelineMixer> VideoTrack::CreateMixer(const TimelineContext&) const {
    return std::make_unique<VideoSchedulerPlayableBehaviour>();
}

}  // namespace Havrel
