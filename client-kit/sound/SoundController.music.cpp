/*
 * Changes the music by coroutines that move volumes frame by frame. PlayMusic starts the fade-out
 * of the old music, then the new music, then its fade-in if wanted; while a fade-out runs it only
 * fills the queue, which the fade-out empties at its end. Two flags tell StopFades whether a
 * fade-out or a ducking is running; each is raised by its coroutine and lowered by it or by
 * StopFades. Ducking runs one Fade down and one up over all the music.
 */
#include "client-kit/sound/SoundController.h"

#include <algorithm>
#include <cmath>
#include <fmt/core.h>
#include <utility>

#include "engine/log/Debug.h"
#include "engine/loop/Time.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Brannoc {

namespace {

constexpr float FadeTime = 3;
/// For each of its halves.
constexpr float MusicDuckingFadeTime = 2;
constexpr float LogFadeEffect = 3;

// Rises slowly at first: halfway it is 0.5 * e^-1.5, about 0.11, and it reaches 1 at the end.
float Up(float progress) { return progress * std::exp(LogFadeEffect * (progress - 1)); }
float Down(float progress) { return Up(1 - progress); }

}  // namespace

void SoundController::PlayMusic(SoundPtr introSoundAsset, SoundPtr loopSoundAsset, bool fadeIn,
                                Handler<> fadeDoneCallback) {
    if (!loopSoundAsset || loopSoundAsset->Variations.empty()) return;
    if (introSoundAsset && introSoundAsset->Variations.empty()) introSoundAsset = nullptr;
    if (_fadeOutActive) {
        Debug::Log("Music queued: " + loopSoundAsset->Name());
        _queuedMusic = {std::move(introSoundAsset), std::move(loopSoundAsset), fadeIn};
        return;
    }
    if (IsMusicPLaying({introSoundAsset, loopSoundAsset})) {
        Debug::Log("Cancelled play because music is already playing: " + loopSoundAsset->Name());
        return;
    }
    StopFades();
    // The fade-out has to list the leaving sounds before the new music joins them, or it would
    // fade that out too.
    _fadeOut = RuntimeHook::StartCoroutine(FadeOutMusicsPlaying(std::move(fadeDoneCallback)));
    DoPlayMusic(introSoundAsset, loopSoundAsset);
    if (fadeIn) _fadeIn = RuntimeHook::StartCoroutine(FadeInMusic(introSoundAsset, loopSoundAsset));
}

void SoundController::StopMusic(bool fadeOut, Handler<> fadeDoneCallback) {
    // Read before StopFades, which lowers the flag.
    const bool wasFadingOut = _fadeOutActive;
    StopFades();
    if (wasFadingOut || !fadeOut) return StopLayerPlayingSounds(MusicLayerName);
    RuntimeHook::StartCoroutine(
        FadeOutMusicsPlaying(std::move(fadeDoneCallback)));  // nothing can stop this one
}

void SoundController::PlaySoundWithDuckedMusic(const SoundPtr& soundAsset) {
    _duck = RuntimeHook::StartCoroutine(DuckMusic(soundAsset));
}

bool SoundController::IsMusicPLaying(std::initializer_list<SoundPtr> musicAssets) const {
    return std::ranges::any_of(_playingSounds, [&](const auto& sound) {
        return IsMusic(*sound) && std::ranges::count(musicAssets, sound->Asset()) > 0;
    });
}

bool SoundController::HasMusic() const {
    return std::ranges::any_of(_playingSounds, [this](const auto& sound) { return IsMusic(*sound); });
}

void SoundController::DoPlayMusic(const SoundPtr& intro, const SoundPtr& loop) {
    // Music that is fading out still takes up its place, so the layer needs room for two to pass
    // from one to the next.
    if (!_musicLayer || IsFull(*_musicLayer) || !_audioSourceRoot) return;
    Begin(std::make_shared<PlayingSound>(loop), *_musicLayer)
        .SetupLoopingMusic(*_musicLayer, intro.get(), *loop);
}

void SoundController::ProcessQueuedMusic() {
    const auto queued = std::exchange(_queuedMusic, std::nullopt);
    if (!queued) return;
    Debug::Log("Playing queued music: " + queued->LoopSoundAsset->Name());
    PlayMusic(queued->IntroSoundAsset, queued->LoopSoundAsset, queued->FadeIn);
}

void SoundController::StopFades() {
    RuntimeHook::StopCoroutine(_fadeIn);
    Debug::Log("Music StopFadeIn()");
    // A stopped coroutine never reaches its own last lines, so its flag is lowered here.
    if (std::exchange(_fadeOutActive, false)) {
        RuntimeHook::StopCoroutine(_fadeOut);
        Debug::Log("Music StopFadeOut()");
    }
    if (std::exchange(_duckMusicActive, false)) {
        RuntimeHook::StopCoroutine(_duck);
        Debug::Log("Music StopMusicDucking()");
    }
}

template <class Predicate>
Routine SoundController::Fade(float (*curve)(float progress), float seconds, Predicate isFaded) {
    for (float progress = 0; progress < 1;) {
        // The last step may overshoot: at 1.02, Up gives about 1.08 and Down just under 0, hence
        // the clamp.
        progress += Time::FrameTime() / seconds;
        for (const auto& sound : _playingSounds) {
            if (isFaded(*sound) && !sound->IsDonePlaying())
                sound->SetVolume(std::clamp(curve(progress), 0.0f, 1.0f));
        }
        co_yield NextFrame;
    }
}

Routine SoundController::FadeOutMusicsPlaying(Handler<> fadeDoneCallback) {
    Sounds leaving;
    std::ranges::copy_if(_playingSounds, std::back_inserter(leaving),
                         [this](const auto& sound) { return IsMusic(*sound); });
    // With nothing to fade, the callback isn't called.
    if (leaving.empty()) co_return;
    const auto isLeaving = [&leaving](const PlayingSound& sound) {
        return std::ranges::count(leaving, &sound, &std::shared_ptr<PlayingSound>::get) > 0;
    };

    Debug::Log("Current music fade out starting");
    _fadeOutActive = true;
    co_yield Fade(Down, FadeTime, isLeaving);
    Collect(isLeaving);
    // Music requested by the callback is queued, as the flag is still up, and starts right after.
    fadeDoneCallback();
    // The flag must be down before the queue is read, or PlayMusic would queue the same music
    // again.
    _fadeOutActive = false;
    ProcessQueuedMusic();
}

Routine SoundController::FadeInMusic(SoundPtr introSound, SoundPtr loopSound) {
    if (!HasMusic()) co_return;
    const std::string names =
        fmt::format("(intro={}, loop={}", introSound ? introSound->Name() : "None", loopSound->Name());
    Debug::Log("Music fade in starting " + names);
    // Matching by asset leaves the old music alone, since PlayMusic turns down assets that are
    // already playing.
    co_yield Fade(Up, FadeTime, [&](const PlayingSound& sound) {
        return IsMusic(sound) && (sound.Asset() == introSound || sound.Asset() == loopSound);
    });
    Debug::Log("Music fade in completed " + names);
}

Routine SoundController::DuckMusic(SoundPtr soundAsset) {
    Debug::Log("Current music duck starting");
    _duckMusicActive = true;
    Play(soundAsset);
    // Down and up take 2 seconds each, so the music is back after about 4 even if the sound lasts
    // 10.
    for (const auto curve : {Down, Up}) {
        if (!HasMusic()) break;
        co_yield Fade(curve, MusicDuckingFadeTime,
                      [this](const PlayingSound& sound) { return IsMusic(sound); });
    }
    _duckMusicActive = false;
}

}  // namespace Brannoc
