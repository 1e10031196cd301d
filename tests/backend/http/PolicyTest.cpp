/*
 * Sends commands through a chain of policies that ends in a server which counts its calls. Since
 * that count is also the body of the answer, a test can tell a repeated call from a cached answer
 * by the number alone. The policies are looked up by route in the registry, and their waits follow
 * the scripted clock. The last two tests cover the building of requests and the check of account
 * kinds, without any chain.
 */
#include <gtest/gtest.h>

#include "backend/core/connectivity/Connectivity.h"
#include "backend/http/messages/HttpRequestBuilder.h"
#include "backend/http/policies/FrameworkCachePolicy.h"
#include "backend/http/policies/PolicyConnectionDecorator.h"
#include "backend/http/policies/PolicyRegistry.h"
#include "backend/http/validation/KindValidation.h"
#include "serialization/types/TirroKind.h"
#include "tests/backend/kit/ScriptedWeb.h"

namespace OvrinNet {
namespace {

using namespace std::chrono_literals;

// Serves both as the body the server writes and as the answer type the requests are built for.
struct Count {
    int Value = 0;

    FieldTable Fields() { return {{"value", Value}}; }
};

/// Answers with one status, and with how often it has been asked.
struct CountingServer final : HttpConnection {
    Task<ResponseInstruction> SendAsync(RequestInstruction, CancellationToken) override {
        // Counts first, so the first answer holds 1.
        return FromResult(ResponseInstruction{HttpResponse::Cached(ToJsonValue(Count{++Calls})), Status});
    }

    std::int64_t Status = 403;
    int Calls = 0;
};

// A child of Tirro2, so it comes under the policy set for that route.
constexpr Route Shop(&FrameworkRoutes::Tirro2, "shop");

struct Policies : testing::Test, ScriptedWeb {
    Task<ResponseInstruction> Send(std::string_view command, HttpMethod method = HttpMethod::Get) {
        return Chain.SendAsync(
            {HttpRequestBuilder().SetRoute(Shop).SetMethod(method).SetCommand(command).Build<Count>()}, {});
    }

    // Must stay above Chain, which takes its address while the members are built in this order.
    PolicyRegistry& Registry = *Get<PolicyRegistry>();
    PolicyConnectionDecorator Chain{&Registry};
    CountingServer& Server = Chain.Extend<CountingServer>();
};

TEST_F(Policies, TheGatewayIsAskedAgainAfterGrowingWaitsWhileConnected) {
    // While Tirro2 is not connected, a 403 is handed back at once.
    EXPECT_TRUE(Send("buy").IsCompleted());
    Get<Connectivity>()->Set(Backend::Tirro2, ConnectivityState::Connected);
    // A null policy for one command exempts it, even when connected.
    Registry.SetPolicy(Shop, "exempt", nullptr);
    EXPECT_TRUE(Send("exempt").IsCompleted());

    Server.Calls = 0;
    const auto forbidden = Send("buy");
    // Each round stops 1 ms short of the wait, where nothing may have been sent, then steps 2 ms
    // to get past it. One first call and three repeats make 4, and the last 403 goes to the
    // caller.
    for (const auto wait : {2s, 4s, 8s}) {
        const int before = Server.Calls;
        Pass(wait - 1ms);
        EXPECT_EQ(Server.Calls, before);
        Pass(2ms);
    }
    ASSERT_TRUE(forbidden.IsCompleted());
    EXPECT_EQ(forbidden.Result().ResponseCode, 403);
    EXPECT_EQ(Server.Calls, 4);
}

TEST_F(Policies, ACachePolicyAnswersRepeatedGetsBeforeThePolicyWithinIt) {
    const FrameworkCachePolicy cache{Get<CacheController>(),
                                     {Persistence::Session, Scope::Device, LoadCondition::OnSend}};
    // Wrapping is refused for Shop, for which this test sets no policy, and works for its parent.
    EXPECT_FALSE(Registry.TryWrapPolicy(Shop, {}, cache));
    EXPECT_TRUE(Registry.TryWrapPolicy(FrameworkRoutes::Tirro2, {}, cache));
    const auto count = [&](auto... what) {
        return Send(what...).Result().Response.Body->data.value()["value"].ToInteger();
    };

    // The 403 is not kept, so the second call reaches the server and its 200 answers the third.
    // Another command has its own entry, and a POST goes past the cache.
    EXPECT_EQ(count("list"), 1);
    Server.Status = 200;
    EXPECT_EQ(count("list"), 2);
    EXPECT_EQ(count("list"), 2);
    EXPECT_EQ(count("other"), 3);
    EXPECT_EQ(count("list", HttpMethod::Post), 4);
}

TEST(HttpRequestBuilding, EncodesItsValuesAndLeavesOutAbsentOnes) {
    const std::vector<std::optional<int>> ids{1, {}, 3};
    HttpRequestBuilder builder;
    builder.SetRoute(Shop).SetCommand("items/{}", "a/b c");
    // A request can't be built without a method; the builder remains usable afterwards.
    EXPECT_THROW(builder.Build<Count>(), InvalidOperationException);
    // The absent middle id vanishes in both forms: joined gives 1,3 and apart repeats its key
    // twice. In the command the slash becomes %2F and the space a plus.
    const HttpRequest request = builder.SetMethod(HttpMethod::Get)
                                    .AddQueryParameter("none", std::optional<int>())
                                    .AddQueryParameter("joined", ids, false)
                                    .AddQueryParameter("apart", ids, true)
                                    .AddQueryParameter("at", FromUnixTimestamp(0))
                                    .Build<Count>();
    EXPECT_EQ(request.Route->FullPath(), "public/gateway/command/shop");
    EXPECT_EQ(request.Command, "items/a%2Fb+c");
    EXPECT_EQ(request.Query, "joined=1,3&apart=1&apart=3&at=1970-01-01T00%3A00%3A00.0000000Z");
}

TEST(Kinds, NameAccountsByPlainNumbers) {
    const TirroKind account("acc", 0);
    EXPECT_NO_THROW(IsKindValid(&account));
    // The last has a valid number and fails by its name alone.
    for (const TirroKind& other : {TirroKind("acc", "-1"), TirroKind("acc", "x"), TirroKind("guild", 1)})
        EXPECT_THROW(IsKindValid(&other), InvalidDataException);
}

}  // namespace
}  // namespace OvrinNet
