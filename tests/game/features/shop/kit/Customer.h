#pragma once

#include <gmock/gmock.h>

#include "data/ResourceData.h"
#include "data/ResourceState.h"
#include "game/ui/navigation/NavigationManager.h"
#include "game/ui/navigation/home/AHomeContext.h"
#include "game/ui/navigation/home/IHomeNavigationController.h"
#include "models/resources/ResourceModel.h"
#include "serialization/loose/LooseJson.h"
#include "tests/app/kit/TestGame.h"

namespace Havrel {

/// For the lines of `Customer::TakeTracked`: one of them holds all of the words.
template <class... Words>
auto Tells(const Words&... words) {
    return testing::Contains(testing::AllOf(testing::HasSubstr(words)...));
}

/// A player in the hub who has come to spend. Resources go by their friendly names.
struct Customer : testing::Test {
    using Amounts = std::vector<std::pair<std::string, std::int64_t>>;

    explicit Customer(const GameContent& content = SampleContent()) : Game(content) {}

    static std::string UidOf(const IDatabaseService& design, std::string_view name) {
        for (const auto& resource : design.GetAll<ResourceData>()) {
            if (resource->FriendlyName == name || resource->Uid == name) return *resource->Uid;
        }
        throw KeyNotFoundException(std::string(name));
    }

    /// With a state that the server has been given before the client asks for it.
    void StartWith(const Amounts& amounts, const std::function<void(StandIn::Call&)>& more = {}) {
        Game.Server.Run(0, [&](StandIn::Call& world) {
            world.World.Commands.OnNewAccount.emplace_back([amounts, more](StandIn::Call& call) {
                for (const auto& [name, amount] : amounts)
                    call.Own<ResourceState>().Resources.Set(UidOf(call.Design(), name), amount);
                if (more) more(call);
            });
        });
        Game.Start();
    }

    Driver& Play() { return Game.Play(); }
    Ref<IHomeNavigationController> Ways() { return AHomeContext::TryGet<IHomeNavigationController>(); }
    std::string UidOf(std::string_view name) { return UidOf(*Game.Get<IDatabaseService>(), name); }
    std::int64_t Amount(std::string_view name) {
        return Game.Get<ResourceModel>()->GetResourceAmount(UidOf(name));
    }

    void WaitForAmount(std::string_view name, std::int64_t amount) {
        Play().WaitUntil(fmt::format("there are {} {}", amount, name),
                         [&] { return Amount(name) == amount; });
    }
    /// Also for a command whose answer is held.
    void WaitUntilSent(const std::string& command, std::size_t times = 1) {
        Play().WaitUntil(command + " has arrived",
                         [&] { return Game.Server.Journal.Count(command) >= times; });
    }
    /// Until no view is coming or going.
    void Settle() {
        Play().Step(2);
        Play().WaitUntil("the views have settled", [&] {
            return !Ways()->IsLoading() && Game.Get<NavigationManager>()->Model().NavigationQueue.empty();
        });
    }
    void Picture(std::string_view name) {
        Play().Wait(0.6);
        Play().SavePicture(name);
    }

    /// What analytics have been told since the last call: a line for each event, with its name and its
    /// fields.
    std::vector<std::string> TakeTracked() {
        std::vector<std::string> lines;
        for (const auto& event : Game.TakeTrackedEvents())
            lines.push_back(event.Name + ' ' + ToJson(event.Fields));
        return lines;
    }

    void ExpectTheServersAmounts() {
        const auto amounts = Game.Server.Run(
            Game.AccountId(), [](StandIn::Call& call) { return call.Own<ResourceState>().Resources; });
        for (const auto& [uid, amount] : amounts)
            EXPECT_EQ(Game.Get<ResourceModel>()->GetResourceAmount(uid), amount) << uid;
    }

    TestGame Game;
};

}  // namespace Havrel
