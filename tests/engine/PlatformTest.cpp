/*
 * Checks what the engine takes from its surroundings: a device id stored in the data folder, the
 * locale, links to open, the clock and file permissions. Tests that write files use temporary
 * folders, and a RecordedLog collects the messages whose number matters. The simulated date is
 * advanced by the frames of whichever loop is running as well as by hand.
 */
#include <gmock/gmock.h>

#include "engine/application/Application.h"
#include "engine/files/WriteFile.h"
#include "engine/loop/FrameLoop.h"
#include "support/time/WallClock.h"
#include "tests/kit/RecordedLog.h"
#include "tests/kit/TemporaryFolder.h"

namespace Ostrel {
namespace {

using namespace std::chrono_literals;

TEST(Platform, KeepsADeviceIdForEachDataFolder) {
    const TemporaryFolder one, other;
    const std::string id = Platform::Desktop("game", one.Path()).Device.UniqueId;
    EXPECT_EQ(Platform::Desktop("game", one.Path()).Device.UniqueId, id);
    EXPECT_NE(Platform::Desktop("game", other.Path()).Device.UniqueId, id);
}

TEST(Platform, MakesANewDeviceIdOfADamagedOneAndSaysSo) {
    const RecordedLog log;
    const TemporaryFolder folder;
    const auto id = [&] { return Platform::Desktop("game", folder.Path()).Device.UniqueId; };
    const std::string former = id();
    // The three are one digit short, of the right length but not hexadecimal, and a valid id
    // behind a line break.
    for (const std::string& damaged : {former.substr(1), std::string(32, '\xFF'), "\n" + former}) {
        WriteFile(folder.Path() / "data/device-id", damaged);
        const std::string next = id();
        EXPECT_THAT(next, testing::MatchesRegex("[0-9a-f]{32}"));
        EXPECT_NE(next, former);
        // The replacement has been stored, so asking again neither changes it nor logs anew.
        EXPECT_EQ(id(), next);
    }
    // One message for each damaged file; creating the very first id is not reported.
    EXPECT_THAT(log.Messages, testing::SizeIs(3));
}

TEST(Platform, TellsLanguageAndCountryFromTheLocale) {
    const std::tuple<const char*, SystemLanguage, const char*> cases[] = {
        {"de_CH", SystemLanguage::German, "CH"},
        {"zh_TW", SystemLanguage::ChineseTraditional, "TW"},
        {"vi", SystemLanguage::Vietnamese, ""},
        {"eo_XX", SystemLanguage::Unknown, "XX"}};
    for (const auto& [locale, language, country] : cases) {
        const Device device{.Locale = locale};
        EXPECT_EQ(device.Language(), language) << locale;
        EXPECT_EQ(device.Country(), country) << locale;
    }
}

TEST(Platform, OpensOnlyWebAddressesFromOutside) {
    const RecordedLog log;
    std::vector<std::string> opened;
    const FrameLoop loop({.OpenLink = [&](const std::string& url) { opened.push_back(url); }});
    // Refused are another scheme, text that is no address, a missing host and a space. The scheme
    // may be in capitals, and the accepted address is passed on unchanged.
    for (const char* url :
         {"file:///etc/passwd", "[IDS_LINK]", "https://", "http:///x", "https://a b", "HTTPS://a.test/b"})
        Application::OpenWebLink(url);
    EXPECT_THAT(opened, testing::ElementsAre("HTTPS://a.test/b"));
}

TEST(Platform, MovesASimulatedDateWithTheFramesOfEveryLoop) {
    const SimulatedDate date(1'700'000'000'000);
    for (int run = 0; run < 2; ++run) {
        FrameLoop loop;
        for (int frame = 0; frame < 60; ++frame)
            loop.Step(1.0 / 60);
    }
    SimulatedDate::Advance(24h);
    // Two runs of 60 frames add 2000 ms and the day 86,400,000. A frame lasts 16.67 ms, so
    // fractions must be carried over: cut to 16 ms each, the 120 frames would add just 1920.
    EXPECT_EQ(WallClock::NowMs(), 1'700'086'402'000);
}

TEST(WriteFile, KeepsSecretsFromOthersEvenOverAFileThatTheyCouldRead) {
    using std::filesystem::perms;
    const TemporaryFolder folder;
    const std::string path = folder.Path() / "key";
    WriteFile(path, "open");
    // The file already exists with its former permissions, so they must be narrowed here; setting
    // them at creation would not be enough.
    WriteFile(path, "secret", Flush::Later, Readers::Owner);
    EXPECT_EQ(std::filesystem::status(path).permissions(), perms::owner_read | perms::owner_write);
}

}  // namespace
}  // namespace Ostrel
