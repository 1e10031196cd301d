/*
 * Checks how Preferences keeps a map of values in an encrypted file, converts them on reading, and
 * recovers when that file is damaged, empty or gone. The Preferences objects of a test share the
 * fixture's directories and key, so opening the same name again acts like a restart of the
 * program. A failed save doesn't throw but is kept for the caller to ask about.
 */
#include <gmock/gmock.h>

#include "backend/core/session/LegislationState.h"
#include "backend/storage/Preferences.h"
#include "backend/storage/directories/NullDirectory.h"
#include "engine/files/WriteFile.h"
#include "support/bytes/Hex.h"
#include "support/diagnostics/ExceptionExtensions.h"
#include "support/text/Text.h"

namespace OvrinNet {
namespace {

// A complete file of 52 bytes that the key in Open must turn into {"LastAccountId":42}. It pins
// the format: a change to the key or the layout makes it unreadable.
const std::string KnownFile(
    AsText(FromHex("4f564e54 a0a1a2a3a4a5a6a7a8a9aaabacadaeaf"
                   "62f3314a93b471cc8c0d0c3c8b72c154d4f6ec210dac3062290fe98ea33a262d")));

struct PreferencesTest : testing::Test {
    Preferences Open(std::string name = "P.json") {
        return Preferences(&Folders, std::move(name),
                           FromHex("000102030405060708090a0b0c0d0e0f101112131415161718191a1b1c1d1e1f"));
    }

    DirectoryManager Folders;
    // Bound once to the directory that Folders holds at the start, so Folders must be declared
    // first. Replacing Folders.Persistent later doesn't redirect this reference.
    IDirectory& Disk = *Folders.Persistent;
};

TEST_F(PreferencesTest, ReadsTheFilesOfEarlierVersionsAndWritesThemEncrypted) {
    // The second file is plain JSON. Both must load, and saving must give new encrypted bytes even
    // though the content is unchanged.
    for (const std::string& file : {KnownFile, std::string(R"({"LastAccountId":42})")}) {
        Disk.Write("P.json", file);
        Open().SaveToDisk();
        EXPECT_THAT(*Disk.Read("P.json"),
                    testing::AllOf(testing::StartsWith("OVNT"), testing::Ne(KnownFile)));
        EXPECT_EQ(Open().ToString(), R"({"LastAccountId":42})");
    }
}

TEST_F(PreferencesTest, ConvertsWhatItHolds) {
    Preferences written = Open("social/P.json");
    // INT64_MAX has no exact double, so it survives only if integers are kept as integers.
    written.SetStructure("id", INT64_MAX);
    written.SetStructure("age", LegislationState::Overage);
    written.SetStructure("seen", FromUnixTimestamp(1234));
    written.Set("text", "12");
    written.Set("nothing", nullptr);
    written.Set("map", LooseMap{});
    written.SaveToDisk();

    const Preferences read = Open("social/P.json");
    EXPECT_EQ(read.Get<std::int64_t>("id"), INT64_MAX);
    EXPECT_EQ(read.Get<int>("age"), 3);
    EXPECT_EQ(read.Get<LegislationState>("age"), LegislationState::Overage);
    EXPECT_EQ(read.Get<DateTime>("seen"), FromUnixTimestamp(1234));
    EXPECT_EQ(read.TryGet<int>("text"), 12);
    EXPECT_TRUE(read.Exist("nothing"));
    // Four reasons for the same empty answer: a null, a map, a missing key, and a number too large
    // for int. Get, in contrast, throws for the map.
    for (const char* key : {"nothing", "map", "absent", "id"})
        EXPECT_EQ(read.TryGet<int>(key), std::nullopt) << key;
    EXPECT_THROW(read.Get<int>("map"), InvalidCastException);
}

TEST_F(PreferencesTest, SetsEachDamagedFileAside) {
    // One file cut from 52 to 40 bytes, one with little more than its opening letters, and one
    // that is valid JSON but not an object.
    const std::string damaged[] = {KnownFile.substr(0, 40), "OVNT123", "[1]"};
    for (const std::string& file : damaged) {
        Disk.Write("P.json", file);
        Preferences preferences = Open();
        EXPECT_EQ(preferences.ToString(), "{}");
        preferences.SaveToDisk();
    }
    // Later damaged files get a number, so the third ends in -3 and the first isn't overwritten.
    EXPECT_EQ(Disk.Read("P.json.damaged"), damaged[0]);
    EXPECT_EQ(Disk.Read("P.json.damaged-3"), damaged[2]);
}

TEST_F(PreferencesTest, HasACopyOfAFileThatIsDamagedEmptyOrGone) {
    Preferences first = Open();
    first.Set("key to the account", 7);
    first.SaveToDisk();
    // Each round spoils the main file, reads from the copy and saves, then spoils the copy and
    // reads from the main file. The last save must renew the copy, since the next round depends on
    // it. The null pointer means removal, and its cast gives the list a single element type.
    for (const char* const left : {"OVNT123", "", static_cast<const char*>(nullptr)}) {
        left ? Disk.Write("P.json", left) : Disk.Remove(FileType::File, "P.json");
        Preferences again = Open();
        EXPECT_EQ(again.Get<int>("key to the account"), 7);
        again.SaveToDisk();
        Disk.Write("P.json.copy", "damaged, too");
        EXPECT_EQ(Open().Get<int>("key to the account"), 7);
        again.SaveToDisk();
    }
    // Reset has to clear the copy as well, or the 7 would return once the main file is gone.
    first.Reset();
    Disk.Remove(FileType::File, "P.json");
    EXPECT_EQ(Open().ToString(), "{}");
}

TEST_F(PreferencesTest, KeepsWhyASaveHasFailed) {
    struct FullDisk : NullDirectory {
        void Write(std::string_view, std::string_view, Keep) override { throw DiskFullException("full"); }
    };
    Preferences preferences = Open();
    preferences.Set("a", 1);
    // The swap comes after Preferences was built, so a save must look up the directory afresh. The
    // old one is held here because Disk still refers to it.
    const auto disk = std::exchange(Folders.Persistent, std::make_shared<FullDisk>());
    preferences.SaveToDisk();
    EXPECT_TRUE(FailureAs<PreferencesInsufficientSpaceException>(preferences.LastSaveError()));

    Folders.Persistent = disk;
    // The value that failed to save must still be waiting, and success must clear the stored
    // error.
    preferences.SaveToDisk();
    EXPECT_FALSE(preferences.LastSaveError());
    EXPECT_EQ(Open().Get<int>("a"), 1);
}

}  // namespace
}  // namespace OvrinNet
