/*
 * Checks what a timeline's tracks do to their clips and to the objects bound to them. A
 * RecordedClip makes a Recording for each play, and that writes the calls it gets, with clip time
 * and weight, into the list bound to the clip. The fixture's timeline lasts 3 seconds and has one
 * such clip from 1 to 2 that eases in over half a second. Play starts a new director on this
 * shared timeline, and Step advances the loop and takes what was heard.
 */
#include <fmt/core.h>
#include <gmock/gmock.h>

#include "engine/animation/ClipBuilder.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/ReadNotes.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/Transform.h"
#include "engine/timelines/ActivationTrack.h"
#include "engine/timelines/AnimationTrack.h"
#include "engine/timelines/AudioTrack.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineDirector.h"

namespace Ostrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Calls = std::vector<std::string>;

class Recording final : public TimelineBehaviour {
public:
    explicit Recording(Calls& calls) : _calls(calls) {}

    void OnPlay(const TimelineFrame&) override { _calls.push_back("play"); }
    void ProcessFrame(const TimelineFrame& frame) override { Note("frame", frame); }
    void OnPause(const TimelineFrame& frame) override { Note("pause", frame); }
    void OnDestroy() override { _calls.push_back("destroy"); }

private:
    void Note(const char* call, const TimelineFrame& frame) {
        // The {:g} format drops trailing zeros, so a time of 1 reads "1" and a quarter "0.25".
        _calls.push_back(fmt::format("{} {:g} x{:g}", call, frame.Time, frame.Weight));
    }

    Calls& _calls;
};

class RecordedClip final : public TimelineClip {
public:
    std::unique_ptr<TimelineBehaviour> CreateBehaviour(const TimelineContext& context) const override {
        // The binding's value is itself a pointer and Get returns a pointer to it, hence two
        // dereferences. The list must be bound before the clip is played, as Play does.
        return std::make_unique<Recording>(**context.Bindings.Get<Calls*>(*this));
    }
};

class TimelineTracks : public testing::Test {
protected:
    TimelineTracks() {
        Track->Add<RecordedClip>(1, 1).EaseIn = 0.5;
        Timeline->Add(Track);
        Timeline->Duration = 3;
    }

    // The bindings are taken by value, so adding the list for the clip leaves the caller's own
    // unchanged. The list must outlive the director, whose handler and behaviours keep a reference
    // to it.
    TimelineDirector* Play(Calls& calls, TimelineBindings bindings = {},
                           TimelineWrap wrap = TimelineWrap::Stop) {
        auto* const director = GameObject::Create("Director")->AddComponent<TimelineDirector>();
        director->Stopped += [&calls](TimelineDirector&) { calls.push_back("stopped"); };
        bindings.Set(*Track->Clips[0], &calls);
        director->Play(Timeline, bindings, wrap);
        return director;
    }

    Calls Step(double seconds) {
        Frames.Step(seconds);
        return std::exchange(Heard, {});
    }

    // Both lists come before Frames and so are destroyed after it. Whatever is written while the
    // loop goes down still finds them.
    Calls Heard;
    Calls Other;
    FrameLoop Frames;
    std::shared_ptr<TimelineTrack> Track = std::make_shared<TimelineTrack>();
    std::shared_ptr<TimelineAsset> Timeline = std::make_shared<TimelineAsset>();
};

TEST_F(TimelineTracks, TellAClipOfItsTimeAndWeight) {
    TimelineDirector* const director = Play(Heard);
    EXPECT_THAT(Step(0.5), IsEmpty());
    // Time is 1.25, which is 0.25 into the clip and half way through its ease of 0.5, hence the
    // weight of 0.5.
    EXPECT_THAT(Step(0.75), ElementsAre("play", "frame 0.25 x0.5"));
    director->Pause();
    EXPECT_THAT(Step(5), ElementsAre("pause 0.25 x0.5"));
    director->Resume();
    director->Speed = 2;
    // At double speed half a second moves time from 1.25 to 2.25. The clip gets a last frame at
    // its very end before it is paused with no weight.
    EXPECT_THAT(Step(0.5), ElementsAre("play", "frame 1 x1", "pause 1 x0"));
    EXPECT_THAT(Step(0.5), ElementsAre("destroy", "stopped"));
}

TEST_F(TimelineTracks, PlayAndPauseAClipThatOneFrameStepsOver) {
    Play(Heard, {}, TimelineWrap::Loop);
    // One step from 0 to 2.5 jumps over the whole clip, yet it is played, shown at its end and
    // paused.
    EXPECT_THAT(Step(2.5), ElementsAre("play", "frame 1 x1", "pause 1 x0"));
    // Time 4.5 is 1.5 in the second round, half a second into the clip.
    EXPECT_THAT(Step(2), ElementsAre("play", "frame 0.5 x1"));
}

TEST_F(TimelineTracks, KeepTwoPlaysOfOneTimelineApart) {
    TimelineBindings cut;
    // This play ends at 1, just where the clip begins, so its behaviour is destroyed without
    // having been played.
    cut.Cut = 1;
    Play(Other, cut);
    TimelineDirector* const whole = Play(Heard);
    EXPECT_THAT(Step(1.5), ElementsAre("play", "frame 0.5 x1"));
    EXPECT_THAT(Other, ElementsAre("destroy", "stopped"));

    DestroyImmediate(whole->GetGameObject());
    EXPECT_THAT(Heard, ElementsAre("pause 0.5 x1", "destroy", "stopped"));
}

TEST_F(TimelineTracks, HoldTheLastFrame) {
    // The timeline now ends together with the clip, so holding the end keeps the clip at its last
    // frame and no pause follows.
    Timeline->Duration = 2;
    const TimelineDirector* const director = Play(Heard, {}, TimelineWrap::Hold);
    EXPECT_THAT(Step(5), ElementsAre("play", "frame 1 x1"));
    EXPECT_TRUE(director->IsPlaying());
    EXPECT_TRUE(director->HasEnded());
}

TEST_F(TimelineTracks, AnimateActivateAndSoundAndLeaveAllAsItWas) {
    GameObject* const actor = GameObject::Create("Actor");
    GameObject* const flash = GameObject::Create("Flash");
    const auto* const source = actor->AddComponent<AudioSource>();
    const auto animation = std::make_shared<AnimationTrack>();
    animation->Add(0, ClipBuilder("Grow", 2).Scale(Itself, {1, 5}, {.Ease = Ease::Linear}));
    const auto activation = std::make_shared<ActivationTrack>();
    activation->Add(1, 0.5);
    const auto audio = std::make_shared<AudioTrack>();
    audio->Add(1, ReadNotes("bell 1 1 C5"));
    Timeline->Add(animation);
    Timeline->Add(activation);
    Timeline->Add(audio);

    // The second round uses the same objects, so it also depends on the first having put them
    // back.
    for (const bool isMuted : {false, true}) {
        TimelineBindings bindings;
        bindings.Bind(*animation, actor);
        bindings.Bind(*activation, flash);
        bindings.Bind(*audio, actor);
        bindings.SetMuted(*audio, isMuted);
        TimelineDirector* const director = Play(Heard, bindings);
        Step(0.5);
        // The scale grows from 1 to 5 in 2 seconds: after 0.5 it is 1 + 4 * 0.25 = 2.
        EXPECT_EQ(actor->GetTransform()->LocalScale().X, 2);
        EXPECT_FALSE(flash->IsActive());
        Step(0.75);
        EXPECT_TRUE(flash->IsActive());
        EXPECT_EQ(source->IsPlaying(), !isMuted);
        // Setting the time takes effect at once, without a step: 1 + 4 * 0.125 = 1.5.
        director->SetTime(0.25);
        EXPECT_EQ(actor->GetTransform()->LocalScale().X, 1.5f);

        director->Stop();
        EXPECT_EQ(actor->GetTransform()->LocalScale().X, 1);
        // The flash was active before the play, so stopping brings it back even though its clip
        // covers just a part of the timeline.
        EXPECT_TRUE(flash->IsActive());
        EXPECT_FALSE(source->IsPlaying());
    }
}

}  // namespace
}  // namespace Ostrel
