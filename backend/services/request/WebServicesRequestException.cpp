#include "backend/services/request/WebServicesRequestException.h"

#include "backend/core/tasks/LegacyTask.h"
#include "backend/services/rules/HttpResponseException.h"
#include "support/diagnostics/ExceptionExtensions.h"

namespace OvrinNet::WebServices {
namespace {

template <class Kind>
std::exception_ptr Make(const RequestError& error, std::exception_ptr inner = nullptr) {
    return std::make_exception_ptr(Kind(error.From.Request, error.Message, std::move(inner)));
}

std::exception_ptr InnerOf(const RequestError& error) {
    const auto* exception = FailureAs<Exception>(error.Exception);
    return exception ? exception->Inner() : nullptr;
}

std::exception_ptr ExceptionOfStatus(const RequestError& error) {
    switch (error.HttpError->Reason) {
        case HttpErrorReason::BadRequest:
        case HttpErrorReason::Forbidden:
        case HttpErrorReason::NotFound:
        case HttpErrorReason::ClientError:
            return Make<WebServicesRequestFormatException>(error);
        case HttpErrorReason::Overload:
            return Make<WebServicesRequestOverloadException>(error);
        default:
            return Make<WebServicesRequestException>(error);
    }
}

}  // namespace

std::exception_ptr ExceptionOf(const RequestError& error, const std::type_info& requestType) {
    switch (error.Reason) {
        case RequestErrorReason::BadSendState:
            return Make<WebServicesRequestNotConnectedException>(error);
        case RequestErrorReason::Disabled:
            return Make<WebServicesRequestDisabledException>(error);
        case RequestErrorReason::Internal:
            return Make<WebServicesRequestInternalException>(error);
        case RequestErrorReason::Token:
            return Make<WebServicesRequestTokenException>(error);
        case RequestErrorReason::Http:
            return ExceptionOfStatus(error);
        case RequestErrorReason::Parse:
            return Make<WebServicesRequestJsonException>(error);
        case RequestErrorReason::Timeout:
            return std::make_exception_ptr(TaskTimeoutException(requestType));
        case RequestErrorReason::ResponseValidation:
            if (FailureAs<HttpResponseException>(InnerOf(error))) return InnerOf(error);
            return Make<WebServicesRequestInvalidResponseException>(error, InnerOf(error));
        case RequestErrorReason::RequestValidation:
            return std::make_exception_ptr(
                WebServicesRequestInvalidException(error.From.Request, InnerOf(error)));
        default:
            return Make<WebServicesRequestException>(error);
    }
}

}  // namespace OvrinNet::WebServices
