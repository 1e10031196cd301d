#pragma once

#include "sdk/common/http/IHttpService.h"

namespace Talvera {

/// Keeps each request in a file for as long as it is under way, and sends once more those that an earlier run
/// has left. Without a folder that can be used it only passes them on.
class PersistentHttpService final : public IHttpService {
public:
    PersistentHttpService(IHttpService& service, std::string queueDir);

    ResponseFuture Request(HttpRequest request) override;

private:
    void Replay(const std::string& file);
    ResponseFuture Send(HttpRequest request, const std::string& file);

    IHttpService& _service;
    std::optional<std::string> _queueDir;
    std::int64_t _lastTicks = 0;
};

}  // namespace Talvera
