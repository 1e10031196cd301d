/*
 * Runs the application against a folder of its own and checks that settings outlive a run and that
 * links reach the browser. Building a FrameLoop on a platform reads the settings from its folder,
 * and saving, quitting, pausing or ending the loop may write them. A second loop on the same
 * folder therefore stands for the next start of the program.
 */
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <optional>
#include <stdlib.h>
#include <thread>

#include "core/errors/Errors.h"
#include "engine/application/Application.h"
#include "engine/application/PlayerSettings.h"
#include "engine/loop/FrameLoop.h"
#include "engine/objects/GameObject.h"
#include "tests/kit/RecordedLog.h"

namespace Ostrel {
namespace {

class Machine : public testing::Test {
protected:
    Machine() {
        // mkdtemp writes the final name over the X's, so it needs a string that can be changed.
        std::string name = testing::TempDir() + "/settings-XXXXXX";
        Folder.PersistentDataFolder = mkdtemp(name.data());
    }
    ~Machine() override { std::filesystem::remove_all(Folder.PersistentDataFolder); }

    Platform Folder;
};

// Sets a value at the last moment, which lasts only if the settings are written after the
// components have heard of the quitting.
class Leaving : public Component {
    void OnApplicationQuit() override { PlayerSettings::SetInt("left", 1); }
};

TEST_F(Machine, KeepsSettingsFromRunToRun) {
    // Tabs and line breaks separate the entries of the file, so they must be escaped in keys and
    // values, and so must the backslash itself.
    const std::string text = "a\tb\nc\\n\r";
    {
        FrameLoop loop(Folder);
        GameObject::Create("player")->AddComponent<Leaving>();
        PlayerSettings::SetInt("autoplay", 1);
        PlayerSettings::SetFloat("volume", 0.1f);
        PlayerSettings::SetString(text, text);
        PlayerSettings::SetInt("gone", 1);
        PlayerSettings::Save();
        // The key is already in the file by now. Its removal has to be written on quitting,
        // without another Save.
        PlayerSettings::DeleteKey("gone");
        Application::Quit();
        loop.Step(0);
        EXPECT_FALSE(loop.IsRunning());
    }
    std::optional<FrameLoop> loop(Folder);
    EXPECT_EQ(PlayerSettings::GetInt("autoplay"), 1);
    EXPECT_EQ(PlayerSettings::GetInt("left"), 1);
    EXPECT_EQ(PlayerSettings::GetFloat("volume"), 0.1f);
    EXPECT_EQ(PlayerSettings::GetString(text), text);
    EXPECT_FALSE(PlayerSettings::HasKey("gone"));
    EXPECT_EQ(PlayerSettings::GetInt("volume", 7), 7) << "it is of another type";

    PlayerSettings::DeleteAll();
    // Neither Save nor Quit is called for this change.
    loop->SetPaused(true);
    loop.reset();
    loop.emplace(Folder);
    EXPECT_FALSE(PlayerSettings::HasKey("autoplay"));
}

TEST_F(Machine, KeepsSettingsThroughAFailedSaveAndADamagedLine) {
    const RecordedLog log;
    const std::string file = Folder.PersistentDataFolder + "/settings";
    // Two of the three lines are damaged, one without fields and one whose number has a letter
    // after it. Each gives a message, and the good line is kept. The log must be there before the
    // loop, which reads the file.
    std::ofstream(file) << "a\tint\t1\nbroken\nb\tint\t2x\n";
    const FrameLoop loop(Folder);
    EXPECT_EQ(log.Messages.size(), 2u);
    PlayerSettings::SetInt("a", 2);
    // A folder with the name of the new file makes the save fail. The old file must stay whole and
    // the new value stay in memory, so that the next save writes it.
    const std::string obstacle = Folder.PersistentDataFolder + "/.settings.new";
    std::filesystem::create_directory(obstacle);
    PlayerSettings::Save();
    EXPECT_EQ(log.Messages.size(), 3u);
    std::string line;
    std::getline(std::ifstream(file), line);
    EXPECT_EQ(line, "a\tint\t1");

    std::filesystem::remove(obstacle);
    PlayerSettings::Save();
    std::getline(std::ifstream(file), line);
    EXPECT_EQ(line, "a\tint\t2");
}

TEST_F(Machine, OpensLinksInTheUsersBrowserAndNothingElse) {
    const std::string folder = Folder.PersistentDataFolder;
    const std::string browser = folder + "/xdg-open";
    // Stands in for the browser and records the number of its arguments followed by the first one.
    // It writes to another name and then moves the file, so that the waiting loop never sees half
    // of it.
    std::ofstream(browser) << "#!/bin/sh\nprintf %s \"$#$1\" >" << folder << "/new && mv " << folder
                           << "/new " << folder << "/opened\n";
    std::filesystem::permissions(browser, std::filesystem::perms::owner_all);
    // The environment must be set before Platform::Desktop takes its folders from it.
    setenv("PATH", (folder + ":" + getenv("PATH")).c_str(), 1);
    setenv("XDG_DATA_HOME", folder.c_str(), 1);
    setenv("XDG_CACHE_HOME", folder.c_str(), 1);

    const FrameLoop loop(Platform::Desktop("game"));
    EXPECT_EQ(Application::PersistentDataPath(), folder + "/game");
    // A text that begins with dashes would be taken for an option by the opener.
    EXPECT_THROW(Application::OpenLink("--version"), ArgumentException);
    const std::string url = "mailto:a@b?subject=x y;$(id)";
    Application::OpenLink(url);
    while (!std::filesystem::exists(folder + "/opened"))
        std::this_thread::yield();
    std::string opened;
    std::getline(std::ifstream(folder + "/opened"), opened);
    // The leading 1 shows that the link arrived as a single argument, with its space, semicolon
    // and $(id) unchanged.
    EXPECT_EQ(opened, "1" + url);
}

}  // namespace
}  // namespace Ostrel
