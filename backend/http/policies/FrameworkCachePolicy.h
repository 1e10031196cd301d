#pragma once

#include "backend/http/policies/Policy.h"
#include "backend/storage/cache/CacheController.h"

namespace OvrinNet {

/// A policy that answers `Get` requests from the cache, and stores what the server answers.
struct FrameworkCachePolicy {
    /// Under these names in the context, a read observer may leave the `HttpRequest` to send instead, and a
    /// write observer the `HttpResponse` to return.
    static constexpr std::string_view FilteredRequest = "filtered-request";
    static constexpr std::string_view ModifiedResponse = "modified-response";

    using ReadErrorHandler = std::function<void(const CacheContext&, const CacheKey&, const HttpRequest&,
                                                const std::exception_ptr&)>;
    using WriteErrorHandler = std::function<void(const CacheContext&, const CacheKey&, const HttpRequest&,
                                                 const HttpResponse&, const std::exception_ptr&)>;

    Task<ResponseInstruction> operator()(RequestInstruction instruction, CancellationToken token,
                                         PolicyContinuation send) const;

    Ref<CacheController> Cache;
    CacheBehavior Behavior;
    /// Without it, the key is the request's address with its query.
    std::function<CacheKey(const HttpRequest&, const CacheBehavior&)> CacheKeyFactory{};
    /// Which answers are stored.
    std::function<bool(const ResponseInstruction&)> ResultPredicate = [](const ResponseInstruction& result) {
        return result.ResponseCode == 200;
    };
    ReadErrorHandler OnReadError{};
    WriteErrorHandler OnWriteError{};
};

}  // namespace OvrinNet
