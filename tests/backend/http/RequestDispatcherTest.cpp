/*
 * Checks how the dispatcher finds its request managers, by name and by route. There are none to
 * find until InitializeSubscriberAsync has run, so the order of the calls matters: lookups before
 * it throw or return nothing.
 */
#include <gmock/gmock.h>

#include "backend/http/dispatch/RequestDispatcher.h"
#include "backend/services/request/Routes.h"
#include "tests/backend/kit/Causes.h"
#include "tests/backend/kit/ScriptedWeb.h"

namespace OvrinNet {
namespace {

using testing::ElementsAre;
using testing::ThrowsMessage;
using WebServices::Routes::OutsideServices;

TEST(RequestDispatching, FindsItsManagersByNameAndRoute) {
    constexpr Route shop(&OutsideServices, "shop");
    ScriptedWeb web;
    RequestDispatcher& dispatcher = *web.Get<RequestDispatcher>();
    EXPECT_THROW(dispatcher.GetSubscribers(), InvalidOperationException);
    EXPECT_FALSE(dispatcher.TryGetSubscriberForRoute(shop));

    std::vector<std::string> names;
    // The callback turns every manager down, so the task is complete at once and no request waits
    // in the web. The managers are registered all the same.
    const Task<> none = dispatcher.InitializeSubscriberAsync([&](const HttpRequestManager& manager) {
        names.push_back(manager.Name());
        return false;
    });
    EXPECT_TRUE(none.IsCompleted());
    EXPECT_EQ(web.Waiting(), 0u);
    EXPECT_THAT(names, ElementsAre("OutsideServicesRequestManager", "MatchmakingRequestManager",
                                   "StatusRequestManager"));
    EXPECT_EQ(dispatcher.GetSubscribers().size(), 3u);
    // The addresses are compared: the child route shop leads to the very manager of its parent.
    EXPECT_EQ(&dispatcher.GetSubscriberForRoute(shop),
              &dispatcher.GetSubscriber("OutsideServicesRequestManager"));
    EXPECT_THAT([&] { dispatcher.GetSubscriber("Shop"); },
                ThrowsMessage<ArgumentException>("The subscriber \"Shop\" was never registered."));
    // None of the three managers serves this route.
    EXPECT_THROW(dispatcher.GetSubscriberForRoute(WebServices::Routes::Geoloc), ArgumentException);
}

}  // namespace
}  // namespace OvrinNet
