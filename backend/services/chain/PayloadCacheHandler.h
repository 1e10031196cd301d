#pragma once

#include "backend/http/connections/HttpConnectionDecorator.h"
#include "backend/storage/cache/CacheController.h"

namespace OvrinNet::WebServices {

/// Answers from the cache where it may, and hands the cache what the server has answered with success.
class PayloadCacheHandler final : public HttpConnectionDecorator {
public:
    explicit PayloadCacheHandler(Ref<CacheController> cache) : _cache(std::move(cache)) {}

    Task<ResponseInstruction> SendAsync(RequestInstruction instruction, CancellationToken token) override;

private:
    const Ref<CacheController> _cache;
};

}  // namespace OvrinNet::WebServices
