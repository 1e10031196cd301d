#include "backend/http/dispatch/HttpRequestManager.h"

#include "backend/http/connections/InvalidResponseException.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet {
namespace {

RequestErrorReason ReasonOf(const std::exception_ptr& failure) {
    if (FailureAs<TimeoutException>(failure)) return RequestErrorReason::Timeout;
    const auto* reasoned = FailureAs<ReasonedException>(failure);
    return reasoned ? reasoned->Reason : RequestErrorReason::Unknown;
}

}  // namespace

Task<HttpResult> HttpRequestManager::SendRequestAsync(RequestInstruction instruction,
                                                      CancellationToken token) {
    const RequestError::Origin origin = OriginOf(instruction.Request);
    instruction.SequenceId = static_cast<int>(++_sequence);
    instruction.Request.Flags = instruction.Request.Flags | RequestFlags::ConnectedSend;

    HttpResult result;
    try {
        ResponseInstruction answer = co_await SendOn(std::move(instruction), std::move(token));
        result.Response = std::make_shared<HttpResponse>(std::move(answer.Response));
        if (const auto reason = HttpError::ParseStatusCode(answer.ResponseCode)) {
            result.Error = std::make_shared<RequestError>(
                origin, HttpError(answer.ResponseCode, *reason, answer.ErrorMessage, answer.ErrorCode));
        }
    } catch (...) {
        const std::exception_ptr failure = std::current_exception();
        const RequestErrorReason reason = ReasonOf(failure);
        if (reason == RequestErrorReason::Unknown && _isDevelopment) throw;
        if (const auto* refused = FailureAs<InvalidResponseException>(failure))
            result.Response = refused->Response;
        result.Error = std::make_shared<RequestError>(origin, reason, failure);
    }
    co_return result;
}

}  // namespace OvrinNet
