#pragma once

#include "sdk/common/http/IHttpService.h"

namespace Talvera {

/// Deals requests out to lanes, in each of which one waits for the one before it. When that fails, so do all
/// that wait behind it, unsent.
class QueuedHttpService final : public IHttpService {
public:
    explicit QueuedHttpService(IHttpService& service, std::size_t concurrency = 1)
        : _service(service), _lanes(std::max<std::size_t>(concurrency, 1)) {}

    ResponseFuture Request(HttpRequest request) override {
        std::optional<ResponseFuture>& last =
            _lanes[std::exchange(_position, (_position + 1) % _lanes.size())];
        if (!last || last->IsDone()) return *(last = _service.Request(std::move(request)));
        return *(last = last->Then([self = Ref(this), request = std::move(request)] {
            return self->_service.Request(request);
        }));
    }

private:
    IHttpService& _service;
    std::vector<std::optional<ResponseFuture>> _lanes;
    std::size_t _position = 0;
};

}  // namespace Talvera
