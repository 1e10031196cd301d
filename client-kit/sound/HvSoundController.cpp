/*
 * Turns requests by number, by data reference or by asset reference into one kind, the asset
 * reference, and then loads and plays it in a coroutine on RuntimeHook. Numbers are looked up in
 * the manifest that Init fetches, data references are checked first, and a null reference stands
 * for whatever failed there and is dropped. Pooling, layers and fades are left to SoundController.
 */
#include "client-kit/sound/HvSoundController.h"

#include "data/ScriptableObjectDataRef.h"
#include "data/assets/AssetReferences.h"
#include "data/features/Features.h"
#include "data/logging/HvLogger.h"
#include "data/presentation/sounds/SoundsManifest.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Havrel {

namespace {

HvSoundController::Reference ValidOrNone(const HvSoundController::DataReference& sound) {
    return sound && IsValid(*sound) ? HvSoundController::Reference(sound) : nullptr;
}

}  // namespace

HvSoundController::HvSoundController(Ref<IDatabaseService> dbService) : _dbService(std::move(dbService)) {}

void HvSoundController::Init() {
    // Once the manifest is there, a further call does nothing; before that it would ask for it
    // again.
    if (_soundManifest) return;
    AssetManager::GetAsset<SoundsManifest>("SoundsManifest", "audio")
        ->AddFulfilled(
            {this, [this](const AssetPtr<SoundsManifest>& manifest) { _soundManifest = manifest; }});
}

template <class Id>
HvSoundController::Reference HvSoundController::Find(Id id) const {
    return _soundManifest ? _soundManifest->GetBundledReference(id) : nullptr;
}

void HvSoundController::Play(Sound sound, bool duckMusic, SoundType soundType) {
    Play(Find(sound), duckMusic, soundType);
}

void HvSoundController::Play(const Reference& sound, bool duckMusic, SoundType soundType) {
    if (sound.ReferenceIsNull() || !CheckFeatureStatus(soundType)) return;
    RuntimeHook::StartCoroutine(DoPlay(sound, duckMusic));
}

void HvSoundController::Play(const DataReference& sound, bool duckMusic, SoundType soundType) {
    Play(ValidOrNone(sound), duckMusic, soundType);
}

// Playing sounds are compared by asset pointer, so the reference has to be resolved on the spot.
void HvSoundController::Stop(Sound sound) { StopSpecificSound(Find(sound).LoadSync()); }

void HvSoundController::PlayMusic(Music loopSound, Music introSound, bool fadeIn) {
    PlayMusic(Find(loopSound), Find(introSound), fadeIn);
}

void HvSoundController::PlayMusic(const Reference& loopSound, const Reference& introSound, bool fadeIn) {
    if (!loopSound.ReferenceIsNull()) RuntimeHook::StartCoroutine(LoadSounds(introSound, loopSound, fadeIn));
}

void HvSoundController::PlayMusic(const DataReference& loopSound, const DataReference& introSound,
                                  bool fadeIn) {
    PlayMusic(ValidOrNone(loopSound), ValidOrNone(introSound), fadeIn);
}

bool HvSoundController::IsMusicPlaying(Music music) const { return IsMusicPLaying({Find(music).LoadSync()}); }

bool HvSoundController::CheckFeatureStatus(SoundType soundType) const {
    // Only voice-overs depend on a feature, and one without data counts as switched off.
    if (soundType != SoundType::VoiceOver) return true;
    const auto feature = PseudoEnumConverter::GetData(PseudoEnums::Feature::VoiceOvers, *_dbService);
    return feature && IsActive(*feature);
}

// The reference is passed by value because the coroutine outlives the call that started it.
Routine HvSoundController::DoPlay(Reference sound, bool duckMusic) {
    HvLogger::LogHvDebug("Playing " + sound.AssetName());
    const auto load = sound.Load();
    co_yield load;
    if (!load->Payload()) co_return;
    if (duckMusic) {
        PlaySoundWithDuckedMusic(load->Payload());
    } else {
        Play(load->Payload());
    }
}

// The intro comes first here, as in SoundController and unlike in the public overloads.
Routine HvSoundController::LoadSounds(Reference introSound, Reference loopSound, bool fadeIn) {
    const auto intro = (introSound.ReferenceIsNull() ? Reference() : introSound).Load();
    co_yield intro;
    const auto loop = loopSound.Load();
    co_yield loop;
    // A loop that failed to load arrives as null, which the base class ignores, so the current
    // music plays on.
    SoundController::PlayMusic(intro->Payload(), loop->Payload(), fadeIn);
}

}  // namespace Havrel
