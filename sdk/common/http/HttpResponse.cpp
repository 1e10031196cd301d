/*
 * Converts responses to JSON and back, and to text for the log, without carrying over Json and
 * Context.
 */
#include "sdk/common/http/HttpResponse.h"

#include <fmt/format.h>

#include "sdk/common/http/HttpContent.h"
#include "sdk/common/json/JsonConverter.h"

namespace Talvera {

HttpResponse HttpResponse::FromJson(const LooseValue& json) {
    // A response may have been stored without its request, and is then read back with a null
    // pointer.
    const LooseValue& request = json["Request"];
    return {.StatusCode = FromJsonValue<int>(json["StatusCode"]),
            .Headers = FromJsonValue<HttpHeaders>(json["Headers"]),
            .Body = BodyFromJson(json["Body"]),
            .Request =
                request.IsNull() ? nullptr : std::make_shared<HttpRequest>(HttpRequest::FromJson(request))};
}

LooseValue HttpResponse::ToJsonValue() const {
    // HttpCachePersister takes the body out beforehand, so for its entries a null is written here.
    return LooseMap{{"StatusCode", StatusCode},
                    {"Request", Request ? Request->ToJsonValue() : LooseValue()},
                    {"Headers", Talvera::ToJsonValue(Headers)},
                    {"Body", BodyToJson(Body)}};
}

// Secret headers are masked by HeadersAsString, and the request isn't part of the text.
std::string HttpResponse::ToString() const {
    return fmt::format("{{StatusCode:{0},Headers:{1},Body:{2}}}", StatusCode, HeadersAsString(Headers),
                       BodyAsString(Body, Headers));
}

}  // namespace Talvera
