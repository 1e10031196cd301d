#include "backend/services/chain/PayloadCacheHandler.h"

namespace OvrinNet::WebServices {

Task<ResponseInstruction> PayloadCacheHandler::SendAsync(RequestInstruction instruction,
                                                         CancellationToken token) {
    const CacheKey& key = instruction.Request.ResponseType->Key;
    const LooseValue body = instruction.Request.Body;
    if (auto cached = _cache->TryGetPayload(key, LoadCondition::OnSend, body))
        co_return ResponseInstruction::Cached(std::move(*cached));

    instruction.WhenThrottled = [cache = _cache, &key, body] {
        return cache->TryGetPayload(key, LoadCondition::OnThrottled, body);
    };
    ResponseInstruction response = co_await SendOn(std::move(instruction), std::move(token));

    if (auto& payload = response.Response.Body; response.IsSuccess() && payload && !payload->IsCached()) {
        LooseValue none;
        _cache->SavePayload(key, body, payload->data ? *payload->data : none);
    }
    co_return response;
}

}  // namespace OvrinNet::WebServices
