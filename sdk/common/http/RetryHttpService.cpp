#include "sdk/common/http/RetryHttpService.h"

namespace Talvera {

ResponseFuture RetryHttpService::Request(HttpRequest request) {
    const ResponseFuture result(&_executor);
    const Task<HttpResponse> attempts = Attempt(std::move(request));
    WhenEnded(attempts.State(), nullptr,
              [result, attempts] { result.CompleteWith([&] { return attempts.Result(); }); });
    return result;
}

Task<HttpResponse> RetryHttpService::Attempt(HttpRequest request) {
    for (int attempt = 1;; ++attempt) {
        std::optional<HttpResponse> response;
        std::exception_ptr failure;
        try {
            response = co_await _service.Request(request);
            if (response->StatusCode < 500) co_return std::move(*response);
        } catch (const HttpServiceException&) {
            failure = std::current_exception();
        } catch (...) {
            throw HttpServiceException("An error occured processing a request!", std::current_exception());
        }
        co_await Pause();
        if (attempt < _policy.MaxRetries) continue;
        if (response) co_return std::move(*response);
        if (_policy.ThrowLastException) std::rethrow_exception(failure);
        throw HttpServiceException("Maximum number of request attempts exceeded!", failure);
    }
}

Future<> RetryHttpService::Pause() const {
    const std::int64_t delayMs = _policy.RetryDelay.count();
    return delayMs > 0 ? _executor.Execute(delayMs, [] {}) : _executor.Execute([] {});
}

}  // namespace Talvera
