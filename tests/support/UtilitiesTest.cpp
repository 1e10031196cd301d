/*
 * Pins down the edge cases of the small support helpers with literal inputs and expected results.
 * The tests share no objects, so they can run alone or in any order. Within a test that changes
 * state, such as those of the queues, the reader and the stopwatch, later expectations build on
 * the steps before them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>
#include <vector>

#include "core/errors/Errors.h"
#include "support/bytes/BinaryReader.h"
#include "support/bytes/BinaryWriter.h"
#include "support/collections/CompositeSort.h"
#include "support/collections/LimitedQueue.h"
#include "support/diagnostics/ExceptionExtensions.h"
#include "support/observing/NotifyPropertyChanged.h"
#include "support/system/CommandLine.h"
#include "support/text/CompareNames.h"
#include "support/text/StringUtilities.h"
#include "support/text/UrlUtility.h"
#include "support/time/MonotonicTime.h"
#include "support/time/Stopwatch.h"

namespace Ovrin {
namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(CommandLine, PairsNamesWithTheirValues) {
    // The first entry is skipped. A name right before another name has no value, so a gets none. b
    // takes x, y belongs to no name and is dropped, and the later z replaces x in b's old place.
    // One dash is cut off, which leaves -c of --c and an empty name of the lone dash.
    const char* const args[] = {"program", "-a", "-b", "x", "y", "--c", "-b", "z", "-"};
    const CommandLine line(args);
    EXPECT_THAT(line.All(), ElementsAre(Pair("a", std::nullopt), Pair("b", "z"), Pair("-c", std::nullopt),
                                        Pair("", std::nullopt)));
    // The default stands in for a missing name, not for a name without a value. Case counts, so A
    // is missing.
    EXPECT_EQ(line.GetArgumentOrDefault("a", "default"), std::nullopt);
    EXPECT_EQ(line.GetArgumentOrDefault("A", "default"), "default");
    EXPECT_EQ(line.GetArgument("b"), "z");
    try {
        line.GetArgument("hostName");
        FAIL();
    } catch (const ArgumentException& exception) {
        EXPECT_STREQ(exception.what(), "The command-line argument \"hostName\" has not been specified.");
    }
}

TEST(UrlUtility, ParsesQueries) {
    // The first = splits a pair, so the second a keeps x=y and joins the entry of the first. Parts
    // without = become values under nullopt: the empty one in && and flag, but nothing for the
    // closing &. %zz is no hex pair and stays as it is.
    const auto query = UrlUtility::ParseQueryString("?a=1&b=%zz&a=x=y&&n=a+b%21%e2%82%ac&flag&");
    EXPECT_THAT(query, ElementsAre(Pair("a", ElementsAre("1", "x=y")), Pair("b", ElementsAre("%zz")),
                                   Pair(std::nullopt, ElementsAre("", "flag")),
                                   Pair("n", ElementsAre("a b!\u20AC"))));
    EXPECT_EQ(query.Get("a"), "1,x=y");
    EXPECT_EQ(query.Get("A"), std::nullopt);
    EXPECT_EQ(UrlUtility::Decode("%4%41%"), "%4A%");
    EXPECT_TRUE(UrlUtility::ParseQueryString("?").empty());
    EXPECT_EQ(UrlUtility::Encode("a b+c/€"), "a%20b%2Bc%2F%E2%82%AC");
}

TEST(MonotonicTime, NeverGoesBelowZero) {
    constexpr MonotonicTime five(5);
    EXPECT_EQ(five - TimeSpan(10), MonotonicTime(0));
    EXPECT_EQ(five + TimeSpan(-10), MonotonicTime(0));
    EXPECT_EQ(five - TimeSpan(-10), MonotonicTime(15));
    EXPECT_EQ(MonotonicTime(3) - five, TimeSpan(-2));
    EXPECT_GT(MonotonicTime(~std::uint64_t{0}), five);
    EXPECT_GE(MonotonicTime::Now().Elapsed(), TimeSpan(0));
    using namespace std::chrono_literals;
    EXPECT_EQ(MonotonicTime().ToString(), "00:00:00");
    EXPECT_EQ(ToText(24h), "1.00:00:00");
    // 26 hours are 1 day and 2 hours, and the sign stands once, in front.
    EXPECT_EQ(ToText(-(26h + 3min + 4s + 50ms)), "-1.02:03:04.0500000");
}

TEST(NotifyPropertyChanged, AnnouncesOnlyChanges) {
    struct Account : NotifyPropertyChanged {
        std::string Name;
        void SetName(std::string name) { SetProperty(Name, std::move(name), "Name"); }
    } account;
    std::vector<std::string> changed;
    account.PropertyChanged += [&](NotifyPropertyChanged& sender, std::string_view property) {
        EXPECT_EQ(&sender, &account);
        changed.emplace_back(property);
    };
    account.SetName("a");
    account.SetName("a");
    EXPECT_THAT(changed, ElementsAre("Name"));
}

TEST(Queue, GivesBackInOrderAndDrivesOutTheOldest) {
    LimitedQueue<int> queue(3);
    queue.AddRange(std::vector{1, 2, 3, 4});
    EXPECT_THAT(std::vector<int>(queue.begin(), queue.end()), ElementsAre(2, 3, 4));
    EXPECT_EQ(queue.Dequeue(), 2);
    queue.Add(5);
    for (const int expected : {3, 4, 5})
        EXPECT_EQ(queue.Dequeue(), expected);
    EXPECT_THROW(queue.Dequeue(), InvalidOperationException);
}

TEST(Queue, BeginsAnewOnceItHasBeenMovedOrCleared) {
    Queue<int> queue;
    for (int i = 0; i < 5; ++i)
        queue.Enqueue(i);
    // With 0 taken out, the move has to carry over where the front stands, or 1 wouldn't come
    // next.
    queue.Dequeue();
    Queue<int> moved = std::move(queue);
    EXPECT_TRUE(queue.empty());
    EXPECT_EQ(moved.Dequeue(), 1);
    moved.clear();
    EXPECT_TRUE(moved.empty());
}

TEST(BinaryReader, ReadsWhatWasWrittenAndNoMore) {
    std::vector<std::byte> bytes;
    BinaryWriter writer(bytes);
    writer.Write(0x01020304);
    writer.Write(std::uint8_t{5});
    EXPECT_EQ(bytes[0], std::byte{4});
    BinaryReader reader(bytes);
    EXPECT_EQ(reader.Read<int>(), 0x01020304);
    // One byte is left and two are asked for. The failed read must not consume it, as the size of
    // the rest shows.
    EXPECT_THROW(reader.Read<std::int16_t>(), IOException);
    EXPECT_EQ(reader.Rest().size(), 1u);
}

TEST(StringUtilities, QuotesArguments) {
    EXPECT_EQ(StringUtilities::QuotePosix("it's"), R"('it'\''s')");
    // The blank calls for quotes, and the two backslashes before the closing quote are doubled so
    // that they don't escape it. Without a blank, as in the next case, no quotes are added and the
    // last backslash stays single.
    EXPECT_EQ(StringUtilities::QuoteWindows(R"(a b\\)"), R"("a b\\\\")");
    EXPECT_EQ(StringUtilities::QuoteWindows(R"(a\"b\)"), R"(a\\\"b\)");
    EXPECT_EQ(StringUtilities::ChangeExtension("dir.d/name", "txt"), "dir.d/name.txt");
}

TEST(Stopwatch, AddsUpTheTimesThatItRuns) {
    using namespace std::chrono_literals;
    Stopwatch watch;
    for (int run = 0; run < 2; ++run) {
        watch.Start();
        // The end is passed in an hour ahead, so two runs add up to two hours without any waiting.
        watch.Stop(Stopwatch::Clock::now() + 1h);
    }
    EXPECT_GE(watch.Elapsed(), 119min);
    EXPECT_FALSE(watch.IsRunning());
}

TEST(Unwrap, LosesNoFailure) {
    const auto first = std::make_exception_ptr(FormatException("first"));
    const auto second = std::make_exception_ptr(FormatException("second"));
    const auto both = std::make_exception_ptr(AggregateException({first, second}));
    // Pointers to exceptions are equal if they point to the same object, so this asks for the very
    // failure put in. An aggregate of two comes back whole, as picking one would lose the other.
    EXPECT_EQ(Unwrap(std::make_exception_ptr(AggregateException({first}))), first);
    EXPECT_EQ(Unwrap(both), both);
    EXPECT_EQ(Unwrap(first), first);
}

TEST(CompositeSort, LetsTheFirstDifferenceDecide) {
    using Item = std::pair<int, std::string>;
    // The second comparison swaps its sides, so names run backwards among equal numbers: b comes
    // before a.
    const CompositeSort<Item> sort{
        [](const Item& left, const Item& right) { return left.first <=> right.first; },
        [](const Item& left, const Item& right) { return CompareNames(right.second, left.second); }};
    std::vector<Item> items{{2, "a"}, {1, "a"}, {2, "b"}};
    std::ranges::sort(items, sort);
    EXPECT_EQ(items, (std::vector<Item>{{1, "a"}, {2, "b"}, {2, "a"}}));
}

}  // namespace
}  // namespace Ovrin
