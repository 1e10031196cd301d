/*
 * Keeps the sound device's queue filled. Feed is called once a frame and renders just what is
 * missing up to SamplesAhead, 48000 * 70 / 1000 = 3360 samples.
 */
#include "engine/window/Speaker.h"

#include <SDL.h>

namespace Ostrel {

namespace {

constexpr int SamplesPerSecond = 48000;
/// More would be heard as a delay, less as crackling whenever a frame is slow.
constexpr std::size_t SamplesAhead = SamplesPerSecond * 70 / 1000;

}  // namespace

Speaker::Speaker() : _renderer(SamplesPerSecond) {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
    const SDL_AudioSpec format{
        .freq = SamplesPerSecond, .format = AUDIO_F32SYS, .channels = 1, .samples = 512};
    // Without a callback the device plays what is queued. It opens paused, so it has to be
    // started.
    _device = SDL_OpenAudioDevice(nullptr, false, &format, nullptr, 0);
    if (_device) SDL_PauseAudioDevice(_device, false);
}

Speaker::~Speaker() {
    if (_device) SDL_CloseAudioDevice(_device);
}

void Speaker::Feed() {
    if (!_device) return;
    const std::size_t queued = SDL_GetQueuedAudioSize(_device) / sizeof(float);
    if (queued >= SamplesAhead) return;
    // With 1000 samples still queued, 2360 are rendered.
    _samples.resize(SamplesAhead - queued);
    _renderer.Render(_samples);
    SDL_QueueAudio(_device, _samples.data(), static_cast<Uint32>(_samples.size() * sizeof(float)));
}

}  // namespace Ostrel
