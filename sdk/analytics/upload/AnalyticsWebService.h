#pragma once

#include <span>

#include "sdk/analytics/records/RecordSchema.h"
#include "sdk/common/http/IHttpService.h"

namespace Talvera {

/// What comes from an editor is marked "pink", so that the collector keeps it apart.
enum class AnalyticsCollectorMode { Production, Pink };

std::string ContentTypeOf(const Events::RecordSchema& schema);

/// Posts boxes to the collector.
class AnalyticsWebService {
public:
    AnalyticsWebService(IHttpService& http, std::string endpointUri, AnalyticsCollectorMode mode);

    ResponseFuture Post(std::span<const std::byte> box) const;

private:
    IHttpService& _http;
    HttpRequest _blank;
};

}  // namespace Talvera
