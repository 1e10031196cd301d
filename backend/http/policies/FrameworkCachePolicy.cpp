#include "backend/http/policies/FrameworkCachePolicy.h"

namespace OvrinNet {
namespace {

CacheKey KeyOf(const FrameworkCachePolicy& policy, const HttpRequest& request) {
    if (policy.CacheKeyFactory) return policy.CacheKeyFactory(request, policy.Behavior);
    std::string url = request.Route->FullPath().value_or("") + '/' + request.Command;
    if (!Trim(request.Query).empty()) url += '?' + request.Query;
    return UrlCacheKey(url, policy.Behavior);
}

template <class T>
std::optional<T> TryGet(const CacheContext& context, std::string_view name) {
    const T* value = std::any_cast<T>(context.Find(name));
    return value ? std::optional(*value) : std::nullopt;
}

// Takes the policy by value: the registry may replace it while the request is out.
Task<ResponseInstruction> Execute(FrameworkCachePolicy policy, RequestInstruction instruction,
                                  CancellationToken token, PolicyContinuation send) {
    const HttpRequest request = instruction.Request;
    const CacheKey key = KeyOf(policy, request);
    CacheContext context;
    try {
        if (auto cached = policy.Cache->TryGetPayload(key, LoadCondition::OnSend, request.Body, &context)) {
            request.ResponseType->Key.CheckObject(*cached);
            co_return ResponseInstruction::Cached(std::move(*cached));
        }
    } catch (const std::exception&) {
        if (policy.OnReadError) policy.OnReadError(context, key, request, std::current_exception());
    }

    instruction.Request =
        TryGet<HttpRequest>(context, FrameworkCachePolicy::FilteredRequest).value_or(request);
    ResponseInstruction result = co_await send(std::move(instruction), std::move(token));
    if (!policy.ResultPredicate(result)) co_return result;

    try {
        LooseValue data = result.Response.Body ? result.Response.Body->data.value_or(nullptr) : nullptr;
        policy.Cache->SavePayload(key, request.Body, data, &context);
    } catch (const std::exception&) {
        if (policy.OnWriteError)
            policy.OnWriteError(context, key, request, result.Response, std::current_exception());
    }
    if (auto modified = TryGet<HttpResponse>(context, FrameworkCachePolicy::ModifiedResponse))
        result.Response = std::move(*modified);
    co_return result;
}

}  // namespace

Task<ResponseInstruction> FrameworkCachePolicy::operator()(RequestInstruction instruction,
                                                           CancellationToken token,
                                                           PolicyContinuation send) const {
    if (Behavior.Persistence == Persistence::None || instruction.Request.Method != HttpMethod::Get)
        return send(std::move(instruction), std::move(token));
    return Execute(*this, std::move(instruction), std::move(token), std::move(send));
}

}  // namespace OvrinNet
