#pragma once

#include "backend/core/errors/RequestError.h"

namespace OvrinNet {

enum class CongregateErrorReason : std::uint16_t {
    Unknown,
    InvalidLoopToken,
    MissingRequest,
    Request,
    NoLoginServicesAvailable,
    ThirdPartyError,
    ConnectionFailed,
    ConnectionStillPending
};

/// Why the session isn't on the server of a guild's loop.
class CongregateError final : public Error<CongregateErrorReason> {
public:
    explicit CongregateError(CongregateErrorReason reason, std::exception_ptr exception = nullptr)
        : Error(reason, Messages.at(static_cast<std::size_t>(reason)), std::move(exception)) {}
    explicit CongregateError(std::shared_ptr<const OvrinNet::RequestError> inner)
        : CongregateError(CongregateErrorReason::Request) {
        RequestError = std::move(inner);
    }

    ErrorPrefixCode Prefix() const override { return BackendErrorPrefix; }
    std::uint16_t ModuleErrorCode() const override { return 13; }
    const IError* InnerError() const override { return RequestError.get(); }

    std::shared_ptr<const OvrinNet::RequestError> RequestError;

private:
    static constexpr std::array Messages{
        "Encountered an exception.",
        "LoopToken provided is null or empty",
        "No requests were provided",
        "LoopCongregation http request failed, see the nested error for details.",
        "No login service currently connected or configured.",
        "Login service failed to provide credentials.",
        "Reconnection process was successful yet failed to keep the client connected.",
        "Connection process either stuck in pending or re-connection occured in parallel.",
    };
};

}  // namespace OvrinNet
