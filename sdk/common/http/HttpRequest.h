#pragma once

#include <functional>
#include <optional>
#include <string>

#include "sdk/common/http/HttpContext.h"
#include "serialization/loose/LooseValue.h"
#include "support/text/LetterCase.h"

namespace Talvera {

enum class HttpRequestMethod { GET, POST, PUT, PATCH, DELETE, HEAD };

using HttpHeaders = OrderedDictionary<std::string, std::string, IgnoreCase>;

/// What every request has unless it says otherwise.
struct HttpGlobals {
    HttpHeaders Headers;
    int Timeout = 0;
};

struct HttpRequest {
    /// An address that is not "http" or "https" is a `FormatException`.
    static HttpRequest To(HttpRequestMethod method, std::string uri, std::optional<std::string> body = {});
    static HttpRequest Get(std::string uri) { return To(HttpRequestMethod::GET, std::move(uri)); }
    static HttpRequest Post(std::string uri, std::string body) {
        return To(HttpRequestMethod::POST, std::move(uri), std::move(body));
    }

    static HttpRequest FromJson(const LooseValue& json);
    LooseValue ToJsonValue() const;
    std::string ToString() const;

    std::optional<std::string> CurrentBody() const { return BodyFunc ? std::optional(BodyFunc()) : Body; }

    HttpRequestMethod Method = HttpRequestMethod::GET;
    std::string Uri;
    HttpHeaders Headers;
    std::optional<std::string> Body;
    /// Makes the body anew each time that the request goes out.
    std::function<std::string()> BodyFunc;
    /// In milliseconds.
    std::optional<int> Timeout;
    /// It is sent even while the network counts as offline.
    bool IgnoreNetworkState = false;
    HttpContext Context;
};

/// The request as it goes out. A body that its method can't have is dropped with a warning.
HttpRequest WithGlobals(HttpRequest request, const HttpGlobals& globals);

/// Adds a segment to the path of an address that has no query.
std::string AddPathPart(std::string uri, std::string_view part);
std::string AddQueryParam(std::string uri, std::string_view key, std::optional<std::string_view> value);

}  // namespace Talvera
