/*
 * Turns the plays of all enabled sources into blocks of samples. Each block first brings the
 * voices in line with the sources, then adds every voice to a cleared buffer and limits the sum.
 * Voices count their own samples, and the clock serves only to place new ones.
 */
#include "engine/audio/AudioRenderer.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioScene.h"
#include "engine/audio/AudioSource.h"
#include "engine/loop/LoopLocal.h"

namespace Ostrel {

namespace {

/// How far the device's clock may stray from that of the frames before it is set again.
constexpr double MostDrift = 0.15;

/// Leaves quiet samples as they are, and bends loud ones so that they stay in range without crackling.
float Limit(float sample) noexcept {
    constexpr float knee = 0.7f;
    const float beyond = std::abs(sample) - knee;
    // The curve leaves the knee with a slope of 1, so there is no kink. A sample of 1 becomes 0.7
    // + 0.3 * tanh(1), about 0.93.
    return beyond <= 0 ? sample : std::copysign(knee + (1 - knee) * std::tanh(beyond / (1 - knee)), sample);
}

}  // namespace

AudioRenderer::AudioRenderer(int samplesPerSecond) : _rate(samplesPerSecond) {}

void AudioRenderer::Render(std::span<float> samples) {
    if (std::abs(_time - AudioSource::Clock()) > MostDrift) _time = AudioSource::Clock();
    FollowSources();

    std::ranges::fill(samples, 0.0f);
    for (Voice& voice : _voices)
        Mix(voice, samples);
    const bool isHeard = LoopLocal<AudioScene>().Listeners > 0;
    for (float& sample : samples)
        sample = isHeard ? Limit(sample) : 0;
    _time += static_cast<double>(samples.size()) / _rate;
}

void AudioRenderer::FollowSources() {
    // Stopping resets the number and playing again draws a new one, so either drops the old voice.
    // A pause keeps both.
    std::erase_if(_voices, [](const Voice& voice) {
        return !voice.Source || voice.Source->_play.Number != voice.Play;
    });
    for (const Ref<AudioSource>& source : LoopLocal<AudioScene>().Enabled) {
        if (!source || !source->IsPlaying()) continue;
        const auto& play = source->_play;
        if (std::ranges::find(_voices, play.Number, &Voice::Play) != _voices.end()) continue;
        const bool isScheduled = play.Since > AudioSource::Clock();
        // A start 0.5 seconds ahead at 48000 samples per second waits 24000 samples. The
        // renderer's time may run a little ahead of the clock, hence the lower bound of zero
        // below.
        const std::int64_t delay = isScheduled ? std::llround((play.Since - _time) * _rate) : 0;
        _voices.push_back({source, play.Number, std::max<std::int64_t>(delay, 0), play.From});
    }
}

void AudioRenderer::Mix(Voice& voice, std::span<float> samples) const {
    const AudioSource& source = *voice.Source;
    const double step = source.Pitch() / _rate;
    // Neither the delay nor the position moves here, so a paused voice goes on where it was. It
    // also keeps a step of zero out of the division below.
    if (source._play.IsPaused || step <= 0) return;

    const std::int64_t skipped = std::min(voice.Delay, std::ssize(samples));
    voice.Delay -= skipped;
    samples = samples.subspan(static_cast<std::size_t>(skipped));

    const AudioClip& clip = *source._play.Clip;
    const float gain = source.Volume * (source.Output ? source.Output->Gain() : 1);
    while (!samples.empty() && voice.Position < clip.Length()) {
        // Rounded up, so the last sample may step past the end; a loop carries that excess into
        // its next round.
        const double left = std::ceil((clip.Length() - voice.Position) / step);
        const auto count = static_cast<std::size_t>(std::min(left, static_cast<double>(samples.size())));
        // A silent voice still advances, and is at the right place when its volume returns.
        if (gain > 0) clip.Mix(samples.first(count), voice.Position, step, gain);
        samples = samples.subspan(count);
        voice.Position += static_cast<double>(count) * step;
        if (source.Loops) voice.Position = std::fmod(voice.Position, clip.Length());
    }
}

}  // namespace Ostrel
