#pragma once

#include <initializer_list>

#include "backend/sfc/messages/SfcRequest.h"
#include "stand-in/world/BattleCommands.h"
#include "stand-in/world/Call.h"
#include "stand-in/world/WebCommands.h"

namespace StandIn {

/// The handlers of the game server, the chat and the matchmaking. A handler is a function of the call, the
/// request and the response to fill in; the request's type tells which command it is for:
///
///     void Rename(Call& call, const RenameRequest& request, RenameResponse& response) {
///         Profile& profile = call.Own<Profile>();
///         Require(profile.Renames > 0, "NoRenamesLeft");
///         ...
///     }
///     commands.Add(Rename);
///
/// That holds for the game's own commands, whose requests are records of the data model, and for the
/// platform's.
class Commands {
public:
    struct Handler {
        /// From the parameters of the request to those of the answer.
        std::function<LooseMap(Call& call, LooseMap parameters)> Answer;
        std::vector<ServerKind> Servers;
        bool RequiresLogin = true;
        /// A refusal then travels as "err" in an answer that is "ok".
        bool IsGameCommand = false;
    };

    /// Takes the place of an earlier handler of the command. May be a lambda.
    template <class Function>
    void Add(Function handler, std::vector<ServerKind> servers = {ServerKind::Game}) {
        AddTyped(std::function(std::move(handler)), std::move(servers));
    }
    void Add(std::string_view name, Handler handler) { _handlers.Set(name, std::move(handler)); }
    /// For a command of the game whose handler reads and writes the JSON itself.
    template <class Request>
    void AddText(std::function<std::string(Call&, std::string_view json)> handler) {
        const auto answer = [handler](Call& call, LooseMap parameters) {
            return CutIntoData(handler(call, JoinData(std::move(parameters))));
        };
        Add(CommandOf<Request>::Name,
            {.Answer = answer, .Servers = {ServerKind::Game}, .IsGameCommand = true});
    }

    /// Null when there is none.
    const Handler* Find(std::string_view name) const { return _handlers.Find(name); }

    /// Carries out a command of the game for a player without a client, who needs no answer.
    template <DataRecord Request>
    void CarryOut(Call& call, const Request& request) const {
        Find(CommandOf<Request>::Name)->Answer(call, CutIntoData(ToDocumentText(request)));
    }

    WebCommands Web;
    BattleCommands Battles;

    /// Each is called, in this order, in the name of every new account: to give it what a player begins with.
    std::vector<std::function<void(Call& call)>> OnNewAccount;
    /// Each is called before a player is sent his whole state, and when his day ends: to bring up to date
    /// what goes by the calendar.
    std::vector<std::function<void(Call& call)>> BeforePlayerState;

private:
    template <DataRecord Request, class Response>
    void AddTyped(std::function<void(Call&, const Request&, Response&)> handler,
                  std::vector<ServerKind> servers) {
        static_assert(std::same_as<Response, typename CommandOf<Request>::Response>);
        const auto answer = [handler](Call& call, LooseMap parameters) {
            Response response;
            handler(call, FromDocumentText<Request>(JoinData(std::move(parameters))), response);
            return CutIntoData(ToDocumentText(response));
        };
        Add(CommandOf<Request>::Name,
            {.Answer = answer, .Servers = std::move(servers), .IsGameCommand = true});
    }

    template <std::derived_from<SfcRequest<>> Request, class Response>
    void AddTyped(std::function<void(Call&, const Request&, Response&)> handler,
                  std::vector<ServerKind> servers) {
        static_assert(std::derived_from<typename Request::ResponseType, Response>);
        const auto answer = [handler](Call& call, LooseMap parameters) {
            Request request;
            ReadRequest(request, parameters);
            typename Request::ResponseType response;
            handler(call, request, response);
            return WriteFields(response.Parameters(), Dialect::Wire, typeid(response));
        };
        const Request sample;
        Add(sample.Id(), {answer, std::move(servers), sample.Attribute.RequiresLogin});
    }

    static void ReadRequest(SfcRequest<>& request, LooseMap& parameters);
    static std::string JoinData(LooseMap parameters);
    static LooseMap CutIntoData(std::string_view json);

    OrderedDictionary<std::string, Handler> _handlers;
};

}  // namespace StandIn
