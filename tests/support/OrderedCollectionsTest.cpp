/*
 * Checks the dictionary and set that keep insertion order, from single calls up to long random
 * runs. The fixed cases pin down order, error messages, null values, removal during a walk, and
 * copying and moving. The random runs apply the same changes to a plain list of pairs and compare
 * the two, which covers the lookup at many sizes and with crowded hashes.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <iterator>
#include <memory>
#include <random>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/errors/Errors.h"
#include "support/bytes/Guid.h"
#include "support/collections/OrderedDictionary.h"
#include "support/collections/OrderedSet.h"

namespace Ovrin {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;
using testing::ThrowsMessage;

TEST(OrderedDictionary, KeepsTheOrderInWhichKeysWereAdded) {
    OrderedDictionary<std::string, int> stock{{"a", 1}, {"b", 2}, {"c", 3}};
    // Setting an existing key changes the value but keeps its place.
    stock.Set("b", 20);
    EXPECT_THAT(stock, ElementsAre(Pair("a", 1), Pair("b", 20), Pair("c", 3)));
    EXPECT_TRUE(stock.Remove("b"));
    EXPECT_FALSE(stock.Remove("b"));
    // A key that was removed and is added again goes to the end.
    stock.Add("b", 2);
    // GetOrAdd starts a missing value at zero, so d becomes 4.
    stock.GetOrAdd("d") += 4;
    EXPECT_THAT(stock, ElementsAre(Pair("a", 1), Pair("c", 3), Pair("b", 2), Pair("d", 4)));
    EXPECT_EQ(std::prev(stock.end(), 2)->first, "b");
}

TEST(OrderedDictionary, RefusesMissingAndRepeatedKeys) {
    OrderedDictionary<std::string, int> stock{{"a", 1}};
    EXPECT_THAT([&] { stock["b"]; },
                ThrowsMessage<KeyNotFoundException>("The key 'b' was not present in the dictionary"));
    EXPECT_THAT([&] { stock.Add("a", 2); },
                ThrowsMessage<ArgumentException>("The key 'a' has already been added."));
    EXPECT_FALSE(stock.TryAdd("a", 2));
    EXPECT_EQ(stock.Find("b"), nullptr);
    EXPECT_EQ(stock.TryGet("b"), std::nullopt);
    EXPECT_THAT(stock, ElementsAre(Pair("a", 1)));

    const OrderedDictionary<std::type_index, int> byType;
    // The message writes the type's name with a dot in place of the two colons.
    EXPECT_THAT([&] { byType[typeid(stock)]; },
                ThrowsMessage<KeyNotFoundException>(HasSubstr("'Ovrin.OrderedDictionary<")));
    const OrderedDictionary<Guid, int> byId;
    EXPECT_THAT([&] { byId[Guid()]; }, ThrowsMessage<KeyNotFoundException>(HasSubstr("'00000000-0000-")));
}

TEST(OrderedDictionary, FindsTheObjectsThatItsValuesPointTo) {
    OrderedDictionary<std::string, std::unique_ptr<int>> stock;
    stock.Add("a", std::make_unique<int>(1));
    stock.Add("none", nullptr);
    ++*stock.FindObject("a");
    EXPECT_EQ(*stock["a"], 2);
    // A key with a null value and a missing key give the same answer here.
    EXPECT_EQ(stock.FindObject("none"), nullptr);
    EXPECT_EQ(stock.FindObject("b"), nullptr);
}

/// Spreads badly on purpose, so that entries stand far from their homes.
struct Crowded {
    using Lookup = int;
    // The remainder keeps the sign, so there are at most 13 different hashes, from -6 to 6.
    static std::size_t Hash(int key) { return static_cast<std::size_t>(key % 7); }
    static bool Equal(int left, int right) { return left == right; }
};

/// Compares with a list of pairs after each of many random changes, at sizes around every threshold.
template <class Comparer>
void ChangeAtRandom(int keys) {
    // The fixed seed makes each run the same, so a failure can be repeated.
    std::mt19937 random(7);
    OrderedDictionary<int, std::unique_ptr<int>, Comparer> dictionary;
    std::vector<std::pair<int, int>> expected;
    for (int step = 0; step < 20'000; ++step) {
        // The cast makes large draws negative, and so are their remainders: for keys = 6 the keys
        // run from -5 to 5, eleven in all.
        const int key = static_cast<int>(random()) % keys;
        const auto place = std::ranges::find(expected, key, &std::pair<int, int>::first);
        ASSERT_EQ(dictionary.Contains(key), place != expected.end());
        // Two steps in five remove and three set, so the dictionary fills up while still losing
        // entries all the time.
        if (random() % 5 < 2) {
            ASSERT_EQ(dictionary.Remove(key), place != expected.end());
            if (place != expected.end()) expected.erase(place);
        } else {
            dictionary.Set(key, std::make_unique<int>(step));
            if (place != expected.end()) {
                place->second = step;
            } else {
                expected.emplace_back(key, step);
            }
        }
        // Membership is checked at each step; size, order and values only at every fiftieth.
        if (step % 50 == 0) {
            ASSERT_EQ(dictionary.size(), expected.size());
            ASSERT_TRUE(std::ranges::equal(dictionary, expected, [](const auto& left, const auto& right) {
                return left.first == right.first && *left.second == right.second;
            }));
        }
        // Clearing at steps 0, 5000, 10000 and 15000 makes it grow again from empty, after it has
        // already held entries.
        if (step % 5'000 == 0) {
            dictionary.clear();
            expected.clear();
        }
    }
}

TEST(OrderedDictionary, StaysTrueUnderManyChanges) {
    for (const int keys : {6, 12, 400})
        ChangeAtRandom<KeyComparer<int>>(keys);
    ChangeAtRandom<Crowded>(60);
}

TEST(OrderedDictionary, RemovesWhileWalking) {
    OrderedDictionary<int, int> squares;
    for (int i = 0; i < 20; ++i)
        squares.Add(i, i * i);
    const auto copy = squares;
    // Remove gives the iterator to the entry after the removed one, so the loop must not advance
    // again in that case.
    for (auto entry = squares.begin(); entry != squares.end();)
        entry = entry->first % 5 ? squares.Remove(entry) : std::next(entry);
    EXPECT_THAT(squares, ElementsAre(Pair(0, 0), Pair(5, 25), Pair(10, 100), Pair(15, 225)));
    // Of 0, 25, 100 and 225, the last two are above 50.
    EXPECT_EQ(squares.RemoveWhere([](const auto& entry) { return entry.second > 50; }), 2u);
    // Equality ignores the order of the entries.
    EXPECT_EQ(squares, (OrderedDictionary<int, int>{{5, 25}, {0, 0}}));
    int walked = 0;
    for (const auto& [number, square] : squares) {
        ++walked;
        // The current entry is removed inside a range loop, and the walk must still reach the
        // second one. The key passed in is a reference into that very entry.
        squares.Remove(number);
    }
    EXPECT_EQ(walked, 2);
    EXPECT_TRUE(squares.empty());
    EXPECT_NE(squares, copy);
    EXPECT_EQ(copy.size(), 20u);
    const auto& itself = squares = copy;
    // Here itself refers to squares, so this is a self-assignment and must keep the contents.
    squares = itself;
    EXPECT_EQ(squares, copy);
}

struct Node {
    // Node is still incomplete at this point, so the dictionary must be usable as a member without
    // knowing the size of its values.
    OrderedDictionary<std::pair<int, std::string>, Node> Children;
};

TEST(OrderedDictionary, HoldsItsOwnKind) {
    Node root;
    root.Children.GetOrAdd({1, "a"}).Children.GetOrAdd({2, "b"});
    Node moved = std::move(root);
    const Node& child = moved.Children[{1, "a"}];
    EXPECT_TRUE(child.Children.Contains({2, "b"}));
    EXPECT_TRUE(root.Children.empty());
}

TEST(OrderedSet, HoldsEachItemOnceInItsOrder) {
    // The second "b" is dropped and the first keeps its place.
    OrderedSet<std::string> names{"b", "a", "b"};
    EXPECT_FALSE(names.Add("a"));
    EXPECT_TRUE(names.Add("c"));
    EXPECT_THAT(names, ElementsAre("b", "a", "c"));
    EXPECT_EQ(names, (OrderedSet<std::string>{"a", "b", "c"}));
    EXPECT_NE(names, (OrderedSet<std::string>{"a", "b", "d"}));
}

}  // namespace
}  // namespace Ovrin
