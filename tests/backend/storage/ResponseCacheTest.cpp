/*
 * Follows cached responses from CacheLibrary, which saves them, to CacheController, which reads
 * them back, along with the files written in between. Begin restarts the program over the same
 * folder, so a read after it shows what the files preserved. Two sample types differ in
 * persistence and scope, which lets the tests tell apart what an update or a purge removes.
 */
#include <gtest/gtest.h>

#include "backend/core/session/AccountInformation.h"
#include "backend/storage/cache/CacheController.h"
#include "backend/storage/cache/NonResettableCacheController.h"
#include "engine/files/ReadFile.h"
#include "engine/files/WriteFile.h"
#include "tests/backend/kit/ScriptedWeb.h"

namespace OvrinNet::Sample {

template <Persistence ItsPersistence, Scope ItsScope>
struct Kept {
    // The five minutes are the period that the cycle test below counts out as 299 seconds plus
    // one.
    static constexpr CacheBehavior Cacheable{
        ItsPersistence, ItsScope, LoadCondition::OnSend, {}, std::chrono::minutes(5)};

    int Count = 0;

    FieldTable Fields() { return {{"count", Count}}; }
};

struct Note : Kept<Persistence::Disk, Scope::User> {};
struct Deed : Kept<Persistence::DiskPermanent, Scope::Device> {};

}  // namespace OvrinNet::Sample

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;
using namespace Sample;

const LooseMap Readable{{"Cache", LooseMap{{"HumanReadable", true}}}};

struct ResponseCache : testing::Test, ScriptedWeb {
    ResponseCache() { Begin(); }

    // The account is set after each restart, since entries of user scope need a user to belong to.
    void Begin(LooseMap settings = {}) {
        Restart(std::move(settings));
        Get<AccountInformation>()->Update(AccountId);
    }
    template <class T>
    void Save(int count) {
        Get<CacheLibrary>()->SaveEntry(TypeCacheKey<T>(), {LooseMap{{"count", count}}});
    }
    // Gives nothing when the cache has no usable entry, so tests can tell a miss from a count of
    // 0.
    template <class T>
    std::optional<int> Read() {
        const auto payload =
            Get<CacheController>()->TryGetPayload(TypeCacheKey<T>(), LoadCondition::OnSend, {});
        return payload ? std::optional(FromJsonValue<T>(*payload).Count) : std::nullopt;
    }

    const std::filesystem::path File = Folder.Path() / "temporary/OVNT/42/OvrinNet.Sample.Note.json";
};

// Saving the same value twice must give different bytes, and the field name must not show in them.
// The restart before reading makes the file the source, not memory.
TEST_F(ResponseCache, FilesAreEncryptedAfreshUnlessAskedToBeReadable) {
    Save<Note>(1);
    const std::string first = ReadFile(File).value();
    Save<Note>(1);
    EXPECT_NE(ReadFile(File), first);
    EXPECT_EQ(first.find("count"), std::string::npos);
    Begin();
    EXPECT_EQ(Read<Note>(), 1);

    Begin(Readable);
    Save<Note>(2);
    // The file is two JSON objects back to back: a stamp with the versions, then the payload with
    // its type name. The x delimiter is needed because the version text itself contains a
    // parenthesis followed by a quote, which would end a plain raw string.
    EXPECT_EQ(ReadFile(File), R"x({"GameVersion":"1.0.0 (26.7.0)","DataVersion":null,"FormatVersion":0})x"
                              R"({"$type":"OvrinNet.Sample.Note, OvrinNet.Sample","count":2})");
}

TEST_F(ResponseCache, DamagedAndForeignFilesAreRemoved) {
    const std::string stamp = R"x({"GameVersion":"1.0.0 (26.7.0)"})x";
    // The first two cases go to the encrypted format, the others to the readable one: an empty
    // file, a payload that isn't an object, the name of another type, and a count that isn't a
    // number. Each must read as a miss and also disappear from disk.
    const std::pair<LooseMap, std::string> cases[] = {
        {{}, "short"},
        {{}, std::string(47, 'x')},
        {Readable, ""},
        {Readable, stamp + "[]"},
        {Readable, stamp + R"({"$type":"OvrinNet.Sample.Deed, OvrinNet.Sample"})"},
        {Readable, stamp + R"({"$type":"OvrinNet.Sample.Note, OvrinNet.Sample","count":[]})"},
    };
    for (const auto& [settings, contents] : cases) {
        Begin(settings);
        WriteFile(File, contents);
        EXPECT_FALSE(Read<Note>()) << contents;
        EXPECT_FALSE(exists(File)) << contents;
    }
}

TEST_F(ResponseCache, OnlyWhatAsksForItSurvivesAnUpdate) {
    Save<Note>(1);
    // The inner braces fill the Kept base, so this saves a Deed whose Count is 2.
    NonResettableCacheController<Deed>(Get<CacheLibrary>()).SaveToDisk({{2}});
    Begin({{"GameVersion", "1.1.0"}});
    // After the version changes, the old Note is no longer served, yet its file stays in place.
    // The permanent Deed is still read.
    EXPECT_FALSE(Read<Note>());
    EXPECT_TRUE(exists(File));
    EXPECT_EQ(NonResettableCacheController<Deed>(Get<CacheLibrary>()).GetCache().Count, 2);
}

TEST_F(ResponseCache, PurgesTakeWhatTheyName) {
    using enum CachePurge;
    // The flags say whether Note and Deed survive. Disk spares the permanent Deed, Everything
    // takes both, and adding a scope limits the purge to that scope: with DeviceScope only Deed
    // goes.
    const std::tuple<CachePurge, bool, bool> cases[] = {{Memory, true, true},
                                                        {Disk, false, true},
                                                        {Everything, false, false},
                                                        {Everything | DeviceScope, true, false},
                                                        {Everything | UserScope, false, true}};
    for (const auto& [purge, keepsNote, keepsDeed] : cases) {
        // Both are saved again in each round because the previous purge may have taken them. The
        // restart then empties memory, which is why a purge of Memory alone loses nothing here.
        Save<Note>(1);
        Save<Deed>(1);
        Get<CacheLibrary>()->Purge(purge);
        Begin();
        EXPECT_EQ(Read<Note>().has_value(), keepsNote) << static_cast<int>(purge);
        EXPECT_EQ(Read<Deed>().has_value(), keepsDeed) << static_cast<int>(purge);
    }
}

TEST_F(ResponseCache, ACycleRunsOnceInEachPeriodAndTheHigherPriorityWins) {
    // The different steps reveal which observer ran: 1 means only the one with priority 5, while
    // 100 or 101 would betray the other. A second observer with an equal priority is refused.
    const auto adding = [](int step) {
        return [step](CacheEntry& entry) {
            entry.Object = LooseMap{{"count", *entry.Object["count"].ToInteger() + step}};
            return true;
        };
    };
    CacheController& cache = *Get<CacheController>();
    cache.RegisterCycleObserver(TypeCacheKey<Note>(), adding(1), 5);
    cache.RegisterCycleObserver(TypeCacheKey<Note>(), adding(100), 4);
    EXPECT_THROW(cache.RegisterCycleObserver(TypeCacheKey<Note>(), adding(100), 5),
                 InvalidOperationException);
    Save<Note>(0);
    // At 299 seconds the period isn't over; one more second completes 300. The repeated read must
    // not run the cycle again.
    Pass(299s);
    EXPECT_EQ(Read<Note>(), 0);
    Pass(1s);
    EXPECT_EQ(Read<Note>(), 1);
    EXPECT_EQ(Read<Note>(), 1);
}

}  // namespace
}  // namespace OvrinNet
