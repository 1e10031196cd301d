#pragma once

#include "sdk/common/http/HttpResponse.h"

namespace Talvera {

struct HttpCacheEntry {
    /// It is never fresh, and the server can't be asked whether it still holds.
    bool IsEmpty() const noexcept { return Expiration < 0 && !ETag && !LastModified; }
    std::string ToString() const;

    std::optional<std::string> ETag;
    HttpResponse Response;
    /// Fresh up to this time.
    std::int64_t Expiration = -1;
    std::optional<std::string> LastModified;
};

/// Keeps an entry as JSON, and its body as it came in a hidden file beside that.
struct HttpCachePersister {
    static std::int64_t Write(const std::string& file, HttpCacheEntry entry);
    static HttpCacheEntry Read(const std::string& file);
    static void Delete(const std::string& file);
};

}  // namespace Talvera
