/*
 * Finds out what an HTTP request is for and carries it out on the world. Dispatch tries the web
 * commands first, then the plain routes, and answers 404 if neither fits. A command has its body
 * assembled and its caller identified before it runs, while a plain route runs for account 0
 * without such a check. Planned faults are taken just before the work, because some of them
 * prevent it; the rest travel on in the outcome for the server to apply.
 */
#include "stand-in/web/WebExchange.h"

#include <fmt/format.h>
#include <ranges>

#include "backend/services/chain/RequestHelper.h"
#include "stand-in/accounts/Tokens.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"

namespace StandIn {
namespace {

using Parameters = WebServices::RequestHelper::Parameters;

/// A request that names a command.
struct Addressed {
    const WebCommands::Handler* Handler;
    /// With its placeholders filled.
    std::string_view Command;
    // Command is a view into the path of the WebAsk, so an Addressed must not outlive the request
    // it was made from.
    Parameters PathValues;
};

bool IsOfStatusService(const WebCommands::Handler& handler) {
    return handler.Service == &WebServices::Routes::Status;
}

std::optional<Addressed> Match(const WebCommands::Handler& handler, const WebAsk& ask) {
    const std::string service = *handler.Service->FullPath();
    // For a service at "x" the path begins with "/x/command/", but for the status service the two
    // parts are swapped: "/command/x/".
    const std::string prefix =
        IsOfStatusService(handler) ? "/command/" + service + '/' : '/' + service + "/command/";
    if (ask.Method != Verb(handler.Method) || !ask.Path.starts_with(prefix)) return std::nullopt;

    Addressed addressed{&handler, std::string_view(ask.Path).substr(prefix.size()), {}};
    const auto given = Split(addressed.Command, '/');
    const auto wanted = Split(handler.Name, '/');
    if (given.size() != wanted.size()) return std::nullopt;
    for (std::size_t index = 0; index < wanted.size(); ++index) {
        // A part in braces takes whatever stands in its place: the name "items/{id}" matches
        // "items/7" and yields id = "7". Other parts must be equal, and the number of parts must
        // agree.
        if (wanted[index].starts_with('{')) {
            addressed.PathValues.emplace(wanted[index].substr(1, wanted[index].size() - 2), given[index]);
        } else if (wanted[index] != given[index]) {
            return std::nullopt;
        }
    }
    return addressed;
}

LooseValue BodyOf(const Addressed& addressed, const WebAsk& ask) {
    // A GET request carries its values in the query and the path, so a body is put together from
    // them and handlers see the same form for each method.
    if (addressed.Handler->Method != HttpMethod::Get) return ParseJson(ask.Body);
    LooseMap body;
    for (const Parameters& values : {ask.Query, addressed.PathValues}) {
        for (const auto& [name, text] : values) {
            // The handler's empty body tells which fields are lists. For those "1,2" becomes two
            // items, and an empty text is left out, as splitting it could give a list with one
            // empty item. Other values stay text.
            if (!addressed.Handler->EmptyBody[name].Is<LooseList>()) {
                body.Set(name, text);
            } else if (!text.empty()) {
                const auto items = Split(text, ',');
                body.Set(name, LooseList(items.begin(), items.end()));
            }
        }
    }
    return body;
}

/// The account whose session has signed the request, if any has.
std::optional<std::int64_t> Caller(World& world, const Addressed& addressed, const WebAsk& ask,
                                   const LooseValue& body) {
    const std::string authorization = ask.Headers.TryGet("Authorization").value_or("");
    constexpr std::string_view scheme = "token ";
    if (!authorization.starts_with(scheme)) return std::nullopt;
    // The token of the session comes last. Outside the status service there are three parts: the
    // hash, the time and that token.
    const auto parts = Split(std::string_view(authorization).substr(scheme.size()), '-');

    if (!IsOfStatusService(*addressed.Handler)) {
        const auto time = parts.size() == 3 ? TryParse<std::int64_t>(parts[1]) : std::nullopt;
        const HttpMethod method = addressed.Handler->Method;
        // The body of a GET was built from the query and the path, which go into the hash by
        // themselves, so an empty value stands in for it. An unreadable time counts as 0 here only
        // until the next check throws.
        const std::string hash = WebServices::RequestHelper::MakeHash(
            method, addressed.Command, ask.Query, method == HttpMethod::Get ? LooseValue() : body,
            world.Settings.GetRequired("WebServicesHashWord"), time.value_or(0));
        if (!time || parts[0] != hash) throw InvalidDataException("The signature is wrong.");
    }
    // The caller isn't known yet, so the lookup runs for account 0. An expired token, or one for
    // another account than the header names, gives no caller, which AnswerCommand turns into 403;
    // a wrong hash throws and ends as 500.
    return world.Run(0, [&](Call& call) -> std::optional<std::int64_t> {
        const auto token = ReadToken(call, Token::Session, parts.back());
        if (!token || token->HasExpired(call) ||
            ask.Headers.TryGet("Caller-Identity") != ToText(token->AccountId))
            return std::nullopt;
        return token->AccountId;
    });
}

/// In place of carrying the request out. An error type that is a number is the status.
std::optional<WebAnswer> Prevented(const std::optional<Fault>& fault) {
    // Only these two kinds keep the work from being done. With the others the command takes
    // effect, and just its answer is held, lost or changed. A refusal with the error type "404"
    // gets that status, and one that isn't a number gets 500.
    if (fault && fault->Does == Fault::Kind::HangUp) return WebAnswer();
    if (fault && fault->Does == Fault::Kind::Refuse)
        return WebAnswer{TryParse<int>(fault->ErrorType).value_or(500)};
    return std::nullopt;
}

WebAnswer CarryOut(World& world, const Addressed& addressed, const WebAsk& ask, std::int64_t caller,
                   const LooseValue& body) {
    Payload<LooseValue> payload{{.uri = ask.Path}};
    try {
        // The refusal is caught outside Run, so that Run sees the exception too. The client gets
        // it in the usual envelope, with empty data and the error type.
        world.Run(caller, [&](Call& call) {
            payload.data = addressed.Handler->Answer(call, body);
            payload.nextCallTimeMillis = call.NextCallTime;
        });
    } catch (const Refusal& refusal) {
        payload.data = LooseMap();
        payload.error = {refusal.ErrorType};
    }
    return WebAnswer::Json(ToJsonValue(payload));
}

WebOutcome AnswerCommand(World& world, const Addressed& addressed, const WebAsk& ask) {
    // The body has to be read first, since the hash that Caller checks covers it.
    const LooseValue body = BodyOf(addressed, ask);
    const std::optional<std::int64_t> caller = Caller(world, addressed, ask, body);
    if (!caller) return {{403}};

    WebOutcome outcome{{}, addressed.Handler->Name, world.Faults.Take(addressed.Handler->Name)};
    const std::optional<WebAnswer> instead = Prevented(outcome.Planned);
    outcome.Answer = instead ? *instead : CarryOut(world, addressed, ask, *caller, body);
    // Noted even when a fault has prevented the command or the game has refused it: the journal
    // tells what was asked.
    world.Journal.Note(outcome.Name, *caller, FromJsonValue<LooseMap>(body));
    return outcome;
}

WebOutcome AnswerPlain(World& world, const WebCommands::PlainRoute& route, const WebAsk& ask) {
    WebOutcome outcome{{}, route.Name, world.Faults.Take(route.Name)};
    const std::optional<WebAnswer> instead = Prevented(outcome.Planned);
    outcome.Answer = instead ? *instead : world.Run(0, [&](Call& call) { return route.Answer(call, ask); });
    if (!route.Name.empty()) {
        LooseMap parameters{{"path", ask.Path}};
        for (const auto& [name, value] : ask.Query)
            parameters.Set(name, value);
        world.Journal.Note(route.Name, 0, parameters);
    }
    return outcome;
}

WebOutcome Dispatch(World& world, const WebAsk& ask) {
    // Going backwards lets a handler that was added later take the place of an earlier one for the
    // same path.
    for (const WebCommands::Handler& handler : world.Commands.Web.Handlers() | std::views::reverse) {
        if (const auto addressed = Match(handler, ask)) return AnswerCommand(world, *addressed, ask);
    }
    const WebCommands::PlainRoute* best = nullptr;
    for (const WebCommands::PlainRoute& route : world.Commands.Web.Routes()) {
        // The longest prefix wins: "/a/b/c" goes to "/a/b/" rather than "/a/". Between equal ones
        // the >= prefers the later.
        if (ask.Path.starts_with(route.Path) && (!best || route.Path.size() >= best->Path.size()))
            best = &route;
    }
    if (best) return AnswerPlain(world, *best, ask);
    world.Journal.NoteProblem(
        fmt::format("{} {}: The web services have no handler for it.", ask.Method, ask.Path));
    return {{404}};
}

}  // namespace

WebOutcome AnswerWebRequest(World& world, const WebAsk& ask) {
    // One request works on the world at a time. The lock is released on return, before the server
    // delivers the answer, so an answer that is withheld doesn't stop other requests.
    const std::lock_guard lock(world.Lock);
    try {
        return Dispatch(world, ask);
    } catch (...) {
        // Whatever was thrown, a bad signature or body included, becomes a note and a 500 and
        // doesn't reach the HTTP library.
        world.Journal.NoteProblem(
            fmt::format("{} {}: {}", ask.Method, ask.Path, Describe(std::current_exception())));
        return {{500}};
    }
}

}  // namespace StandIn
