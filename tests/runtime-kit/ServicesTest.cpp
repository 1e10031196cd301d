/*
 * Checks how service definitions become living objects: discovery picks the rows,
 * CreateDescriptors and Instantiate build the services in order of need, and a provider answers
 * for them, ticks them and ends them. The sample services write their making, ticking and ending
 * into one shared string, and most tests compare that string to prove the order. Failures are told
 * apart by the exact text of the exception.
 */
#include <gtest/gtest.h>
#include <string>
#include <vector>

#include "core/errors/TypeName.h"
#include "runtime-kit/injection/ITickable.h"
#include "runtime-kit/injection/InjectionException.h"
#include "runtime-kit/injection/Injector.h"
#include "runtime-kit/injection/ReflectionServiceDiscovery.h"
#include "runtime-kit/injection/Reflector.h"
#include "runtime-kit/injection/ServiceProviderFactory.h"

namespace Brannoc {
namespace {

/// What happened to the services of the running test, in order.
std::string events;

struct IClock {
    virtual ~IClock() = default;
};
struct IClockUpdater {
    virtual ~IClockUpdater() = default;
};
struct INetwork {
    virtual ~INetwork() = default;
};
struct IChat {
    virtual ~IChat() = default;
};
struct IShop {
    virtual ~IShop() = default;
};

// As a base class it writes "+" before the constructor body of the service runs and "-" after the
// destructor body. A constructor that throws therefore still leaves both marks, as in "+b-b".
template <char Name>
struct Named : Trackable {
    Named() { events += {'+', Name}; }
    ~Named() override { events += {'-', Name}; }
};

// Offers two interfaces from one object, so tests can check that both lead to the same instance.
struct Clock : Named<'c'>, IClock, IClockUpdater, ITickable {
    void Tick(TimeSpan) override { events += "c!"; }
};
struct Network : Named<'n'>, INetwork, ITickable {
    explicit Network(Ref<IClock> clock) : Time(clock) {}
    // The reference turns false once the clock is gone, so this fails if the clock ends before the
    // network.
    ~Network() override { EXPECT_TRUE(Time) << "what a service needs is there until its end"; }
    void Tick(TimeSpan) override { events += "n!"; }
    Ref<IClock> Time;
};
// Shop needs a chat in turn, which makes the pair a cycle when the shop is required. With an
// optional shop that is absent, the reference is empty and HasShop is false.
struct Chat : Named<'h'>, IChat {
    Chat(Ref<INetwork> network, Ref<IShop> shop) : HasShop(shop) { EXPECT_TRUE(network); }
    bool HasShop;
};
struct Shop : Named<'s'>, IShop {
    explicit Shop(Ref<IChat>) {}
};
// Each constructor can be described by a row of its own, which lets a test offer two for the same
// type.
struct MobileShop : Named<'m'>, IShop {
    MobileShop() = default;
    explicit MobileShop(Ref<IClock>) {}
};
struct BrokenShop : Named<'b'>, IShop {
    explicit BrokenShop(Ref<INetwork>) { throw FormatException("no shelves"); }
};

using Rows = std::vector<ServiceDefinition>;

class Services : public testing::Test {
protected:
    Services() { events.clear(); }
};

// Goes through both stages, so a test sees a failure from either of them. The descriptors end
// here, and the returned set alone keeps the services alive.
InjectedServices Make(const Rows& rows, Ref<IServiceProvider> parent = nullptr) {
    auto descriptors = Injector::CreateDescriptors(rows, parent);
    return Injector::Instantiate(descriptors);
}

TEST_F(Services, AreMadeAfterWhatTheyNeedAndEndBeforeIt) {
    {
        // The rows stand in the reverse of the order needed. Chat needs Network and Network needs
        // Clock, so they are made as c, n, h, ticked in that order as far as they can tick, and
        // ended as h, n, c.
        auto made = Make({
            Service<Chat>().As<IChat>().Needs<INetwork, Optional<IShop>>(),
            Service<Network>().As<INetwork>().Needs<IClock>(),
            Service<Clock>().As<IClock, IClockUpdater>(),
        });
        EXPECT_FALSE(made.ByType[typeid(IChat)].As<Chat>()->HasShop);
        EXPECT_EQ(made.ByType[typeid(IClock)], made.ByType[typeid(IClockUpdater)]);
        // The provider is a temporary that takes over the services, so they end with this
        // statement.
        MasterServiceProvider(nullptr, std::move(made)).Tick({});
    }
    EXPECT_EQ(events, "+c+n+hc!n!-h-n-c");
}

TEST_F(Services, ThatCannotBePutTogetherSayWhy) {
    struct Case {
        Rows Services;
        const char* Message;
    };
    // Some rows have more than one defect, and the message shows which is reported. The first
    // lacks a shop too, but the network comes first in its needs. In the third, Shop leads to Chat
    // and Chat back to Shop, where the cycle is noticed. The last also lacks a clock, but the
    // second constructor is reported instead.
    const Case cases[] = {
        {{Service<Chat>().As<IChat>().Needs<INetwork, IShop>()},
         R"(Cannot find referenced service "INetwork" from "Chat".)"},
        {{Service<Clock>().As<IClock>(), Service<Clock>().As<IClock>()},
         R"(There is more than one exported service with interface "IClock".)"},
        {{Service<Clock>().As<IClock>(), Service<Network>().As<INetwork>().Needs<IClock>(),
          Service<Shop>().As<IShop>().Needs<IChat>(), Service<Chat>().As<IChat>().Needs<INetwork, IShop>()},
         R"(Injection dependency cycle trying to construct "Shop" again.)"},
        {{Service<MobileShop>().As<IShop>(), Service<MobileShop>().Needs<IClock>()},
         R"(There is more than one injectable constructor on type "MobileShop".)"},
    };
    for (const Case& example : cases) {
        try {
            Make(example.Services);
            ADD_FAILURE() << "expected: " << example.Message;
        } catch (const InjectionException& exception) {
            EXPECT_STREQ(exception.what(), example.Message);
        }
    }
}

// Clock and Network are already made when BrokenShop throws. They are ended in reverse, and the
// original error is kept as the inner one. A second try with the same descriptors throws too and
// makes nothing, as the unchanged events show.
TEST_F(Services, GoAgainWhenOneOfThemFailsAndStayGone) {
    const Rows rows{
        Service<Clock>().As<IClock>(),
        Service<BrokenShop>().As<IShop>().Needs<INetwork>(),
        Service<Network>().As<INetwork>().Needs<IClock>(),
    };
    auto descriptors = Injector::CreateDescriptors(rows);
    try {
        Injector::Instantiate(descriptors);
        ADD_FAILURE();
    } catch (const InjectionException& exception) {
        EXPECT_STREQ(exception.what(), R"(Injected instantiation failed for "BrokenShop".)");
        EXPECT_EQ(MessageOf(exception.Inner()), "no shelves");
    }
    EXPECT_EQ(events, "+c+n+b-b-n-c");
    EXPECT_THROW(Injector::Instantiate(descriptors), InjectionException);
    EXPECT_EQ(events, "+c+n+b-b-n-c");
}

TEST_F(Services, ComeBackWhenAskedForTwice) {
    const Rows rows{Service<Clock>().As<IClock>()};
    auto descriptors = Injector::CreateDescriptors(rows);
    auto first = Injector::Instantiate(descriptors);
    // The second call hands out the same clock but has no objects of its own. Ownership stays with
    // the first set, so emptying that ends the clock, and a third call throws instead of making a
    // new one.
    const auto second = Injector::Instantiate(descriptors);
    EXPECT_EQ(first.ByType[typeid(IClock)], second.ByType[typeid(IClock)]);
    EXPECT_TRUE(second.Objects.empty());
    first = {};
    EXPECT_THROW(Injector::Instantiate(descriptors), InjectionException);
}

/// Has a clock, no network, and trouble with its shop.
struct Parent : Trackable, IServiceProvider {
    // Covers the three answers a parent can give: a service, nothing, or an exception.
    Ref<Trackable> GetService(const std::type_info& type) override {
        events += "?";
        if (type == typeid(IShop)) throw KeyNotFoundException();
        return type == typeid(IClock) ? Ref<Trackable>(&Time) : nullptr;
    }
    Clock Time;
};

struct Alarm : Named<'a'> {
    Alarm(Ref<IClock> clock, Ref<INetwork> network) {
        EXPECT_TRUE(clock);
        EXPECT_FALSE(network);
    }
};

TEST_F(Services, TakeFromTheParentWhatTheirSetLacks) {
    Parent parent;
    // The parent's own clock has just written "+c", which is not part of what is tested.
    events.clear();
    // Three needs lead to only two questions. The parent is asked for the clock before Network is
    // made and for the network before Alarm is made, while the clock's first answer is used again.
    // Network has no interface in its row, so Alarm does not find it in the set.
    const auto made = Make({Service<Network>().Needs<IClock>(),  // not known as a network
                            Service<Alarm>().Needs<IClock, Optional<INetwork>>()},
                           &parent);
    EXPECT_EQ(events, "?+n?+a");

    // Returns an empty text when nothing is thrown, so the comparison with a message then fails.
    const auto failure = [&](ServiceDefinition row) {
        try {
            Make({std::move(row)}, &parent);
            return std::string();
        } catch (const InjectionException& exception) {
            return std::string(exception.what());
        }
    };
    EXPECT_EQ(failure(Service<Alarm>().Needs<IClock, INetwork>()),
              R"(Cannot find external referenced service "INetwork" from "Alarm".)");
    EXPECT_EQ(failure(Service<Chat>().Needs<INetwork, IShop>()),
              R"(Cannot find external referenced service "INetwork" from "Chat".)");
    // Optional excuses a missing service, not a parent that throws. The network is absent and
    // passes, while the exception for the shop becomes a failure.
    EXPECT_EQ(failure(Service<Chat>().Needs<Optional<INetwork>, Optional<IShop>>()),
              R"(Resolve failed for external service "IShop".)");
}

struct ServerClock : Clock {};
struct OtherPool {};

// Writes a row as its interfaces, each followed by "=", and then the type, for example
// "IClock=Clock ". A row without interfaces shows the type alone.
std::string Describe(const Rows& definitions) {
    std::string text;
    for (const ServiceDefinition& definition : definitions) {
        for (const std::type_info* interface : definition.Interfaces)
            text += ShortTypeName(*interface) + "=";
        text += ShortTypeName(*definition.Implementation->Type) + " ";
    }
    return text;
}

// Of the rows for IClock, the one with priority 3 belongs to another pool and the one with
// priority 2 fails its condition, so priority 1 wins with ServerClock. The first Clock row loses
// IClock but keeps IClockUpdater, because the choice is made per interface. The result is sorted
// by name, not by registration.
TEST_F(Services, AreChosenByPriorityAndNamedInOrder) {
    Reflector types;
    types.Register<ServiceDefinition>({
        Service<Network>().As<INetwork>().Needs<IClock>(),
        Service<Clock>().As<IClock, IClockUpdater>(),
        Service<ServerClock>().As<IClock>().WithPriority(1),
        Service<Clock>().As<IClock>().WithPriority(2).OnlyIf([] { return false; }),
    });
    types.Register<ServiceDefinition>({
        Service<Clock>().As<IClock>().WithPriority(3).InPool<OtherPool>(),
        Service<Alarm>().Needs<IClock, Optional<INetwork>>(),
    });
    const Rows& all = types.GetInterestingTypes<ServiceDefinition>();
    EXPECT_EQ(Describe(ReflectionServiceDiscovery::GetServiceDefinitions(all)),
              "Alarm IClock=ServerClock IClockUpdater=Clock INetwork=Network ");
    EXPECT_EQ(Describe(ReflectionServiceDiscovery::GetServiceDefinitions(all, &typeid(OtherPool))),
              "IClock=Clock ");
    EXPECT_TRUE(types.GetInterestingTypes<std::string>().empty());

    // Neither row sets a priority, so both have 0 and nothing decides between them.
    const Rows twins{Service<Clock>().As<IClock>(), Service<ServerClock>().As<IClock>()};
    try {
        ReflectionServiceDiscovery::GetServiceDefinitions(twins);
        ADD_FAILURE();
    } catch (const InvalidOperationException& exception) {
        EXPECT_STREQ(exception.what(),
                     R"(Duplicate implementations of interface "IClock" with same priority 0 )"
                     R"(("Clock" and "ServerClock").)");
    }
}

TEST_F(Services, MayBeAddedToThoseOfAParent) {
    Parent parent;
    // Declared after the parent so that it is destroyed first; its destructor expects the parent's
    // clock to be there still.
    Network network(&parent.Time);
    DelegatingServiceProvider provider(&parent, Ref<INetwork>(&network));
    EXPECT_EQ(GetService<INetwork>(&provider), Ref<INetwork>(&network));
    EXPECT_EQ(GetService<IClock>(&provider), Ref<IClock>(&parent.Time));
    // The added service is known by its interface only, so asking for the class goes to the
    // parent, which has none.
    EXPECT_FALSE(GetService<Network>(&provider));
}

// Receives the provider it belongs to. It can keep it for later but gets no answer from it in the
// constructor, not even the parent's clock. In the destructor the question is passed to the
// parent, which explains the "?" before "-m".
struct Menu : Named<'m'> {
    explicit Menu(Ref<IServiceProvider> all) : Services(all) {
        EXPECT_FALSE(GetService<IClock>(all)) << "nothing answers before all are made";
    }
    ~Menu() override { EXPECT_FALSE(GetService<Menu>(Services)); }
    Ref<IServiceProvider> Services;
};

TEST_F(Services, AnswerThroughTheirProviderUntilItEnds) {
    Parent parent;
    events.clear();
    // Neither service needs the other, so they are made in the order of the rows and ended in
    // reverse: "+m+c" and later "-c?-m".
    const Rows rows{Service<Menu>().As<Menu>().Needs<IServiceProvider>(), Service<Clock>().As<IClock>()};
    const auto provider = ServiceProviderFactory::Make(rows, &parent);
    const Ref<IClock> clock = GetService<IClock>(provider.get());
    EXPECT_EQ(GetService<IClock>(GetService<Menu>(provider.get())->Services), clock);
    EXPECT_FALSE(GetService<INetwork>(provider.get()));
    EXPECT_FALSE(GetService<IClock>(nullptr));
    provider->Tick({});
    EXPECT_EQ(events, "+m+c?c!");

    provider->Dispose();
    EXPECT_EQ(events, "+m+c?c!-c?-m");
    EXPECT_FALSE(clock);
    // After Dispose the provider still answers, but from its parent, and a further Tick reaches no
    // service.
    EXPECT_EQ(GetService<IClock>(provider.get()), Ref<IClock>(&parent.Time));
    provider->Tick({});
    EXPECT_EQ(events, "+m+c?c!-c?-m?");
}

}  // namespace
}  // namespace Brannoc
