/*
 * Describes an HTTP answer that wasn't a success, by a reason, the raw status and what the server
 * said of it.
 */
#pragma once

#include <optional>

#include "backend/core/errors/Error.h"

namespace OvrinNet {

// The position is the number in error codes, so Forbidden gives 4. A new reason goes at the end,
// or the later numbers shift.
enum class HttpErrorReason : std::uint16_t {
    UnexpectedServerState,
    BadRequest,
    Overload,
    Timeout,
    Forbidden,
    NotFound,
    ClientError,
    ServerError
};

/// A web server answered, but not with success.
class HttpError final : public Error<HttpErrorReason> {
public:
    // Takes the reason as given and doesn't compare it with the status.
    HttpError(std::int64_t statusCode, HttpErrorReason reason, std::string details = {},
              std::string errorCode = {});

    /// None for a success.
    static std::optional<HttpErrorReason> ParseStatusCode(std::int64_t statusCode);

    ErrorPrefixCode Prefix() const override { return BackendErrorPrefix; }
    std::uint16_t ModuleErrorCode() const override { return 3; }

    std::int64_t HttpStatusCode;
    std::string Details;
    std::string ErrorCode;

private:
    void Write(std::string& text, LogLevel verbosity) const override;
};

}  // namespace OvrinNet
