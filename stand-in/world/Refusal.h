#pragma once

#include <string>

#include "core/errors/Errors.h"
#include "stand-in/Namespace.h"

namespace StandIn {

/// Thrown by a handler that says no. Nothing that it has changed is kept.
class Refusal : public Exception {
public:
    /// `errorType` is what the client knows the reason by, such as "NeedReboot".
    explicit Refusal(const std::string& errorType, const std::string& message = {})
        : Exception(message.empty() ? errorType : message), ErrorType(errorType) {}

    std::string ErrorType;
};

/// `Require(gold >= price, "NotEnoughResources")`
inline void Require(bool holds, const std::string& errorType) {
    if (!holds) throw Refusal(errorType);
}

}  // namespace StandIn
