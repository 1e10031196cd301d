#pragma once

#include <map>
#include <typeindex>

#include "data/BattleEndRequest.h"
#include "data/BattleEndResponse.h"
#include "data/BattleStartRequest.h"
#include "data/BattleStartResponse.h"
#include "stand-in/world/Call.h"

namespace StandIn {

/// All battles start with one command and end with another. The class of the request tells the kind, and each
/// feature answers its own:
///
///     void StartRaid(Call& call, const GuildRaidBossBattleStartRequest&, GuildRaidBossBattleStartResponse&);
///     commands.Battles.Add(StartRaid);
///
/// A start takes the cost, and runs again for a replay. An end pays, and runs once however often it is sent;
/// `OpenedWith` (`battles/Battles.h`) gives it the start. Roster and session are filled in afterwards, unless
/// it has.
class BattleCommands {
public:
    template <class Request, class Response>
    struct Step {
        using Kind = std::function<std::shared_ptr<Response>(Call&, const Request&)>;
        /// By the class of the request.
        std::map<std::type_index, Kind> Kinds;
    };

    /// Takes the place of an earlier handler of that request. May be a lambda.
    template <class Function>
    void Add(Function handler) {
        AddTyped(std::function(std::move(handler)));
    }

    Step<BattleStartRequest, BattleStartResponse> Starts;
    Step<BattleEndRequest, BattleEndResponse> Ends;

    // For what counts battles of any kind. They follow the kind's handler.
    std::vector<std::function<void(Call&, const BattleStartRequest&, BattleStartResponse&)>> OnStarted;
    std::vector<std::function<void(Call&, const BattleEndRequest&, BattleEndResponse&)>> OnEnded;

private:
    template <class Request, class Response>
    void AddTyped(std::function<void(Call&, const Request&, Response&)> handler) {
        const auto kind = [handler](Call& call, const auto& request) {
            const auto response = std::make_shared<Response>();
            handler(call, static_cast<const Request&>(request), *response);
            return response;
        };
        if constexpr (std::derived_from<Request, BattleStartRequest>) {
            Starts.Kinds[typeid(Request)] = kind;
        } else {
            Ends.Kinds[typeid(Request)] = kind;
        }
    }
};

}  // namespace StandIn
