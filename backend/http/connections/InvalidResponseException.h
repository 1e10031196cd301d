#pragma once

#include "backend/core/errors/RequestErrorReason.h"
#include "backend/http/messages/HttpResponse.h"

namespace OvrinNet {

/// The response could be read, but says that the request has failed.
class InvalidResponseException : public ExceptionFor<RequestErrorReason::ResponseValidation> {
public:
    InvalidResponseException(const std::string& message, HttpResponse response,
                             std::exception_ptr inner = nullptr)
        : ExceptionFor(message, std::move(inner)),
          Response(std::make_shared<HttpResponse>(std::move(response))) {}

    std::shared_ptr<HttpResponse> Response;
};

}  // namespace OvrinNet
