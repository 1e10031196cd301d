/*
 * Checks that pooled collections come back empty with their memory kept, and that nested ones
 * return to their own pools. A borrowed collection goes back when its variable or temporary is
 * destroyed, so scopes and statement ends decide the order of returns. Data pointers and
 * capacities show which memory was lent.
 */
#include <atomic>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>
#include <thread>
#include <vector>

#include "core/errors/Errors.h"
#include "support/pools/DictionaryPool.h"
#include "support/pools/HashSetPool.h"
#include "support/pools/ListPool.h"
#include "tests/kit/Allocations.h"

namespace Ovrin {
namespace {

using testing::ElementsAre;

TEST(ListPool, LendsTheLatestReturnedFirstAndEmpty) {
    // A local type gives this test a pool of its own, with nothing left in it by other tests.
    struct Item {};
    const Item* older;
    const Item* later;
    {
        auto first = ListPool<Item>::Get();
        auto second = ListPool<Item>::Get();
        first.resize(100);
        second.resize(50);
        older = second.data();
        later = first.data();
    }  // the second goes back before the first
    auto again = ListPool<Item>::Get();
    const auto other = ListPool<Item>::Get();
    EXPECT_TRUE(again.empty());
    // The list is empty again but keeps the room for 100 elements from its earlier use.
    EXPECT_EQ(again.capacity(), 100u);
    EXPECT_EQ(again.data(), later);
    EXPECT_EQ(other.data(), older);
}

TEST(ListPool, ReturnsWhatListsHoldBeforeThem) {
    using Inner = ListPool<long>::List;
    const long* inner;
    {
        auto table = DictionaryPool<std::string, Inner>::Get();
        table.Add("a", ListPool<long>::GetCopy(std::vector{1L, 2L}));
        EXPECT_THAT(table["a"], ElementsAre(1, 2));
        // Remembers the memory of the inner list, which must go back to its own pool when the
        // table is given back.
        inner = table["a"].data();
    }
    // The temporary returns at the end of the statement, so field below borrows the same memory
    // again.
    EXPECT_EQ(ListPool<long>::Get().data(), inner);

    Inner field = ListPool<long>::Get();
    field.push_back(3);
    std::vector<long> kept = std::move(field);  // takes the memory out of the pool for good
    EXPECT_THAT(kept, ElementsAre(3));
    EXPECT_NE(ListPool<long>::Get().data(), kept.data());
}

TEST(DictionaryPool, RefusesACopyWithARepeatedKey) {
    const std::vector<std::pair<int, int>> pairs{{1, 1}, {1, 2}};
    // The inner parentheses keep the macro from splitting its argument at the comma between the
    // template arguments.
    EXPECT_THROW(std::ignore = (DictionaryPool<int, int>::GetCopy(pairs)), ArgumentException);
}

TEST(Pools, AllocateNothingOnceWarm) {
    const std::string key(100, 'k');
    const auto borrow = [&] {
        auto list = ListPool<int>::Get();
        auto set = HashSetPool<int>::Get();
        auto dictionary = DictionaryPool<int, int>::Get();
        for (int i = 0; i < 100; ++i) {
            list.push_back(i);
            set.Add(i);
            dictionary.Add(i, i);
        }
    };
    // The first round makes the collections and grows them to 100 entries; the second must manage
    // with that memory.
    borrow();
    const std::size_t before = AllocationCount();
    borrow();
    EXPECT_EQ(AllocationCount(), before);
}

TEST(ListPool, LendsNoListTwiceUnderManyThreads) {
    using Inner = ListPool<int>::List;
    // Counts lists that arrive with contents or hold another worker's numbers; atomic because the
    // threads share it.
    std::atomic<int> mixedUp = 0;
    const auto work = [&](int worker) {
        for (int round = 0; round < 2'000; ++round) {
            auto lists = ListPool<Inner>::Get();
            mixedUp += !lists.empty();
            for (int i = 0; i < 4; ++i)
                lists.push_back(ListPool<int>::GetCopy(std::vector(8, worker)));
            // Each worker writes only its own number, so a list lent to two threads at once would
            // show a foreign value.
            for (const Inner& list : lists)
                mixedUp += list != std::vector(8, worker);
        }
    };
    std::vector<std::thread> threads;
    for (int worker = 1; worker <= 8; ++worker)
        threads.emplace_back(work, worker);
    // The calling thread takes part as worker 0, which makes nine at once.
    work(0);
    for (std::thread& thread : threads)
        thread.join();
    EXPECT_EQ(mixedUp, 0);
}

TEST(Pools, AreAllClearedAtOnce) {
    ListPool<char>::Get().reserve(10);
    HashSetPool<char>::Get().reserve(10);
    // Shows that the pool did keep the memory; without this, a capacity of zero after clearing
    // would prove nothing.
    ASSERT_GT(ListPool<char>::Get().capacity(), 0);
    ClearAllPools();
    EXPECT_EQ(ListPool<char>::Get().capacity(), 0);
    EXPECT_EQ(HashSetPool<char>::Get().capacity(), 0);
}

}  // namespace
}  // namespace Ovrin
