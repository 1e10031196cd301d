#pragma once

#include "backend/core/errors/Error.h"

namespace OvrinNet {

enum class ThirdPartyAuthenticationErrorReason : std::uint16_t {
    Unknown,
    Canceled,
    NotInitialized,
    Authentication,
    Token,
    Revoke
};

/// Why the player isn't signed in to an outside service.
class ThirdPartyAuthenticationError final : public Error<ThirdPartyAuthenticationErrorReason> {
public:
    ThirdPartyAuthenticationError(ThirdPartyAuthenticationErrorReason reason, std::string message)
        : Error(reason, std::move(message)) {}

    ErrorPrefixCode Prefix() const override { return BackendErrorPrefix; }
    std::uint16_t ModuleErrorCode() const override { return 10; }
};

}  // namespace OvrinNet
