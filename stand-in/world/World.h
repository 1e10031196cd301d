#pragma once

#include <mutex>
#include <typeindex>
#include <unordered_map>

#include "backend/core/configuration/Configuration.h"
#include "stand-in/state/Store.h"
#include "stand-in/world/Commands.h"
#include "stand-in/world/Faults.h"
#include "stand-in/world/Journal.h"
#include "stand-in/world/Peer.h"
#include "support/random/Random.h"

namespace Havrel {
class GameContent;
}

namespace StandIn {

struct WorldOptions {
    /// The client's configuration: the servers share its game key, version and hash words.
    LooseMap Settings;
    /// Has to outlast the world. Without it, only what needs no design data is answered.
    const GameContent* Content = nullptr;
    /// Of the SQLite file; without one, the world is in memory.
    std::string DatabasePath;
    int Seed = 1;
    bool KeepsJournal = true;
};

/// What all the servers share. One `Call` at a time works on it, whichever thread it comes from.
class World {
public:
    explicit World(WorldOptions options)
        : Settings(std::move(options.Settings)),
          Content(options.Content),
          Journal(options.KeepsJournal),
          Store(options.DatabasePath),
          Chance(options.Seed) {}

    /// Does a piece of work in the name of an account, or of none, as if it were a command, and gives its
    /// result. Not from within another.
    template <std::invocable<Call&> Work>
    auto Run(std::int64_t accountId, Work work) {
        const std::lock_guard lock(Lock);
        Call call(*this, accountId);
        if constexpr (std::is_void_v<decltype(work(call))>) {
            work(call);
            call.Finish();
        } else {
            auto result = work(call);
            call.Finish();
            return result;
        }
    }

    /// Sends an event to one connection, unless a fault has other plans.
    void Push(const std::shared_ptr<Peer>& peer, std::string name, LooseMap parameters);
    /// Sends a packet as the fault, if any, has it, and then calls back.
    void Deliver(const std::shared_ptr<Peer>& peer, OvrinNet::Command packet,
                 const std::optional<Fault>& fault, std::function<void()> afterwards = nullptr);

    /// What is worked out from the content once for a world, by the first call that asks: a `T(call)`.
    template <class T>
    T& Derived(Call& call) {
        if (!_derived.contains(typeid(T))) _derived.emplace(typeid(T), std::make_shared<T>(call));
        return *static_cast<T*>(_derived.at(typeid(T)).get());
    }

    const Configuration Settings;
    const GameContent* const Content;
    StandIn::Faults Faults;
    StandIn::Journal Journal;

    /// Guards all below.
    std::recursive_mutex Lock;
    StandIn::Commands Commands;
    StandIn::Store Store;
    Random Chance;
    std::vector<std::shared_ptr<Peer>> Peers;

private:
    std::unordered_map<std::type_index, std::shared_ptr<void>> _derived;
};

}  // namespace StandIn
