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
struct HvNetworkError final : OvrinNet::Error<HvNetworkErrorReason> {
    static constexpr std::uint16_t UniqueModuleId = 2021;

    static HvNetworkError Refused(std::string serverError);
    static HvNetworkError Unanswered(std::shared_ptr<const OvrinNet::RequestError> cause);
    static HvNetworkError NotUnique();

    OvrinNet::ErrorPrefixCode Prefix() const override { return OvrinNet::GameErrorPrefix; }
    std::uint16_t ModuleErrorCode() const override { return UniqueModuleId; }
    const OvrinNet::IError* InnerError() const override { return RequestError.get(); }

    /// The server's name for its error.
    std::string HvError;
    std::shared_ptr<const OvrinNet::RequestError> RequestError;

private:
    HvNetworkError(HvNetworkErrorReason reason, std::string message) : Error(reason, std::move(message)) {}
};

}  // namespace Havrel
