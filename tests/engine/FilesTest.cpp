#include <csignal>
#include <filesystem>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdlib.h>
#include <sys/resource.h>
#include <thread>

#include "core/errors/Errors.h"
#include "engine/files/ListFiles.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"

namespace Ostrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Files : public testing::Test {
protected:
    Files() {
        std::string name = testing::TempDir() + "/files-XXXXXX";
        Folder = mkdtemp(name.data());
    }
    ~Files() override { std::filesystem::remove_all(Folder); }

    std::string Folder;
};

void DieWhileWriting(const std::string& path) {
    const rlimit size{4, 4};
    setrlimit(RLIMIT_FSIZE, &size);
    WriteFile(path, "half of this");
}

TEST_F(Files, AreThereWholeOrNotAtAllAfterACrash) {
    const std::string old = Folder + "/old";
    WriteFile(old, "whole", Flush::Later);
    EXPECT_EXIT(DieWhileWriting(old), testing::KilledBySignal(SIGXFSZ), "");
    EXPECT_EXIT(DieWhileWriting(Folder + "/new"), testing::KilledBySignal(SIGXFSZ), "");
    EXPECT_THAT(ListFiles(Folder), ElementsAre(old));
    EXPECT_EQ(ReadFile(old), "whole");

    WriteFile(Folder + "/new", "whole");
    EXPECT_THAT(ListFiles(Folder), ElementsAre(Folder + "/new", old));
}

TEST_F(Files, AreWholeWhoeverWritesThemAtTheSameTime) {
    const std::string path = Folder + "/file";
    const std::string texts[] = {std::string(100'000, 'a'), std::string(200'000, 'b')};
    std::vector<std::thread> writers;
    for (const std::string& text : texts) {
        writers.emplace_back([&] {
            for (int i = 0; i < 100; ++i) {
                EXPECT_NO_THROW(WriteFile(path, text, Flush::Later));
                const auto read = ReadFile(path);
                EXPECT_TRUE(read == texts[0] || read == texts[1]);
            }
        });
    }
    for (std::thread& writer : writers)
        writer.join();
}

TEST_F(Files, TellWhatIsMissingFromWhatFails) {
    EXPECT_THAT(ListFiles(Folder + "/none"), IsEmpty());
    EXPECT_EQ(ReadFile(Folder + "/none"), std::nullopt);
    EXPECT_EQ(ReadFile(Folder), std::nullopt);
    std::filesystem::create_symlink("endless", Folder + "/endless");
    EXPECT_THROW(ReadFile(Folder + "/endless/file"), IOException);
    WriteFile(Folder + "/file", "");
    EXPECT_THROW(ListFiles(Folder + "/file"), IOException);
    try {
        WriteFile(Folder + "/none/file", "text");
        FAIL();
    } catch (const IOException& failure) {
        EXPECT_THAT(failure.what(), testing::EndsWith("No such file or directory"));
    }
}

}  // namespace
}  // namespace Ostrel
