#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdlib.h>

#include "core/errors/Errors.h"
#include "engine/application/Application.h"
#include "engine/application/PlayerSettings.h"
#include "engine/loop/FrameLoop.h"
#include "tests/kit/RecordedLog.h"

namespace Ostrel {
namespace {

class StoredSettings : public testing::Test {
protected:
    StoredSettings() {
        std::string name = testing::TempDir() + "/settings-XXXXXX";
        Folder.PersistentDataFolder = mkdtemp(name.data());
    }
    ~StoredSettings() override { std::filesystem::remove_all(Folder.PersistentDataFolder); }

    Platform Folder;
};

TEST_F(StoredSettings, LastFromRunToRun) {
    const std::string text = "a\tb\nc\\n\r";
    {
        FrameLoop loop(Folder);
        PlayerSettings::SetInt("autoplay", 1);
        PlayerSettings::SetFloat("volume", 0.1f);
        PlayerSettings::SetString(text, text);
        PlayerSettings::SetInt("gone", 1);
        PlayerSettings::Save();
        PlayerSettings::DeleteKey("gone");
        Application::Quit();
        loop.Step(0);
        EXPECT_FALSE(loop.IsRunning());
    }
    const FrameLoop loop(Folder);
    EXPECT_EQ(PlayerSettings::GetInt("autoplay"), 1);
    EXPECT_EQ(PlayerSettings::GetFloat("volume"), 0.1f);
    EXPECT_EQ(PlayerSettings::GetString(text), text);
    EXPECT_FALSE(PlayerSettings::HasKey("gone"));
    EXPECT_EQ(PlayerSettings::GetInt("volume", 7), 7) << "it is of another type";
}

TEST_F(StoredSettings, SurviveAFailedSaveAndADamagedLine) {
    const RecordedLog log;
    const std::string file = Folder.PersistentDataFolder + "/settings";
    std::ofstream(file) << "a\tint\t1\nbroken\nb\tint\t2x\n";
    const FrameLoop loop(Folder);
    EXPECT_EQ(log.Messages.size(), 2u);
    PlayerSettings::SetInt("a", 2);
    std::filesystem::create_directory(file + ".new");
    EXPECT_THROW(PlayerSettings::Save(), IOException);
    std::string line;
    std::getline(std::ifstream(file), line);
    EXPECT_EQ(line, "a\tint\t1");

    std::filesystem::remove(file + ".new");
    PlayerSettings::Save();
    std::getline(std::ifstream(file), line);
    EXPECT_EQ(line, "a\tint\t2");
}

}  // namespace
}  // namespace Ostrel
