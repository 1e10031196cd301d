#pragma once

#include <memory>

#include "sdk/common/http/HttpRequest.h"

namespace Talvera {

/// What a server answered, whatever the status.
struct HttpResponse {
    static HttpResponse FromJson(const LooseValue& json);
    LooseValue ToJsonValue() const;
    std::string ToString() const;

    bool IsSuccess() const noexcept { return StatusCode >= 200 && StatusCode < 300; }

    int StatusCode = 0;
    HttpHeaders Headers;
    std::optional<std::string> Body;
    /// As it was sent.
    std::shared_ptr<const HttpRequest> Request;
    /// The body of a success, once it has been through `JsonHttpService`.
    LooseValue Json;
    HttpContext Context;
};

}  // namespace Talvera
