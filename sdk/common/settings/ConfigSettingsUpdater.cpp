/*
 * Asks the settings service for one SDK's values and passes the answer to the cache. `ContentsOf`
 * turns the response into an object, a null or an exception, and `Load` hangs two handlers on that
 * result: one logs failures, the other stores values. The caller gets the same future, so it sees
 * a failure too.
 */
#include "sdk/common/settings/ConfigSettingsUpdater.h"

#include "sdk/common/json/JsonConverter.h"
#include "sdk/common/logging/Logger.h"

namespace Talvera {
namespace {

constexpr Logger UpdaterLog("Talvera.CommonSdk.Settings.ConfigSettingsUpdater");

LooseValue ContentsOf(const HttpResponse& response) {
    // The service has nothing for this SDK, which is worth remembering as well.
    if (response.StatusCode == 404) return LooseMap();
    if (response.StatusCode != 200) {
        throw HttpServiceException(
            fmt::format("An error occurred handling the config load response: {}", response.StatusCode));
    }
    if (response.Json.IsNull()) return LooseMap();
    ExpectJson<LooseMap>(response.Json, "object");
    const LooseValue& contents = response.Json["contents"];
    // Null and empty differ later: a null makes `UpdateCache` remove the entry, while an empty
    // object is stored and counts as fresh for the ttl.
    return contents.IsNull() ? contents : ExpectJson<LooseMap>(contents, "object");
}

}  // namespace

Future<LooseValue> ConfigSettingsUpdater::Load(const SettingsContext& context, Milliseconds ttl) {
    std::string uri = _endpoint;
    // Appended in this order, giving users/<device>/roots/<service>/token below the endpoint.
    for (const std::string_view part : std::initializer_list<std::string_view>{
             "users", context.DeviceId, "roots", context.ServiceName, "token"})
        uri = AddPathPart(std::move(uri), part);
    // The environment travels as its number, so renumbering the enum changes what the service is
    // told.
    const LooseMap body{{"deviceId", context.DeviceId},
                        {"serviceName", context.ServiceName},
                        {"zvGameId", ToJsonValue(context.ZvGameId)},
                        {"gameVersion", ToJsonValue(context.GameVersion)},
                        {"environment", static_cast<int>(context.RuntimeEnvironment)}};

    const Future<LooseValue> contents =
        _http.Request(HttpRequest::To(HttpRequestMethod::POST, uri), body).Then(ContentsOf);
    // The handler holds the cache by `Ref` and stays silent once that is empty.
    contents.Catch([cache = _cache](const std::exception_ptr& error) {
        if (cache)
            UpdaterLog.Warn("There was a problem accessing the config service for SDK settings: {0}",
                            MessageOf(error));
    });
    contents.Then([cache = _cache, name = context.ServiceName, ttl](const LooseValue& values) {
        cache->UpdateCache(name, values, ttl);
    });
    return contents;
}

}  // namespace Talvera
