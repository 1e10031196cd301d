/*
 * Drives the static stopwatch registry of Benchmark by key and reads back the mail it builds, then
 * opens the layout groups of CachedStyles one inside the other. The platform's link opener is
 * replaced by a lambda, so the mail arrives as a string. The stopwatches are shared static state,
 * which is why clearing them matters before the last check.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <vector>

#include "engine/loop/FrameLoop.h"
#include "runtime-kit/diagnostics/Benchmark.h"
#include "runtime-kit/diagnostics/CachedStyles.h"

namespace Brannoc {
namespace {

TEST(Benchmark, FilesAPhaseUnderItsData) {
    std::string opened;
    Platform platform;
    platform.OpenLink = [&](const std::string& url) { opened = url; };
    const FrameLoop frames(platform);

    Benchmark::StartProfiling("login");
    Benchmark::EndProfiling("login", "-first");
    Benchmark::ResumeProfiling("login");
    Benchmark::PauseProfiling("login");
    Benchmark::PauseProfiling("battle");
    std::vector<std::string> ids;
    for (const auto& [id, stopwatch] : Benchmark::StopWatches()) {
        ids.push_back(id);
        EXPECT_FALSE(stopwatch.IsRunning());
    }
    // Ending with a suffix files the first run as login-first, so resuming login makes a second
    // entry, while pausing the unknown battle adds none.
    EXPECT_THAT(ids, testing::ElementsAre("login-first", "login"));

    Benchmark::EmailHtmlLog("a@b.c");
    EXPECT_THAT(opened, testing::HasSubstr("%3CB%3Elogin-first%3C%2FB%3E"));

    Benchmark::ClearStopWatches();
    Benchmark::EmailHtmlLog("a@b.c");
    EXPECT_EQ(opened, "mailto:a@b.c?subject=Game%20Profiling&body=%3Ch2%3ELoading%20Times%3C%2Fh2%3E");
}

TEST(CachedStyles, LaysOutGroupsInGroups) {
    const CachedStyles::VerticalLayoutGroup panel(CachedStyles::Options::ExpandWidth);
    const CachedStyles::HorizontalLayoutGroup row({}, CachedStyles::Styles::BoxStyle);
}

}  // namespace
}  // namespace Brannoc
