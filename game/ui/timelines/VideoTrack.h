#pragma once

#include "core/life/Ref.h"
#include "engine/timelines/TimelineTrack.h"
#include "engine/video/VideoPlayer.h"

namespace Havrel {

/// What a play binds to a `VideoPlayableAsset`.
struct VideoBinding {
    Ref<Ostrel::VideoPlayer> VideoPlayer;
    /// None for the main camera.
    Ref<Camera> TargetCamera{};
};

/// Keeps a video at the time of its timeline, and fades picture and sound with its weight.
class VideoPlayableAsset final : public TimelineClip {
public:
    bool Loops = true;
    /// So many seconds before its start the video is prepared.
    double PreloadTime = 0.3;
    /// For a player that plays an address and no clip.
    double VideoLength = 0;
    VideoAspectRatio AspectRatio = VideoAspectRatio::FitHorizontally;
    VideoRenderMode RenderMode = VideoRenderMode::RenderTexture;

    std::unique_ptr<TimelineBehaviour> CreateBehaviour(const TimelineContext& context) const override;

private:
    void InitializeVideoPlayer(VideoPlayer& player, Camera* camera) const;
};

/// Has the videos of its clips ready when their time comes.
class VideoTrack final : public TimelineTrack {
public:
    std::unique_ptr<TimelineMixer> CreateMixer(const TimelineContext& context) const override;
};

}  // namespace Havrel
