/*
 * Builds requests, converts them to and from JSON, and settles what a transport sends. Both To and
 * FromJson check the address before they return a request. WithGlobals later fixes the body and
 * fills in the defaults, so its result depends neither on BodyFunc nor on the globals any more.
 * The helpers at the end extend an address piece by piece.
 */
#include "sdk/common/http/HttpRequest.h"

#include "sdk/common/http/HttpContent.h"
#include "sdk/common/json/JsonConverter.h"
#include "sdk/common/logging/Logger.h"
#include "support/text/UrlUtility.h"

namespace Talvera {
namespace {

constexpr Logger RequestLog("Talvera.CommonSdk.Http.HttpRequestBuilder");

bool CanHaveBody(HttpRequestMethod method) {
    using enum HttpRequestMethod;
    return method == POST || method == PUT || method == PATCH;
}

}  // namespace

HttpRequest HttpRequest::To(HttpRequestMethod method, std::string uri, std::optional<std::string> body) {
    if (!UrlUtility::IsWebAddress(uri)) throw FormatException(fmt::format("'{}' is no web address.", uri));
    return {.Method = method, .Uri = std::move(uri), .Body = std::move(body)};
}

HttpRequest HttpRequest::FromJson(const LooseValue& json) {
    HttpRequest request = To(FromJsonValue<HttpRequestMethod>(json["Method"]),
                             FromJsonValue<std::string>(json["Uri"]), BodyFromJson(json["Body"]));
    request.Headers = FromJsonValue<HttpHeaders>(json["Headers"]);
    request.Timeout = FromJsonValue<std::optional<int>>(json["Timeout"]);
    request.IgnoreNetworkState = json["IgnoreNetworkState"] == true;
    return request;
}

// The method is stored as its number, so reordering the enumerators would change what stored
// requests mean. A BodyFunc is run here and its result stored as a plain body. The qualified calls
// reach the free function that this member hides.
LooseValue HttpRequest::ToJsonValue() const {
    return LooseMap{{"Method", static_cast<int>(Method)},       {"Uri", Uri},
                    {"Timeout", Talvera::ToJsonValue(Timeout)}, {"IgnoreNetworkState", IgnoreNetworkState},
                    {"Headers", Talvera::ToJsonValue(Headers)}, {"Body", BodyToJson(CurrentBody())}};
}

std::string HttpRequest::ToString() const {
    return fmt::format("{{Method:{0},Uri:{1},Timeout:{2},IgnoreNetworkState:{3},Headers:{4},Body:{5}}}",
                       EnumName(Method), Uri, Timeout ? ToText(*Timeout) : "", ToText(IgnoreNetworkState),
                       HeadersAsString(Headers), BodyAsString(CurrentBody(), Headers));
}

HttpRequest WithGlobals(HttpRequest request, const HttpGlobals& globals) {
    if (CanHaveBody(request.Method)) {
        // BodyFunc runs once here, so the text that is logged is also the one that is sent.
        request.Body = request.CurrentBody();
    } else if (request.Body || request.BodyFunc) {
        RequestLog.Warn("{0} HttpRequests cannot have a Body. The Body will be ignored.",
                        EnumName(request.Method));
        request.Body.reset();
    }
    // Left in place, it would still win over Body in CurrentBody.
    request.BodyFunc = nullptr;
    request.Timeout = request.Timeout.value_or(globals.Timeout);
    // The globals are laid down first and the request's own headers set over them, so its own win
    // whatever the case of the name: a global "Accept: a" and an own "accept: b" give b.
    for (const auto& [name, value] : std::exchange(request.Headers, globals.Headers))
        request.Headers.Set(name, value);
    return request;
}

std::string AddPathPart(std::string uri, std::string_view part) {
    if (!uri.ends_with('/')) uri += '/';
    return uri + UrlUtility::Encode(part);
}

// "/a" with k and 1 gives "/a?k=1", and a further m without a value gives "/a?k=1&m". An empty
// value still gets its "=".
std::string AddQueryParam(std::string uri, std::string_view key, std::optional<std::string_view> value) {
    uri += uri.find('?') == uri.npos ? '?' : '&';
    uri += UrlUtility::Encode(key);
    return value ? uri + "=" + UrlUtility::Encode(*value) : uri;
}

}  // namespace Talvera
