#pragma once

#include <memory>
#include <string>

#include "backend/core/errors/RequestError.h"

namespace Havrel {

enum class HvNetworkErrorReason {
    HvError,   // the server has refused
    Request,   // no answer came
    NotUnique  // a command that is sent only once at a time was under way
};

/// Why a command has failed.
struct HvNetworkError {
    static constexpr int UniqueModuleId = 2021;

    std::string Message() const;

    HvNetworkErrorReason Reason;
    /// The server's name for its error.
    std::string HvError;
    std::shared_ptr<const OvrinNet::RequestError> RequestError;
};

}  // namespace Havrel
