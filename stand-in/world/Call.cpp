/*
 * Collects what a command wants sent while it runs, and lets it go only after its documents are
 * saved. Push finds the account's connections and queues one action for each; Save commits, then
 * hands the queue to its caller. A call that ends without Save therefore sends nothing.
 */
#include "stand-in/world/Call.h"

#include "backend/values/WireEncoding.h"
#include "content/reader/GameContent.h"
#include "stand-in/world/World.h"
#include "support/time/WallClock.h"

namespace StandIn {

Call::Call(StandIn::World& world, std::int64_t accountId, std::shared_ptr<Peer> from)
    : Transaction(world.Store),
      World(world),
      AccountId(accountId),
      From(std::move(from)),
      Now(WallClock::NowMs()) {}

const Configuration& Call::Settings() const { return World.Settings; }
const IDatabaseService& Call::Design() const { return Content().Design(); }
Random& Call::Chance() const { return World.Chance; }

const GameContent& Call::Content() const {
    if (!World.Content)
        throw InvalidOperationException("The stand-in was started without the game's content.");
    return *World.Content;
}

void Call::Push(std::int64_t accountId, std::string_view name, LooseValue parameters, ServerKind server) {
    for (const auto& peer : PeersOf(accountId, server)) {
        // The action may run when this call is gone, so it holds the world instead of `this`, and
        // a copy of the name, which is only a view here. The parameters have to hold a map.
        Afterwards([&world = World, peer, name = std::string(name), parameters] {
            world.Push(peer, name, *parameters.If<LooseMap>());
        });
    }
}

void Call::PushGameEvent(std::int64_t accountId, std::string_view id, std::string_view json) {
    Push(accountId, "hv.event",
         LooseMap{{"data", ToValue(CutIntoWireTexts(json), Dialect::Wire)}, {"id", id}});
}

std::vector<std::shared_ptr<Peer>> Call::PeersOf(std::int64_t accountId, ServerKind server) const {
    std::vector<std::shared_ptr<Peer>> peers;
    // Peers that haven't logged in have account 0, so without the first test a push to account 0
    // would reach all of them.
    for (const auto& peer : World.Peers)
        if (accountId != 0 && peer->AccountId == accountId && peer->Server == server) peers.push_back(peer);
    return peers;
}

std::function<void()> Call::Save() {
    Commit();
    // Moved out, because the actions have to outlive the call. If the commit throws, this isn't
    // reached and none of them runs.
    return [actions = std::move(_afterwards)] {
        for (const auto& action : actions)
            action();
    };
}

}  // namespace StandIn
