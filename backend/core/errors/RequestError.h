#pragma once

#include <optional>

#include "backend/core/errors/HttpError.h"
#include "backend/core/errors/RequestErrorReason.h"

namespace OvrinNet {

/// Why a request, to the game server or a web service, has no answer that can be used.
class RequestError final : public Error<RequestErrorReason> {
public:
    /// What logs tell of the request. The request itself isn't kept: it may hold this error.
    struct Origin {
        std::string Client;
        std::string Request;  // its name
        std::string Printed;  // without secrets
    };

    RequestError(Origin origin, RequestErrorReason reason, std::string message);
    RequestError(Origin origin, RequestErrorReason reason, const std::exception_ptr& exception);
    RequestError(Origin origin, OvrinNet::HttpError httpError);

    ErrorPrefixCode Prefix() const override { return BackendErrorPrefix; }
    std::uint16_t ModuleErrorCode() const override { return 1; }
    const IError* InnerError() const override { return HttpError ? &*HttpError : nullptr; }

    /// By the client's clock or by the server's word.
    bool IsTimeout() const;

    Origin From;
    std::optional<OvrinNet::HttpError> HttpError;

private:
    void Write(std::string& text, LogLevel verbosity) const override;
};

/// The outcome of a request. An answer that was refused comes together with the error.
template <class T>
struct RequestResult {
    std::shared_ptr<T> Response;
    std::shared_ptr<const RequestError> Error;

    /// The response, or an `UnwrapFailedException`.
    const std::shared_ptr<T>& Unwrap() const {
        if (Error) throw UnwrapFailedException(Error);
        return Response;
    }
};

}  // namespace OvrinNet
