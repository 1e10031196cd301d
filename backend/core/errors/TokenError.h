/*
 * Tells why no token was obtained, with the failed request nested inside if that was the cause.
 */
#pragma once

#include "backend/core/errors/RequestError.h"

namespace OvrinNet {

enum class TokenErrorReason : std::uint16_t { Unknown, Request, Unsuccessful };

/// Why a token couldn't be had.
class TokenError final : public Error<TokenErrorReason> {
public:
    TokenError(TokenErrorReason reason, std::string message) : Error(reason, std::move(message)) {}
    // The reason is fixed to Request, so a timed-out request gives the code O6-1-7.
    explicit TokenError(std::shared_ptr<const OvrinNet::RequestError> inner)
        : Error(TokenErrorReason::Request, "Token request failed, see the nested error for details."),
          RequestError(std::move(inner)) {}

    ErrorPrefixCode Prefix() const override { return BackendErrorPrefix; }
    std::uint16_t ModuleErrorCode() const override { return 6; }
    // Null for an error made from a reason and message, which ends the chain there.
    const IError* InnerError() const override { return RequestError.get(); }

    std::shared_ptr<const OvrinNet::RequestError> RequestError;
};

}  // namespace OvrinNet
