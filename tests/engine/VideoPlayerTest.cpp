/*
 * Checks a video player from preparation to end, along with the picture it draws and the sources
 * it accepts. The fixture turns the player's four events into words in one list, so their order
 * can be compared. Playing only asks for the video: the player reports itself as playing no sooner
 * than the loop has stepped. Files and pages from a local server take real time to answer, so that
 * test steps until an event arrives.
 */
#include <gmock/gmock.h>

#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "engine/textures/RenderTexture.h"
#include "engine/video/VideoClip.h"
#include "engine/video/VideoPlayer.h"
#include "tests/engine/kit/StepUntil.h"
#include "tests/kit/LocalServer.h"

namespace Ostrel {
namespace {

using testing::ElementsAre;

class Video : public testing::Test {
protected:
    Video() {
        Player->PrepareCompleted += [this] { Events.push_back("prepared"); };
        Player->Started += [this] { Events.push_back("started"); };
        Player->Ended += [this] { Events.push_back("ended"); };
        // The message is dropped, as the tests care only that an error came.
        Player->ErrorReceived += [this](const std::string&) { Events.push_back("error"); };
    }

    FrameLoop Frames;
    VideoPlayer* Player = GameObject::Create("Screen")->AddComponent<VideoPlayer>();
    std::vector<std::string> Events;
};

TEST_F(Video, IsPreparedPlayedPausedAndEnded) {
    Player->Clip = VideoClip::Read("4 The long night");
    Player->Play();
    EXPECT_FALSE(Player->IsPlaying());
    Frames.Step(1);
    // The first step prepares and starts the video at 0, and this one moves it to 1. The 9 seconds
    // after the pause add nothing.
    Frames.Step(1);
    Player->Pause();
    Frames.Step(9);
    EXPECT_EQ(Player->Time(), 1);

    Player->TimeReference = VideoTimeReference::External;
    Player->ExternalReferenceTime = 3;
    Player->Play();
    // With an external reference the time follows the given 3, however long the step is.
    Frames.Step(9);
    EXPECT_EQ(Player->Time(), 3);
    // 5 lies beyond the end of the clip, so the next steps end it. The second "started" in the
    // list comes from playing on after the pause.
    Player->ExternalReferenceTime = 5;
    Frames.Step(1);
    Frames.Step(1);
    EXPECT_THAT(Events, ElementsAre("prepared", "started", "started", "ended"));
    EXPECT_FALSE(Player->IsPlaying());
}

TEST_F(Video, ShowsItsProgressInItsTexture) {
    Player->Clip = VideoClip::Read("4 The long night");
    Player->TargetTexture = std::make_shared<RenderTexture>(320, 180);
    Player->Play();
    Frames.Step(1);
    const auto atFirst = Player->TargetTexture->GetPixels();
    Frames.Step(2);
    EXPECT_TRUE(Player->TargetTexture->GetPixels() != atFirst);
}

TEST_F(Video, TellsWhetherAnAddressHoldsAVideo) {
    const LocalServer server([](const std::string& request) {
        return LocalServer::Respond("200 OK", request.starts_with("GET /film") ? "2 Dawn" : "<html>");
    });
    for (const std::string& url : {server.Url("/film"), server.Url("/page"), std::string("no such file")}) {
        // Counted anew for each address, so that the wait ends with this address's own event and
        // not with an earlier one.
        const std::size_t before = Events.size();
        Player->Stop();
        Player->Url = url;
        Player->Prepare();
        StepUntil(Frames, [&] { return Events.size() > before; });
    }
    EXPECT_THAT(Events, ElementsAre("prepared", "error", "error"));
}

}  // namespace
}  // namespace Ostrel
