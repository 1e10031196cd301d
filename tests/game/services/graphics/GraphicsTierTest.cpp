/*
 * Checks how a graphics tier is chosen, capped and lowered, and how loading times are reported.
 * Handset builds a simulated phone with its own stored tier, screen, design data and frame loop,
 * and the tier tests read the result from its controller or from the application options. Frame
 * times are stepped by hand, so the rates being judged are exact. The loading test runs a whole
 * TestGame instead and catches the markers it sends.
 */
#include <gtest/gtest.h>

#include "data/TechConfig.h"
#include "engine/application/Application.h"
#include "engine/application/PlayerSettings.h"
#include "engine/application/Screen.h"
#include "game/services/app-core/contexts/AppContext.h"
#include "game/services/graphics/performance/PerformanceTrackingController.h"
#include "game/services/graphics/tier/GraphicsTierController.h"
#include "tests/app/kit/TestGame.h"
#include "tests/data/kit/RecordsInMemory.h"
#include "tests/runtime-kit/kit/GameLoop.h"

namespace Havrel {
namespace {

using enum GraphicsTier;

const std::string TierKey(GraphicsTierSettings::PlayerPref);

Platform Phone(int memory, std::string model) {
    Platform platform;
    platform.SystemMemorySize = memory;
    platform.Device.Model = std::move(model);
    return platform;
}

// The members are built before the constructor body runs, so the body can still set the screen,
// the stored tier and the override before InitWith makes use of them.
struct Handset {
    explicit Handset(int memory, int width = 1080, GraphicsTier stored = None, std::string model = "Plain")
        : Loop(Phone(memory, std::move(model))) {
        Screen::SetSize(width, width * 19 / 9);
        PlayerSettings::SetInt(TierKey, static_cast<int>(stored));
        // The key is in lower case while the test's model is "Hot 9", so the match must ignore
        // case.
        Design.Add<TechConfig>("tech").GraphicsTierOverrides.Set("hot 9", Low);
        const auto settings = std::make_shared<GraphicsTierSettings>();
        settings->AnalysisActive = true;
        // The tiers run from lowest to highest, and each minimum is inclusive: 4000 of memory with
        // a width of 1080 just reaches the last one.
        settings->Tiers = {{{.ScreenWidthCap = ScreenWidth::_720, .FramerateCap = 30},
                            {.ScreenWidthCap = ScreenWidth::_1080, .FramerateCap = 45, .MinimumMemory = 2000},
                            {.ScreenWidthCap = ScreenWidth::Uncapped,
                             .FramerateCap = 60,
                             .MinimumMemory = 4000,
                             .MinimumScreenWidth = 1080}}};
        Tiers.InitWith(settings);
    }

    void Run(int frames, int milliseconds) {
        // Dividing by 1000.0 keeps the fraction. An integer division would turn 30 milliseconds
        // into 0 seconds.
        while (frames-- > 0)
            Loop.Frames.Step(milliseconds / 1000.0);
    }

    RecordedLog Log;
    GameLoop Loop;
    RecordsInMemory Design;
    // Holds the address of Design, so it must stay declared below it: members are built in this
    // order and destroyed in reverse.
    GraphicsTierController Tiers{&Design};
};

TEST(GraphicsTier, IsTheLowerOfWhatTheDeviceBearsAndWhatWasStored) {
    struct Case {
        int Memory;
        int Width;
        GraphicsTier Stored;
        const char* Model;
        GraphicsTier Expected;
    };
    // One pixel or one unit of memory below a minimum costs a tier. A stored High cannot lift a
    // device that bears Medium, while a stored Low holds back one that bears High.
    for (const Case& each : {Case{4000, 1080, None, "Plain", High}, Case{4000, 1079, None, "Plain", Medium},
                             Case{1999, 1440, None, "Plain", Low}, Case{8000, 1440, None, "Hot 9", Low},
                             Case{2000, 1080, High, "Plain", Medium}, Case{8000, 1440, Low, "Plain", Low}}) {
        const Handset phone(each.Memory, each.Width, each.Stored, each.Model);
        EXPECT_EQ(phone.Tiers.CurrentTier(), each.Expected)
            << each.Memory << ' ' << each.Width << ' ' << each.Model;
        // The outcome is written back, so a stored High becomes Medium on the weaker phone.
        EXPECT_EQ(PlayerSettings::GetInt(TierKey), static_cast<int>(each.Expected));
    }
}

TEST(GraphicsTier, SavingPowerCapsResolutionAndFramesUntilItIsTurnedOff) {
    Handset phone(4000, 1440);
    // A window on it changes nothing.
    Screen::SetDisplay(Screen::Display());
    Screen::SetSize(540, 960);
    phone.Tiers.ChangeGraphicsTierPref(true);
    // The display is 1440 by 3040, and a width of 720 halves both sides. Had the 540 wide window
    // counted, no reduction to 720 would be needed.
    EXPECT_EQ(Application::Options().RenderResolution, (Resolution{720, 1520}));
    EXPECT_EQ(Application::Options().TargetFrameRate, 30);
    phone.Tiers.ChangeGraphicsTierPref(false);
    EXPECT_EQ(Application::Options().RenderResolution, std::nullopt);
    EXPECT_EQ(Application::Options().TargetFrameRate, 60);
    EXPECT_EQ(Application::Options().FixedDpiFactor, 1);
}

TEST(GraphicsTier, FallsOneStepForEachAnalysisThatFailsAndForNothingElse) {
    Handset phone(4000);
    // Stopping an analysis that was never started must not cost a tier.
    phone.Tiers.StopFramerateAnalyze();
    EXPECT_EQ(phone.Tiers.CurrentTier(), High);

    phone.Tiers.StartFramerateAnalyze(false);
    // Frames of 30 ms make about 33 fps, too slow for the highest tier with its cap of 60. The
    // second stop below finds nothing running and must not lower the tier again.
    phone.Run(50, 30);
    phone.Tiers.StopFramerateAnalyze();
    phone.Tiers.StopFramerateAnalyze();
    EXPECT_EQ(phone.Tiers.CurrentTier(), Medium);

    // Fast enough for the map, and the slow frames before are forgotten.
    phone.Tiers.StartFramerateAnalyze(true);
    phone.Run(50, 30);
    phone.Tiers.StopFramerateAnalyze();
    EXPECT_EQ(phone.Tiers.CurrentTier(), Medium);
}

TEST(FramerateAnalyzer, TellsSpikesFromLongRunsOfSlowFrames) {
    Handset phone(0);
    FramerateAnalyzer analyzer;
    analyzer.Init({.TargetFrameRate = 45, .MaxSpike = 10});
    analyzer.Start();
    // At 45 fps a frame may last about 22 ms. The run of 12 slow frames exceeds MaxSpike and
    // counts as invalid, while the run of 3 is a spike. The last 2 are still an open run and count
    // as neither, so 7 + 12 + 3 covers 22 of the 24 frames.
    for (const auto& [frames, milliseconds] :
         {std::pair{4, 10}, {1, 0}, {12, 30}, {1, 10}, {3, 30}, {1, 10}, {2, 30}})
        phone.Run(frames, milliseconds);
    EXPECT_EQ(analyzer.Frames().Valid, 7);
    EXPECT_EQ(analyzer.Frames().Invalid, 12);
    EXPECT_EQ(analyzer.Frames().Spike, 3);
    // The frame of no length gives 1000 fps instead of a division by zero.
    EXPECT_EQ(analyzer.AnalyzeResult().MaxFps, 1000);
}

struct RecordedLoadings : Trackable, IPerformanceAnalytics {
    void SendPerformanceData(const PerformanceTrackingMarker& marker, bool) override {
        Markers.push_back(marker);
    }
    std::vector<PerformanceTrackingMarker> Markers;
};

TEST(PerformanceTracking, ReportsEachLoadingWithThePlaceBeforeIt) {
    // Declared before the game so that it outlives it, since the binder is given its address.
    RecordedLoadings loadings;
    TestGame game;
    game.Start();
    AppContext::Binder()->UnregisterBinding<IPerformanceAnalytics>();
    AppContext::Binder()->RegisterBinding<IPerformanceAnalytics>(&loadings);
    const auto tracking = game.Get<PerformanceTrackingController>();

    tracking->RecordLoading("shop");
    tracking->RecordLoading("battle");
    game.Frames().Step(0.5);
    // Recording the same place again must neither restart the clock nor make "battle" its own
    // predecessor. The time is 500 + 16 * 125 = 2500 ms.
    tracking->RecordLoading("battle");
    for (int frame = 0; frame < 16; ++frame)
        game.Frames().Step(0.125);
    tracking->MarkAsLoaded("battle");

    const PerformanceTrackingMarker& battle = loadings.Markers.back();
    EXPECT_EQ(battle.FromLocation, "shop");
    EXPECT_EQ(battle.LoadTimeMs, 2500);
    // Frames of 125 ms make 8 fps. The single step of half a second would be 2 fps and must not
    // count here.
    EXPECT_EQ(battle.Framerate.MinFps, 8);
}

}  // namespace
}  // namespace Havrel
