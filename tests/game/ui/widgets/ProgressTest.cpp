/*
 * Checks the numbers, fills and events of progress bars, an amount picker, star ratings and
 * timers. Most tests feed a widget a row of cases and read its text and fill back from the stage.
 * The limits get the most attention: values above the maximum, a maximum of zero, and time that
 * has run out. Several tests also count callbacks, since setting a value from code must stay
 * silent while a tap must report.
 */
#include <gmock/gmock.h>

#include "game/ui/widgets/progress/AmountPicker.h"
#include "game/ui/widgets/progress/DottedNumericProgressBarComponent.h"
#include "game/ui/widgets/progress/NotchedNumericProgressBarComponent.h"
#include "game/ui/widgets/progress/ProgressBarDotComponent.h"
#include "game/ui/widgets/progress/StarReveal.h"
#include "game/ui/widgets/timers/SimpleTimer.h"
#include "game/ui/widgets/timers/TimerComponent.h"
#include "support/time/WallClock.h"
#include "tests/game/ui/widgets/kit/Stage.h"

namespace Havrel {
namespace {

using testing::ElementsAre;

class Progress : public testing::Test, public Stage {};

TEST_F(Progress, ABarWordsItsNumbers) {
    struct Case {
        bool AsFraction, Caps;
        float Current, Max;
        const char* Text;
        float Filled;
    };
    // The cap changes only the text: 12 of 10 reads "12/10" or "10/10", but the fill stops at 1
    // either way. A maximum of 0 counts as full and reads "MAX", so there is no division by zero.
    const Case cases[] = {{true, false, 3, 10, "3/10", 0.3f}, {true, false, 12, 10, "12/10", 1},
                          {true, true, 12, 10, "10/10", 1},   {true, false, 5, 0, "MAX", 1},
                          {false, false, 10, 10, "MAX", 1},   {false, false, 2.5f, 5, "2.5", 0.5f}};
    auto& bar = Show<NumericProgressBarComponent>();
    bar.ValueChanged += [](float) { ADD_FAILURE() << "The player did nothing."; };
    for (const Case& test : cases) {
        bar.CurrentValueAsFraction = test.AsFraction;
        bar.CapDisplayValueAtMaxValue = test.Caps;
        bar.SetProgress(test.Current, test.Max);
        EXPECT_EQ(bar.ProgressText->Text(), test.Text);
        EXPECT_FLOAT_EQ(bar.ProgressBar->Fill->AnchorMax().X, test.Filled) << test.Text;
    }
}

TEST_F(Progress, StepsStopAtTheLimits) {
    auto& picker = Show<AmountPicker>();
    std::vector<float> values;
    picker.ValueChanged += [&](float value) { values.push_back(value); };
    picker.SetProgress(98, 100);
    picker.SetStepAmount(60);
    for (const char* button : {"More", "Less", "Less", "Slider"})
        Player.Tap(button);
    // From 98 a step of 60 stops at 100, then gives 40, then stops at 0 instead of -20. The tap in
    // the middle of the slider gives 50. The 98 set from code is not reported.
    EXPECT_THAT(values, ElementsAre(100, 40, 0, 50));
}

TEST_F(Progress, TheFillReachesTheDotOfTheCurrentStep) {
    using enum ProgressDotState;
    auto& bar = Show<DottedNumericProgressBarComponent>();
    const auto dotsAt = [&](float current, float max) {
        // Clears the dots of the case before, which would otherwise be collected again.
        bar.Reset();
        bar.SetProgress(current, max);
        std::vector<std::pair<float, ProgressDotState>> dots;
        for (const auto* dot : bar.GetGameObject()->GetComponentsInChildren<ProgressBarDotComponent>())
            dots.emplace_back(dot->GetRectTransform()->AnchorMin().X, dot->State());
        return dots;
    };
    using Dot = std::pair<float, ProgressDotState>;
    // Three steps put dots at 0, 0.5 and 1. With a current step of 1 the dot at that index is
    // active and the fill ends on it, 1 / (3 - 1) = 0.5. A single step gets one dot at 0, where
    // that division would fail.
    EXPECT_THAT(dotsAt(1, 3), ElementsAre(Dot(0, Completed), Dot(0.5f, Active), Dot(1, Inactive)));
    EXPECT_EQ(bar.ProgressBar->NormalizedValue(), 0.5f);
    EXPECT_THAT(dotsAt(2, 2), ElementsAre(Dot(0, Completed), Dot(1, Completed)));
    EXPECT_THAT(dotsAt(0, 1), ElementsAre(Dot(0, Active)));
}

TEST_F(Progress, ANotchedBarCountsFromWhatIsBlocked) {
    auto& bar = Show<NotchedNumericProgressBarComponent>();
    bar.SetProgress(20, 50, 0.5f, 100);
    // The 20 is taken off both numbers: 50 - 20 = 30 and 100 - 20 = 80. The notch at 0.5 stands in
    // the middle of the page, 540 of 1080.
    EXPECT_EQ(Player.TextOf("Bar"), "30/80");
    EXPECT_EQ(Player.CenterOf("Notch").X, 540);
    bar.SetProgress(0, 5, 0, 0);
    EXPECT_EQ(Player.Get("Fill").GetComponent<Image>()->FillAmount(), 0);
}

TEST_F(Progress, StarsTellWhenTheyHaveAllComeIn) {
    auto& stars = Show<StarReveal>();
    int finished = 0;
    stars.AnimationFinished += [&] { ++finished; };
    for (const int rating : {4, 4, 1, 0}) {
        stars.ShowCharacterStars(rating);
        Player.Wait(1.5);
        EXPECT_EQ(Player.Count("Star"), rating);
    }
    // Four calls bring only two finishes, so a caller must not count on AnimationFinished after
    // every ShowCharacterStars.
    EXPECT_EQ(finished, 2);
}

TEST_F(Progress, ATimerFillsAsTimeRunsOut) {
    auto& timer = Show<TimerComponent>();
    // Times are in milliseconds. With 90 of 360 s left, three quarters have passed, so the fill is
    // 0.75. A whole of 0 gives a full bar, and time below zero reads "0s" and also stays at 1.
    for (const auto& [left, whole, text, fill] :
         {std::tuple(90000, 360000, "1m 30s", 0.75f), {90000000, 0, "1d 1h", 1.f}, {-5000, 10, "0s", 1.f}}) {
        timer.SetTimer(left, whole);
        EXPECT_EQ(Player.TextOf("TimerComponent"), text);
        EXPECT_EQ(Player.Get("Fill").GetComponent<Image>()->FillAmount(), fill);
    }
}

TEST_F(Progress, ACountdownEndsOneTickAfterItsTime) {
    const SimulatedDate date(0);
    auto& timer = Show<SimpleTimer>();
    int ends = 0;
    // Replaced by the next StartTimer. If it still fired, ends would reach 101 during the final
    // wait of 10 s.
    timer.StartTimer(std::chrono::seconds(9), [&] { ends += 100; });
    timer.StartTimer(std::chrono::milliseconds(2500), [&] { ++ends; });
    std::vector<std::string> shown;
    for (int second = 0; timer.IsRunning() && second < 20; ++second) {
        shown.push_back(Player.TextOf("SimpleTimer"));
        Frames.Step(1);
    }
    // The readings are taken with 2.5, 1.5, 0.5 and -0.5 s left and are rounded down but not below
    // 0. The second "0s" is the extra tick before the timer stops.
    EXPECT_THAT(shown, ElementsAre("2s", "1s", "0s", "0s"));
    Player.Wait(10);
    EXPECT_EQ(ends, 1);
}

}  // namespace
}  // namespace Havrel
