/*
 * Answers repeated GETs from a cache keyed by the address alone, and hands requests of other
 * methods straight to the inner service. A fresh entry completes the future without the inner
 * service being asked. An expired one lends its validators to the request, and Receive then renews
 * it on a 304, or replaces or drops it on a 200 or 201. Responses that pass through the cache get
 * a header that tells hits from misses, which FromCache reads.
 */
#include "sdk/common/http/CachedHttpService.h"

#include "sdk/common/caches/MemoryCache.h"
#include "support/text/Numbers.h"
#include "support/text/Text.h"
#include "support/time/WallClock.h"

namespace Talvera {
namespace {

constexpr Logger CachedHttpLog("Talvera.CommonSdk.Http.CachedHttpService");
constexpr std::string_view CacheHeader = "X-TQ-Cache";
constexpr char CacheHeaderHit[] = "hit";
constexpr char CacheHeaderMiss[] = "miss";

struct CacheControl {
    bool NoStore = false;
    std::int64_t Expiration = -1;
};

// Times are in milliseconds: with now at 5000, "max-age=60" gives 5000 + 60 * 1000 = 65000.
// Without a max-age the expiration stays -1, which Request treats as expired.
CacheControl ParseCacheControl(const HttpResponse& response, std::int64_t now) {
    constexpr std::int64_t MostSeconds = std::numeric_limits<std::int64_t>::max() / 1000;
    CacheControl control;
    const std::string header = response.Headers.TryGet("Cache-Control").value_or("");
    for (const std::string_view directive : Split(header, ',')) {
        const std::vector<std::string_view> parts = Split(directive, '=');
        const std::string_view name = Trim(parts.front());
        if (EqualsIgnoreCase(name, "no-store")) control.NoStore = true;
        if (!EqualsIgnoreCase(name, "max-age")) continue;
        const auto seconds = Parse<std::int64_t>(parts.size() > 1 ? parts[1] : "");
        // The clamp keeps the product with 1000 within 64 bits, for negative ages too.
        control.Expiration = AddMillis(now, std::clamp(seconds, -MostSeconds, MostSeconds) * 1000);
    }
    return control;
}

HttpResponse Marked(HttpResponse response, const char* mark) {
    response.Headers.Set(CacheHeader, mark);
    response.Context = {};  // the notes were for this one answer
    return response;
}

std::unique_ptr<CachedHttpService::Cache> InMemory(CacheLimits limits) {
    auto cache = std::make_unique<MemoryCache<std::string, HttpCacheEntry>>(limits);
    // An entry is measured by the bytes of its body. Headers and validators aren't counted, and a
    // missing body counts as 0.
    cache->ValueSizer = [](const HttpCacheEntry& entry) {
        return entry.Response.Body ? std::ssize(*entry.Response.Body) : 0;
    };
    return cache;
}

}  // namespace

CachedHttpService::CachedHttpService(IHttpService& service, IExecutor& executor, std::unique_ptr<Cache> cache)
    : _service(service), _executor(executor), _cache(std::move(cache)) {}

CachedHttpService::CachedHttpService(IHttpService& service, IExecutor& executor, CacheLimits limits)
    : CachedHttpService(service, executor, InMemory(limits)) {}

ResponseFuture CachedHttpService::Request(HttpRequest request) {
    if (request.Method != HttpRequestMethod::GET) return _service.Request(std::move(request));
    // Copied first, since the request is moved away below while its address is still needed as the
    // key.
    const std::string uri = request.Uri;
    std::optional<HttpCacheEntry> entry = _cache->Get(uri);
    const std::int64_t now = WallClock::NowMs();
    if (!entry) {
        CachedHttpLog.Debug("Cache miss for {0}", uri);
    } else if (entry->Expiration >= now) {
        CachedHttpLog.Debug("Cache hit for {0}, expires in {1} ms.", uri, entry->Expiration - now);
        return _executor.CompletedFuture(std::move(entry->Response));
    } else {
        CachedHttpLog.Debug("Expired cache hit for {0}", uri);
        if (entry->ETag) request.Headers.Set("If-None-Match", *entry->ETag);
        if (entry->LastModified) request.Headers.Set("If-Modified-Since", *entry->LastModified);
    }
    // The expired entry travels with the callback, so a 304 can be answered even if the cache has
    // dropped it meanwhile.
    return _service.Request(std::move(request))
        .Then([self = Ref(this), uri, entry](const HttpResponse& response) {
            return self->Receive(uri, response, entry);
        });
}

bool CachedHttpService::FromCache(const HttpResponse& response) {
    return response.Headers.TryGet(CacheHeader) == CacheHeaderHit;
}

HttpResponse CachedHttpService::Receive(const std::string& uri, HttpResponse response,
                                        std::optional<HttpCacheEntry> stale) {
    // A 304 with no expired entry to renew falls through and is returned as a miss.
    if (response.StatusCode == 304 && stale) {
        const CacheControl control = ParseCacheControl(response, WallClock::NowMs());
        // The exchange puts the new expiration into the entry and yields the old one, so the cache
        // is written only when the two differ. An entry that ended at 5000 and is renewed at 9000
        // with "max-age=10" is stored with 19000.
        if (!control.NoStore && std::exchange(stale->Expiration, control.Expiration) != control.Expiration)
            Store(uri, *stale);
        CachedHttpLog.Debug("GET returned 304 for {0}, using cached response.", uri);
        return std::move(stale->Response);
    }
    if (response.StatusCode == 200 || response.StatusCode == 201) {
        const CacheControl control = ParseCacheControl(response, WallClock::NowMs());
        // The stored copy is marked as a hit in advance, whereas the caller gets this first answer
        // marked as a miss.
        const HttpCacheEntry entry{response.Headers.TryGet("ETag"), Marked(response, CacheHeaderHit),
                                   control.Expiration, response.Headers.TryGet("Last-Modified")};
        // Dropping also removes an older entry under this address, which the new answer has
        // superseded.
        control.NoStore || entry.IsEmpty() ? _cache->Invalidate(uri) : Store(uri, entry);
    }
    return Marked(std::move(response), CacheHeaderMiss);
}

void CachedHttpService::Store(const std::string& uri, const HttpCacheEntry& entry) {
    _cache->Put(uri, entry);
    // The check spares formatting the whole entry, body included, when it wouldn't be logged.
    if (CachedHttpLog.IsLevelEnabled(LogLevel::Trace))
        CachedHttpLog.Trace("HTTP Cache Entry: {}", entry.ToString());
}

}  // namespace Talvera
