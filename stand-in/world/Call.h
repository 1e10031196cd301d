#pragma once

#include "data/Commands.h"
#include "stand-in/state/Transaction.h"
#include "stand-in/world/Peer.h"
#include "stand-in/world/Refusal.h"
#include "support/random/Random.h"

namespace Havrel {
class GameContent;
class IDatabaseService;
}  // namespace Havrel

namespace OvrinNet {
class Configuration;
}

namespace StandIn {

class World;

/// One command while it is carried out: who asks and when, the documents, chance, and the way to other
/// players.
class Call : public Transaction {
public:
    Call(StandIn::World& world, std::int64_t accountId, std::shared_ptr<Peer> from = nullptr);

    /// The caller's document of that type; a new one when he has none.
    template <class T>
    T& Own(std::string_view name = {}) {
        return Of<T>(AccountId, name);
    }

    const Configuration& Settings() const;
    const GameContent& Content() const;
    const IDatabaseService& Design() const;
    Random& Chance() const;

    /// Sends an event to an account, if it is connected to that server. It follows the answer, and like all
    /// that follows, doesn't happen when the command is refused.
    template <class Event>
    void Push(std::int64_t accountId, const Event& event, ServerKind server = ServerKind::Game) {
        if constexpr (DataRecord<Event>) {
            PushGameEvent(accountId, EventOf<Event>::Name, ToDocumentText(event));
        } else {
            Push(accountId, Event::Id, ToValue(event, Dialect::Wire), server);
        }
    }
    void Push(std::int64_t accountId, std::string_view name, LooseValue parameters,
              ServerKind server = ServerKind::Game);

    /// Runs once the answer has gone. By then the call is over: capture values.
    void Afterwards(std::function<void()> action) { _afterwards.push_back(std::move(action)); }

    /// The account's connections to that server.
    std::vector<std::shared_ptr<Peer>> PeersOf(std::int64_t accountId, ServerKind server) const;

    /// Saves the documents, and gives what is to follow.
    [[nodiscard]] std::function<void()> Save();
    void Finish() { Save()(); }

    StandIn::World& World;
    /// 0 before a login, which then sets it.
    std::int64_t AccountId;
    /// Empty for what doesn't come over a game server's connection.
    const std::shared_ptr<Peer> From;
    /// In milliseconds since 1970, by the `WallClock`.
    const std::int64_t Now;
    /// Set it to have the client hold back this command until then.
    std::int64_t NextCallTime = 0;

private:
    void PushGameEvent(std::int64_t accountId, std::string_view id, std::string_view json);

    std::vector<std::function<void()>> _afterwards;
};

}  // namespace StandIn
