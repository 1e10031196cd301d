/*
 * Registers the web services around the game proper: status, manifest, account flags, rate limits
 * and privacy. Most answers are fixed or empty. Only the manifest checks its request, by a token
 * that must match a hash of a setting and the path. Routes and commands end up in `Commands::Web`,
 * where each request looks for its handler.
 */
#include "stand-in/web/PlatformServices.h"

#include <fmt/format.h>

#include "backend/services/account/GetCheaterStatus.h"
#include "backend/services/account/GetVipStatus.h"
#include "backend/services/account/RateLimiterStateEntries.h"
#include "backend/services/manifest/HashHelper.h"
#include "stand-in/world/World.h"
#include "support/bytes/HashWriter.h"
#include "support/text/Text.h"

namespace StandIn {
namespace {

using namespace WebServices;

/// The path ends in game key, build code and platform. All assets come with the client, so the list is empty.
WebAnswer ServeManifest(Call& call, const WebAsk& ask) {
    // The leading slash makes the first part empty, so "/assets/1.0/" and three more parts give
    // six, of which 3 to 5 are the ones that vary.
    const auto parts = Split(ask.Path, '/');
    if (parts.size() != 6) return {404};
    HashWriter hash(HashAlgorithm::Sha1);
    // The four texts are joined with nothing between them, and their order matters: the client's
    // token has to come from the same sequence.
    hash.Write(
        fmt::format("{}{}{}{}", call.Settings().GetString("PrivateKey"), parts[3], parts[4], parts[5]));
    const auto token = ask.Query.find("token");
    if (token == ask.Query.end() || token->second != Assets::HashHelper::ConvertToString(hash.Finish()))
        return {401};
    return WebAnswer::Json(LooseList());
}

}  // namespace

void AddStatusService(Commands& commands, std::function<void(StatusStruct&)> addresses) {
    commands.Web.AddRoute({"status", "/status/v3", [addresses](Call& call, const WebAsk&) {
                               StatusStruct status{.Timestamp = call.Now,
                                                   .Status = true,
                                                   .Country = "US",
                                                   .State = "LIVE",
                                                   .AssetsVersion = "1",
                                                   .TosUrl = "https://terms.invalid/1"};
                               // This runs for each request and after the fixed fields are set, so
                               // it can replace any of them, and a change of address shows in the
                               // next answer.
                               addresses(status);
                               return WebAnswer::Json(ToJsonValue(status));
                           }});
}

void AddPlatformWebServices(Commands& commands) {
    WebCommands& web = commands.Web;
    // The same command is registered under two services, since a handler is found by the service
    // in its path.
    for (const Route* service : {&Routes::OutsideServices, &Routes::Matchmaking}) {
        web.Add<RateLimiterStateEntriesBody, RateLimiterStateEntriesResponseList>(
            *service, HttpMethod::Get, RateLimiterStateEntries::Name, [](auto&&...) {});
    }
    web.Add<GetCheaterStatus>([](auto&&...) {});
    web.Add<GetVipStatus>([](auto&&...) {});
    web.AddRoute({"manifest", "/assets/1.0/", ServeManifest});

    // Clients ask these on the side, at no fixed point of their exchange: the journal does without them.
    web.AddRoute({"", "/privacy/player/opt_out", [](Call&, const WebAsk&) {
                      return WebAnswer::Json(LooseMap{{"status", LooseMap{{"optOut", false}}}});
                  }});
    web.AddRoute({"", "/privacy/token", [](Call&, const WebAsk&) {
                      return WebAnswer::Json(LooseMap{{"url", "https://privacy.invalid/"}});
                  }});
}

}  // namespace StandIn
