#pragma once

#include "backend/http/messages/HttpHeaders.h"
#include "backend/http/messages/Payload.h"

namespace OvrinNet {

struct HttpResponse {
    /// What the cache answers with.
    static HttpResponse Cached(LooseValue data) { return {.Body = Payload<LooseValue>{{}, std::move(data)}}; }

    HttpHeaders Headers{};
    /// None when there was no envelope.
    std::optional<Payload<LooseValue>> Body{};
};

}  // namespace OvrinNet
