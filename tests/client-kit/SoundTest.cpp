/*
 * Steps the game loop by chosen amounts of time and judges the sound controllers by which audio
 * sources play, and how loudly. One fixture feeds the base controller with generated clips of
 * known length, so that fades and endings can be timed. The other asks the game's controller for
 * packaged sounds, which need some frames to load before they are heard.
 */
#include <gmock/gmock.h>
#include <map>

#include "client-kit/sound/HvAudioSource.h"
#include "client-kit/sound/MixerGroupController.h"
#include "data/FeatureData.h"
#include "data/ScriptableObjectDataRef.h"
#include "data/pseudo-enums/PseudoEnumConverter.h"
#include "engine/audio/ReadNotes.h"
#include "engine/objects/FindObjects.h"
#include "runtime-kit/injection/RootServices.h"
#include "tests/client-kit/kit/ClientLoop.h"
#include "tests/data/kit/RecordedReports.h"
#include "tests/data/kit/RecordsInMemory.h"

namespace Havrel {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;
using testing::Pair;

/// The volume of each clip that plays, by its name.
std::map<std::string, float> Heard() {
    // Sources that play the same clip share one entry, so this cannot count instances. The map is
    // sorted by name, with capitals first, and the ordered expectations below rely on that.
    std::map<std::string, float> volumes;
    for (const AudioSource* const source : FindComponents<AudioSource>()) {
        if (source->IsPlaying()) volumes[source->Clip->Name()] = source->Volume;
    }
    return volumes;
}

auto At(const char* name, float volume = 1) { return Pair(name, FloatNear(volume, 1e-4f)); }

class Controller final : public SoundController {
public:
    using SoundController::PlayMusic;
    using SoundController::PlaySoundWithDuckedMusic;
};

class Sounds : public testing::Test {
protected:
    /// It lasts two and a half seconds.
    static std::shared_ptr<SoundAsset> Make(const std::string& name, std::string_view layer = "SFX",
                                            int priority = 0) {
        const auto clip = ReadNotes("bell 1 2.5 C5");
        clip->SetName(name);
        const auto sound =
            SoundAsset::CreateFromClips(std::array<std::shared_ptr<const AudioClip>, 1>{clip}, layer);
        sound->SetName(name);
        sound->Priority = priority;
        // Only music loops. A track made for another layer ends by itself after its 2.5 seconds.
        sound->IsLooping = layer == "Music";
        return sound;
    }

    std::map<std::string, float> After(double seconds) {
        Game.Frames.Step(seconds);
        return Heard();
    }

    // Declared before the player, so the engine exists first and is torn down last.
    ClientLoop Game;
    Controller Player;
};

TEST_F(Sounds, AreNotRepeatedInTheirFirstHalf) {
    const auto ding = Make("ding");
    const auto first = Player.Play(ding);
    // Half of 2.5 seconds is 1.25. At 1.2 the repeat is refused with a handle that is already
    // done; at 1.3 a second instance starts.
    After(1.2);
    EXPECT_TRUE(Player.Play(ding)->IsDonePlaying());
    After(0.1);
    const auto second = Player.Play(ding);
    EXPECT_FALSE(second->IsDonePlaying());

    // This ends the first instance only; the "ding" still heard afterwards is the second one.
    Player.StopSpecificSound(ding);
    EXPECT_TRUE(first->IsDonePlaying());
    EXPECT_THAT(After(0.1), ElementsAre(At("ding")));

    // Its source may serve another sound by now.
    Player.Play(Make("dong"));
    // The handle is stale by now. If it still reached a source, "dong" could drop to half volume
    // or fall silent.
    first->SetVolume(0.5f);
    first->Stop();
    EXPECT_THAT(Heard(), ElementsAre(At("ding"), At("dong")));
}

TEST_F(Sounds, MakeRoomOnAFullLayerOnlyForAHigherPriority) {
    Player.Play(Make("high", "VoiceOver", 6));
    Player.Play(Make("low", "VoiceOver", 5));
    // With 6 and 5 playing, the layer is full. Another 5 is turned away because it does not
    // outrank the lowest, whereas the 7 below replaces the 5 and leaves the 6 alone. The effect is
    // on a different layer and needs no room here.
    Player.Play(Make("equal", "VoiceOver", 5));
    EXPECT_THAT(Heard(), ElementsAre(At("high"), At("low")));
    Player.Play(Make("higher", "VoiceOver", 7));
    Player.Play(Make("effect"));
    EXPECT_THAT(Heard(), ElementsAre(At("effect"), At("high"), At("higher")));
    Player.StopLayerPlayingSounds("VoiceOver");
    EXPECT_THAT(Heard(), ElementsAre(At("effect")));

    const auto stray = Make("stray");
    stray->Layer = "nowhere";
    EXPECT_THROW(Player.Play(stray), KeyNotFoundException);
}

TEST_F(Sounds, CrossFadeAndPlayOnlyTheLatestMusicThatHadToWait) {
    const auto x = Make("X", "Music");
    Player.PlayMusic(nullptr, x);
    // Repeating the current track, passing null or passing an asset without clips leaves X playing
    // at full volume.
    Player.PlayMusic(nullptr, x);
    Player.PlayMusic(nullptr, nullptr);
    Player.PlayMusic(nullptr, std::make_shared<SoundAsset>());
    After(5);
    EXPECT_THAT(After(0), ElementsAre(At("X")));

    // The cross-fade takes three seconds and is not linear: halfway through, both tracks are at
    // 0.1116. B and D arrive during it and have to wait, and D replaces B.
    Player.PlayMusic(nullptr, Make("A", "Music"), true);
    Player.PlayMusic(nullptr, Make("B", "Music"));
    Player.PlayMusic(nullptr, Make("D", "Music"));
    EXPECT_THAT(After(0.75), ElementsAre(At("A", 0.0263f), At("X", 0.3543f)));
    EXPECT_THAT(After(0.75), ElementsAre(At("A", 0.1116f), At("X", 0.1116f)));
    EXPECT_THAT(After(0.75), ElementsAre(At("A", 0.3543f), At("X", 0.0263f)));
    After(0.75);
    // D starts at full volume once the cross-fade is over, while A fades out along the same curve
    // that X followed.
    EXPECT_THAT(After(0.75), ElementsAre(At("A", 0.3543f), At("D")));
    After(3);
    EXPECT_THAT(After(1), ElementsAre(At("D")));
}

TEST_F(Sounds, FreeTheMusicLayerWhateverLayerTheMusicNames) {
    for (const char* name : {"first", "second", "third"}) {
        // Both assets name the SFX layer, so neither loops. The main track follows the intro at
        // 2.5 seconds and is over at 5, before the last check at 5.3. Repeating the round shows
        // that finished music gives its place back.
        Player.PlayMusic(Make("intro"), Make(name));
        EXPECT_THAT(After(2.6), testing::UnorderedElementsAre(At(name), At("intro")));
        EXPECT_THAT(After(0.2), ElementsAre(At(name)));
        EXPECT_THAT(After(2.5), IsEmpty());
    }
    EXPECT_THAT(Game.Log.Messages, Contains("Playing music loop in 2.5 seconds: third"));
}

TEST_F(Sounds, DuckTheMusicAndStopIt) {
    Player.PlayMusic(nullptr, Make("X", "Music"));
    Player.PlaySoundWithDuckedMusic(Make("line"));
    // The music takes two seconds to fall and two to return, with 0.1116 halfway. At volume 0 it
    // still counts as playing, which lets it come back without a restart.
    EXPECT_THAT(After(1), ElementsAre(At("X", 0.1116f), At("line")));
    EXPECT_THAT(After(1), ElementsAre(At("X", 0), At("line")));
    EXPECT_THAT(After(1), ElementsAre(At("X", 0.1116f)));
    EXPECT_THAT(After(1), ElementsAre(At("X")));

    int ends = 0;
    After(0);
    Player.StopMusic(true, [&] { ++ends; });
    EXPECT_THAT(After(1.5), ElementsAre(At("X", 0.1116f)));
    // Stopping again in the middle of the three-second fade silences the music at once. The later
    // frames run past the fade's planned end to show that the callback does not run a second time.
    Player.StopMusic(true);
    EXPECT_THAT(Heard(), IsEmpty());
    After(2);
    After(1);
    EXPECT_EQ(ends, 1);
}

class GameSounds : public testing::Test, public IServiceProvider, public Trackable {
protected:
    // Returns the player whatever type is asked for, so this provider suits only code that wants
    // the sound controller.
    Ref<Trackable> GetService(const std::type_info&) override { return &Player; }

    std::map<std::string, float> Loaded() {
        // Frames of zero length let loading proceed without using up any playing time, so short
        // clips are still heard afterwards.
        for (int frame = 0; frame < 10; ++frame)
            Game.Frames.Step(0);
        return Heard();
    }

    ClientLoop Game;
    RecordedReports Reports;
    RecordsInMemory Design;
    HvSoundController Player{&Design};
};

TEST_F(GameSounds, ArePlayedByNumberOnceTheManifestIsThere) {
    Player.Init();
    Player.Play(Sound::Victory);
    Player.PlayMusic(Music::PreBattleBackground);
    // Requests made before the manifest has loaded are dropped, not queued. These frames also
    // finish loading it, so the same kind of request works below.
    EXPECT_THAT(Loaded(), IsEmpty());

    Player.Play(Sound::Victory);
    // The main track comes first here and the intro second, the reverse of the base controller's
    // order. Both are heard at once because the main track already counts as playing while it
    // waits for the intro.
    Player.PlayMusic(Music::BossBattleBackgroundLoop, Music::BossBattleBackgroundIntro);
    EXPECT_THAT(Loaded(),
                ElementsAre(At("BossBattleBackgroundIntro"), At("BossBattleBackgroundLoop"), At("Victory")));
    EXPECT_TRUE(Player.IsMusicPlaying(Music::BossBattleBackgroundLoop));
    EXPECT_FALSE(Player.IsMusicPlaying(Music::PreBattleBackground));

    Player.Stop(Sound::Victory);
    // Neither None nor an asset that cannot be found interrupts the current music.
    Player.PlayMusic(Music::None);
    Player.PlayMusic({"Missing", "audio"});
    EXPECT_THAT(Loaded(), ElementsAre(At("BossBattleBackgroundIntro"), At("BossBattleBackgroundLoop")));
}

TEST_F(GameSounds, OfDesignRecordsNeedAWholeReference) {
    const auto record = std::make_shared<ScriptableObjectDataRef>();
    record->Guid = record->AssetName = "Victory";
    record->BundleName = "audio";
    const HvSoundController::DataReference sound = record;
    Player.Play(sound);
    Player.PlayMusic(sound, nullptr);
    EXPECT_THAT(Loaded(), IsEmpty());
    // The reference sees later changes to the record, so filling in the extension is enough to
    // make it playable. No manifest is needed, as Init is not called.
    record->Extension = ".asset";
    Player.Play(sound);
    EXPECT_THAT(Loaded(), ElementsAre(At("Victory")));
}

TEST_F(GameSounds, SpeakOnlyWhileTheFeatureIsActive) {
    auto* const source = GameObject::Create("Speaker")->AddComponent<HvAudioSource>();
    RootServices::Set(this);
    source->SoundAsset = {"VictoryVoiceOver", "audio"};
    source->SoundType = SoundType::VoiceOver;
    const auto speak = [&] {
        // Switching the component off and on makes it try to speak again.
        source->SetEnabled(false);
        source->SetEnabled(true);
        return Loaded();
    };
    EXPECT_THAT(speak(), IsEmpty());
    // Without a record the feature counts as inactive; with one, it must be both enabled and
    // released.
    auto& feature =
        Design.Add<FeatureData>(std::string(PseudoEnumConverter::GetUid(PseudoEnums::Feature::VoiceOvers)));
    feature.IsEnabled = true;
    feature.IsReleased = false;
    EXPECT_THAT(speak(), IsEmpty());
    feature.IsReleased = true;
    EXPECT_THAT(speak(), ElementsAre(At("VictoryVoiceOver")));
}

TEST_F(GameSounds, AreMutedAsTheSettingsSay) {
    const auto audibleLayers = [] {
        std::vector<std::string> names;
        for (const auto settings = SoundSettings::LoadOrCreate(); const auto& layer : settings->Layers) {
            if (layer.MixerGroup->Gain() > 0) names.push_back(layer.Name);
        }
        return names;
    };
    auto* const switches = GameObject::Create("Mixer")->AddComponent<MixerGroupController>();
    switches->InitSoundFromSettings({{.MusicEnabled = true, .SfxEnabled = false}});
    EXPECT_THAT(audibleLayers(), ElementsAre("Music"));
    // The SFX switch governs the voice-over layer as well.
    switches->InitSoundFromSettings({{.MusicEnabled = false, .SfxEnabled = true}});
    EXPECT_THAT(audibleLayers(), ElementsAre("SFX", "VoiceOver"));

    // A new mixer has no bgmVol parameter, and turning the music on then yields one report instead
    // of an exception.
    switches->Mixer = std::make_shared<AudioMixer>();
    switches->TurnOnOffMusic(true);
    EXPECT_THAT(Reports.Take(), ElementsAre(testing::HasSubstr("[MixerGroup] Failed to Clear Float bgmVol")));
}

}  // namespace
}  // namespace Havrel
