/*
 * Turns the bytes of a box into an HTTP POST, using a blank request that the constructor fills
 * once with the address and headers.
 */
#include "sdk/analytics/upload/AnalyticsWebService.h"

#include <fmt/format.h>

#include "sdk/events/MessageBox.h"
#include "support/text/Text.h"

namespace Talvera {

std::string ContentTypeOf(const Events::RecordSchema& schema) {
    return fmt::format("x-talvera-avro/{}", schema.Id);
}

AnalyticsWebService::AnalyticsWebService(IHttpService& http, std::string endpointUri,
                                         AnalyticsCollectorMode mode)
    : _http(http), _blank(HttpRequest::To(HttpRequestMethod::POST, std::move(endpointUri))) {
    // Names the schema of the box as a whole, not those of the events in it.
    _blank.Headers.Set("Content-Type", ContentTypeOf(Events::MessageBox::Schema));
    if (mode == AnalyticsCollectorMode::Pink) _blank.Headers.Set("X-Talvera-Collector", "pink");
}

ResponseFuture AnalyticsWebService::Post(std::span<const std::byte> box) const {
    // Works on a copy, so the blank never gets a body and can serve the next post.
    HttpRequest request = _blank;
    request.Body = AsText(box);
    return _http.Request(std::move(request));
}

}  // namespace Talvera
