/*
 * Plays short written tunes and checks the samples and the positions that come out. Notes become a
 * clip, a source plays it, and its sound passes through a mixer group to the listener and into the
 * renderer. The fixture either renders samples and steps the frames side by side or steps the
 * frames alone, in which case the sources must still move on.
 */
#include <algorithm>
#include <fmt/core.h>
#include <gmock/gmock.h>

#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioRenderer.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/ReadNotes.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/Time.h"
#include "engine/objects/GameObject.h"

namespace Ostrel {
namespace {

constexpr int Rate = 48'000;

class Audio : public testing::Test {
protected:
    static AudioSource* Source(std::string_view notes) {
        auto* const source = GameObject::Create("Source")->AddComponent<AudioSource>();
        source->Clip = ReadNotes(notes);
        return source;
    }

    /// As a window does it, frame by frame.
    std::vector<float> Hear(double seconds) {
        // A fiftieth of a second is 960 samples, the same time as the step of 0.02 below, so sound
        // and frames stay together. The length must be a multiple of this, or the last subspan
        // would reach past the end.
        constexpr std::size_t perFrame = Rate / 50;
        std::vector<float> samples(static_cast<std::size_t>(std::lround(seconds * Rate)));
        for (std::size_t at = 0; at < samples.size(); at += perFrame) {
            Device.Render(std::span(samples).subspan(at, perFrame));
            Frames.Step(0.02);
        }
        return samples;
    }

    static float Peak(std::span<const float> samples) { return std::ranges::max(samples); }

    FrameLoop Frames;
    AudioListener* Ear = GameObject::Create("Ear")->AddComponent<AudioListener>();
    AudioRenderer Device{Rate};
};

TEST_F(Audio, BeginsALoopAtTheVerySampleAfterItsIntro) {
    // The silent second part makes the intro 2.5 seconds long, though its note ends after 0.1.
    // Starting at 0.2, it is over at 2.7, which is when the loop is scheduled.
    Source("pluck 0.5 0.1 A4 | pluck 0 2.5 .")->PlayScheduled(0.2);
    AudioSource* const loop = Source("pluck 0.5 0.1 A4 . . . .");
    loop->Loops = true;
    loop->PlayScheduled(2.7);
    EXPECT_TRUE(loop->IsPlaying());

    const auto samples = Hear(3.4);
    // A note begins at 0, so that its second sample is the first to be heard.
    const auto firstAfter = [&](std::ptrdiff_t from) {
        const auto isHeard = [](float sample) { return std::abs(sample) > 1e-6; };
        return std::find_if(samples.begin() + from, samples.end(), isHeard) - samples.begin() - 1;
    };
    // At 48,000 samples a second, 0.2 is sample 9,600 and 2.7 is sample 129,600. The loop lasts
    // five steps of 0.1, so its note returns 24,000 samples later. Each search begins in the
    // silence after the previous note.
    EXPECT_EQ(firstAfter(0), 9'600);
    EXPECT_EQ(firstAfter(48'000), 129'600);
    EXPECT_EQ(firstAfter(148'000), 153'600);
    // Of the 3.4 seconds the loop has had 0.7, which is one round of 0.5 and 0.2 of the next.
    EXPECT_NEAR(loop->Position(), 0.2, 1e-6);
}

TEST_F(Audio, PlaysANoteAtItsFrequencyTimesThePitch) {
    AudioSource* const source = Source("flute 0.5 4 A4");
    source->SetPitch(1.5f);
    source->Play();
    const auto samples = Hear(1);
    int rises = 0;
    // A rise through zero comes once in each period, so one second of 440 * 1.5 gives 660 of them.
    // The tolerance is for a period cut off at the edge.
    for (std::size_t i = 1; i < samples.size(); ++i)
        rises += samples[i - 1] <= 0 && samples[i] > 0;
    EXPECT_NEAR(rises, 660, 1);
}

TEST_F(Audio, FollowsTheRealTimeOfTheFramesWithoutADevice) {
    // Nothing is rendered in this test, and game time stands still, so the real time of the steps
    // has to move the source.
    Time::SetScale(0);
    AudioSource* const source = Source("bell 1 2 C5");
    source->Play();
    Frames.Step(0.5);
    source->Pause();
    Frames.Step(5);
    EXPECT_FALSE(source->IsPlaying());
    source->Resume();
    source->SetPitch(2);
    Frames.Step(0.5);
    // 0.5 seconds at normal pitch and 0.5 at double make 1.5; the 5 seconds of the pause don't
    // count. Another 0.25 at double pitch reach the clip's end at 2.
    EXPECT_DOUBLE_EQ(source->Position(), 1.5);
    Frames.Step(0.25);
    EXPECT_FALSE(source->IsPlaying());

    source->Play();
    source->GetGameObject()->SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(Audio, IsAsLoudAsItsGroupAndSilentWithoutAListener) {
    AudioMixer mixer;
    mixer.AddGroup({"Music", "bgmVol", -6});
    AudioSource* const source = Source("pad 0.5 60 A4");
    source->Play();
    // Lets the beginning of the note pass, so that the peaks compared below come from its steady
    // part.
    Hear(0.4);
    const float full = Peak(Hear(0.1));

    source->Output = mixer.FindGroup("Music");
    EXPECT_TRUE(mixer.SetFloat("bgmVol", -80));
    EXPECT_EQ(Peak(Hear(0.1)), 0);
    EXPECT_TRUE(mixer.ClearFloat("bgmVol"));
    // Without the set value the group is back at its own -6 decibels, which is a factor of
    // 10^(-6/20), or about one half.
    EXPECT_NEAR(Peak(Hear(0.1)), full / 2, 0.005);
    EXPECT_FALSE(mixer.SetFloat("sfxVol", 0));

    Ear->SetEnabled(false);
    EXPECT_EQ(Peak(Hear(0.1)), 0);
}

TEST(Notes, AreHeldJoinedAndRepeated) {
    // A plus joins notes, a dash holds them for another step, a dot is a rest, and the star
    // repeats its part until the longest part ends. The bell has four steps of 0.5, so the drum's
    // 0.8 seconds begin at 0, 0.8 and 1.6.
    const auto clip = ReadNotes("bell 1 0.5 A4+C#5 - . Bb3 | drum 1 0.4 C2 . *");
    EXPECT_DOUBLE_EQ(clip->Length(), 2);
    std::vector<std::string> notes;
    for (const auto& note : clip->Notes())
        notes.push_back(fmt::format("{:.0f} at {:g} for {:g}", note.Frequency, note.Start, note.Duration));
    EXPECT_THAT(notes, testing::ElementsAre("440 at 0 for 1", "554 at 0 for 1", "233 at 1.5 for 0.5",
                                            "65 at 0 for 0.4", "65 at 0.8 for 0.4", "65 at 1.6 for 0.4"));

    // The last one is well formed, but its star would have to repeat a note of 0.01 seconds
    // through 240 seconds, which makes 24,000 notes.
    for (const char* wrong :
         {"", "bell 1 0.5", "kazoo 1 1 A4", "bell 2 1 A4", "bell 1 0 A4", "bell 1 1 H4", "bell 1 1 A",
          "bell 1 1 Ax4", "bell 1 1 A4+", "bell 1 60 . . . . | drum 1 0.01 C2 *"})
        EXPECT_THROW(ReadNotes(wrong), FormatException) << wrong;
}

}  // namespace
}  // namespace Ostrel
