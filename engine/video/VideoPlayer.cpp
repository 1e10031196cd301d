#include "engine/video/VideoPlayer.h"

#include <algorithm>
#include <cmath>
#include <fmt/core.h>
#include <utility>

#include "engine/art/PaintCard.h"
#include "engine/files/ReadFile.h"
#include "engine/loop/Time.h"
#include "engine/textures/RenderTexture.h"
#include "engine/video/VideoClip.h"
#include "engine/web/WebRequest.h"

namespace Ostrel {

void VideoPlayer::Prepare() {
    if (IsPrepared() || std::exchange(_play.IsPreparing, true)) return;
    if (!Clip && Url.find("://") != Url.npos) _play.Download = WebRequest::Get(Url).Send();
}

void VideoPlayer::Play() {
    Prepare();
    if (IsPrepared() && _play.Time >= Length()) _play.Time = 0;
    _play.ShallPlay = true;
    _play.IsPaused = false;
}

void VideoPlayer::Pause() {
    _play.ShallPlay = _play.HasStarted = false;
    _play.IsPaused = true;
}

void VideoPlayer::Stop() {
    if (_play.Download) _play.Download->Abort();
    _play = Playback();
}

void VideoPlayer::SetTime(double seconds) {
    _play.Time = seconds > 0 ? seconds : 0;
    if (IsPrepared()) _play.Time = std::min(_play.Time, Length());
}

double VideoPlayer::Length() const noexcept { return _play.Video ? _play.Video->Length : 0; }

void VideoPlayer::SetDirectAudioVolume(std::size_t track, float volume) {
    if (track >= _volumes.size()) _volumes.resize(track + 1, 1);
    _volumes[track] = volume;
}

void VideoPlayer::OnEnabled() {
    if (PlaysOnActivation) Play();
}

void VideoPlayer::OnUpdate() {
    if (_play.IsPreparing) {
        if (!_play.Download || _play.Download->IsDone()) FinishPreparing();
    } else if (IsPlaying()) {
        if (!std::exchange(_play.HasStarted, true)) Started();
        if (IsPlaying()) Advance();
    }
    if (IsPrepared()) ShowCard();
}

void VideoPlayer::FinishPreparing() {
    try {
        _play.Video = Open();
    } catch (const Exception& failure) {
        Stop();
        return ErrorReceived(fmt::format("Can't play '{}': {}", Url, failure.what()));
    }
    _play.IsPreparing = false;
    _play.Download = nullptr;
    SetTime(_play.Time);
    PrepareCompleted();
}

std::shared_ptr<const VideoClip> VideoPlayer::Open() const {
    if (Clip) return Clip;
    if (const auto& download = _play.Download) {
        if (download->Result() != WebResult::Success) throw IOException(download->Error());
        return VideoClip::Read(download->Data());
    }
    const auto text = ReadFile(Url);
    if (!text) throw IOException("There is no such file.");
    return VideoClip::Read(*text);
}

void VideoPlayer::Advance() {
    const bool isExternal = TimeReference == VideoTimeReference::External;
    const double before = _play.Time;
    const double time = std::max(isExternal ? ExternalReferenceTime * PlaybackSpeed
                                            : before + Ostrel::Time::RealFrameTime() * PlaybackSpeed,
                                 0.0);
    if (Loops) {
        _play.Time = std::fmod(time, Length());
        if (isExternal ? _play.Time < before : time >= Length()) Ended();
    } else if (Ostrel::Time::HasCome(Length(), time)) {
        _play.Time = Length();
        _play.ShallPlay = _play.HasStarted = false;
        Ended();
    } else {
        _play.Time = time;
    }
}

void VideoPlayer::ShowCard() {
    // Painting takes long, so the bar moves in steps.
    constexpr float steps = 100;
    const auto step = static_cast<int>(steps * _play.Time / Length());
    if (!TargetTexture || std::exchange(_play.ShownStep, step) == step) return;
    TargetTexture->SetPicture(PaintCard(TargetTexture->Width(), TargetTexture->Height(), _play.Video->Title,
                                        static_cast<float>(step) / steps));
}

}  // namespace Ostrel
