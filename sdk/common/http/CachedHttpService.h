#pragma once

#include "sdk/common/caches/ICache.h"
#include "sdk/common/http/HttpCacheEntry.h"
#include "sdk/common/http/IHttpService.h"

namespace Talvera {

/// Answers a GET from its cache while that is fresh, and afterwards asks the server whether it still holds.
class CachedHttpService final : public IHttpService {
public:
    using Cache = ICache<std::string, HttpCacheEntry>;

    CachedHttpService(IHttpService& service, IExecutor& executor, std::unique_ptr<Cache> cache);
    /// With a cache in memory.
    CachedHttpService(IHttpService& service, IExecutor& executor, CacheLimits limits);

    ResponseFuture Request(HttpRequest request) override;
    void Invalidate(const HttpRequest& request) { _cache->Invalidate(request.Uri); }
    void InvalidateAll() { _cache->InvalidateAll(); }

    static bool FromCache(const HttpResponse& response);

private:
    HttpResponse Receive(const std::string& uri, HttpResponse response, std::optional<HttpCacheEntry> stale);
    void Store(const std::string& uri, const HttpCacheEntry& entry);

    IHttpService& _service;
    IExecutor& _executor;
    const std::unique_ptr<Cache> _cache;
};

}  // namespace Talvera
