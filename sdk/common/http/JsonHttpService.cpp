/*
 * Wraps another service to speak JSON: requests get the matching headers on their way in, and
 * Deserialize parses the answer once it arrives.
 */
#include "sdk/common/http/JsonHttpService.h"

#include "sdk/common/logging/Logger.h"
#include "serialization/loose/LooseJson.h"
#include "support/text/Text.h"

namespace Talvera {
namespace {

constexpr Logger JsonHttpLog("Talvera.CommonSdk.Http.JsonHttpService");
constexpr char JsonType[] = "application/json";

HttpResponse Deserialize(HttpResponse response) {
    // Other statuses pass through with Json unset and the body left for the caller to read.
    if (!response.IsSuccess()) return response;
    const std::string text = DecodeUtf8(response.Body.value_or(""));
    JsonHttpLog.Debug("Deserializing JSON: {}", text);
    try {
        // A blank body, as with a 204, is no failure and leaves Json unset.
        if (!Trim(text).empty()) response.Json = ParseJson(text);
    } catch (const std::exception& failure) {
        JsonHttpLog.Error(std::current_exception(), "An error occurred deserializing JSON: {}", text);
        throw HttpServiceException(failure.what(), std::current_exception());
    }
    return response;
}

}  // namespace

ResponseFuture JsonHttpService::Request(HttpRequest request) {
    // TryAdd keeps an "Accept" that the caller has set.
    request.Headers.TryAdd("Accept", JsonType);
    return _service.Request(std::move(request)).Then(Deserialize);
}

ResponseFuture JsonHttpService::Request(HttpRequest request, const LooseValue& body) {
    request.Body = ToJson(body);
    request.Headers.TryAdd("Accept", JsonType);
    request.Headers.TryAdd("Content-Type", JsonType);
    return Request(std::move(request));
}

}  // namespace Talvera
