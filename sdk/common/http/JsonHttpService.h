#pragma once

#include "sdk/common/http/IHttpService.h"

namespace Talvera {

/// Asks for JSON, and reads the body of a success into `HttpResponse::Json`. One that is no JSON fails the
/// request.
class JsonHttpService final : public IHttpService {
public:
    explicit JsonHttpService(IHttpService& service) : _service(service) {}

    ResponseFuture Request(HttpRequest request) override;
    ResponseFuture Request(HttpRequest request, const LooseValue& body);

private:
    IHttpService& _service;
};

}  // namespace Talvera
