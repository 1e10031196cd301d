/*
 * Lets sounds through by layer and lends each one a pooled source for as long as it plays. Play
 * checks the layer, repeats and room, Begin borrows the source and lists the sound, and Update
 * collects what is over each frame and gives the source back. The link to its layer is what makes
 * a sound count: cutting it frees the place at once, while the source stays lent until the next
 * collection. The music fades work on the same list.
 */
#include "client-kit/sound/SoundController.h"

#include <algorithm>
#include <fmt/core.h>

#include "engine/audio/AudioListener.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Instantiate.h"
#include "runtime-kit/hook/RuntimeHook.h"

namespace Brannoc {

namespace {

constexpr int PooledAtFirst = 8;

// Sounds are matched to layers by address, so each uid must lead back to its own layer; a second
// layer with the same uid would never be found.
std::shared_ptr<const SoundSettings> Checked(std::shared_ptr<const SoundSettings> settings) {
    ThrowIfNull(settings, "settings");
    for (const SoundSettings::Layer& layer : settings->Layers) {
        if (settings->GetLayerByUid(layer.LayerUid) == &layer) continue;
        throw ArgumentException(fmt::format("Two sound layers have the uid '{}'.", layer.LayerUid),
                                "settings");
    }
    return settings;
}

GameObject* CreateRoot() {
    GameObject* const root = GameObject::Create("SoundController");
    root->SurviveSceneLoads();
    GameObject::Create("AudioListener", root->GetTransform())->AddComponent<AudioListener>();
    return root;
}

void UnPoolAudioSource(const Ref<AudioSource>& source) { source->SetName("AudioSource-Active"); }

void PoolAudioSource(const Ref<AudioSource>& source) {
    source->Stop();
    source->Clip = nullptr;
    source->SetName("AudioSource-Pooled");
}

}  // namespace

// The members are built in the order of their declaration, which matters here: the source pool's
// factory copies the template below the root, and the virtual sources are given the source pool.
SoundController::SoundController(std::shared_ptr<const SoundSettings> settings)
    : _soundSettings(Checked(std::move(settings))),
      _musicLayer(_soundSettings->GetLayerByName(MusicLayerName)),
      _audioSourceRoot(CreateRoot()),
      _audioSourceTemplate(GameObject::Create("AudioSource-Template", _audioSourceRoot->GetTransform())
                               ->AddComponent<AudioSource>()),
      _audioSourcePool([this] { return CreateNewAudioSource(); }, UnPoolAudioSource, PoolAudioSource,
                       PooledAtFirst),
      _virtualAudioSourcePool([this] { return std::make_unique<VirtualAudioSource>(_audioSourcePool); }, {},
                              [](const auto& source) { source->Teardown(); }, PooledAtFirst) {
    RuntimeHook::OnUpdate += Bind<&SoundController::Update>(this);
}

// The sources go back to their pool before the root that they hang below is destroyed.
SoundController::~SoundController() {
    StopAllPlayingSounds();
    Destroy(_audioSourceRoot);
}

std::shared_ptr<PlayingSound> SoundController::Play(const SoundPtr& asset) {
    const auto sound = std::make_shared<PlayingSound>(asset);
    if (!asset || asset->Variations.empty() || !_audioSourceRoot) return sound;
    const Layer* const layer = _soundSettings->GetLayerByUid(asset->Layer);
    if (!layer) throw KeyNotFoundException(fmt::format("There is no sound layer '{}'.", asset->Layer));

    // A sound that was stopped to make room has lost its layer and doesn't block a new start.
    const bool hasJustBegun = std::ranges::any_of(_playingSounds, [&](const auto& other) {
        return other->_layer == layer && other->Asset() == asset && !other->IsHalfwayDonePlaying();
    });
    if (!hasJustBegun && MakeRoom(*layer, *asset)) Begin(sound, *layer).SetupSound(*layer, *asset);
    return sound;
}

void SoundController::StopSpecificSound(const SoundPtr& soundAsset) {
    const auto found = std::ranges::find_if(
        _playingSounds, [&](const auto& sound) { return sound->_layer && sound->Asset() == soundAsset; });
    // Update gives the source back later; losing the layer already keeps a second call from
    // finding the same instance again.
    if (found == _playingSounds.end()) return;
    (*found)->_layer = nullptr;
    (*found)->Stop();
}

void SoundController::StopLayerPlayingSounds(std::string_view layerName) {
    const Layer* const layer = _soundSettings->GetLayerByName(layerName);
    if (layer) Collect([layer](const PlayingSound& sound) { return sound._layer == layer; });
}

void SoundController::StopAllPlayingSounds() {
    Collect([](const PlayingSound&) { return true; });
}

void SoundController::Update() {
    Collect([](const PlayingSound& sound) { return sound.IsDonePlaying(); });
}

Ref<AudioSource> SoundController::CreateNewAudioSource() const {
    AudioSource* const source = Instantiate(_audioSourceTemplate.Get(), _audioSourceRoot->GetTransform());
    source->SetName("AudioSource-New");
    return source;
}

// A limit of 0 or less means none.
bool SoundController::IsFull(const Layer& layer) const {
    return layer.MaxConcurrentSounds > 0 &&
           std::ranges::count(_playingSounds, &layer, &PlayingSound::_layer) >= layer.MaxConcurrentSounds;
}

bool SoundController::MakeRoom(const Layer& layer, const SoundAsset& asset) {
    if (!IsFull(layer)) return true;
    PlayingSound* lowest = nullptr;
    // On a full layer with the priorities 3, 1 and 1, a new sound of 2 displaces the first 1; a
    // new one of 1 finds nothing lower and is refused.
    for (const auto& sound : _playingSounds) {
        const int toUndercut = lowest ? lowest->Asset()->Priority : asset.Priority;
        if (sound->_layer == &layer && sound->Asset()->Priority < toUndercut) lowest = sound.get();
    }
    if (!lowest) return false;
    lowest->_layer = nullptr;
    lowest->Stop();
    return true;
}

VirtualAudioSource& SoundController::Begin(const std::shared_ptr<PlayingSound>& sound, const Layer& layer) {
    sound->_source = _virtualAudioSourcePool.Get();
    sound->_layer = &layer;
    // Appending keeps the order of start, which decides what counts as the earliest instance.
    _playingSounds.push_back(sound);
    return *sound->_source;
}

}  // namespace Brannoc
