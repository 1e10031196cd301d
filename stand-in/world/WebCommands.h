#pragma once

#include <functional>
#include <map>

#include "backend/services/request/Command.h"
#include "stand-in/Namespace.h"

namespace StandIn {

class Call;

/// An HTTP request, as a plain route sees it.
struct WebAsk {
    std::string Method;
    /// Decoded, as are the values of the query.
    std::string Path;
    std::map<std::string, std::string> Query;
    HttpHeaders Headers;
    std::string Body;
};

struct WebAnswer {
    static WebAnswer Json(const LooseValue& json) {
        return {200, ToJson(json), {{"Content-Type", "application/json"}}};
    }

    int Status = 200;
    std::string Body{};
    HttpHeaders Headers{};
};

/// The handlers of the web services, in `Commands::Web`. A command's handler is called once token and
/// signature have been checked:
///
///     void DeleteGuild(Call& call, const DeleteGuildBody& body, DeleteGuildResponse& response) {
///         if (!IsMaster(call)) response.failureReasonCode = ...;    // then return before changing anything
///     }
///     commands.Web.Add<DeleteGuildRequest>(DeleteGuild);
///
/// A `Refusal` ends up among the errors of the envelope.
class WebCommands {
public:
    struct Handler {
        const Route* Service;
        HttpMethod Method;
        std::string Name;
        /// A body as it is when new, which tells the lists among its members.
        LooseValue EmptyBody;
        std::function<LooseValue(Call& call, LooseValue body)> Answer;
    };

    struct PlainRoute {
        /// What faults and the journal know it by. Without one, they don't.
        std::string Name;
        /// It gets every request whose path begins so, unless a longer one fits.
        std::string Path;
        std::function<WebAnswer(Call& call, const WebAsk& ask)> Answer;
    };

    /// Takes the place of an earlier handler of the command.
    template <class TCommand>
    void Add(std::function<void(Call&, const typename TCommand::BodyType&, typename TCommand::ResponseType&)>
                 handler) {
        Add(TCommand::Route, TCommand::Method, TCommand::Name, std::move(handler));
    }

    /// For a command that has no declaration of its own.
    template <class Body, class Response>
    void Add(const Route& service, HttpMethod method, std::string_view name,
             std::function<void(Call&, const Body&, Response&)> handler) {
        _handlers.push_back({&service, method, std::string(name), ToJsonValue(Body()),
                             [handler](Call& call, LooseValue body) {
                                 Response response;
                                 handler(call, FromJsonValue<Body>(std::move(body)), response);
                                 return ToJsonValue(response);
                             }});
    }

    /// Anybody may ask it, and the call is in nobody's name: `AddRoute({"cdn", "/cdn/", ServeFile})`.
    void AddRoute(PlainRoute route) { _routes.push_back(std::move(route)); }

    /// The latest last.
    const std::vector<Handler>& Handlers() const noexcept { return _handlers; }
    const std::vector<PlainRoute>& Routes() const noexcept { return _routes; }

private:
    std::vector<Handler> _handlers;
    std::vector<PlainRoute> _routes;
};

}  // namespace StandIn
