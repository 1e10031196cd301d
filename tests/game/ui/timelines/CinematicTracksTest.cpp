/*
 * Plays a timeline with a text track and a video track, and checks how they drive a label and a
 * video player. A test adds its clips first and then calls Play, which builds the timeline and
 * starts the director. Time is moved either by setting it on the director or by stepping frames,
 * which the video tests use because a video has to be prepared ahead of its clip.
 */
#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "engine/text/Label.h"
#include "engine/timelines/TimelineAsset.h"
#include "engine/timelines/TimelineDirector.h"
#include "engine/video/VideoClip.h"
#include "game/ui/timelines/TextTrack.h"
#include "game/ui/timelines/VideoTrack.h"

namespace Havrel {
namespace {

class CinematicTracks : public testing::Test {
protected:
    CinematicTracks() {
        // The label starts with values of its own, so that the tests can tell whether a track has
        // changed it and given it back.
        Caption->SetText("own");
        Caption->SetFontSize(20);
        Player->Clip = VideoClip::Read("2 Dawn");
    }

    void AddText(double start, std::string key, int size) {
        auto& clip = Texts->Add<TextPlayableAsset>(start, 2);
        clip.Text = std::move(key);
        clip.FontSize = size;
        clip.Color = {1, 0, 0, 1};
    }

    // The clip runs from 5 to 9 seconds and is bound to the player. It is returned so that a test
    // can change it before Play.
    VideoPlayableAsset& AddVideo() {
        auto& clip = Videos->Add<VideoPlayableAsset>(5, 4);
        Bindings.Set(clip, VideoBinding{Player});
        return clip;
    }

    void Play() {
        const auto timeline = std::make_shared<TimelineAsset>();
        timeline->Add(Texts);
        timeline->Add(Videos);
        timeline->Duration = 10;
        Bindings.Bind(*Texts, Screen);
        Director->Play(timeline, Bindings);
    }

    void PlayUntil(double time) {
        // The margin of 0.01 keeps rounding errors from costing one more step of 0.05. The loop
        // ends only when the director's time gets there, so the timeline must be playing.
        while (Director->Time() < time - 0.01)
            Frames.Step(0.05);
    }

    FrameLoop Frames;
    // Caption and Director are components of Screen and are created from it, so Screen has to be
    // declared before them.
    GameObject* Screen = GameObject::Create("Screen");
    Label* Caption = Screen->AddComponent<Label>();
    VideoPlayer* Player = GameObject::Create("Video")->AddComponent<VideoPlayer>();
    TimelineDirector* Director = Screen->AddComponent<TimelineDirector>();
    std::shared_ptr<TextTrack> Texts = std::make_shared<TextTrack>();
    std::shared_ptr<VideoTrack> Videos = std::make_shared<VideoTrack>();
    TimelineBindings Bindings;
};

TEST_F(CinematicTracks, TextsAreBlendedAndTheLabelIsGivenBack) {
    AddText(1, "IDS_FIRST", 12);
    AddText(2, "IDS_SECOND", 13);
    Play();
    const auto at = [&](double time) {
        Director->SetTime(time);
        return std::pair(Caption->Text(), Caption->FontSize());
    };
    // Before its clip starts at 1, the first text is already there, but the size is still the
    // label's own.
    EXPECT_EQ(at(0.5), std::pair(std::string("[IDS_FIRST]"), 20.0f));
    EXPECT_EQ(at(1.5), std::pair(std::string("[IDS_FIRST]"), 12.0f));
    EXPECT_EQ(Caption->GetColor(), (Color{1, 0, 0, 1}));
    // The clips run from 1 to 3 and from 2 to 4, so both are active at 2.5. The sizes are added
    // up, 12 + 13 = 25, while the text is still that of the first.
    EXPECT_EQ(at(2.5), std::pair(std::string("[IDS_FIRST]"), 25.0f));
    EXPECT_EQ(at(3.5), std::pair(std::string("[IDS_SECOND]"), 13.0f));

    Director->Stop();
    EXPECT_EQ(Caption->Text(), "own");
    EXPECT_EQ(Caption->FontSize(), 20);
    EXPECT_EQ(Caption->GetColor(), Color::White());
}

TEST_F(CinematicTracks, ATextTrackWithoutClipsLeavesTheLabelAlone) {
    Play();
    PlayUntil(1);
    EXPECT_EQ(Caption->Text(), "own");
}

TEST_F(CinematicTracks, AVideoIsPreparedInTimeFadesInAndFollowsTheTimeline) {
    AddVideo().EaseIn = 1;
    Play();
    // The clip starts at 5, and preparing begins between 4.6 and 4.9, before the player has to
    // run.
    PlayUntil(4.6);
    EXPECT_FALSE(Player->IsPrepared());
    PlayUntil(4.9);
    EXPECT_TRUE(Player->IsPrepared());
    EXPECT_FALSE(Player->IsPlaying());

    PlayUntil(5.5);
    EXPECT_TRUE(Player->IsPlaying());
    // Half a second into an ease of one second gives 0.5, for the picture and the sound alike.
    EXPECT_NEAR(Player->TargetCameraAlpha, 0.5, 0.01);
    EXPECT_NEAR(Player->DirectAudioVolume(0), 0.5, 0.01);
    PlayUntil(7.5);
    // The clip is 2.5 seconds in and the video lasts 2, so it has started again and stands at 0.5.
    // The tolerance is a little more than one frame step.
    EXPECT_NEAR(Player->Time(), 0.5, 0.06);
    PlayUntil(9.5);
    EXPECT_FALSE(Player->IsPrepared());
}

TEST_F(CinematicTracks, AVideoThatDoesNotLoopRestsOnItsLastPicture) {
    AddVideo().Loops = false;
    Play();
    // Three seconds into the clip the video of 2 seconds is over, so it is paused at its end.
    PlayUntil(8);
    EXPECT_TRUE(Player->IsPaused());
    EXPECT_EQ(Player->Time(), 2);
}

}  // namespace
}  // namespace Havrel
