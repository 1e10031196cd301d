#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/events/Event.h"
#include "engine/cameras/Camera.h"
#include "engine/objects/Component.h"
#include "engine/objects/Linked.h"
#include "engine/objects/NotCloned.h"

namespace Ostrel {

class RenderTexture;
class VideoClip;
class WebOperation;

enum class VideoRenderMode { CameraFarPlane, CameraNearPlane, RenderTexture };
enum class VideoAspectRatio { NoScaling, FitVertically, FitHorizontally, FitInside, FitOutside, Stretch };
enum class VideoAudioOutput { None, Direct };
enum class VideoTimeReference { FreeRun, External };

/// Plays a clip, or else the file or web address in `Url`, in real time. It shows a card with the title and
/// the progress, and only in its target texture; the settings for cameras and sound are just kept.
class VideoPlayer final : public Component {
public:
    /// Ends with `PrepareCompleted` or `ErrorReceived`, in a later frame.
    void Prepare();
    /// Prepares first where that is needed.
    void Play();
    void Pause();
    /// It has to be prepared again.
    void Stop();

    bool IsPrepared() const noexcept { return _play.Video != nullptr; }
    bool IsPlaying() const noexcept { return IsPrepared() && _play.ShallPlay; }
    bool IsPaused() const noexcept { return _play.IsPaused; }

    /// In seconds. The length is 0 until it is prepared.
    double Time() const noexcept { return _play.Time; }
    void SetTime(double seconds);
    double Length() const noexcept;

    float DirectAudioVolume(std::size_t track) const { return track < _volumes.size() ? _volumes[track] : 1; }
    void SetDirectAudioVolume(std::size_t track, float volume);

    std::shared_ptr<const VideoClip> Clip;
    std::string Url;
    std::shared_ptr<RenderTexture> TargetTexture;
    bool Loops = false;
    bool PlaysOnActivation = false;
    float PlaybackSpeed = 1;
    VideoTimeReference TimeReference = VideoTimeReference::FreeRun;
    /// What its time follows when the reference is external, before the speed is applied.
    double ExternalReferenceTime = 0;

    VideoRenderMode RenderMode = VideoRenderMode::RenderTexture;
    VideoAspectRatio AspectRatio = VideoAspectRatio::FitHorizontally;
    VideoAudioOutput AudioOutput = VideoAudioOutput::Direct;
    Linked<Camera> TargetCamera;
    float TargetCameraAlpha = 1;
    bool WaitsForFirstFrame = true;
    bool SkipsOnDrop = false;

    Event<> PrepareCompleted;
    Event<> Started;
    /// Also each time that it loops.
    Event<> Ended;
    Event<std::string> ErrorReceived;

private:
    struct Playback {
        std::shared_ptr<const VideoClip> Video;
        std::shared_ptr<WebOperation> Download;
        double Time = 0;
        std::optional<int> ShownStep;
        bool IsPreparing = false;
        bool ShallPlay = false;
        bool HasStarted = false;
        bool IsPaused = false;
    };

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }
    void OnUpdate() override;

    void FinishPreparing();
    std::shared_ptr<const VideoClip> Open() const;
    void Advance();
    void ShowCard();

    NotCloned<Playback> _play;
    std::vector<float> _volumes;
};

}  // namespace Ostrel
