/*
 * Runs one set of typed tests against a directory on disk and one in memory, so that both must
 * agree on names, renames, removal and errors. Further tests cover what is peculiar to one class:
 * file permissions and read-only mode, paths built over an asset package, and a folder that
 * changes with the account. Content is mostly written through one opened folder and read through
 * another, so it has to live in the storage and not in the opened object.
 */
#include <gmock/gmock.h>

#include "backend/core/session/MainAccountInformation.h"
#include "backend/storage/directories/AndroidAssetDirectory.h"
#include "backend/storage/directories/ApplicationDirectoryManager.h"
#include "backend/storage/directories/FileDirectory.h"
#include "backend/storage/directories/MemoryDirectory.h"
#include "backend/storage/directories/NullDirectory.h"

namespace OvrinNet {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

template <class Directory>
struct AnyDirectory : testing::Test {
    Directory Root;
};
using Writable = testing::Types<TemporaryDirectory, MemoryDirectory>;
TYPED_TEST_SUITE(AnyDirectory, Writable);

TYPED_TEST(AnyDirectory, KeepsFilesAndFoldersApart) {
    IDirectory& root = this->Root;
    root.Write("a", "first");
    root.Write("b", "second");
    // Each Open gives a separate handle, yet "thi" and "rd" must join to "third". The refused
    // CreateNew in between must leave "c" untouched.
    root.Open("inner", true)->CreateNew("c", "thi");
    EXPECT_THROW(root.Open("inner", false)->CreateNew("c", "x"), IOException);
    root.Open("inner", false)->Append("c", "rd");
    EXPECT_THAT(root.Scan(FileType::File), ElementsAre("a", "b"));
    EXPECT_THAT(root.Scan(FileType::Directory), ElementsAre("inner"));
    EXPECT_EQ(root.Open("inner", false)->Read("c"), "third");

    // A rename onto a taken name fails and must not lose the source, because the next line still
    // moves "first" to "d".
    EXPECT_THROW(root.Rename(FileType::File, "a", "b"), IOException);
    root.Rename(FileType::File, "a", "d");
    EXPECT_EQ(root.Read("a"), std::nullopt);
    EXPECT_EQ(root.Read("d"), "first");
    // A missing file is an empty optional to Read but an exception to GetTime.
    EXPECT_THROW(root.GetTime(FileType::File, FileTime::Write, "a"), FileNotFoundException);

    // Removing under the wrong type does nothing and raises no error. The folder still holds "c",
    // so the later removal has to take its contents too.
    root.Remove(FileType::File, "inner");
    EXPECT_TRUE(root.Exists(FileType::Directory, "inner"));
    root.Remove(FileType::Directory, "inner", true);
    EXPECT_THROW(root.Open("inner", false), DirectoryNotFoundException);
}

TYPED_TEST(AnyDirectory, LetsNoNameLeadElsewhere) {
    using namespace std::string_literals;
    // The s suffix keeps the zero byte, so the last name has three characters and doesn't end
    // after "a". Exists merely answers false for such names, while calls that would change or open
    // something throw.
    for (const std::string& name : {""s, "."s, ".."s, "../a"s, "/etc"s, "a\0b"s}) {
        EXPECT_FALSE(this->Root.Exists(FileType::Directory, name));
        EXPECT_THROW(this->Root.Write(name, "x"), ArgumentException);
        EXPECT_THROW(this->Root.Open(name, true), ArgumentException);
        EXPECT_THROW(this->Root.Remove(FileType::Directory, name, true), ArgumentException);
    }
}

TEST(FileDirectory, WritesForItsOwnerAloneAndNothingWhenReadOnly) {
    namespace fs = std::filesystem;
    TemporaryDirectory folder;
    folder.Open("inner", true)->Write("key", "hush");
    EXPECT_EQ(fs::status(*folder.Resolve("inner") + "/key").permissions(),
              fs::perms::owner_read | fs::perms::owner_write);

    // The read-only flag has to pass to the folder opened from this one. The FileDirectory itself
    // is a temporary, gone after this statement, so the opened folder must work without it.
    const auto inner = FileDirectory(*folder.Resolve(), true).Open("inner", false);
    EXPECT_THROW(inner->Write("key", ""), InvalidOperationException);
    EXPECT_THROW(inner->Remove(FileType::File, "key"), InvalidOperationException);
    EXPECT_EQ(inner->Read("key"), "hush");
}

TEST(AndroidAssetDirectory, ReadsThePackageByPaths) {
    // Read returns the path it was asked for, which lets the test see how the folder names were
    // joined. List knows no folder, and Scan has to turn that into DirectoryNotFoundException.
    struct Package : Trackable, IAssetPackage {
        bool Contains(const std::string& path) const override { return path == "a/b/file"; }
        std::optional<std::string> Read(const std::string& path) const override { return path; }
        std::optional<std::vector<std::string>> List(const std::string&) const override {
            return std::nullopt;
        }
    } package;
    const auto folder = AndroidAssetDirectory(&package).Open("a", false)->Open("b", false);
    EXPECT_TRUE(folder->Exists(FileType::File, "file"));
    EXPECT_EQ(folder->Read("file"), "a/b/file");
    EXPECT_THROW(folder->Scan(FileType::File), DirectoryNotFoundException);
    EXPECT_THROW(folder->Write("file", ""), NotSupportedException);
}

TEST(ApplicationDirectoryManager, FollowsTheAccount) {
    DirectoryManager system;
    MainAccountInformation account;
    ApplicationDirectoryManager folders(&system, &account);
    // Asks again on each call, because the folder depends on the account at that moment.
    const auto cache = [&] { return folders.Get(PathType::UserPersistent, PathContext::Cache); };
    EXPECT_EQ(cache(), NullDirectory::Instance());

    account.Update(Backend::Tirro1, "12");
    cache()->Write("entry", "x");
    EXPECT_EQ(system.Persistent->Open("OVNT", false)->Open("12", false)->Open("Cache", false)->Read("entry"),
              "x");
    account.Update(Backend::Tirro1, "13");
    EXPECT_THAT(cache()->Scan(FileType::File), IsEmpty());
    // An id that is no plain name gets the null directory, as having no account does, and doesn't
    // reach the folder of "12".
    account.Update(Backend::Tirro1, "../12");
    EXPECT_EQ(cache(), NullDirectory::Instance());
}

}  // namespace
}  // namespace OvrinNet
