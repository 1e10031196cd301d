/*
 * Checks that the memory and the file cache let go of the same entries, and that cached files,
 * dictionaries and queues outlast the object that wrote them. The cache tests use Pump's clock, so
 * entries age only by the frames they run. In the other tests a second object on the same folder
 * plays the part of the next run.
 */
#include "sdk/common/caches/FileSystemCache.h"
#include "sdk/common/caches/MemoryCache.h"
#include "sdk/common/storage/StorageQueue.h"
#include "tests/kit/TemporaryFolder.h"
#include "tests/sdk/Pump.h"

namespace Talvera {
namespace {

using Caches = Pump;

TEST_F(Caches, LetGoOfTheOldestAtEachLimit) {
    // The keys go in as a, b, c, a, ten seconds apart, with four bytes each. With MaxSize 2, c
    // pushes out the first a, and the second a pushes out b. Two values take 8 bytes, more than 7,
    // so only the last stays. At the end b is 30 seconds old and c 20, so MaxAge drops b alone.
    const std::pair<CacheLimits, std::string> cases[] = {{{}, "abc"},
                                                         {{.MaxSize = 2}, "ac"},
                                                         {{.MaxBytes = 7}, "a"},
                                                         {{.MaxAge = Milliseconds(25'000)}, "ac"}};
    for (auto [limits, expected] : cases) {
        limits.PruneFrequency = std::chrono::seconds(1);
        const TemporaryFolder folder;
        MemoryCache<std::string, std::string> memory(limits, &Executor);
        memory.ValueSizer = [](const std::string& value) { return std::ssize(value); };
        FileSystemCache<std::string> files(folder.Path() / "cache", {limits}, Executor);
        const std::array<ICache<std::string, std::string>*, 2> caches{&memory, &files};

        for (const char* key : {"a", "b", "c", "a"}) {
            for (auto* cache : caches)
                cache->Put(key, "four");
            Frame(10'000);
            Frame();
        }
        for (auto* cache : caches) {
            std::string kept;
            for (const char* key : {"a", "b", "c"})
                kept += cache->Get(key) ? key : "";
            EXPECT_EQ(kept, expected) << (cache == &memory ? "memory" : "files");
        }
    }
}

TEST_F(Caches, FilesLastUntilTheNextRunWhichDropsWhatItCannotRead) {
    const TemporaryFolder folder;
    {
        FileSystemCache<std::string> earlier(folder.Path() / "cache", {}, Executor);
        earlier.Put("../good", "[1,2]");
        earlier.Put("bad", "[1,");
    }
    // Reads as JSON what was stored as plain text: [1,2] becomes a vector, while [1, breaks off,
    // gives nothing and is missing from the count too.
    FileSystemCache<std::vector<int>> later(folder.Path() / "cache", {}, Executor);
    EXPECT_EQ(later.Get("../good"), (std::vector{1, 2}));
    EXPECT_EQ(later.Get("bad"), std::nullopt);
    EXPECT_EQ(later.Count(), 1);
}

TEST(StorageDictionaryTest, AnyKeyLastsUntilTheNextRun) {
    const TemporaryFolder folder;
    const StorageDictionaryFactory factory(folder.Path());
    const char* const keys[] = {"../up", "a?>~?>", "größe"};
    StorageDictionary earlier = factory.Create("one");
    for (const char* key : keys)
        earlier.Set(key, key);
    earlier.Set("gone", "x");
    earlier.Remove("gone");

    // The first dictionary is still open, so its changes, the removal included, must already be in
    // storage.
    StorageDictionary later = factory.Create("one");
    EXPECT_EQ(later.All().size(), 3u);
    for (const char* key : keys)
        EXPECT_EQ(later.All().TryGet(key), key);
    EXPECT_TRUE(factory.Create("other").All().empty());
}

TEST(StorageQueueTest, KeepsItsOrderAndItsType) {
    const TemporaryFolder folder;
    const StorageDictionaryFactory factory(folder.Path());
    StorageQueueCache earlier(factory);
    for (const int item : {1, 2, 3})
        earlier.Get<int>("queue")->Enqueue(item);
    EXPECT_EQ(earlier.Get<int>("queue")->Dequeue(), 1);
    EXPECT_FALSE(earlier.Get<std::string>("queue"));

    // A separate cache has to read the queue from storage. It finds 2 at the head, so the earlier
    // Dequeue was stored as well.
    StorageQueueCache later(factory);
    EXPECT_EQ(later.Get<int>("queue")->Peek(), 2);
    later.Get<int>("queue")->Clear();
    EXPECT_EQ(later.Get<int>("queue")->Dequeue(), std::nullopt);
}

}  // namespace
}  // namespace Talvera
