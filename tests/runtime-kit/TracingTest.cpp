/*
 * Follows spans from creation through start and stop to the listeners that hear of them. The
 * fixture's provider makes tracers, those make spans, and a recording listener sits behind an
 * aggregate so that its notes can be compared afterwards. Further tests check attributes under two
 * threads, the shared no-op objects and the arguments that constructors refuse.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <set>
#include <thread>

#include "core/errors/Errors.h"
#include "runtime-kit/tracing/AggregateListener.h"
#include "runtime-kit/tracing/NoOpTracerProvider.h"
#include "runtime-kit/tracing/Span.h"
#include "runtime-kit/tracing/Tracer.h"
#include "runtime-kit/tracing/TracerProvider.h"

namespace Brannoc {
namespace {

using testing::ElementsAre;

/// Notes the spans that it hears of, and what they had on them when they stopped.
struct Listener : ISpanListener {
    void Start(const ISpanReader& span) override {
        Heard += "+" + span.Name();
        Ids.insert(span.SpanId());
    }
    void Stop(const ISpanReader& span) override {
        Heard += "-" + span.Name();
        for (const auto& [key, value] : span.Attributes().Snapshot())
            Keys.push_back(key.Value);
        Lasted = span.EndTime() - span.StartTime();
    }
    std::string Heard;
    std::set<int> Ids;
    std::vector<std::string> Keys;
    // Negative until a stop is heard, so a check for zero or more also proves that Stop ran.
    TimeSpan Lasted{-1};
};

class Tracing : public testing::Test {
protected:
    const std::shared_ptr<Listener> Heard = std::make_shared<Listener>();
    // The null entry has to be passed over, and 3 is the number of attributes a span may keep.
    TracerProvider Provider{
        std::make_shared<AggregateListener>(std::vector<std::shared_ptr<ISpanListener>>{Heard, nullptr}), 3};
};

TEST_F(Tracing, TellsOfEachSpanOnce) {
    const auto tracer = Provider.CreateTracer();
    auto span = tracer->Create("a");
    span->Stop();
    EXPECT_EQ(Heard->Heard, "");
    span->Start();
    span->Start();
    span->Stop();
    span->Stop();
    // A stopped span takes no more attributes, so the count below stays at 0.
    span->SetAttribute("late", 1);
    EXPECT_EQ(dynamic_cast<const ISpanReader&>(*span).Attributes().Count(), 0u);
    span.reset();
    EXPECT_EQ(Heard->Heard, "+a-a");
    EXPECT_EQ(Heard->Ids.size(), 1u);
    EXPECT_GE(Heard->Lasted, TimeSpan::zero());
    // The returned span is dropped at once, and its destruction stops it.
    tracer->Start("dropped");
    EXPECT_EQ(Heard->Heard, "+a-a+dropped-dropped");
    EXPECT_EQ(Heard->Ids.size(), 2u);
    EXPECT_THROW(tracer->Start(" "), ArgumentException);
}

TEST_F(Tracing, KeepsTheFirstAttributes) {
    const auto tracer = Provider.CreateTracer("http", "2", {{"from tracer", 1}});
    // The empty value and the blank key take no room. "kind", the tracer's attribute and the
    // library name fill the limit of 3, so "late" is left out.
    const auto span =
        tracer->Create("a", {{"none", {}}, {" ", 1}, {{"kind", &typeid(int)}, true}, {"late", 1}});
    span->Start();
    span->Stop();
    EXPECT_THAT(Heard->Keys, ElementsAre("kind", "from tracer", "instrumentation_library"));
    const auto& reader = dynamic_cast<const ISpanReader&>(*span);
    EXPECT_EQ(reader.TryGetAttribute<std::string>(SpanAttributes::InstrumentationLibrary), "http:2");
    EXPECT_EQ(reader.TryGetAttribute<bool>({"kind", &typeid(int)}), true);
    EXPECT_EQ(reader.TryGetAttribute<int>({"kind", &typeid(int)}), std::nullopt);
    // The type is part of the key, so the bare name finds nothing.
    EXPECT_EQ(reader.TryGetAttribute<bool>("kind"), std::nullopt);
}

TEST(AttributeCollection, CountsFromManyThreads) {
    AttributeCollection attributes;
    const auto count = [&] {
        for (int i = 0; i < 1000; ++i) {
            while (true) {
                const auto value = attributes.TryGet("requests");
                // An update succeeds if the value is still the one just read. When the other
                // thread was quicker, the attempt fails and the loop reads again, so no count is
                // lost: 2 × 1000 gives 2000.
                if (value ? attributes.TryUpdate("requests", std::get<int>(*value) + 1, *value)
                          : attributes.TryAdd("requests", 1))
                    break;
            }
        }
    };
    std::thread other(count);
    count();
    other.join();
    EXPECT_EQ(attributes.TryGet("requests"), AttributeValue(2000));
}

TEST(NoOpTracerProvider, MakesNothing) {
    const auto first = NoOpTracerProvider::Instance().CreateTracer("a");
    EXPECT_EQ(first, NoOpTracerProvider::Instance().CreateTracer("b"));
    EXPECT_EQ(first->Start("a"), first->Create("b"));
}

TEST(Span, RefusesANegativeIdAndAMissingListener) {
    // Id and listener are both wrong here, which shows that the id is checked first.
    EXPECT_THROW(Span("load", -1, 1, nullptr, {}), ArgumentOutOfRangeException);
    EXPECT_THROW(Span("load", 1, 1, nullptr, {}), ArgumentNullException);
    EXPECT_THROW(Tracer({}, 1, nullptr, {}), ArgumentNullException);
}

}  // namespace
}  // namespace Brannoc
