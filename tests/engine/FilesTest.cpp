/*
 * Checks that files are replaced whole, that missing files are told apart from failures, and that
 * a folder has one lock holder at a time. Crashes are played out in the child processes of
 * EXPECT_EXIT, which work in the fixture's folder, so the parent can look at what a killed child
 * left there. The fsync defined here takes the place of the library's for the whole program and
 * adds to one shared list, which a test must clear before it compares it.
 */
#include <csignal>
#include <filesystem>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdlib.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <thread>
#include <unistd.h>

#include "core/errors/Errors.h"
#include "engine/files/FolderLock.h"
#include "engine/files/ListFiles.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"

namespace {
std::vector<std::string> flushed;
}

/// Stands in for the system's function and notes which file it was told of, under its name at that moment.
extern "C" int fsync(int descriptor) {
    flushed.push_back(
        std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(descriptor)).filename());
    // Calling fsync here would enter this function again, so the system call is made directly.
    return static_cast<int>(syscall(SYS_fsync, descriptor));
}

namespace Ostrel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Files : public testing::Test {
protected:
    Files() {
        // mkdtemp writes the real name over the six X's, hence the mutable string.
        std::string name = testing::TempDir() + "/files-XXXXXX";
        Folder = mkdtemp(name.data());
    }
    ~Files() override { std::filesystem::remove_all(Folder); }

    std::string Folder;
};

void DieWhileWriting(const std::string& path) {
    // The kernel sends SIGXFSZ to a process that writes past these four bytes. The limit stays in
    // the child process, so the test itself can go on writing.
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

TEST_F(Files, AreOnTheDiskBeforeTheyReplaceTheOldOnes) {
    flushed.clear();
    WriteFile(Folder + "/file", "text", Flush::Later);
    EXPECT_THAT(flushed, IsEmpty());
    WriteFile(Folder + "/file", "text");
    // The content is flushed under its temporary name, and then the folder, which records the
    // renaming.
    EXPECT_THAT(flushed, ElementsAre(".file.new", std::filesystem::path(Folder).filename()));
}

TEST_F(Files, StayAsTheyWereWhenTheDiskIsFull) {
    WriteFile(Folder + "/file", "whole", Flush::Later);
    // Writes to /dev/full fail for lack of space, and the link sits where the temporary file goes.
    std::filesystem::create_symlink("/dev/full", Folder + "/.file.new");
    EXPECT_THROW(WriteFile(Folder + "/file", "half of this", Flush::Later), IOException);
    EXPECT_EQ(ReadFile(Folder + "/file"), "whole");
    EXPECT_FALSE(std::filesystem::is_symlink(Folder + "/.file.new")) << "it would keep the disk full";
}

TEST_F(Files, AreWholeWhoeverWritesThemAtTheSameTime) {
    const std::string path = Folder + "/file";
    // Different letters and lengths ensure that a mixture of both equals neither.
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
    // The link points to itself, so the path fails to resolve for another reason than a missing
    // file.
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

void DieWith(const std::string& folder) {
    const auto lock = FolderLock::TryTake(folder);
    // SIGKILL leaves no chance for destructors to run, and the choice of signal tells the parent
    // whether the child got the lock.
    std::raise(lock ? SIGKILL : SIGTERM);
}

TEST_F(Files, BelongToOneProgramAtATimeUntilItEndsOrDies) {
    EXPECT_EXIT(DieWith(Folder), testing::KilledBySignal(SIGKILL), "");
    {
        const auto lock = FolderLock::TryTake(Folder);
        EXPECT_TRUE(lock);
        EXPECT_FALSE(FolderLock::TryTake(Folder));
    }
    EXPECT_TRUE(FolderLock::TryTake(Folder));
    EXPECT_THROW(FolderLock::TryTake(Folder + "/none"), IOException);
}

}  // namespace
}  // namespace Ostrel
